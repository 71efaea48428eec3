#pragma once

#include <functional>
#include <nlohmann/json.hpp>
#include <string>
#include <vector>

// What the running game tells about itself, and does on request, for scripts that play it (see tools/driver). Each
// folder of the game adds its own at start-up; a later entry of the same name replaces the earlier one.
namespace Probe {

// Add a key to the line that the script command "state" prints.
void Tell(const std::string &key, std::function<nlohmann::json()> value);
// Add something that the script command "until" can wait for: "playing", or "popup" with the name that follows.
void TellWhen(const std::string &name, std::function<bool(const std::string &argument)> isTrue);
// Add a script command. It throws std::runtime_error, with the reason, when it cannot be done.
void Command(const std::string &name, std::function<void(const std::vector<std::string> &arguments)> call);

// For the driver.
nlohmann::json State();
// None when nobody has added that name.
const std::function<bool(const std::string &)> *FindCondition(const std::string &name);
const std::function<void(const std::vector<std::string> &)> *FindCommand(const std::string &name);

}
