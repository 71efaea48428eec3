/*
 * Reads the clock, turns numbers, colours, vectors and lists into values or texts, and makes
 * random identifiers. Numbers are parsed by ParseNumber, which answers bad input with FormatError;
 * lists and vectors first go through Split, whose items are views into the caller's text and must
 * not outlive it. Join writes the lists. Device id, user names and passwords all come from
 * SafeGUID, but only the device id is stored for later calls.
 */
#include "core/Utils.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <openssl/rand.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"

namespace {

constexpr int64_t MINUTE = 60;
constexpr int64_t HOUR = 60 * MINUTE;
constexpr int64_t DAY = 24 * HOUR;

template<class Number>
Number ParseNumber(std::string_view text)
{
	constexpr std::string_view SPACE = " \t\r\n";
	std::string_view number = text;
	// For a text of blanks alone the search gives npos, so min removes just what is there. The
	// search from the end then gives npos too, npos + 1 is 0, and the empty rest fails in
	// from_chars.
	number.remove_prefix(std::min(number.find_first_not_of(SPACE), number.size()));
	number.remove_suffix(number.size() - (number.find_last_not_of(SPACE) + 1));
	// from_chars takes no leading plus, so one is dropped. "+-5" keeps it and is refused, where
	// dropping it would read -5.
	if(number.starts_with('+') && !number.starts_with("+-"))
		number.remove_prefix(1);
	Number value{};
	const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), value);
	// Refuses a missing or out-of-range number, characters left over as in "12a", and "inf" and
	// "nan", which from_chars accepts for a float.
	if(error != std::errc() || end != number.data() + number.size() || !std::isfinite(double(value)))
		throw FormatError("not a number: \"" + std::string(text) + '"');
	return value;
}

template<class Number>
std::vector<Number> ParseList(std::string_view text)
{
	std::vector<Number> values;
	// Split makes one empty item of an empty text, which ParseNumber would refuse.
	if(!text.empty())
		for(std::string_view item : Utils::Split(text))
			values.push_back(ParseNumber<Number>(item));
	return values;
}

// The first count items; all 0 for an empty text.
template<int count>
glm::vec<count, float> ParseVector(std::string_view text)
{
	glm::vec<count, float> vector(0.f);
	if(text.empty())
		return vector;
	const std::vector<std::string_view> items = Utils::Split(text);
	// Items beyond count are ignored; too few are an error.
	if(items.size() < count)
		throw FormatError("not " + std::to_string(count) + " numbers: \"" + std::string(text) + '"');
	for(int i = 0; i < count; ++i)
		vector[i] = ParseNumber<float>(items[i]);
	return vector;
}

template<class List, class ToText>
std::string Join(const List &values, ToText toText)
{
	std::string text;
	for(const auto &value : values) {
		// An empty text stands for no item written yet, so toText must not return an empty string.
		if(!text.empty())
			text += ',';
		text += toText(value);
	}
	return text;
}

std::string RandomNumber()
{
	return std::to_string(Random::Range(1, std::numeric_limits<int>::max()));
}

}

int64_t Utils::GetGMTInSeconds()
{
	return Clock::GmtSeconds();
}

int64_t Utils::GetGMTInMilliseconds()
{
	return Clock::GmtMilliseconds();
}

int64_t Utils::GetTimeStampInSeconds(std::tm localTime)
{
	// -1 lets mktime work out whether daylight saving time applies on that date.
	localTime.tm_isdst = -1;
	return std::mktime(&localTime);
}

std::tm Utils::GetDateTime(int64_t timeStampInSeconds)
{
	const std::time_t time = timeStampInSeconds;
	std::tm local{};
	localtime_r(&time, &local);
	return local;
}

std::string Utils::GetUTCTimeStamp()
{
	const int64_t now = GetGMTInMilliseconds();
	const std::time_t seconds = now / 1000;
	std::tm utc{};
	gmtime_r(&seconds, &utc);
	std::string text;
	for(int64_t part : {int64_t(utc.tm_year) + 1900, int64_t(utc.tm_mon) + 1, int64_t(utc.tm_mday),
			int64_t(utc.tm_hour), int64_t(utc.tm_min), int64_t(utc.tm_sec), now % 1000})
		text += std::to_string(part);
	return text;
}

Utils::HoursMinutesSeconds Utils::GetTime(int64_t remainingTime)
{
	if(remainingTime <= 0)
		return {};
	// 90061 seconds are a day, an hour, a minute and a second, and give 1, 1 and 1.
	return {int(remainingTime % DAY / HOUR), int(remainingTime % HOUR / MINUTE), int(remainingTime % MINUTE)};
}

