#pragma once

#include <string>
#include <string_view>
#include <vector>

// The program's one log. Messages go to standard error; errors are also kept, so that tests and the driver can
// list what went wrong.
namespace Log {

void Info(std::string_view message);
void Warning(std::string_view message);
void Error(std::string_view message);

// The errors since the start or the last call, oldest first.
std::vector<std::string> TakeErrors();

}
