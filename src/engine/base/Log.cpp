/*
 * Prints messages to standard error, one at a time, and keeps the errors in a list until they are
 * taken.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>
#include <utility>

namespace {

// Files are written beside the game, so messages come from more than one thread.
std::recursive_mutex mutex;
std::vector<std::string> errors;

void Write(std::string_view level, std::string_view message)
{
	std::lock_guard lock(mutex);
	std::fprintf(stderr, "%.*s: %.*s\n", int(level.size()), level.data(), int(message.size()), message.data());
}

}

void Log::Info(std::string_view message)
{
	Write("Info", message);
}

void Log::Warning(std::string_view message)
{
	Write("Warning", message);
}

void Log::Error(std::string_view message)
{
	// Held over both steps, so that the list and the output have the same order. Write locks
	// again, which needs the recursive mutex.
	std::lock_guard lock(mutex);
	errors.emplace_back(message);
	Write("Error", message);
}

std::vector<std::string> Log::TakeErrors()
{
	std::lock_guard lock(mutex);
	return std::exchange(errors, {});
}
