#pragma once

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
	// its handle.
	RunningRoutine Run(Routine routine, std::string name = {});
	void StopRoutine(std::string_view name);
	void StopRoutines();

	// Destroy this component alone, or its whole object.
	void Remove();
	void Destroy();

protected:
	Component() = default;

	// Created and Enabled have run when the call that made the component returns. The siblings of a scene or
	// template all exist before the first Created.
	virtual void Created() {}
	virtual void Enabled() {}
	// Before the first Update.
	virtual void FirstFrame() {}
	virtual void Update() {}
	// After all updates, routines and sequences of the frame.
	virtual void LateUpdate() {}
	virtual void Disabled() {}
	virtual void Destroyed() {}

	// The object's renderer came into or left the view of the cameras.
	virtual void BecameVisible() {}
	virtual void BecameInvisible() {}
	// The window was hidden or lost the focus (true), or came back (false).
	virtual void ApplicationPaused(bool) {}
	virtual void ApplicationQuit() {}

	// Hear an event while this component is enabled. Call it in Enabled: the subscriptions end when it is disabled.
	template <class... Args, class Handler>
	void Listen(Event<Args...> &event, Handler handler)
	{
		subscriptions.push_back(event.Subscribe(Life(), std::move(handler)));
	}
	template <class... Args, class T>
	void Listen(Event<Args...> &event, void (T::*method)(Args...))
	{
		Listen(event, [self = static_cast<T *>(this), method](Args... args) { (self->*method)(args...); });
	}

private:
	friend class Object;
	friend class World;
	friend class Renderer; // tells of BecameVisible and BecameInvisible

	Object *owner = nullptr;
	bool enabled = true;
	bool live = false;
	bool created = false;
	bool started = false;
	std::vector<Subscription> subscriptions;
	std::vector<RunningRoutine> routines;
};
