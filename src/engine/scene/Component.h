#pragma once

#include <exception>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

class Object;

// What an object looks like or does. The world calls the hooks below, in the order in which they stand here. All
// that a component starts (routines, sequences, subscriptions) ends with it.
class Component : public Mortal {
public:
	~Component() override;

	Object &Owner() const { return *owner; }

	bool IsEnabled() const { return enabled; }
	// Enabled, and so are all objects above it.
	bool IsLive() const { return live; }
	void SetEnabled(bool value);

	// Start a routine; its first stretch runs before this returns. It ends with this component, by its name or by
	// its handle, and goes on while the component is disabled.
	RunningRoutine Run(Routine routine, std::string name = {});
	// The same for a lambda, which is kept with its captures for as long as the routine runs.
	RunningRoutine Run(std::function<Routine()> routine, std::string name = {});
	void StopRoutine(std::string_view name);
	void StopRoutines();

	// Destroy this component alone, or its whole object.
	void Remove();
	void Destroy();

protected:
	Component() = default;

	// Created and Enabled have run when the call that made the component returns. The siblings of a scene or
	// template all exist before the first Created, and all were created before the first Enabled.
	virtual void Created() {}
	virtual void Enabled() {}
	// Before the first Update, and before it is first drawn.
	virtual void FirstFrame() {}
	virtual void Update() {}
	// After all updates, routines and sequences of the frame.
	virtual void LateUpdate() {}
	virtual void Disabled() {}
	// At the end of the frame. References to this and to its object read as none by now, as they do in the Disabled
	// before it; whatever was not made by a Created is not told either.
	virtual void Destroyed() {}

	// The object's renderer came into or left the view of the cameras.
	virtual void BecameVisible() {}
	virtual void BecameInvisible() {}
	// The window was hidden or lost the focus (true), or came back (false).
	virtual void ApplicationPaused(bool) {}
	virtual void ApplicationQuit() {}

	// Hear an event while this component is enabled. Call it in Enabled: the subscriptions end when it is disabled.
	// Like a hook, a handler that throws is reported, and the game goes on.
	template<class... Args, class Handler>
	void Listen(Event<Args...> &event, Handler handler)
	{
		std::function<void(Args...)> call = std::move(handler);
		subscriptions.push_back(event.Subscribe(Life(), [this, call = std::move(call)](Args... args) {
			try {
				call(args...);
			} catch(const std::exception &error) {
				Report(error);
			}
		}));
	}
	template<class... Args, class T>
	void Listen(Event<Args...> &event, void (T::*method)(Args...))
	{
		Listen(event, [self = static_cast<T *>(this), method](Args... args) { (self->*method)(args...); });
	}

private:
	friend class Object;
	friend class World;
	friend class Renderer; // tells of BecameVisible and BecameInvisible
	friend class Lifecycle;

	RunningRoutine Start(std::shared_ptr<RunningRoutine::State> routine);
	void Report(const std::exception &error) const;

	Object *owner = nullptr;
	bool enabled = true;
	bool live = false;
	bool created = false;
	bool started = false;
	size_t place = 0; // in the world's list of live components
	std::vector<Subscription> subscriptions;
	std::vector<RunningRoutine> routines;
};
