#include <algorithm>

#include "core/BundleInfo.h"
#include "core/Crypto.h"
#include "engine/base/Log.h"
#include "engine/platform/Application.h"
#include "engine/platform/Reminders.h"
#include "engine/platform/Window.h"
#include "start/StartGame.h"

// The desktop's messages go by names.
static NotificationManager::Service DesktopReminders()
{
	const auto name = [](int id) { return "vorlik-wardens-" + std::to_string(id); };
	return {.add =
				[=](const NotificationManager::Notification &notification) {
					Reminders::Add(
						name(notification.id), BundleInfo::productName, notification.text, notification.fireTime);
				},
		.cancel =
			[=](const std::vector<int> &ids) {
				std::vector<std::string> names;
				std::ranges::transform(ids, std::back_inserter(names), name);
				Reminders::Cancel(names);
			}};
}

int main()
{
	if(!Application::Start({.title = BundleInfo::productName}))
		return 1;
	std::unique_ptr<Services> services;
	try {
		services = StartGame(DesktopReminders());
		Application::Run();
	} catch(const FileError &error) {
		Log::Error(error.what());
		Window::ShowError(BundleInfo::productName, error.what());
	}
	Application::Stop();
	return services ? 0 : 1;
}
