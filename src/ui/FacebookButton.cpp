/*
 * Switches one button between connecting and disconnecting, and works out its gift icon anew after
 * each switch and when the user's rewards change.
 */
#include "ui/FacebookButton.h"

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/rewards/RewardManager.h"

void FacebookButton::Enabled()
{
	StandardButton::Enabled();
	Listen(EventManager::OnUserRewardsChanged, &FacebookButton::UpdateGift);
}

void FacebookButton::SetAsConnectButton()
{
	isConnectButton = true;
	SetText("BUTTON/CONNECT");
	UpdateGift();
}

void FacebookButton::SetAsDisconnectButton()
{
	isConnectButton = false;
	SetText("BUTTON/DISCONNECT");
	UpdateGift();
}

void FacebookButton::UpdateGift()
{
	const RewardManager &rewards = DataManager::Instance()->rewardManager();
	// Both must hold: a disconnect button shows no gift even if the reward was not collected.
	const bool isWaiting = isConnectButton && !rewards.IsRewardCollected(RewardManager::facebookConnectRewardsKey);
	SetIcon(isWaiting ? Sprite::Load("Icon Gift") : nullptr);
}
