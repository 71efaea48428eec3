/*
 * Shows a coin reward and books it when the button is pressed. Init keeps its own copy of the
 * reward, which On_ButtonUp hands to the reward manager before it closes the popup.
 */
#include "ui/popups/FriendInviteRewardContent.h"

#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/rewards/RewardManager.h"
#include "services/AnalyticsManager.h"

void FriendInviteRewardContent::Describe(Description<FriendInviteRewardContent> &d)
{
	d.Base<PopupContent>();
	d.Field("descLabel", &FriendInviteRewardContent::descLabel);
	d.Field("rewardIcon", &FriendInviteRewardContent::rewardIcon);
	d.Method("On_ButtonUp", &FriendInviteRewardContent::On_ButtonUp);
}

void FriendInviteRewardContent::Init(const RewardData &reward)
{
	rewardData = reward;
	rewardIcon->SetBadge({IconBadgeType::CoinCount, reward.hardCoin});
	descLabel->SetText(Localization::Get("STORE/X_GOLD_COIN", reward.hardCoin));
}

void FriendInviteRewardContent::On_ButtonUp(Button *)
{
	// The button's name is not looked at, so any button bound to this method collects. Init must
	// have run before.
	DataManager::Instance()->rewardManager().CollectReward(rewardData, "FacebookFriends");
	AnalyticsManager::LogEvent("Reward:FriendInvite:Collected");
	popup().Close(true, true);
}
