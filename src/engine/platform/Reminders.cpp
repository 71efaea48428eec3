#include "engine/platform/Reminders.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>

#include "engine/base/Log.h"

namespace {

// Start a program that is on its own from then on. No shell reads the words.
void Start(std::vector<std::string> words)
{
	words.insert(words.begin(), {"setsid", "--fork"});
	std::vector<char *> arguments;
	for(std::string &word : words)
		arguments.push_back(word.data());
	arguments.push_back(nullptr);

	posix_spawn_file_actions_t files;
	posix_spawn_file_actions_init(&files);
	for(const int output : {STDOUT_FILENO, STDERR_FILENO})
		posix_spawn_file_actions_addopen(&files, output, "/dev/null", O_WRONLY, 0);
	pid_t process = 0;
	if(posix_spawnp(&process, arguments[0], &files, nullptr, arguments.data(), environ) == 0)
		waitpid(process, nullptr, 0);
	else
		Log::Warning("Cannot start " + words[2]);
	posix_spawn_file_actions_destroy(&files);
}

}

void Reminders::Add(const std::string &name, const std::string &title, const std::string &text, int64_t gmtSeconds)
{
	constexpr const char *SERVICE = "org.freedesktop.Notifications", *PLACE = "/org/freedesktop/Notifications";
	Start({"systemd-run", "--user", "--collect", "--unit=" + name, "--on-calendar=@" + std::to_string(gmtSeconds),
		"--timer-property=AccuracySec=1s", "busctl", "--user", "call", "--", SERVICE, PLACE, SERVICE, "Notify",
		// Program, the message that it replaces, icon, title, text, no buttons, no hints, the desktop's usual time.
		"susssasa{sv}i", title, "0", "", title, text, "0", "0", "-1"});
}

void Reminders::Cancel(const std::vector<std::string> &names)
{
	if(names.empty())
		return;
	std::vector<std::string> words{"systemctl", "--user", "stop"};
	for(const std::string &name : names)
		words.push_back(name + ".timer");
	Start(std::move(words));
}
