/*
 * Turns the XML of the daily challenge into settings and rewards. The settings keep each reward as
 * text, rebuilt as one reward element, and DailyChallengeReward parses that text into coins and
 * goods. Each text is parsed once while the settings load, so a malformed reward throws there and
 * not on the day it is drawn.
 */
#include "data/rewards/DailyChallengeSettings.h"

#include <sstream>

#include "data/XmlFields.h"
#include "data/rewards/RewardData.h"

static const XmlFields<DailyChallengeSettings> CHALLENGE_FIELDS = {
	{"requiredLevelStars", &DailyChallengeSettings::requiredLevelStars},
	{"gapForNewLevelsInSeconds", &DailyChallengeSettings::gapForNewLevelsInSeconds},
};

static const XmlFields<DailyChallengeReward> REWARD_FIELDS = {
	{"hardCoin", &DailyChallengeReward::hardCoinCount},
	{"softCoin", &DailyChallengeReward::softCoinCount},
};

DailyChallengeSettings::DailyChallengeSettings(pugi::xml_node element)
{
	CHALLENGE_FIELDS.Read(*this, element);
	for(pugi::xml_node reward : element.child("rewards").children()) {
		std::ostringstream text;
		// Only the children are printed, so attributes on the reward's own element are not carried
		// over.
		for(pugi::xml_node child : reward.children())
			child.print(text, "", pugi::format_raw);
		rewardsInXML.push_back("<reward>" + text.str() + "</reward>");
		// Only to see that it can be read.
		DailyChallengeReward{rewardsInXML.back()};
	}
}

DailyChallengeReward::DailyChallengeReward(const std::string &xml)
{
	if(xml.empty())
		return;
	pugi::xml_document document;
	if(const pugi::xml_parse_result result = document.load_string(xml.c_str()); !result)
		throw FormatError(std::string("a reward: ") + result.description());
	REWARD_FIELDS.Read(*this, document.document_element());
	vGoods = ReadGoods(document.document_element());
}
