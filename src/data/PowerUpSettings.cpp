#include "data/PowerUpSettings.h"

#include "data/XmlFields.h"

using Settings = PowerUpSettings;

static const XmlFields<Settings> fields = {
	{"bonusMissCountForTouchReminder", &Settings::bonusMissCountForTouchReminder},
	{"bonusMissCountForResetTouchTutorial", &Settings::bonusMissCountForResetTouchTutorial},
	{"bonusTouchReminderLevelLimit", &Settings::bonusTouchReminderLevelLimit},
	{"bonusTouchReminderMaxStartCountForNewUnlockedBonus",
		&Settings::bonusTouchReminderMaxStartCountForNewUnlockedBonus},
	{"bonusTutorialMaxRestartCountForNewUnlockedBonus", &Settings::bonusTutorialMaxRestartCountForNewUnlockedBonus},
	{"bombBoosterMaxUseCountInLevel", &Settings::bombBoosterMaxUseCountInLevel},
	{"bombBoosterNeededMinStarCount", &Settings::bombBoosterNeededMinStarCount},
	{"shieldBoosterMaxUseCountSameTime", &Settings::shieldBoosterMaxUseCountSameTime},
	{"buddhaBonusExtendedDurationMaxUseCount", &Settings::buddhaBonusExtendedDurationMaxUseCount},
	{"buddhaBonusShapeSlicePercentFactor", &Settings::buddhaBonusShapeSlicePercentFactor},
	{"buddhaBonusMaxGainedTimeWhenSlice", &Settings::buddhaBonusMaxGainedTimeWhenSlice},
	{"buddhaBonusGainTimeToStartZenMode", &Settings::buddhaBonusGainTimeToStartZenMode},
	{"buddhaBonusZenModeDuration", &Settings::buddhaBonusZenModeDuration},
};

Settings::PowerUpSettings(pugi::xml_node element)
{
	fields.Read(*this, element);
}
