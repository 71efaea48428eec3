/*
 * Shows the friends who count towards a reward as a row of avatars, and opens the reward popup
 * once it is unlocked. Init makes the slots, and UpdateContent fills them again whenever the
 * friends or the rewards change. CheckRewardStatus runs on entering the screen and after such
 * changes while the popup is visible. When the reward popup closes, the content is refreshed and
 * the seal appears.
 */
#include "ui/popups/FriendInviteContent.h"

#include "core/EventManager.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/rewards/RewardManager.h"
#include "engine/scene/Template.h"
#include "services/AnalyticsManager.h"
#include "ui/popups/PopupManager.h"

namespace {

constexpr int INVITE_PICTURE_SIZE = 115;
constexpr float SLOT = .85f, INVITE_SPACE = .12f;

// Gives an empty reward when none is found, so callers need no test. It is static because a
// reference to it is returned.
const RewardData &Reward()
{
	static const RewardData none;
	const RewardData *reward =
		DataManager::Instance()->rewardManager().FindRawRewardData(RewardManager::facebookFriendsRewardsKey);
	return reward ? *reward : none;
}

void LogInvite(const std::string &event)
{
	AnalyticsManager::LogEvent("Social:FacebookFriendInvite:" + event);
}

}

void FriendInviteContent::Describe(Description<FriendInviteContent> &d)
{
	d.Base<PopupContent>();
	d.Field("collected", &FriendInviteContent::collected);
	d.Field("labelDesc", &FriendInviteContent::labelDesc);
	d.Field("labelRewardCount", &FriendInviteContent::labelRewardCount);
	d.Field("avatarContainer", &FriendInviteContent::avatarContainer);
	d.Method("On_ButtonUp", &FriendInviteContent::On_ButtonUp);
}

void FriendInviteContent::Enabled()
{
	const auto update = [this] {
		UpdateContent();
		// Before the popup is visible the check is left to OnEnterScreen, so the reward does not
		// open over a popup still coming in.
		if(popup().status() == PopupStatus::Visible)
			CheckRewardStatus(0.f);
	};
	Listen(EventManager::OnFriendListForFriendRewardUpdated, update);
	Listen(EventManager::OnUserRewardsChanged, update);
}

void FriendInviteContent::Init()
{
	labelRewardCount->SetText("x" + std::to_string(Reward().hardCoin));
	// The slots have to exist before UpdateContent, which fills them and puts their number in the
	// text.
	InitAvatars();
	UpdateContent();
	LogInvite("PopupOpen");
}

void FriendInviteContent::InitAvatars()
{
	const int count = DataManager::Instance()->gameSettings()->rewards.friendCountToUnlockFriendReward;
	for(int i = 0; i < count; ++i) {
		Object *slot = Template::Instantiate("Friend Slot", avatarContainer.Get());
		slot->SetPosition({(SLOT + INVITE_SPACE) * (float(i) - float(count - 1) / 2.f), 0.f, 0.f});
		avatars.push_back(slot->Get<PlayerAvatar>());
	}
}

void FriendInviteContent::UpdateContent()
{
	const DataManager &data = *DataManager::Instance();
	const bool isCollected = data.rewardManager().IsRewardCollected(RewardManager::facebookFriendsRewardsKey);
	collected->SetActive(isCollected);
	labelDesc->SetText(isCollected
						   ? "SOCIAL/INVITE_FRIENDS/COLLECTED_DESC"
						   : Localization::Get("SOCIAL/INVITE_FRIENDS/INVITE_DESC", avatars.size(), Reward().hardCoin));
	// Empty ids are skipped without using up a slot, and ids beyond the last slot are dropped.
	// With five slots and the ids A, empty and B, the first two slots are filled and the other
	// three cleared.
	auto avatar = avatars.begin();
	for(const std::string &id : data.userData().friendIdsForFriendReward())
		if(!id.empty() && avatar != avatars.end())
			(*avatar++)->Init(id, INVITE_PICTURE_SIZE, INVITE_PICTURE_SIZE);
	for(; avatar != avatars.end(); ++avatar)
		(*avatar)->Clear();
}

void FriendInviteContent::OnEnterScreen()
{
	PopupContent::OnEnterScreen();
	CheckRewardStatus(1.f);
}

void FriendInviteContent::CheckRewardStatus(float popupOpenDelay)
{
	if(isRewardPopupOpen || !DataManager::Instance()->rewardManager().FacebookFriendRewardUnlockedButNotCollected())
		return;
	// Set before the wait, not after it: an event during the delay would otherwise open a second
	// reward popup.
	isRewardPopupOpen = true;
	Sequence(this).Wait(popupOpenDelay).Then([this] {
		Popup *reward = PopupManager::CreateFriendInviteReward(Reward());
		reward->SetCloseCallBack(*this, &FriendInviteContent::OnRewardPopupClose);
		reward->Show(true, true);
	});
}

void FriendInviteContent::OnRewardPopupClose()
{
	// Comes first, because it decides whether the seal is active, which is tested next.
	UpdateContent();
	if(!collected->IsActive())
		return;
	// The seal comes down with a thud.
	const vec3 scale = collected->Scale();
	collected->SetScale(scale * vec3(2.f, 2.f, 1.f));
	Sequence(this).To(ScaleOf(*collected), scale, .25f).Ease(Ease::InSine).Then([this] {
		popup().Shake(.05f, .5f, 0.f);
	});
}

void FriendInviteContent::On_ButtonUp(Button *)
{
	LogInvite("AppInviteButton");
}

void FriendInviteContent::OnCloseButtonPressed()
{
	PopupContent::OnCloseButtonPressed();
	LogInvite("PopupClose");
}
