#include "ui/popups/RoadblockContent.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "level/Roadblock.h"
#include "online/AnalyticsManager.h"
#include "online/GSEventManager.h"
#include "online/GSManager.h"
#include "ui/popups/PopupManager.h"

namespace {

constexpr int AVATAR_SIZE = 115;

void SetX(Object &object, float x)
{
	const vec3 at = object.Position();
	object.SetPosition({x, at.y, at.z});
}

}

void RoadblockContent::Describe(Description<RoadblockContent> &d)
{
	d.Base<PopupContent>();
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
	const auto update = [this] {
		if(!roadblockId.empty())
			UpdateContent();
	};
	const auto updateOwn = [this, update](LevelMode mode, const std::string &id) {
		if(mode == levelMode && id == roadblockId)
			update();
	};
	Listen(EventManager::OnUserChanged, [update](const std::string &, UserData *) { update(); });
	Listen(EventManager::OnRoadblockUnlocked, updateOwn);
	Listen(EventManager::OnRoadblockFriendPassReceived, updateOwn);
	Listen(GSEventManager::OnFacebookAuthChange, [update](bool) { update(); });
	Listen(GSEventManager::OnFacebookLoginPossibleChanged, [update](bool) { update(); });
}

void RoadblockContent::Init(const std::string &aRoadblockId, const std::string &aLevelSetName, LevelMode aLevelMode)
{
	roadblockId = aRoadblockId;
	levelSetName = aLevelSetName;
	levelMode = aLevelMode;
	const DataManager &data = *DataManager::Instance();
	const int needed =
		RoadblockData::GetNeededLevelStarCount(data.GetRoadblockData(levelSetName), levelMode, roadblockId);
	const int missing = std::max(needed - data.GetLevelStarCount(levelSetName, levelMode), 0);
	starDescLabel->SetText(Localization::Get("ROADBLOCK/LEVEL_STARS_DESC", missing));
	starCountLabel->SetText(std::to_string(missing));
	// Number and star stand in the middle together.
	const float text = starCountLabel->TextSize().x;
	const float icon = starIcon->ShownSize().x * starIcon->Owner().Scale().x;
	SetX(starCountLabel->Owner(), -icon / 2.f);
	SetX(starIcon->Owner(), text / 2.f);
	purchaseButton->SetPrice(data.GetRoadblockItem(levelMode)->settings()->cost.cost, CoinType::Hard);
	UpdateContent();
	Log("Open");
}

bool RoadblockContent::isRoadblockActive() const
{
	return DataManager::Instance()->GetLastFinishedLevel(levelSetName, levelMode) >=
		   Roadblock::GetRoadblockLevel(roadblockId);
}

void RoadblockContent::UpdateContent()
{
	const DataManager &data = *DataManager::Instance();
	const std::vector<std::string> friends = data.GetRoadblockFriendPasses(roadblockId, levelMode);
	for(size_t i = 0; i < avatars.size(); ++i)
		if(i < friends.size())
			avatars[i]->Init(friends[i], AVATAR_SIZE, AVATAR_SIZE);
		else
			avatars[i]->Clear();

	const GSManager &backEnd = *GSManager::Instance();
	const bool isFree = data.IsRoadblockPassFull(roadblockId, levelMode) && !isPurchased;
	const bool isActive = isRoadblockActive();
	const bool canAsk = isActive && (backEnd.IsFacebookLoggedIn() || backEnd.IsFacebookLoginPossible());
	purchaseButton->Owner().SetActive(!isFree && isActive);
	purchaseOffButton->Owner().SetActive(!isFree && !isActive);
	purchaseUnlockedButton->Owner().SetActive(isFree);
	friendsAskButton->Owner().SetActive(!isFree && canAsk);
	friendsAskOffButton->Owner().SetActive(!isFree && !canAsk);
	friendsAskOffButton->SetText(isActive ? "GENERAL/NA" : "ROADBLOCK/ASK_FRIENDS");
	friendsUnlockedButton->Owner().SetActive(isFree);
}

void RoadblockContent::On_ButtonUp(Button *button)
{
	const std::string &name = button->buttonName();
	if(name == "Purchase")
		PurchaseItem();
	else if(name == "PurchaseOff" || (name == "AskFriendsOff" && !isRoadblockActive()))
		ShowReachLevelPopup();
	else if(name == "Unlock")
		popup().Close(true, true);
}

void RoadblockContent::ShowReachLevelPopup()
{
	PopupManager::CreateTextInfo("ROADBLOCK/TITLE", "",
		Localization::Get("ROADBLOCK/REACH_LEVEL_DESC", Roadblock::GetRoadblockLevel(roadblockId)), "BUTTON/OK", true)
		->Show(true, true);
}

void RoadblockContent::PurchaseItem()
{
	const int cost = purchaseButton->price();
	Log("Select");
	if(DataManager::Instance()->hardCoin() < cost) {
		PopupManager::CreateTextInfo(
			"STORE/NOT_ENOUGH_COINS_TITLE", "", "STORE/NOT_ENOUGH_COINS_DESC", "BUTTON/OK", true)
			->Show(true, true);
		return;
	}
	SetInteractions(false);
	// The answer may come when this popup is gone.
	const Ref<RoadblockContent> self = this;
	const bool isUnderWay = GSManager::Instance()->BuyRoadBlockPassWithHardCoins(
		Roadblock::GetRoadblockIdWithPrefix(levelMode, roadblockId), cost,
		[self, cost](const BEResponse &) {
			if(self)
				self->OnPurchaseSucceed(cost);
		},
		[self](const BEResponse &response) {
			if(self)
				self->OnPurchaseFailed(response);
		});
	if(!isUnderWay)
		OnPurchaseFailed({});
}

void RoadblockContent::OnPurchaseSucceed(int cost)
{
	isPurchased = true;
	const std::string item = InGameItemKeys::GetRoadblockKey(levelMode) + "_" + roadblockId;
	EventManager::VGoodPurchased(item, 1, CoinType::Hard);
	AnalyticsManager::LoseResource(AnalyticsManager::ResourceCurrency::HardCoin, cost,
		AnalyticsManager::ResourceItemType::RoadblockUnlock, roadblockId);
	Log("PurchaseComplete");
	Sequence(this).Wait(.5f).Then([this] { popup().Close(true, true); });
}

void RoadblockContent::OnPurchaseFailed(const BEResponse &)
{
	SetInteractions(true);
	PopupManager::CreateError()->Show(true, true);
	Log("PurchaseFail");
}

void RoadblockContent::SetInteractions(bool enabled)
{
	for(Button *button : Owner().GetAllBelow<Button>())
		button->isDisabled = !enabled;
}

void RoadblockContent::OnCloseButtonPressed()
{
	PopupContent::OnCloseButtonPressed();
	Log("Close");
}

void RoadblockContent::Log(const std::string &event) const
{
	AnalyticsManager::LogEvent("Purchase:Roadblock:" + roadblockId + ":" + event);
}
