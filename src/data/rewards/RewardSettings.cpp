#include "data/rewards/RewardSettings.h"

#include "data/XmlFields.h"

using Settings = RewardSettings;

static const XmlFields<Settings> fields = {
	{"settings/levelRewards/slashCountForSlashTheBox", &Settings::levelRewardPopupSlashCountForSlashTheBox},
	{"settings/levelRewards/slashCountForHelperButton", &Settings::levelRewardPopupSlashCountForHelperButton},
	{"settings/levelRewards/touchCountWithoutSlashForHelperButton",
		&Settings::levelRewardPopupTouchCountForHelperButton},
	{"settings/levelRewards/helperButtonShowCountForPermenant",
		&Settings::levelRewardPopupHelperButtonShowCountForPermenant},
	{"settings/facebookFriends/friendCountToUnlock", &Settings::friendCountToUnlockFriendReward},
};

Settings::RewardSettings(pugi::xml_node element)
{
	fields.Read(*this, element);
	for(pugi::xml_node reward : element.child("rewards").children())
		rewards.emplace_back(reward);
	for(pugi::xml_node routine : element.child("routines").children())
		routines.emplace_back(routine);
}
