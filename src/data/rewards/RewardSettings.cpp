/*
 * Fills the reward settings from one XML element: a table ties paths to the number fields, and two
 * loops turn the children of "rewards" and "routines" into RewardData, in the order in which they
 * stand.
 */
#include "data/rewards/RewardSettings.h"

#include "data/XmlFields.h"

static const XmlFields<RewardSettings> REWARD_SETTINGS_FIELDS = {
	{"settings/levelRewards/slashCountForSlashTheBox", &RewardSettings::levelRewardPopupSlashCountForSlashTheBox},
	{"settings/levelRewards/slashCountForHelperButton", &RewardSettings::levelRewardPopupSlashCountForHelperButton},
	{"settings/levelRewards/touchCountWithoutSlashForHelperButton",
		&RewardSettings::levelRewardPopupTouchCountForHelperButton},
	{"settings/levelRewards/helperButtonShowCountForPermenant",
		&RewardSettings::levelRewardPopupHelperButtonShowCountForPermenant},
	{"settings/facebookFriends/friendCountToUnlock", &RewardSettings::friendCountToUnlockFriendReward},
};

RewardSettings::RewardSettings(pugi::xml_node element)
{
	REWARD_SETTINGS_FIELDS.Read(*this, element);
	// An element without this child gives pugixml's null node, which has no children, so the list
	// stays empty.
	for(pugi::xml_node reward : element.child("rewards").children())
		rewards.emplace_back(reward);
	for(pugi::xml_node routine : element.child("routines").children())
		routines.emplace_back(routine);
}
