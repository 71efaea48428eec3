/*
 * Tells how many stars a gate still needs and switches between its purchase, friends and unlock
 * buttons. Init stores which gate it is, writes the star count and the price once, and then calls
 * UpdateContent. Events call UpdateContent again, which reads passes, progress and login anew each
 * time and so needs to know nothing of what changed. The purchase itself runs through
 * CoinPurchaseContent, which gets the request, the names and the log from the overrides here.
 */
#include "ui/popups/RoadblockContent.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "level/Roadblock.h"
#include "online/GSManager.h"
#include "services/AnalyticsManager.h"
#include "services/GSEventManager.h"
#include "ui/popups/FriendListContent.h"
#include "ui/popups/ItemBuyInfoPopupContent.h"
#include "ui/popups/PopupManager.h"

constexpr int AVATAR_SIZE = 115;

void RoadblockContent::Describe(Description<RoadblockContent> &d)
{
	d.Base<CoinPurchaseContent>();
	d.Field("starDescLabel", &RoadblockContent::starDescLabel);
	d.Field("starCountLabel", &RoadblockContent::starCountLabel);
	d.Field("starIcon", &RoadblockContent::starIcon);
	d.Field("avatars", &RoadblockContent::avatars);
	d.Field("purchaseButton", &RoadblockContent::purchaseButton);
	d.Field("purchaseOffButton", &RoadblockContent::purchaseOffButton);
	d.Field("purchaseUnlockedButton", &RoadblockContent::purchaseUnlockedButton);
	d.Field("friendsAskButton", &RoadblockContent::friendsAskButton);
	d.Field("friendsAskOffButton", &RoadblockContent::friendsAskOffButton);
	d.Field("friendsUnlockedButton", &RoadblockContent::friendsUnlockedButton);
	d.Method("On_ButtonUp", &RoadblockContent::On_ButtonUp);
}

void RoadblockContent::Enabled()
{
	CoinPurchaseContent::Enabled();
	// An event can come before Init, when there is no gate to show yet; the empty id tells that.
	const auto update = [this] {
		if(!roadblockId.empty())
			UpdateContent();
	};
	// These events name a gate, and those of another gate or mode change nothing here.
	const auto updateOwn = [this, update](LevelMode mode, const std::string &id) {
		if(mode == levelMode && id == roadblockId)
			update();
	};
	Listen(EventManager::OnUserChanged, [update](const std::string &, UserData *) { update(); });
	Listen(EventManager::OnRoadblockUnlocked, updateOwn);
	Listen(EventManager::OnRoadblockFriendPassReceived, updateOwn);
	// Whether friends can be asked depends on the login, so both login events refresh the buttons.
	Listen(GSEventManager::OnFacebookAuthChange, [update](bool) { update(); });
	Listen(GSEventManager::OnFacebookLoginPossibleChanged, [update](bool) { update(); });
}

void RoadblockContent::Init(const std::string &aRoadblockId, const std::string &aLevelSetName, LevelMode aLevelMode)
{
	roadblockId = aRoadblockId;
	levelSetName = aLevelSetName;
	levelMode = aLevelMode;
	SetItem(InGameItemKeys::GetRoadblockKey(levelMode), false);
	const DataManager &data = *DataManager::Instance();
	const int needed =
		RoadblockData::GetNeededLevelStarCount(data.GetRoadblockData(levelSetName), levelMode, roadblockId);
	// A player with 50 stars at a gate of 45 is told 0, not -5.
	const int missing = std::max(needed - data.GetLevelStarCount(levelSetName, levelMode), 0);
	starDescLabel->SetText(Localization::Get("ROADBLOCK/LEVEL_STARS_DESC", missing));
	starCountLabel->SetText(std::to_string(missing));
	// Number and star stand in the middle together.
	const float text = starCountLabel->TextSize().x;
	// Each one moves by half the width of the other. A text 1 wide and an icon .6 wide go to -.3
	// and .5, so that together they reach from -.8 to .8.
	const float icon = starIcon->ShownSize().x * starIcon->Owner().Scale().x;
	XOf(starCountLabel->Owner()).set(-icon / 2.f);
	XOf(starIcon->Owner()).set(text / 2.f);
	purchaseButton->SetPrice(cost().cost, cost().coinType);
	UpdateContent();
	Log("Open");
}

bool RoadblockContent::isRoadblockActive() const
{
	// Finishing the gate's own level is enough: for a gate at level 20, 20 will do and 19 will
	// not.
	return DataManager::Instance()->userData().LastFinishedLevel(levelSetName, levelMode) >=
		   Roadblock::GetRoadblockLevel(roadblockId);
}

