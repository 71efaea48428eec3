/*
 * Fills the settings from an XML node and looks up default obstacle speeds by type. The
 * constructor lets the field table read first, then corrects values outside their range and reads
 * the tip weights, which the table does not cover. Both speed lookups share ForType.
 */
#include "data/BasicGameSettings.h"

#include <algorithm>

#include "data/XmlFields.h"

// The names on the left belong to the XML and differ from the members in places, as
// ninjaModeReqStars does, so renaming a member must not change the text beside it.
static const XmlFields<BasicGameSettings> BASIC_FIELDS = {
	{"ninjaModeReqStars", &BasicGameSettings::ninjaModeReqLevelStars},
	{"maxFailCountInLevel", &BasicGameSettings::maxFailedCountInLevel},
	{"comboUnlockLevel", &BasicGameSettings::comboUnlockLevel},
	{"comboMinSlicePercent", &BasicGameSettings::comboMinSlicePercent},
	{"comboTimeOutInSeconds", &BasicGameSettings::comboTimeOutInSeconds},
	{"powerComboTimeOutInSeconds", &BasicGameSettings::powerComboTimeOutInSeconds},
	{"comboPowerSlashMinSlashCount", &BasicGameSettings::powerComboMinSlashCount},
	{"forceUserToPurchase", &BasicGameSettings::forceUserToPurchase},
	{"skipButtonAppearTimeInSeconds", &BasicGameSettings::skipButtonAppearTimeInSeconds},
	{"obstacleSpeed", &BasicGameSettings::defaultObstacleSpeeds},
	{"obstacleRotationSpeed", &BasicGameSettings::defaultObstacleRotationSpeeds},
	{"levelCompleteReward", &BasicGameSettings::levelCompleteReward},
	{"userDataMinSyncTime", &BasicGameSettings::userDataMinSyncTime},
	{"welcomeSocialPopupLaunchesUntilPrompt", &BasicGameSettings::welcomeSocialPopupLaunchesUntilPrompt},
	{"welcomeSocialPopupSecondsBetweenPrompts", &BasicGameSettings::welcomeSocialPopupSecondsBetweenPrompts},
	{"remoteNotificationLevelForAsk", &BasicGameSettings::remoteNotificationLevelForAsk},
	{"askForReviewLaunchesUntilPrompt", &BasicGameSettings::askForReviewLaunchesUntilPrompt},
	{"askForReviewHoursUntilFirstPrompt", &BasicGameSettings::askForReviewHoursUntilFirstPrompt},
	{"askForReviewHoursBetweenPrompts", &BasicGameSettings::askForReviewHoursBetweenPrompts},
	{"minLevelFailCountBeforeShowInterstitialAd", &BasicGameSettings::minLevelFailCountBeforeShowInterstitialAd},
	{"rememberLastLevelMode", &BasicGameSettings::rememberLastLevelMode},
	{"sessionTimeOutTimeInSeconds", &BasicGameSettings::sessionTimeOutTimeInSeconds},
	{"maxSessionCountToKeep", &BasicGameSettings::maxSessionCountToKeep},
	{"tarvoAddress", &BasicGameSettings::tarvoAddress},
};

// For each star.
constexpr int MOST_REWARD = 1'000'000;

static float ForType(const std::vector<float> &values, ObstacleType type)
{
	// Type 1 reads place 0. Type 0 wraps round to the largest size_t, fails the test below and
	// gives 0, as does a type past the end of the list.
	const size_t place = size_t(type) - 1;
	return place < values.size() ? values[place] : 0.f;
}

BasicGameSettings::BasicGameSettings(pugi::xml_node element)
{
	BASIC_FIELDS.Read(*this, element);
	// A value without a name is none of the enumerators, so the default takes its place.
	if(NameOf(forceUserToPurchase).empty())
		forceUserToPurchase = ForcePurchaseType::SkipButton;
	levelCompleteReward = std::clamp(levelCompleteReward, 0, MOST_REWARD);
	const std::vector<std::string_view> tips = Utils::Split(element.child_value("loaderTipsWeights"));
	// "a,3,b,1" gives a the weight 3 and b the weight 1. An odd number of items drops the whole
	// list, which covers a missing element too: its empty text splits into one empty item. A
	// weight that is no number throws FormatError out of the constructor.
	if(tips.size() % 2 == 0)
		for(size_t i = 0; i < tips.size(); i += 2)
			loaderTipsWeights.push_back({std::string(tips[i]), Utils::ParseInt(tips[i + 1])});
}

float BasicGameSettings::DefaultObstacleSpeed(ObstacleType type) const
{
	return ForType(defaultObstacleSpeeds, type);
}

float BasicGameSettings::DefaultObstacleRotationSpeed(ObstacleType type) const
{
	return ForType(defaultObstacleRotationSpeeds, type);
}
