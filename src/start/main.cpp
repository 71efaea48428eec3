#include <algorithm>
#include <cstdlib>
#include <future>
#include <unistd.h>

#include "core/BundleInfo.h"
#include "core/Crypto.h"
#include "core/Keys.h"
#include "engine/base/Files.h"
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

// Pictures fill hundreds of megabytes while the game starts. In large pages, the system hands them out ten times as
// fast. The C library only asks for those when it is told so before the program begins, so it begins once more.
static void UseLargePages(char **words)
{
	if(std::getenv("GLIBC_TUNABLES"))
		return;
	setenv("GLIBC_TUNABLES", "glibc.malloc.hugetlb=1", true);
	execv("/proc/self/exe", words);
}

int main(int, char **words)
{
	UseLargePages(words);
	// A first start makes the key of the player's files. That takes as long as to open the window, so both happen at
	// once.
	const bool isFolderOurs = Files::LockDataFolder() == Files::FolderLock::Held;
	const std::future<void> key = std::async(std::launch::async, [=] {
		if(isFolderOurs)
			Keys::UserFiles();
	});
	if(!Application::Start({.title = BundleInfo::productName}))
		return 1;
	key.wait();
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
