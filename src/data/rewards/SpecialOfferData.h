#pragma once

#include <cstdint>
#include <string>

#include "engine/base/NamedEnum.h"

// Where a special offer stands. NotSetted: offered, but its time does not run yet.
NAMED_ENUM(SpecialOfferStatus, NotSetted, Running, Expired, Bought)

// An offer that the player gets for a limited time: one of the store's packs, at a discount.
struct SpecialOfferData {
	using SpecialOfferStatus = ::SpecialOfferStatus;

	// The pack's id.
	std::string id;
	// Counts the offers of this pack: a higher one is a new offer.
	int64_t number = 0;
	// Seconds.
	int64_t duration = 0;
	// GMT seconds; 0 before the time runs.
	int64_t endTime = 0;
	SpecialOfferStatus status = SpecialOfferStatus::NotSetted;
	bool hasSeen = false;

	// NotSetted for a text that is no status.
	static SpecialOfferStatus GetOfferStatus(std::string_view text)
	{
		return ParseEnum<SpecialOfferStatus>(text).value_or(SpecialOfferStatus::NotSetted);
	}
};
