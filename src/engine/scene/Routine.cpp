/*
 * Keeps a list of started coroutines and carries them on when what they wait for has come.
 * Starting one runs it at once to its first wait; the list here owns it, while its component keeps
 * only a weak handle to stop it by. ResumeRoutines asks the waits that belong to one moment of the
 * frame, then those that wait for another routine to end. A routine that ends, throws or is
 * stopped is marked first and leaves the list after such a pass.
 */
#include "engine/scene/Routine.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scheduler.h"

using WaitMoment = Routine::Condition::Moment;

struct RunningRoutine::State {
	std::string name;
	// A lambda's captures live in the lambda, so it stays as long as its routine.
	std::function<Routine()> maker;
	std::optional<Routine> routine;
	bool isBusy = false;
	bool isStopped = false;

	// Go on if the wait, should there be one, is over.
	void Resume();
	void Stop();
};

namespace {

std::vector<std::shared_ptr<RunningRoutine::State>> running;
bool anyEnded = false;

}

void RunningRoutine::State::Resume()
{
	// Both the condition and the routine may stop the routine, whose memory they stand in.
	isBusy = true;
	bool goesOn = true;
	try {
		// A routine just started has no condition yet: isOver is empty, so it runs straight to its
		// first wait.
		const std::function<bool()> &isOver = routine->WaitsFor().isOver;
		if((!isOver || isOver()) && !isStopped)
			goesOn = routine->Resume();
	} catch(const std::exception &error) {
		Log::Error("Routine \"" + name + "\": " + error.what());
		goesOn = false;
	}
	isBusy = false;
	if(!goesOn || isStopped)
		Stop();
}

void RunningRoutine::State::Stop()
{
	isStopped = true;
	anyEnded = true;
	// While isBusy is set the coroutine is still on the call stack, so its memory stays and Resume
	// calls Stop again afterwards. The routine goes before the maker, as destructors of its locals
	// may still use the lambda's captures.
	if(!isBusy) {
		routine.reset();
		maker = nullptr;
	}
}

bool RunningRoutine::IsRunning() const
{
	const auto live = state.lock();
	return live && !live->isStopped;
}

void RunningRoutine::Stop()
{
	if(const auto live = state.lock())
		live->Stop();
}

RunningRoutine Component::Run(Routine routine, std::string name)
{
	return Start(std::make_shared<RunningRoutine::State>(std::move(name), nullptr, std::move(routine)));
}

RunningRoutine Component::Run(std::function<Routine()> routine, std::string name)
{
	auto state = std::make_shared<RunningRoutine::State>(std::move(name), std::move(routine));
	// Called only when the lambda is at its final place in the state, since the coroutine refers
	// to that very object.
	state->routine = state->maker();
	return Start(std::move(state));
}

RunningRoutine Component::Start(std::shared_ptr<RunningRoutine::State> state)
{
	if(IsGone())
		return {};
	std::erase_if(routines, [](const RunningRoutine &old) { return !old.IsRunning(); });
	routines.emplace_back(state);
	running.push_back(state);
	state->Resume();
	return RunningRoutine(state);
}

void Component::StopRoutine(std::string_view name)
{
	for(const std::vector<RunningRoutine> all = routines; RunningRoutine routine : all)
		if(const auto state = routine.state.lock(); state && state->name == name)
			state->Stop();
}

void Component::StopRoutines()
{
	for(RunningRoutine &routine : std::exchange(routines, {}))
		routine.Stop();
}

void Scheduler::ResumeRoutines(WaitMoment moment)
{
	const auto resumeAll = [](WaitMoment moment) {
		// Resuming may append new routines, which have already run to their first wait, so the
		// count is taken beforehand.
		const size_t count = running.size();
		for(size_t i = 0; i < count; ++i) {
			const std::shared_ptr<RunningRoutine::State> state = running[i];
			if(!state->isStopped && !state->isBusy && state->routine->WaitsFor().moment == moment)
				state->Resume();
		}
	};
	resumeAll(moment);
	// A routine that waited for an ended one may end in turn, so this repeats until a pass ends
	// none.
	while(std::exchange(anyEnded, false)) {
		resumeAll(WaitMoment::RoutineEnded);
		std::erase_if(running, [](const auto &state) { return state->isStopped; });
	}
}

Routine::Condition Wait::NextFrame()
{
	// A wait begun in frame 10 is not over if asked again in frame 10, but is from frame 11 on.
	return {WaitMoment::Frame, [frame = Clock::FrameCount()] { return Clock::FrameCount() > frame; }};
}

Routine::Condition Wait::EndOfFrame()
{
	return {WaitMoment::EndOfFrame, [] { return true; }};
}

Routine::Condition Wait::Seconds(float seconds)
{
	return {WaitMoment::Frame, [frame = Clock::FrameCount(), end = Clock::Time() + seconds] {
				return Clock::FrameCount() > frame && Clock::Time() >= end;
			}};
}

Routine::Condition Wait::RealSeconds(float seconds)
{
	return {WaitMoment::Frame, [frame = Clock::FrameCount(), end = Clock::RealTime() + seconds] {
				return Clock::FrameCount() > frame && Clock::RealTime() >= end;
			}};
}

Routine::Condition Wait::Until(std::function<bool()> isTrue)
{
	return {WaitMoment::Frame, std::move(isTrue)};
}

Routine::Condition Wait::For(RunningRoutine routine)
{
	return {WaitMoment::RoutineEnded, [routine] { return !routine.IsRunning(); }};
}
