#pragma once

#include <vector>

#include <pugixml.hpp>

#include "engine/base/NamedEnum.h"

// Why a hit can be forgiven: little was left to cut, boosters would be lost, or much time.
NAMED_ENUM(SaveMeOfferReason, NoOffered, Percentage, BoosterUsed, LevelTime)

// When a hit is forgiven for a price. Shares are of the stage, 0..1: what was still to cut.
struct SaveMeSettings {
	// A limit for stages that took longer than so many seconds.
	struct TimeLimit {
		float minTime = 0.f;
		float maxLeftPercentage = 0.f;
	};

	SaveMeSettings() = default;
	explicit SaveMeSettings(pugi::xml_node element);

	bool isEnabled = false;
	float maxLeftPercentageToOffer = 0.f;
	float maxLeftPercentageToOfferIfBoosterUsed = 0.f;
	std::vector<TimeLimit> timeLimits;
	// What the limits grow by for a player who was hit so often, and for one who can pay.
	int minFailByCollideCountToModifyPercentage = 0;
	float levelFailByCollideCountModifier = 0.f;
	float hasEnoughCoinModifier = 0.f;
	// After so many refusals only the first limit counts; 0 for never.
	int capDismissCount = 0;

	// The video that a player can watch instead of paying.
	float rewardedVideoOfferAppearChance = 0.f;
	float rewardedVideoMinNeededPercentageToShow = 0.f;
	int rewardedVideoDailyCap = 0;
	int rewardedVideofailBeforeLevelCap = 0;
};
