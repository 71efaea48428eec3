/*
 * Plans reminders ahead of time and hands them to a notification service. AddLocalNotifications
 * takes back the earlier reminders, lets Plan collect new ones, shifts their ids and saves them.
 * The constructor reads the saved ids again, so that ClearLocalNotifications can also cancel what
 * an earlier run left behind. The handlers for received notifications and for the outcome of
 * remote registration only write to the log.
 */
#include "online/NotificationManager.h"

#include <nlohmann/json.hpp>

#include "core/Localization.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/rewards/RewardManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "engine/base/Random.h"
#include "level/Level.h"

namespace {

const std::string notificationIdsKey = "NotificationIds";

// The first ids of each kind. Lives are among the usual ones.
constexpr int defaultNotificationStartIndex = 4500, specialPackNotificationStartIndex = 4700,
			  timedGiftNotificationStartIndex = 4800;
// Ids that one departure of the player can use of each kind, and departures until they are used again.
constexpr int IDS = 10, DEPARTURES = 10;

// Offers and gifts are called to mind so long before they end.
constexpr int64_t HOUR = 3600, DAY = 24 * HOUR;

NotificationManager *notificationManager = nullptr;

}

NotificationManager *NotificationManager::Instance()
{
	return notificationManager;
}

NotificationManager::NotificationManager(DataManager &dataManager, Service service)
	: dataManager(dataManager), service(std::move(service))
{
	// The newest manager becomes the instance, and the destructor clears it whoever it was, so one
	// manager should live at a time.
	notificationManager = this;
	try {
		// Text that cannot be parsed leaves the list empty, and the game goes on without those
		// ids.
		notificationIds = Utils::ConvertToIntArray(Preferences::GetText(notificationIdsKey));
	} catch(const FormatError &error) {
		Log::Warning("Forgot the reminders of the last run: " + std::string(error.what()));
	}
}

NotificationManager::~NotificationManager()
{
	notificationManager = nullptr;
}

void NotificationManager::AddLocalNotifications()
{
	// Comes before the check below, so that switching reminders off also takes back those already
	// handed over.
	ClearLocalNotifications();
	if(!service.add || !dataManager.isReminderNotificationsEnabled())
		return;
	departures = (departures + 1) % DEPARTURES;
	for(Notification &notification : Plan()) {
		// Keeps the ids of successive departures apart: the first reminder, 4500, becomes 4530
		// when departures is 3. This holds while one departure plans at most ten of a kind.
		notification.id += departures * IDS;
		service.add(notification);
		notificationIds.push_back(notification.id);
	}
	SaveNotificationIds();
}

void NotificationManager::ClearLocalNotifications()
{
	if(notificationIds.empty())
		return;
	// The ids are forgotten even when the service cannot cancel.
	if(service.cancel)
		service.cancel(notificationIds);
	notificationIds.clear();
	SaveNotificationIds();
}

void NotificationManager::SaveNotificationIds() const
{
	Preferences::Set(notificationIdsKey, Utils::ConvertToString(notificationIds));
	Preferences::Save();
}

std::vector<NotificationManager::Notification> NotificationManager::Plan() const
{
	std::vector<Notification> plan;
	// These two come first, because they number their reminders by the size of the plan: 4500 to
	// 4502 here, then 4503 for full lives. Offers and gifts count from their own starts.
	PlanComeBack(plan);
	PlanFullLives(plan);
	PlanOffers(plan);
	PlanGifts(plan);
	return plan;
}

void NotificationManager::PlanComeBack(std::vector<Notification> &plan) const
{
	const int64_t now = Utils::GetGMTInSeconds();
	std::tm nextMonth = Utils::GetDateTime(now);
	++nextMonth.tm_mon;
	int term = Random::Range(0, 3) + 1;
	// Consecutive terms give three different texts out of five: starting from 3, the names end in
	// 4, 5 and 1.
	for(const int64_t time : {now + 2 * DAY, now + 7 * DAY, Utils::GetTimeStampInSeconds(nextMonth)})
		plan.push_back({defaultNotificationStartIndex + int(plan.size()),
			Localization::Translate("NOTIFICATION/COME_BACK_" + std::to_string(term++ % 5 + 1)), time});
}

