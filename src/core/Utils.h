#pragma once

#include <algorithm>
#include <cstdint>
#include <ctime>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Random.h"
#include "engine/base/Vectors.h"

// A text that should hold a number or a list of them, and does not.
class FormatError : public std::runtime_error {
public:
	using std::runtime_error::runtime_error;
};

// The clock, and small conversions between values and their texts. Numbers are written with a point and without
// separators, whatever the player's language; lists have single commas and no spaces. What needs a scene or a label
// stands in SceneUtils.h.
namespace Utils {

// Time stamps: seconds (milliseconds) since 1970-01-01 GMT.
int64_t GetGMTInSeconds();
int64_t GetGMTInMilliseconds();
// The time stamp of a local date and time, and back.
int64_t GetTimeStampInSeconds(std::tm localTime);
std::tm GetDateTime(int64_t timeStampInSeconds);
// Year, month, day, hour, minute, second and millisecond of now (GMT), run together.
std::string GetUTCTimeStamp();

// What a countdown shows. Whole days are dropped; all 0 when the time is over.
struct HoursMinutesSeconds {
	int hours = 0;
	int minutes = 0;
	int seconds = 0;
	bool operator==(const HoursMinutesSeconds &) const = default;
};
HoursMinutesSeconds GetTime(int64_t remainingTime);
// What a long countdown shows. A minute that has begun counts as a whole one.
struct DaysHoursMinutes {
	int days = 0;
	int hours = 0;
	int minutes = 0;
	bool operator==(const DaysHoursMinutes &) const = default;
};
DaysHoursMinutes GetTimeWithDay(int64_t remainingTime);

// Numbers from texts. They throw FormatError on anything else than one number, with white space around it at most.
int ParseInt(std::string_view text);
int64_t ParseInt64(std::string_view text);
float ParseFloat(std::string_view text);

// "r,g,b,a", divided by 255 with max255. An empty text is all 0, as it is for ParseVector2 ("x,y").
Color ParseColor(std::string_view color, bool max255);
// "r,g,b,a", each a whole number from 0 to 255, as a colour of 0..1.
Color ParseColor32(std::string_view color32);
vec2 ParseVector2(std::string_view vector2);

// The items between the commas; an empty text is one empty item.
std::vector<std::string_view> Split(std::string_view text, char separator = ',');
// An empty text is an empty list.
std::vector<int> ConvertToIntArray(std::string_view text);
std::vector<float> ConvertToFloatArray(std::string_view text);
// True is "1", everything else false; an empty text is one false.
std::vector<bool> ConvertToBoolArray(std::string_view text);

std::string ConvertToString(std::span<const int> values);
std::string ConvertToString(std::span<const float> values);
std::string ConvertToString(const std::vector<bool> &values);
// Up to 7 significant digits, as short as they allow.
std::string ConvertToString(float value);
// "On" or "Off".
std::string ConvertToString(bool value);
// "1" or "0".
std::string ConvertToShortString(bool value);

// A text that no other call, here or on another device, gives again.
std::string SafeGUID();
// The unique text of this installation, made on first use.
std::string CustomDeviceId();
std::string RandomUserName();
std::string RandomPassword();

// -1 or 1, with the same chance.
float PlusOrMinus();

template<class List, class Value>
bool Contains(const List &list, const Value &value)
{
	return std::ranges::find(list, value) != std::end(list);
}

// Bring the items of a list into a random order.
template<class List>
void Shuffle(List &list)
{
	for(int n = int(std::size(list)); n > 1; --n)
		std::swap(list[Random::Range(0, n)], list[n - 1]);
}

}