Utils::DaysHoursMinutes Utils::GetTimeWithDay(int64_t remainingTime)
{
	if(remainingTime <= 0)
		return {};
	// 3599 seconds become 3659 and show as 1 hour 0 minutes; without the added minute they would
	// show as 59 minutes.
	const int64_t shown = remainingTime + MINUTE;
	return {int(shown / DAY), int(shown % DAY / HOUR), int(shown % HOUR / MINUTE)};
}

int Utils::ParseInt(std::string_view text)
{
	return ParseNumber<int>(text);
}

int64_t Utils::ParseInt64(std::string_view text)
{
	return ParseNumber<int64_t>(text);
}

float Utils::ParseFloat(std::string_view text)
{
	return ParseNumber<float>(text);
}

Color Utils::ParseColor(std::string_view color, bool max255)
{
	return ParseVector<4>(color) / (max255 ? 255.f : 1.f);
}

Color Utils::ParseColor32(std::string_view color32)
{
	const Color color = ParseVector<4>(color32);
	for(int i = 0; i < 4; ++i)
		if(color[i] < 0.f || color[i] > 255.f || color[i] != std::floor(color[i]))
			throw FormatError("not a colour: \"" + std::string(color32) + '"');
	return color / 255.f;
}

vec2 Utils::ParseVector2(std::string_view vector2)
{
	return ParseVector<2>(vector2);
}

std::vector<std::string_view> Utils::Split(std::string_view text, char separator)
{
	std::vector<std::string_view> items;
	while(true) {
		const size_t end = text.find(separator);
		items.push_back(text.substr(0, end));
		if(end == std::string_view::npos)
			return items;
		text.remove_prefix(end + 1);
	}
}

std::vector<int> Utils::ConvertToIntArray(std::string_view text)
{
	return ParseList<int>(text);
}

std::vector<float> Utils::ConvertToFloatArray(std::string_view text)
{
	return ParseList<float>(text);
}

std::vector<bool> Utils::ConvertToBoolArray(std::string_view text)
{
	std::vector<bool> values;
	for(std::string_view item : Split(text))
		values.push_back(item == "1");
	return values;
}

std::string Utils::ConvertToString(std::span<const int> values)
{
	return Join(values, [](int value) { return std::to_string(value); });
}

std::string Utils::ConvertToString(std::span<const float> values)
{
	return Join(values, [](float value) { return ConvertToString(value); });
}

std::string Utils::ConvertToString(const std::vector<bool> &values)
{
	return Join(values, ConvertToShortString);
}

std::string Utils::ConvertToString(float value)
{
	char text[32];
	// 16777216 comes out as 1.677722e+07: general notation turns to an exponent once more than 7
	// digits stand before the point.
	return std::string(text, std::to_chars(text, std::end(text), value, std::chars_format::general, 7).ptr);
}

std::string Utils::ConvertToString(bool value)
{
	return value ? "On" : "Off";
}

std::string Utils::ConvertToShortString(bool value)
{
	return value ? "1" : "0";
}

std::string Utils::SafeGUID()
{
	unsigned char bytes[16];
	if(RAND_bytes(bytes, sizeof bytes) != 1) {
		Log::Error("No random bytes for a new identifier");
		return RandomNumber() + '-' + GetUTCTimeStamp();
	}
	// The marks of a random identifier, version 4.
	bytes[6] = (bytes[6] & 0x0F) | 0x40;
	// The top two bits become 10, the variant mark, so the fourth group starts with 8, 9, a or b.
	bytes[8] = (bytes[8] & 0x3F) | 0x80;
	std::string text;
	for(int i = 0; i < 16; ++i) {
		if(i == 4 || i == 6 || i == 8 || i == 10)
			text += '-';
		text += "0123456789abcdef"[bytes[i] >> 4];
		text += "0123456789abcdef"[bytes[i] & 0x0F];
	}
	return text + '-' + RandomNumber();
}

std::string Utils::CustomDeviceId()
{
	const std::string key = "CustomDeviceId";
	std::string id = Preferences::GetText(key);
	if(id.empty()) {
		id = SafeGUID();
		// Saved at once, so that the next start finds the same identifier.
		Preferences::Set(key, id);
		Preferences::Save();
	}
	return id;
}

std::string Utils::RandomUserName()
{
	return SafeGUID();
}

std::string Utils::RandomPassword()
{
	return SafeGUID();
}

float Utils::PlusOrMinus()
{
	// The upper bound is left out, as Shuffle relies on too: the draw is 0 or 1.
	return Random::Range(0, 2) == 1 ? -1.f : 1.f;
}
