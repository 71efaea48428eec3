#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

// Tells whether the owner of a handler still lives. Components have one; it expires with them.
using LifeToken = std::weak_ptr<const void>;

// Holds one place in an event's list of handlers and gives it up when destroyed. It may outlive the event.
class Subscription {
public:
	Subscription() = default;
	explicit Subscription(std::function<void()> unsubscribe) : unsubscribe(std::move(unsubscribe)) {}
	Subscription(Subscription &&other) noexcept : unsubscribe(std::exchange(other.unsubscribe, nullptr)) {}
	Subscription &operator=(Subscription &&other) noexcept
	{
		if(this != &other) {
			End();
			unsubscribe = std::exchange(other.unsubscribe, nullptr);
		}
		return *this;
	}
	~Subscription() { End(); }

	void End()
	{
		if(auto call = std::exchange(unsubscribe, nullptr))
			call();
	}
	explicit operator bool() const { return bool(unsubscribe); }

private:
	std::function<void()> unsubscribe;
};

// A list of handlers that are called in the order in which they subscribed. A raise works on the list as it was
// when the raise began: handlers may subscribe, unsubscribe and destroy things meanwhile. Only a handler whose
// owner is gone is skipped.
template<class... Args>
class Event {
public:
	using Handler = std::function<void(Args...)>;

	Event() : handlers(std::make_shared<Slot>()) {}
	Event(const Event &) = delete;
	Event &operator=(const Event &) = delete;

	// Call the handler at each raise until the subscription ends, and never after its owner's end if it has one.
	[[nodiscard]] Subscription Subscribe(Handler handler) { return Add({std::move(handler), {}, false}); }
	[[nodiscard]] Subscription Subscribe(const LifeToken &owner, Handler handler)
	{
		return Add({std::move(handler), owner, true});
	}

	void Raise(Args... args) const
	{
		std::shared_ptr<const List> list = handlers->list;
		if(!list)
			return;
		for(const std::shared_ptr<const Entry> &entry : *list)
			if(!entry->owned || !entry->owner.expired())
				entry->handler(args...);
	}

private:
	struct Entry {
		Handler handler;
		LifeToken owner;
		bool owned;
	};
	using List = std::vector<std::shared_ptr<const Entry>>;
	struct Slot {
		std::shared_ptr<const List> list;
	};

	Subscription Add(Entry value)
	{
		auto entry = std::make_shared<const Entry>(std::move(value));
		auto list = handlers->list ? std::make_shared<List>(*handlers->list) : std::make_shared<List>();
		list->push_back(entry);
		handlers->list = std::move(list);
		return Subscription([slot = std::weak_ptr<Slot>(handlers), entry = std::weak_ptr<const Entry>(entry)] {
			auto live = slot.lock();
			auto gone = entry.lock();
			if(!live || !live->list || !gone)
				return;
			auto rest = std::make_shared<List>();
			for(const auto &other : *live->list)
				if(other != gone)
					rest->push_back(other);
			live->list = rest->empty() ? nullptr : std::move(rest);
		});
	}

	std::shared_ptr<Slot> handlers;
};
