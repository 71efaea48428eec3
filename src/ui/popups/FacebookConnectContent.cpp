/*
 * Offers the Facebook login with its reward and follows the state of the connection. Init fills in
 * the reward and the buttons, and a press starts the login. The result does not come back from
 * that call but through the events, which swap the buttons and may close the popup.
 */
#include "ui/popups/FacebookConnectContent.h"

#include "data/DataManager.h"
#include "data/rewards/RewardManager.h"
#include "online/GSManager.h"
#include "services/AnalyticsManager.h"
#include "services/GSEventManager.h"

void FacebookConnectContent::Describe(Description<FacebookConnectContent> &d)
{
	d.Base<PopupContent>();
	d.Field("collected", &FacebookConnectContent::collected);
	d.Field("labelRewardCount", &FacebookConnectContent::labelRewardCount);
	d.Field("btnFacebook", &FacebookConnectContent::btnFacebook);
	d.Field("btnConnected", &FacebookConnectContent::btnConnected);
	d.Method("On_ButtonUp", &FacebookConnectContent::On_ButtonUp);
}

void FacebookConnectContent::Enabled()
{
	Listen(GSEventManager::OnFacebookAuthChange, [this](bool) { OnFacebookStatusChange(); });
	Listen(GSEventManager::OnFacebookLoginPossibleChanged, [this](bool) { OnFacebookStatusChange(); });
}

void FacebookConnectContent::Init(const std::string &aReasonInfo)
{
	reasonInfo = aReasonInfo;
	const RewardManager &rewards = DataManager::Instance()->rewardManager();
	// Without reward data the label keeps the text it has.
	if(const RewardData *reward = rewards.FindRawRewardData(RewardManager::facebookConnectRewardsKey))
		labelRewardCount->SetText("x" + std::to_string(reward->hardCoin));
	collected->SetActive(rewards.IsRewardCollected(RewardManager::facebookConnectRewardsKey));
	btnFacebook->SetAsConnectButton();
	UpdateButton();
	Log("Open");
}

// Just one of the two buttons is active, so the player sees either the way to connect or that he
// is connected.
void FacebookConnectContent::UpdateButton()
{
	const bool isConnected = GSManager::Instance()->IsFacebookLoggedIn();
	btnFacebook->Owner().SetActive(!isConnected);
	btnFacebook->SetAttractionAnimation(!isConnected);
	btnConnected->Owner().SetActive(isConnected);
}

void FacebookConnectContent::OnFacebookStatusChange()
{
	UpdateButton();
	// Closes only after a press in this popup. A login that comes about elsewhere just swaps the
	// buttons.
	if(isButtonPressed && GSManager::Instance()->IsFacebookLoggedIn())
		popup().Close(true, true);
}

void FacebookConnectContent::On_ButtonUp(Button *button)
{
	// Every button but the one named Facebook simply closes the popup.
	if(button->buttonName() != "Facebook")
		return popup().Close(true, true);
	// Set before the login starts, so that OnFacebookStatusChange finds it even if the answer
	// comes during the call.
	isButtonPressed = true;
	GSManager::Instance()->UserPressedFacebookLogInButton();
	Log("Connect");
}

void FacebookConnectContent::OnCloseButtonPressed()
{
	PopupContent::OnCloseButtonPressed();
	Log("Close");
}

void FacebookConnectContent::Log(const std::string &event) const
{
	// An opening with the reason RequestEnergy logs as
	// Social:FacebookConnectWarning:Open:RequestEnergy.
	AnalyticsManager::LogEvent("Social:FacebookConnectWarning:" + event + ":" + reasonInfo);
}