void NotificationManager::PlanFullLives(std::vector<Notification> &plan) const
{
	const InGameItem *energy = dataManager.userData().energyItem();
	if(!energy)
		return;
	const InGameItemTimeCost &refill = energy->settings()->timeCost;
	const int max = refill.maxAutoFillCount, missing = max - energy->count();
	// A limit below the maximum keeps the reminder for players who are low on lives. With a
	// maximum of 5 and a limit of 2, a player with 3 gets none and one with 2 does. A limit at or
	// above the maximum has no effect.
	const int few = dataManager.energySettings()->minEnergyCountForCallBackNotification;
	if(missing <= 0 || (few < max && energy->count() > few) || refill.itemCount <= 0)
		return;
	// Rounded up, as a last partial refill takes a full step: 5 missing at 2 a step need 3 steps.
	// The check above keeps the divisor from being 0.
	const int steps = (missing + refill.itemCount - 1) / refill.itemCount;
	// Widened before multiplying, so that a long refill time cannot overflow an int.
	const int64_t time = energy->fillStartTime() + int64_t(refill.amount) * steps;
	if(time > Utils::GetGMTInSeconds())
		plan.push_back({defaultNotificationStartIndex + int(plan.size()),
			Localization::Translate("NOTIFICATION/LIFE_FULL"), time});
}

void NotificationManager::PlanOffers(std::vector<Notification> &plan) const
{
	// Ids go only to offers that are planned. One with an hour or less left gets no reminder, as
	// its time would already be past.
	int id = specialPackNotificationStartIndex;
	for(const SpecialOfferData &offer : dataManager.storeOfferManager().GetSpecialOffers(false))
		if(offer.status == SpecialOfferStatus::Running && offer.endTime - HOUR > Utils::GetGMTInSeconds())
			plan.push_back({id++,
				Localization::Get(
					"NOTIFICATION/STARTERPACK_X_MINUTES_" + std::to_string(Random::Range(1, 5)), HOUR / 60),
				offer.endTime - HOUR});
}

void NotificationManager::PlanGifts(std::vector<Notification> &plan) const
{
	int id = timedGiftNotificationStartIndex;
	RewardManager &rewards = dataManager.rewardManager();
	for(const TimedRewardStatusData &gift : rewards.timedRewardsStatus()) {
		const TimedRewardData *reward = rewards.FindRawTimedLevelRewardData(gift.id);
		if(!reward || gift.status != TimedRewardStatus::Running)
			continue;
		const int64_t time = gift.startTime + reward->duration - HOUR;
		// Levels still to be finished for the gift: with level 20 asked for and 17 finished last,
		// the text says 3. At 0 or below there is nothing left to urge.
		const int levels =
			reward->level - dataManager.userData().LastFinishedLevel(Level::mainLevelSetName, reward->levelMode);
		if(time > Utils::GetGMTInSeconds() && levels >= 1)
			plan.push_back({id++, Localization::Get("NOTIFICATION/TIMED_GIFT_X_HOURS_Y_LEVELS_1", 1, levels), time});
	}
}

std::string NotificationManager::RoadblockUnlockedText(LevelMode levelMode)
{
	return Localization::Translate(
		levelMode == LevelMode::Ninja ? "NOTIFICATION/NINJA_ROADBLOCK_UNLOCKED" : "NOTIFICATION/ROADBLOCK_UNLOCKED");
}

void NotificationManager::RegisterRemoteNotification()
{
	dataManager.SetRemoteNotificationRegisteredOnce(true);
}

void NotificationManager::OnRemoteRegistrationSucceeded(const std::string &registrationId)
{
	Log::Info("RemoteRegistrationSucceeded: " + registrationId);
}

void NotificationManager::OnRemoteRegistrationFailed(const std::string &error)
{
	Log::Info("RemoteRegistrationFailed: " + error);
}

void NotificationManager::OnRemoteNotificationReceived(const nlohmann::json &notification)
{
	// A null value is logged as empty text, where dump would write the word null.
	Log::Info("RemoteNotificationReceived: " + (notification.is_null() ? "" : notification.dump()));
}

void NotificationManager::OnLocalNotificationReceived(const std::string &extraData)
{
	Log::Info("LocalNotificationReceived: " + extraData);
}
