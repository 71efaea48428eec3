#include "data/BasicGameSettings.h"

#include "data/XmlFields.h"

using Settings = BasicGameSettings;

static const XmlFields<Settings> fields = {
	{"ninjaModeReqStars", &Settings::ninjaModeReqLevelStars},
	{"maxFailCountInLevel", &Settings::maxFailedCountInLevel},
	{"comboUnlockLevel", &Settings::comboUnlockLevel},
	{"comboMinSlicePercent", &Settings::comboMinSlicePercent},
	{"comboTimeOutInSeconds", &Settings::comboTimeOutInSeconds},
	{"powerComboTimeOutInSeconds", &Settings::powerComboTimeOutInSeconds},
	{"comboPowerSlashMinSlashCount", &Settings::powerComboMinSlashCount},
	{"forceUserToPurchase", &Settings::forceUserToPurchase},
	{"skipButtonAppearTimeInSeconds", &Settings::skipButtonAppearTimeInSeconds},
	{"obstacleSpeed", &Settings::defaultObstacleSpeeds},
	{"obstacleRotationSpeed", &Settings::defaultObstacleRotationSpeeds},
	{"levelCompleteReward", &Settings::levelCompleteReward},
	{"userDataMinSyncTime", &Settings::userDataMinSyncTime},
	{"welcomeSocialPopupLaunchesUntilPrompt", &Settings::welcomeSocialPopupLaunchesUntilPrompt},
	{"welcomeSocialPopupSecondsBetweenPrompts", &Settings::welcomeSocialPopupSecondsBetweenPrompts},
	{"remoteNotificationLevelForAsk", &Settings::remoteNotificationLevelForAsk},
	{"askForReviewLaunchesUntilPrompt", &Settings::askForReviewLaunchesUntilPrompt},
	{"askForReviewHoursUntilFirstPrompt", &Settings::askForReviewHoursUntilFirstPrompt},
	{"askForReviewHoursBetweenPrompts", &Settings::askForReviewHoursBetweenPrompts},
	{"minLevelFailCountBeforeShowInterstitialAd", &Settings::minLevelFailCountBeforeShowInterstitialAd},
	{"rememberLastLevelMode", &Settings::rememberLastLevelMode},
	{"sessionTimeOutTimeInSeconds", &Settings::sessionTimeOutTimeInSeconds},
	{"maxSessionCountToKeep", &Settings::maxSessionCountToKeep},
};

static float ForType(const std::vector<float> &values, ObstacleType type)
{
	const size_t place = size_t(type) - 1;
	return place < values.size() ? values[place] : 0.f;
}

Settings::BasicGameSettings(pugi::xml_node element)
{
	fields.Read(*this, element);
	if(NameOf(forceUserToPurchase).empty())
		forceUserToPurchase = ForcePurchaseType::SkipButton;
	const std::vector<std::string_view> tips = Utils::Split(element.child_value("loaderTipsWeights"));
	if(tips.size() % 2 == 0)
		for(size_t i = 0; i < tips.size(); i += 2)
			loaderTipsWeights.push_back({std::string(tips[i]), Utils::ParseInt(tips[i + 1])});
}

float Settings::DefaultObstacleSpeed(ObstacleType type) const
{
	return ForType(defaultObstacleSpeeds, type);
}

float Settings::DefaultObstacleRotationSpeed(ObstacleType type) const
{
	return ForType(defaultObstacleRotationSpeeds, type);
}
