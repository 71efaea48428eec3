/*
 * Reads the rules for forgiving a hit from XML. Single values go through a table of paths, while
 * the time limits, of which there can be several, are collected in a loop and read through a table
 * of their own.
 */
#include "data/SaveMeSettings.h"

#include "data/XmlFields.h"

static const XmlFields<SaveMeSettings> SAVE_ME_FIELDS = {
	{"@enabled", &SaveMeSettings::isEnabled},
	{"general/maxPercentage/base", &SaveMeSettings::maxLeftPercentageToOffer},
	{"general/maxPercentage/boosterUsed", &SaveMeSettings::maxLeftPercentageToOfferIfBoosterUsed},
	{"general/modifiers/levelFailByCollideCount@minFailCount",
		&SaveMeSettings::minFailByCollideCountToModifyPercentage},
	{"general/modifiers/levelFailByCollideCount", &SaveMeSettings::levelFailByCollideCountModifier},
	{"general/modifiers/hasEnoughCoin", &SaveMeSettings::hasEnoughCoinModifier},
	{"general/caps/dismiss", &SaveMeSettings::capDismissCount},
	{"rewardVideo/minNeededPercentageToShow", &SaveMeSettings::rewardedVideoMinNeededPercentageToShow},
	{"rewardVideo/offerAppearChance", &SaveMeSettings::rewardedVideoOfferAppearChance},
	{"rewardVideo/dailyCap", &SaveMeSettings::rewardedVideoDailyCap},
	{"rewardVideo/failBeforeLevelCap", &SaveMeSettings::rewardedVideofailBeforeLevelCap},
};

static const XmlFields<SaveMeSettings::TimeLimit> LIMIT_FIELDS = {
	{"@minTime", &SaveMeSettings::TimeLimit::minTime},
	{"", &SaveMeSettings::TimeLimit::maxLeftPercentage},
};

SaveMeSettings::SaveMeSettings(pugi::xml_node element)
{
	SAVE_ME_FIELDS.Read(*this, element);
	// Each child node adds one limit, in document order and whatever its tag. When the path does
	// not exist, pugixml returns a null node without children, so timeLimits stays empty.
	for(pugi::xml_node limit : element.first_element_by_path("general/maxPercentage/spendTime").children())
		LIMIT_FIELDS.Read(timeLimits.emplace_back(), limit);
}
