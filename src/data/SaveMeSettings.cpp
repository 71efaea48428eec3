#include "data/SaveMeSettings.h"

#include "data/XmlFields.h"

using Settings = SaveMeSettings;

static const XmlFields<Settings> fields = {
	{"@enabled", &Settings::isEnabled},
	{"general/maxPercentage/base", &Settings::maxLeftPercentageToOffer},
	{"general/maxPercentage/boosterUsed", &Settings::maxLeftPercentageToOfferIfBoosterUsed},
	{"general/modifiers/levelFailByCollideCount@minFailCount", &Settings::minFailByCollideCountToModifyPercentage},
	{"general/modifiers/levelFailByCollideCount", &Settings::levelFailByCollideCountModifier},
	{"general/modifiers/hasEnoughCoin", &Settings::hasEnoughCoinModifier},
	{"general/caps/dismiss", &Settings::capDismissCount},
	{"rewardVideo/minNeededPercentageToShow", &Settings::rewardedVideoMinNeededPercentageToShow},
	{"rewardVideo/offerAppearChance", &Settings::rewardedVideoOfferAppearChance},
	{"rewardVideo/dailyCap", &Settings::rewardedVideoDailyCap},
	{"rewardVideo/failBeforeLevelCap", &Settings::rewardedVideofailBeforeLevelCap},
};

static const XmlFields<Settings::TimeLimit> limitFields = {
	{"@minTime", &Settings::TimeLimit::minTime},
	{"", &Settings::TimeLimit::maxLeftPercentage},
};

Settings::SaveMeSettings(pugi::xml_node element)
{
	fields.Read(*this, element);
	for(pugi::xml_node limit : element.first_element_by_path("general/maxPercentage/spendTime").children())
		limitFields.Read(timeLimits.emplace_back(), limit);
}
