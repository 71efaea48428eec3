/*
 * Turns the player's counters to JSON text and back. Both directions walk the same two tables, so
 * a counter added there is written and read alike. The names are the keys of saved games: renaming
 * one makes its old value read as 0.
 */
#include "services/BackEndData.h"

#include <algorithm>

#include <nlohmann/json.hpp>

using Json = nlohmann::ordered_json;

namespace {

struct Counter {
	const char *name;
	int BackEndData::*value;
};
constexpr Counter COUNTERS[] = {
	{"failsInCurrentCasualLevel", &BackEndData::failsInCurrentCasualLevel},
	{"failsInCurrentNinjaLevel", &BackEndData::failsInCurrentNinjaLevel},
	{"failSinceLastBoosterReminder", &BackEndData::failSinceLastBoosterReminder},
	{"failsSinceLastBoosterUse", &BackEndData::failsSinceLastBoosterUse},
	{"numStoreOpens", &BackEndData::numStoreOpens},
};

struct Tracker {
	const char *name;
	BackEndData::SpecialOfferTracker BackEndData::*value;
};
constexpr Tracker TRACKERS[] = {
	{"starterPackTracker", &BackEndData::starterPackTracker},
	{"specialPackTracker", &BackEndData::specialPackTracker},
	{"premiumPackTracker", &BackEndData::premiumPackTracker},
};

int ReadCount(const Json &object, const char *name)
{
	// The limit fits into an int, so the narrowing after the clamp loses nothing: -3 becomes 0,
	// and 5000000000 becomes 1000000000. A missing, fractional or textual value counts as 0.
	constexpr int64_t MOST = 1'000'000'000;
	const auto it = object.find(name);
	return it != object.end() && it->is_number_integer() ? int(std::clamp<int64_t>(it->get<int64_t>(), 0, MOST)) : 0;
}

}

std::string BackEndData::ToJson() const
{
	Json json;
	for(const Counter &counter : COUNTERS)
		json[counter.name] = this->*counter.value;
	for(const Tracker &tracker : TRACKERS)
		json[tracker.name] = {
			{"numShown", (this->*tracker.value).numShown}, {"numBought", (this->*tracker.value).numBought}};
	return json.dump();
}

BackEndData BackEndData::FromJson(std::string_view text)
{
	BackEndData data;
	// With exceptions off, broken text gives a discarded value; that is no object, so the defaults
	// are returned.
	const Json json = Json::parse(text, nullptr, false);
	if(!json.is_object())
		return data;
	for(const Counter &counter : COUNTERS)
		data.*counter.value = ReadCount(json, counter.name);
	for(const Tracker &tracker : TRACKERS)
		if(const auto it = json.find(tracker.name); it != json.end() && it->is_object())
			data.*tracker.value = {ReadCount(*it, "numShown"), ReadCount(*it, "numBought")};
	return data;
}
