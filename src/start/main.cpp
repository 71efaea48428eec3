#include <algorithm>
#include <cstdlib>
#include <filesystem>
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
	constexpr const char *OPTIONS = "GLIBC_TUNABLES", *LARGE_PAGES = "glibc.malloc.hugetlb=1";
	if(!std::getenv(OPTIONS)) {
		setenv(OPTIONS, LARGE_PAGES, true);
		// By its own path, or the system would list the game as "exe".
		std::error_code unknown;
		execv(std::filesystem::read_symlink("/proc/self/exe", unknown).c_str(), words);
	}
	// A browser that the game opens is to start as usual.
	if(std::getenv(OPTIONS) == std::string_view(LARGE_PAGES))
		unsetenv(OPTIONS);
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
