#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Messages that the desktop shows at a later time, whether the program runs then or not. The user's systemd keeps the
// time and hands them to whatever shows notifications; without the two, there are none. They end with the user's
// session on the computer. Nothing here waits for an answer.
namespace Reminders {

// Names are letters, digits and "-". A name can be used again once its reminder was shown or cancelled.
void Add(const std::string &name, const std::string &title, const std::string &text, int64_t gmtSeconds);
void Cancel(const std::vector<std::string> &names);

}
