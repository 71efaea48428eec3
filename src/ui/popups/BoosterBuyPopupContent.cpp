/*
 * Sells one kind of booster for hard or soft coins. Init sets the item and shows its price; a
 * press on the purchase button starts the purchase of the base class, which comes back here
 * through Request and OnPurchased. The thanks appear in a separate popup if there is one, else in
 * this popup itself.
 */
#include "ui/popups/BoosterBuyPopupContent.h"

#include "data/Booster.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "services/AnalyticsManager.h"
#include "stagecraft/SoundManager.h"
#include "ui/popups/ItemBuyInfoPopupContent.h"

void BoosterBuyPopupContent::Describe(Description<BoosterBuyPopupContent> &d)
{
	d.Base<CoinPurchaseContent>();
	d.Field("descLabel", &BoosterBuyPopupContent::descLabel);
	d.Field("icon", &BoosterBuyPopupContent::icon);
	d.Field("purchaseButton", &BoosterBuyPopupContent::purchaseButton);
	d.Field("standardButton", &BoosterBuyPopupContent::standardButton);
	d.Method("On_ButtonUp", &BoosterBuyPopupContent::On_ButtonUp);
}

void BoosterBuyPopupContent::Init(BoosterType type, bool anIsPreBooster, bool useSpecialCost)
{
	boosterType = type;
	isPreBooster = anIsPreBooster;
	// Has to come before the lines below, which ask for the key and cost of this item.
	SetItem(InGameItemKeys::GetBoosterKey(type), useSpecialCost);
	popup().SetTitleText(Booster::GetLocalizedName(type));
	descLabel->SetText(Booster::GetLocalizedInfo(type));
	icon->SetIcon(itemKey() + " Item Icon");
	icon->SetBadge({IconBadgeType::ItemCount, cost().itemCount});
	purchaseButton->SetPrice(cost().cost, cost().coinType);
	// Kept for the thanks after the purchase; until then only the purchase button is offered.
	standardButton->Owner().SetActive(false);
	Log("Open");
}

void BoosterBuyPopupContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "Purchase")
		Purchase();
	else
		ClosePopup();
}

bool BoosterBuyPopupContent::Request(const InGameItemCost &cost, Answer success, Answer failure)
{
	// Hard coins are the server's matter: it gets both answers, and the outcome arrives through
	// one of them.
	if(cost.coinType == CoinType::Hard)
		return GSManager::Instance()->BuyBoosterWithHardCoins(
			itemKey(), cost.itemCount, cost.cost, std::move(success), std::move(failure));
	// Soft coins are settled on the device first. If that is refused, nothing is reported to the
	// server and neither answer is called.
	if(!DataManager::Instance()->PurchaseInGameItem(*item(), usesSpecialCost()))
		return false;
	GSManager::BoughtBoosterWithSoftCoins(itemKey(), cost.itemCount, cost.cost);
	// Called before the return, so the purchase is already handled when the caller sees true.
	success({});
	return true;
}

void BoosterBuyPopupContent::OnPurchased(const InGameItemCost &cost, Popup *infoPopup)
{
	using namespace AnalyticsManager;
	// Reported here, ahead of the branch, so that both ways of thanking count the coins spent.
	LoseResource(cost.coinType == CoinType::Hard ? ResourceCurrency::HardCoin : ResourceCurrency::SoftCoin, cost.cost,
		isPreBooster ? ResourceItemType::PreBooster : ResourceItemType::Booster, std::string(NameOf(boosterType)));
	// The cast is unchecked: the popup handed in must hold an ItemBuyInfoPopupContent.
	if(infoPopup) {
		static_cast<ItemBuyInfoPopupContent *>(infoPopup->content())
			->AddItem(Booster::GetLocalizedName(boosterType), itemKey() + " Item Icon",
				{IconBadgeType::ItemCount, cost.itemCount}, true);
		return;
	}
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("Reward Collect");
	descLabel->SetText("STORE/PURCHASE_COMPLETE");
	// The buttons change places, so the same pack cannot be bought again from the thanks.
	purchaseButton->Owner().SetActive(false);
	standardButton->Owner().SetActive(true);
	SetPurchasing(false);
}

void BoosterBuyPopupContent::Log(const std::string &event) const
{
	// Gives, for example, "Purchase:PreBooster:", the booster's name and ":Open".
	AnalyticsManager::LogEvent(std::string("Purchase:") + (isPreBooster ? "PreBooster:" : "Booster:") +
							   std::string(NameOf(boosterType)) + ":" + event);
}
