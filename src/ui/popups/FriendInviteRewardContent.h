#pragma once

#include "data/rewards/RewardData.h"
#include "ui/PopupContent.h"
#include "ui/popups/ItemBuyPopupIcon.h"

// Gives the player the reward for the friends that he brought.
class FriendInviteRewardContent : public PopupContent {
public:
	static void Describe(Description<FriendInviteRewardContent> &d);

	void Init(const RewardData &reward);

private:
	void On_ButtonUp(Button *button);

	RewardData rewardData;
	Ref<Label> descLabel;
	Ref<ItemBuyPopupIcon> rewardIcon;
};
