/*
 * Shows one coin pack as a tile with picture, amount, price and an optional badge. Init stores the
 * pack and fills the tile; afterwards events refresh just the price or the badge from that stored
 * pack. A press is passed up the scene tree, so the tile does not need to know the tab that
 * handles the purchase.
 */
#include "ui/popups/StoreCoinItem.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "online/SessionDataManager.h"
#include "services/GSEventManager.h"
#include "services/StoreBiller.h"

void StoreCoinItem::Describe(Description<StoreCoinItem> &d)
{
	d.Field("bgRenderer", &StoreCoinItem::bgRenderer);
	d.Field("iconRenderer", &StoreCoinItem::iconRenderer);
	d.Field("countLabel", &StoreCoinItem::countLabel);
	d.Field("standardButton", &StoreCoinItem::standardButton);
	d.Field("purchaseButton", &StoreCoinItem::purchaseButton);
	d.Field("badge", &StoreCoinItem::badge);
	d.Method("On_ButtonUp", &StoreCoinItem::On_ButtonUp);
}

void StoreCoinItem::Enabled()
{
	// A change in the player's gold can change whether a yin-yang pack is affordable.
	Listen(EventManager::OnHardCoinCountChanged, &StoreCoinItem::UpdatePrice);
	Listen(GSEventManager::OnStoreBadgesChanged, &StoreCoinItem::UpdateBadges);
	Listen(StoreBiller::onBillerReady, [this](StoreBillerState) { UpdatePrice(); });
}

void StoreCoinItem::Init(const StoreCoinPack &aPack)
{
	pack = aPack;
	const bool isHard = pack.coinType == CoinType::Hard;
	bgRenderer->SetSprite(isHard ? "Store Item Gold" : "Store Item Soft");
	iconRenderer->SetSprite(pack.spriteName);
	countLabel->SetText(std::to_string(pack.amount));
	// Just one of the two buttons is visible, depending on the kind of coin.
	standardButton->Owner().SetActive(isHard);
	purchaseButton->Owner().SetActive(!isHard);
	UpdatePrice();
	UpdateBadges();
}

void StoreCoinItem::UpdatePrice()
{
	if(pack.coinType == CoinType::Hard)
		return standardButton->SetPrice(StoreBiller::GetPurchasableItemById(pack.id));
	// Having exactly the cost is enough: with 50 gold, a pack for 50 can be paid. Otherwise the
	// price turns a pale red.
	const bool canPay = DataManager::Instance()->userData().hardCoin() >= pack.cost;
	purchaseButton->SetPrice(pack.cost, CoinType::Hard);
	purchaseButton->SetCanPay(canPay);
	purchaseButton->SetPriceTextColor(canPay ? Color(1.f) : Color(1.f, .8f, .76f, 1.f));
}

void StoreCoinItem::UpdateBadges()
{
	const std::vector<StoreBadge> &badges = SessionDataManager::Instance().infoBadges();
	const auto found = std::ranges::find(badges, pack.id, &StoreBadge::uniformId);
	badge->Owner().SetActive(found != badges.end());
	// A badge that brings no scale of its own is shown at 1.
	if(found != badges.end())
		badge->Init(found->text, found->scale.value_or(1.f), found->bgColor, found->labelColor);
}

void StoreCoinItem::On_ButtonUp(Button *)
{
	// Climbs from the parent upwards until an object accepts the message. StoreCoinContent
	// registers that method under this very name, so renaming it there breaks the button.
	for(Object *above = Owner().Parent(); above; above = above->Parent())
		if(above->Send("OnCoinPackItemPressed", pack.id))
			return;
}
