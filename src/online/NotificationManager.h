#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include <nlohmann/json_fwd.hpp>

#include "core/GameTypes.h"

class DataManager;

// Knows what is worth a message while the player is away: lives that are full again, offers and gifts that will soon be
// gone, and after some days that the valley waits. Players who switched reminders off get none.
class NotificationManager {
public:
	struct Notification {
		int id;
		std::string text;
		int64_t fireTime; // GMT seconds
	};
	// What the device shows them with; a device may have neither.
	struct Service {
		std::function<void(const Notification &notification)> add;
		std::function<void(const std::vector<int> &ids)> cancel;
	};

	// Valid from the game's start to its end.
	static NotificationManager *Instance();

	NotificationManager(DataManager &dataManager, Service service);
	~NotificationManager();
	NotificationManager(const NotificationManager &) = delete;
	NotificationManager &operator=(const NotificationManager &) = delete;

	// The player leaves: hand over what he should hear from now on, in place of what was handed over before.
	void AddLocalNotifications();
	// The player is back.
	void ClearLocalNotifications();

	// What he would hear if he left now.
	std::vector<Notification> Plan() const;
	// That the way on is open again.
	static std::string RoadblockUnlockedText(LevelMode levelMode);

	// Messages from a server. This device has none and no badge on the game's icon; what comes is noted in the log.

	void RegisterRemoteNotification();
	static void UnregisterRemoteNotifications() {}
	static void ClearRemoteNotifications() {}
	static void CancelAllRemoteNotifications() {}
	static int GetBadgeCount() { return 0; }
	static void SetBadgeCount(int /*count*/) {}
	static void OnRemoteRegistrationSucceeded(const std::string &registrationId);
	static void OnRemoteRegistrationFailed(const std::string &error);
	// A table of named values, or null.
	static void OnRemoteNotificationReceived(const nlohmann::json &notification);
	static void OnLocalNotificationReceived(const std::string &extraData);

private:
	void PlanFullLives(std::vector<Notification> &plan) const;
	void PlanOffers(std::vector<Notification> &plan) const;
	void PlanGifts(std::vector<Notification> &plan) const;
	void PlanComeBack(std::vector<Notification> &plan) const;
	void SaveNotificationIds() const;

	DataManager &dataManager;
	Service service;
	// Those handed over, in this run or an earlier one.
	std::vector<int> notificationIds;
	// So that the new ones never have the ids of those that are just being cancelled.
	int departures = 0;
};
