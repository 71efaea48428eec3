/*
 * Fills the tuning values for bonuses, boosters and the Buddha from one XML element. A static
 * table pairs each name in the XML with the member that takes its value, and the constructor hands
 * itself and the element to that table.
 */
#include "data/PowerUpSettings.h"

#include "data/XmlFields.h"

// The strings have to match the names in the settings XML, while the members can be renamed
// freely. A new setting needs a member in the header and a row here.
static const XmlFields<PowerUpSettings> POWER_UP_FIELDS = {
	{"bonusMissCountForTouchReminder", &PowerUpSettings::bonusMissCountForTouchReminder},
	{"bonusMissCountForResetTouchTutorial", &PowerUpSettings::bonusMissCountForResetTouchTutorial},
	{"bonusTouchReminderLevelLimit", &PowerUpSettings::bonusTouchReminderLevelLimit},
	{"bonusTouchReminderMaxStartCountForNewUnlockedBonus",
		&PowerUpSettings::bonusTouchReminderMaxStartCountForNewUnlockedBonus},
	{"bonusTutorialMaxRestartCountForNewUnlockedBonus",
		&PowerUpSettings::bonusTutorialMaxRestartCountForNewUnlockedBonus},
	{"bombBoosterMaxUseCountInLevel", &PowerUpSettings::bombBoosterMaxUseCountInLevel},
	{"bombBoosterNeededMinStarCount", &PowerUpSettings::bombBoosterNeededMinStarCount},
	{"shieldBoosterMaxUseCountSameTime", &PowerUpSettings::shieldBoosterMaxUseCountSameTime},
	{"buddhaBonusExtendedDurationMaxUseCount", &PowerUpSettings::buddhaBonusExtendedDurationMaxUseCount},
	{"buddhaBonusShapeSlicePercentFactor", &PowerUpSettings::buddhaBonusShapeSlicePercentFactor},
	{"buddhaBonusMaxGainedTimeWhenSlice", &PowerUpSettings::buddhaBonusMaxGainedTimeWhenSlice},
	{"buddhaBonusGainTimeToStartZenMode", &PowerUpSettings::buddhaBonusGainTimeToStartZenMode},
	{"buddhaBonusZenModeDuration", &PowerUpSettings::buddhaBonusZenModeDuration},
};

PowerUpSettings::PowerUpSettings(pugi::xml_node element)
{
	// The header's initialisers have run by now, so a member that the table does not assign stays
	// 0.
	POWER_UP_FIELDS.Read(*this, element);
}
