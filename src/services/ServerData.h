#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/NameTable.h"

// What the back end says about the player's saved game. A field without a value was not sent and changes nothing.
struct ServerData {
	// A special offer, by the id of its pack.
	struct SpecialOffer {
		std::string name;
		int64_t offerId = 0;
		int64_t duration = 0;
		std::optional<int64_t> endTS;
	};
	struct VorlikEvent {
		std::string name;
		std::optional<int64_t> startTS;
		std::optional<int64_t> endTS;
		int version = 0;
		std::string url;
		int64_t minLevel = 0;
		int64_t minStars = 0;
	};
	struct TimedGift {
		std::string name;
		std::string status;
		int64_t endTS = 0;
	};
	using Flags = NameTable<bool>;

	// Only valid data are taken in.
	bool valid = false;
	// A guest takes this id; to any other player, data for another id mean nothing.
	std::string playerId;
	std::string displayName;
	std::string userName;
	std::string password;
	std::string facebookId;
	std::optional<bool> isTestUser;
	std::optional<bool> disableAnalytics;
	// New balances.
	std::optional<int64_t> hardCoins;
	std::optional<int64_t> softCoins;
	// The highest level completed, by level-set id.
	std::optional<NameTable<int64_t>> hcls;
	std::optional<NameTable<NameTable<std::string>>> levelProgress;
	// With their prefixes: "C_R1" for the Casual mode, "Pre_Bomb" for a pre-booster.
	std::optional<std::vector<std::string>> roadBlocksUnlocked;
	std::optional<std::vector<std::string>> boostersUnlocked;
	std::optional<std::vector<std::string>> bonusesUnlocked;
	// New counts of in-game items and goods.
	std::optional<NameCounts> vGoods;
	std::optional<NameTable<std::string>> segments;
	std::optional<Flags> gifts;
	std::optional<Flags> offers;
	std::optional<NameTable<TimedGift>> timedGifts;
	std::optional<NameTable<SpecialOffer>> specialOffers;
	std::optional<NameTable<VorlikEvent>> specialEvents;
	std::optional<Flags> completedDailyLevels;
	std::optional<int64_t> dailyLevelsProgressVersion;

	std::optional<int64_t> HCLForKey(std::string_view key) const
	{
		const int64_t *level = hcls ? hcls->Find(key) : nullptr;
		return level ? std::optional(*level) : std::nullopt;
	}
	// None when there is none.
	const NameTable<std::string> *ProgressDictionaryForKey(std::string_view key) const
	{
		return levelProgress ? levelProgress->Find(key) : nullptr;
	}
	// Whether the player has ever paid: the segment "IAP" says "true" or "false".
	std::optional<bool> didSpendMoney() const
	{
		const std::string *paid = segments ? segments->Find("IAP") : nullptr;
		const bool isKnown = paid && (*paid == "true" || *paid == "false");
		return isKnown ? std::optional(*paid == "true") : std::nullopt;
	}
};
