/*
 * Keeps three tables of named functions: values to print, conditions to wait for and commands to
 * run. The scene's name and the end of the program are there from the start; other code adds to
 * the tables or replaces entries by name.
 */
#include "engine/platform/Probe.h"

#include <map>

#include "engine/platform/Application.h"
#include "engine/scene/World.h"

namespace {

std::map<std::string, std::function<nlohmann::json()>> values{{"scene", [] { return World::SceneName(); }}};
std::map<std::string, std::function<bool(const std::string &)>> conditions{
	{"ended", [](const std::string &) { return Application::IsQuitting(); }},
	{"scene", [](const std::string &name) { return World::SceneName() == name; }}};
std::map<std::string, std::function<void(const std::vector<std::string> &)>> commands;

template<class Table>
auto FindIn(const Table &table, const std::string &name)
{
	// The pointer leads into the table itself. A std::map does not move its entries when others
	// are added, and replacing a function under the same name changes what the pointer shows.
	const auto found = table.find(name);
	return found == table.end() ? nullptr : &found->second;
}

}

void Probe::Tell(const std::string &key, std::function<nlohmann::json()> value)
{
	values[key] = std::move(value);
}

void Probe::TellWhen(const std::string &name, std::function<bool(const std::string &)> isTrue)
{
	conditions[name] = std::move(isTrue);
}

void Probe::Command(const std::string &name, std::function<void(const std::vector<std::string> &)> call)
{
	commands[name] = std::move(call);
}

nlohmann::json Probe::State()
{
	nlohmann::json state;
	// Each value is asked for anew on every call.
	for(const auto &[key, value] : values)
		state[key] = value();
	return state;
}

const std::function<bool(const std::string &)> *Probe::FindCondition(const std::string &name)
{
	return FindIn(conditions, name);
}

const std::function<void(const std::vector<std::string> &)> *Probe::FindCommand(const std::string &name)
{
	return FindIn(commands, name);
}
