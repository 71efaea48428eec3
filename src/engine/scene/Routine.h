#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <utility>

// A function that waits between its steps: it co_awaits one of the things in Wait and goes on in a later frame.
// Component::Run starts it. Two rules keep it sound: parameters are taken by value, and each co_await is a
// statement of its own with named values (GCC 12 mishandles temporaries inside larger expressions).
class Routine {
public:
	struct promise_type;
	using Handle = std::coroutine_handle<promise_type>;

	// Asked once a frame at its point in the frame: is the wait over?
	struct Condition {
		enum class Moment {
			Frame,
			EndOfFrame,
			RoutineEnded // asked when any routine has ended, and before the wait begins
		} moment = Moment::Frame;
		std::function<bool()> isOver;
	};

	struct promise_type {
		Condition waitsFor;
		std::exception_ptr failure;

		Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
		std::suspend_always initial_suspend() noexcept { return {}; }
		std::suspend_always final_suspend() noexcept { return {}; }
		void return_void() {}
		void unhandled_exception() { failure = std::current_exception(); }

		struct Awaiter {
			bool isReady = false;
			bool await_ready() const noexcept { return isReady; }
			void await_suspend(std::coroutine_handle<>) const noexcept {}
			void await_resume() const noexcept {}
		};
		Awaiter await_transform(Condition condition)
		{
			waitsFor = std::move(condition);
			return {waitsFor.moment == Condition::Moment::RoutineEnded && waitsFor.isOver()};
		}
	};

	Routine(Routine &&other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
	Routine &operator=(Routine &&other) noexcept
	{
		std::swap(handle, other.handle);
		return *this;
	}
	~Routine()
	{
		if(handle)
			handle.destroy();
	}

	// Run to the next wait. Whether there is one.
	bool Resume()
	{
		handle.resume();
		if(handle.promise().failure)
			std::rethrow_exception(std::exchange(handle.promise().failure, nullptr));
		return !handle.done();
	}
	const Condition &WaitsFor() const { return handle.promise().waitsFor; }

private:
	explicit Routine(Handle handle) : handle(handle) {}
	Handle handle;
};

// A started routine. Copies refer to the same one; they do not keep it running.
class RunningRoutine {
public:
	struct State;

	RunningRoutine() = default;
	explicit RunningRoutine(std::weak_ptr<State> state) : state(std::move(state)) {}

	bool IsRunning() const;
	// End it where it waits. Safe from inside the routine itself: it then ends at its next wait.
	void Stop();

private:
	friend class Component;
	std::weak_ptr<State> state;
};

// What a routine can wait for.
namespace Wait {

Routine::Condition NextFrame();
// After all updates of this frame.
Routine::Condition EndOfFrame();
// Seconds of game time, which the game's speed stretches and a pause stops; or of real time.
Routine::Condition Seconds(float seconds);
Routine::Condition RealSeconds(float seconds);
Routine::Condition Until(std::function<bool()> isTrue);
Routine::Condition For(RunningRoutine routine);

}
