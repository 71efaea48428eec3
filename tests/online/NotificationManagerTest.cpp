/*
 * Checks which notifications NotificationManager plans and which remain with the system. Plan is
 * read directly for times and texts, while a fake service keeps the ids that were added and not
 * cancelled. The manager can be replaced while the game data and those ids stay, which stands for
 * a new start of the program.
 */
#include "online/NotificationManager.h"

#include <gmock/gmock.h>

#include "data/InGameItemKeys.h"
#include "data/rewards/RewardManager.h"
#include "support/GameFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int64_t HOUR = 3600, DAY = 24 * HOUR;

struct Notifications : testing::Test {
	GameFixture game;
	std::vector<int> shown;
	std::optional<NotificationManager> manager;

	Notifications() { Start(); }
	void Start()
	{
		manager.emplace(*game.data,
			NotificationManager::Service{.add = [this](const auto &notification) { shown.push_back(notification.id); },
				.cancel =
					[this](const std::vector<int> &ids) {
						for(const int id : ids)
							std::erase(shown, id);
					}});
	}
	// Seconds from now, for those beside the three that call the player back.
	std::vector<int64_t> Times()
	{
		std::vector<int64_t> times;
		for(const auto &notification : manager->Plan())
			times.push_back(notification.fireTime - game.now);
		// Plan has to put these three first, in this order; whatever depends on the player's state
		// follows them.
		EXPECT_EQ(times[0], 2 * DAY);
		EXPECT_EQ(times[1], 7 * DAY);
		EXPECT_GE(times[2], 28 * DAY);
		return {times.begin() + 3, times.end()};
	}
};

}

TEST_F(Notifications, WhatIsWorthAMessage)
{
	EXPECT_THAT(Times(), IsEmpty());

	InGameItem &energy = *game.User().energyItem();
	const int64_t refill = energy.settings()->timeCost.amount;
	game.data->ChangeInGameItemCount(energy, 3, false);
	game.now += 60;
	// Two units are missing until the energy is full, and 60 seconds of the first refill are over.
	EXPECT_THAT(Times(), ElementsAre(2 * refill - 60));
	game.data->ChangeInGameItemCount(energy, 5, false);

	game.User().AddSpecialOfferStatus(
		{"StarterPack", 1, DAY, game.now + 5 * HOUR, SpecialOfferStatus::Running, false}, false);
	game.User().AddSpecialOfferStatus(
		{"SpecialPack", 1, DAY, game.now + HOUR, SpecialOfferStatus::Running, false}, false);
	// The message comes an hour before an offer ends: 5 - 1 = 4 hours. The other offer ends in an
	// hour, so its moment is now and it gets none.
	EXPECT_THAT(Times(), ElementsAre(4 * HOUR));
	EXPECT_THAT(manager->Plan().back().text, testing::ContainsRegex("(^| )60 "));
	game.now += 4 * HOUR;

	RewardManager &rewards = game.data->rewardManager();
	rewards.AddTimedRewardStatus("gift_Casual_15", TimedRewardStatus::Running, game.now, false);
	game.data->SetLastFinishedLevel(Level::mainLevelSetName, LevelMode::Casual, 12, false);
	// The gift's message is due 23 hours after its start. The offer's was due at this very moment
	// and has dropped out.
	EXPECT_THAT(Times(), ElementsAre(DAY - HOUR));
	// Levels still to go: 15 - 12 = 3.
	EXPECT_NE(manager->Plan().back().text.find('3'), std::string::npos);
	game.data->SetLastFinishedLevel(Level::mainLevelSetName, LevelMode::Casual, 15, false);
	EXPECT_THAT(Times(), IsEmpty());
}

TEST_F(Notifications, EndWhenThePlayerIsBack)
{
	manager->AddLocalNotifications();
	EXPECT_EQ(shown.size(), 3u);
	const std::vector<int> before = shown;
	manager->AddLocalNotifications();
	EXPECT_EQ(shown.size(), 3u);
	// Adding again replaces the old ones under new ids instead of doubling them.
	EXPECT_NE(shown, before);
	// The program was closed meanwhile.
	Start();
	// A manager that didn't add these must still find their ids, so they have to outlast the one
	// that did.
	manager->ClearLocalNotifications();
	EXPECT_THAT(shown, IsEmpty());

	game.data->SetReminderNotificationsEnabled(false);
	manager->AddLocalNotifications();
	EXPECT_THAT(shown, IsEmpty());
}