void RoadblockContent::UpdateContent()
{
	const DataManager &data = *DataManager::Instance();
	const std::vector<std::string> friends = data.userData().GetRoadblockFriendPasses(levelMode, roadblockId);
	// The number of avatars limits how many friends are shown. Places without a friend are
	// cleared, as they may still hold something from before.
	for(size_t i = 0; i < avatars.size(); ++i)
		if(i < friends.size())
			avatars[i]->Init(friends[i], AVATAR_SIZE, AVATAR_SIZE);
		else
			avatars[i]->Clear();

	const GSManager &backEnd = *GSManager::Instance();
	// Purchase and friends have three buttons each, of which exactly one shows: the unlocked one
	// when the passes are full, else the live one or its off twin.
	const bool isFree = data.IsRoadblockPassFull(roadblockId, levelMode);
	const bool isActive = isRoadblockActive();
	// A possible login is enough, because AskFriends then opens the Facebook popup instead of the
	// friend list.
	const bool canAsk = isActive && (backEnd.IsFacebookLoggedIn() || backEnd.IsFacebookLoginPossible());
	// IsStillNeeded asks whether this button is active, so this line decides about a purchase and
	// not just about looks.
	purchaseButton->Owner().SetActive(!isFree && isActive);
	purchaseOffButton->Owner().SetActive(!isFree && !isActive);
	purchaseUnlockedButton->Owner().SetActive(isFree);
	friendsAskButton->Owner().SetActive(!isFree && canAsk);
	friendsAskOffButton->Owner().SetActive(!isFree && !canAsk);
	// The off button has two meanings. Before the gate is reached it can be pressed and tells the
	// level to reach; at the gate it stands for Facebook being out of reach, and there is nothing
	// to press.
	friendsAskOffButton->SetText(isActive ? "GENERAL/NA" : "ROADBLOCK/ASK_FRIENDS");
	friendsAskOffButton->isDisabled = isActive;
	friendsUnlockedButton->Owner().SetActive(isFree);
}

void RoadblockContent::On_ButtonUp(Button *button)
{
	const std::string &name = button->buttonName();
	if(name == "Purchase")
		Purchase();
	else if(name == "AskFriends")
		AskFriends();
	else if(name == "PurchaseOff" || name == "AskFriendsOff")
		ShowReachLevelPopup();
	else if(name == "Unlock")
		popup().Close(true, true);
	else
		button->ReportUnknown();
}

void RoadblockContent::ShowReachLevelPopup()
{
	PopupManager::CreateTextInfo("ROADBLOCK/TITLE", "",
		Localization::Get("ROADBLOCK/REACH_LEVEL_DESC", Roadblock::GetRoadblockLevel(roadblockId)), "BUTTON/OK", true)
		->Show(true, true);
}

void RoadblockContent::AskFriends()
{
	(GSManager::Instance()->IsFacebookLoggedIn()
			? PopupManager::CreateFriendList(FriendListAction::RequestPass, "RoadblockPopup")
			: PopupManager::CreateFacebookConnect("RequestPass"))
		->Show(true, true);
}

bool RoadblockContent::Request(const InGameItemCost &cost, Answer success, Answer failure)
{
	// The back end takes the id with a prefix for the mode, while the data and the logs here use
	// the bare one.
	return GSManager::Instance()->BuyRoadBlockPassWithHardCoins(
		Roadblock::GetRoadblockIdWithPrefix(levelMode, roadblockId), cost.cost, std::move(success), std::move(failure));
}

void RoadblockContent::OnPurchased(const InGameItemCost &cost, Popup *infoPopup)
{
	AnalyticsManager::LoseResource(AnalyticsManager::ResourceCurrency::HardCoin, cost.cost,
		AnalyticsManager::ResourceItemType::RoadblockUnlock, roadblockId);
	// An info popup gets a line for the opened gate; without one this popup closes by itself after
	// half a second.
	if(infoPopup)
		static_cast<ItemBuyInfoPopupContent *>(infoPopup->content())
			->AddItem("ROADBLOCK/NAME", itemKey() + " Item Icon", {IconBadgeType::ItemCount, 1}, true);
	else
		Sequence(this).Wait(.5f).Then([this] { ClosePopup(); });
}

void RoadblockContent::Log(const std::string &event) const
{
	AnalyticsManager::LogEvent("Purchase:Roadblock:" + roadblockId + ":" + event);
}
