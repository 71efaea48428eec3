/*
 * Checks the order in which an event calls its handlers and what happens when subscriptions end,
 * are added or outlive the event. Handlers append to a text, so that text shows both who was
 * called and when.
 */
#include "engine/base/Event.h"

#include <gtest/gtest.h>
#include <optional>
#include <string>

TEST(Event, CallsHandlersInTheOrderOfTheirSubscription)
{
	Event<const std::string &> event;
	std::string heard;
	event.Raise("nobody listens");
	Subscription first = event.Subscribe([&](auto &text) { heard += "1" + text; });
	Subscription second = event.Subscribe([&](auto &text) { heard += "2" + text; });
	event.Raise("a");
	first.End();
	event.Raise("b");
	// Assigning an empty subscription ends the old one, just as End does.
	second = {};
	event.Raise("c");
	EXPECT_EQ(heard, "1a2a2b");
}

// A raise works on the list as it was when it began.
TEST(Event, HandlersMayChangeTheListWhileItIsCalled)
{
	Event<> event;
	std::string heard;
	Subscription later, added;
	Subscription first = event.Subscribe([&] {
		heard += "1";
		later.End();
		added = event.Subscribe([&] { heard += "3"; });
	});
	later = event.Subscribe([&] { heard += "2"; });
	event.Raise();
	// The second handler still runs although the first has just ended it, and the one just added
	// waits. The next raise finds only the added one and appends "3".
	EXPECT_EQ(heard, "12");
	first.End();
	event.Raise();
	EXPECT_EQ(heard, "123");
}

TEST(Event, NeverCallsWhoIsGone)
{
	struct Listener {
		explicit Listener(Event<> &event) : subscription(event.Subscribe([this] { ++heard; })) {}
		int heard = 0;
		Subscription subscription;
	};
	Event<> event;
	std::optional<Listener> listener;
	auto owner = std::make_shared<int>();
	bool ownerHeard = false;
	const Subscription first = event.Subscribe([&] {
		listener.reset();
		owner.reset();
	});
	listener.emplace(event);
	// Subscribed together with its owner: the first handler drops the last reference to that
	// owner, so this one must stay silent in the same raise and in the next.
	const Subscription owned = event.Subscribe(owner, [&] { ownerHeard = true; });
	event.Raise();
	event.Raise();
	EXPECT_FALSE(ownerHeard);
}

TEST(Event, SubscriptionsMayOutliveIt)
{
	Subscription subscription;
	{
		Event<> event;
		subscription = event.Subscribe([] {});
	}
	// The event is already destroyed here, so ending must not reach into it.
	subscription.End();
	EXPECT_FALSE(subscription);
}
