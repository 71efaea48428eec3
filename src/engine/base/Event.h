#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

// Tells whether the owner of a handler still lives. Components have one; it expires with them.
using LifeToken = std::weak_ptr<const void>;

// Holds one place in an event's list of handlers. It may outlive the event.
class Subscription {
public:
	Subscription() = default;
	Subscription(Subscription &&other) noexcept = default;
	Subscription &operator=(Subscription &&other) noexcept
	{
		Silence();
		place = std::move(other.place);
		return *this;
	}
	// The handler is never called again, not even by a raise that has begun: whoever it speaks for is going.
	~Subscription() { Silence(); }

	// Give the place up. A raise that has begun still calls the handler.
	void End()
	{
		if(const auto ending = std::exchange(place, nullptr))
			ending->Leave();
	}
	explicit operator bool() const { return bool(place); }

private:
	template<class... Args>
	friend class Event;

	struct Place {
		virtual ~Place() = default;
		virtual void Leave() = 0;
		bool silent = false;
	};
	explicit Subscription(std::shared_ptr<Place> place) : place(std::move(place)) {}

	void Silence()
	{
		if(place)
			place->silent = true;
		End();
	}

	std::shared_ptr<Place> place;
};

// A list of handlers that are called in the order in which they subscribed. A raise works on the list as it was
// when the raise began: handlers may subscribe, unsubscribe and destroy things meanwhile. Only a handler whose
// owner is gone is skipped.
template<class... Args>
class Event {
public:
	using Handler = std::function<void(Args...)>;

	constexpr Event() = default;
	Event(const Event &) = delete;
	Event &operator=(const Event &) = delete;

	// Call the handler at each raise until the subscription ends, and never after its owner's end if it has one.
	[[nodiscard]] Subscription Subscribe(Handler handler) { return Add(std::move(handler), std::nullopt); }
	[[nodiscard]] Subscription Subscribe(const LifeToken &owner, Handler handler)
	{
		return Add(std::move(handler), owner);
	}

	void Raise(Args... args) const
	{
		if(!slot)
			return;
		const std::shared_ptr<const List> list = slot->list;
		for(const std::shared_ptr<Entry> &entry : *list)
			if(!entry->silent && !(entry->owner && entry->owner->expired()))
				entry->handler(args...);
	}

private:
	struct Entry;
	using List = std::vector<std::shared_ptr<Entry>>;
	// A list is never changed, only replaced, so that a raise can go on with the one it began with.
	struct Slot {
		std::shared_ptr<const List> list = std::make_shared<List>();
	};
	struct Entry : Subscription::Place {
		Entry(Handler handler, std::optional<LifeToken> owner, std::weak_ptr<Slot> slot)
			: handler(std::move(handler)), owner(std::move(owner)), slot(std::move(slot))
		{
		}

		void Leave() override
		{
			const std::shared_ptr<Slot> live = slot.lock();
			if(!live)
				return;
			auto rest = std::make_shared<List>(*live->list);
			std::erase_if(*rest, [this](const auto &other) { return other.get() == this; });
			live->list = std::move(rest);
		}

		Handler handler;
		std::optional<LifeToken> owner;
		std::weak_ptr<Slot> slot;
	};

	Subscription Add(Handler handler, std::optional<LifeToken> owner)
	{
		if(!slot)
			slot = std::make_shared<Slot>();
		auto entry = std::make_shared<Entry>(std::move(handler), std::move(owner), slot);
		auto list = std::make_shared<List>(*slot->list);
		list->push_back(entry);
		slot->list = std::move(list);
		return Subscription(std::move(entry));
	}

	std::shared_ptr<Slot> slot;
};
