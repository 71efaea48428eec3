#pragma once

#include <memory>

#include "core/MainTimer.h"
#include "data/DataManager.h"
#include "online/GSManager.h"
#include "online/NotificationManager.h"
#include "online/SessionManager.h"
#include "online/downloads/DownloadManager.h"

// What the whole game relies on, in the order in which one needs the other. Each is found with its own Instance.
struct Services {
	explicit Services(NotificationManager::Service reminders) : notificationManager(dataManager, std::move(reminders))
	{
	}

	MainTimer mainTimer;
	DownloadManager downloadManager;
	DataManager dataManager{mainTimer, &downloadManager};
	GSManager gsManager{dataManager};
	SessionManager sessionManager{dataManager};
	NotificationManager notificationManager;
};

// Start the services, make everything known that templates and scripts can name, and open the first scene. The
// application runs already; the services must outlive it. Throws FileError, with a reason to show the player, when
// the saved game or the game's own data cannot be read. Without reminders, the game is silent while the player is away.
std::unique_ptr<Services> StartGame(NotificationManager::Service reminders = {});
