/*
 * Offers two stronger swords during a level and hands the chosen one to that level. A purchase
 * button sets the sword's number, from which cost, key and delivery follow, and then starts the
 * purchase of the base class. Every other button, the close button and the back button end in
 * Decline, which tells the level that the offer was turned down.
 */
#include "ui/popups/BossBoosterHelperPopupContent.h"

#include "core/Localization.h"
#include "data/DataManager.h"
#include "engine/base/Log.h"
#include "services/AnalyticsManager.h"
#include "ui/popups/ItemBuyInfoPopupContent.h"

namespace {

const BossBoosterData &Sword(int boosterLevel)
{
	return DataManager::Instance()->bossBoosters()->at(boosterLevel);
}

}

void BossBoosterHelperPopupContent::Describe(Description<BossBoosterHelperPopupContent> &d)
{
	d.Base<CoinPurchaseContent>();
	d.Field("labelBooster_1_1", &BossBoosterHelperPopupContent::labelBooster_1_1);
	d.Field("labelBooster_2_1", &BossBoosterHelperPopupContent::labelBooster_2_1);
	d.Field("buttonBooster_1", &BossBoosterHelperPopupContent::buttonBooster_1);
	d.Field("buttonBooster_2", &BossBoosterHelperPopupContent::buttonBooster_2);
	d.Method("On_ButtonUp", &BossBoosterHelperPopupContent::On_ButtonUp);
}

void BossBoosterHelperPopupContent::Init(PlayedLevel &level)
{
	gameController = level;
	// Set on the popup itself, so the level refreshes its stage whichever way the popup closes.
	popup().SetCloseCallBack(level, &PlayedLevel::RefreshStage);
	ShowSword(1, *labelBooster_1_1, *buttonBooster_1);
	ShowSword(2, *labelBooster_2_1, *buttonBooster_2);
	Log("Open");
}

std::string BossBoosterHelperPopupContent::ExtraDamage(int boosterLevel)
{
	// Rounded to a whole percentage before the 100 for the player's own sword is taken off: powers
	// 5 and 4 give 125, so 25 more.
	const int more = int(std::lround(100.f * Sword(boosterLevel).power / Sword(0).power)) - 100;
	return Localization::Get("BOSS/BOOST/PLUS_X_PERCENT", more);
}

void BossBoosterHelperPopupContent::ShowSword(int level, Label &damage, PurchaseButton &button) const
{
	damage.SetText(ExtraDamage(level));
	button.SetPrice(Sword(level).cost, Sword(level).coinType);
}

void BossBoosterHelperPopupContent::On_ButtonUp(Button *button)
{
	// This test also ensures that the name is not empty when its last character is read below.
	if(!button->buttonName().starts_with("BoosterPurchase"))
		return Decline();
	// "BoosterPurchase2" gives 2. It must be set before the calls below, since cost() and the key
	// look the sword up by it.
	boosterLevel = button->buttonName().back() - '0';
	SetItem("BossBoosterSword_" + Sword(boosterLevel).key, false);
	SetFree(Sword(boosterLevel).cost <= 0);
	Purchase();
}

void BossBoosterHelperPopupContent::Decline()
{
	// The level hears of the refusal before the popup closes and its close callback refreshes the
	// stage.
	gameController->BossBossterDismissed();
	Log("Cancel");
	ClosePopup();
}

InGameItemCost BossBoosterHelperPopupContent::cost() const
{
	// Taken from the table of swords, not from the item. While the number is still 0, this is the
	// cost of the player's own sword.
	const BossBoosterData &sword = Sword(boosterLevel);
	return {.coinType = sword.coinType, .cost = sword.cost, .itemCount = 1};
}

bool BossBoosterHelperPopupContent::HasEnoughCoins() const
{
	// Free swords pass whatever their coin is. One with a price in hard coins is turned down here,
	// as Request knows soft coins only.
	if(cost().coinType == CoinType::Soft || cost().cost <= 0)
		return CoinPurchaseContent::HasEnoughCoins();
	Log::Warning("Swords against bosses are not sold for hard coins");
	return false;
}

void BossBoosterHelperPopupContent::GoToStore()
{
	CoinPurchaseContent::GoToStore();
	Log("CoinPopupOpen");
}

bool BossBoosterHelperPopupContent::Request(const InGameItemCost &cost, Answer success, Answer)
{
	DataManager &data = *DataManager::Instance();
	// Coin type and balance are not looked at here; that belongs to HasEnoughCoins. A free sword
	// takes 0 coins and is still reported to the server.
	data.SetSoftCoin(data.userData().softCoin() - cost.cost, true);
	GSManager::BoughtBossHelpWithSoftCoins(Sword(boosterLevel).key, cost.cost);
	success({});
	return true;
}

std::function<void()> BossBoosterHelperPopupContent::Delivery() const
{
	// Captures copies and not this popup, so it can run after the popup has gone and still gives
	// the sword chosen now. If the level has gone by then, nothing happens.
	return [level = gameController, boosterLevel = boosterLevel] {
		if(level)
			level->BossBoosterSelected(boosterLevel);
	};
}

void BossBoosterHelperPopupContent::OnPurchased(const InGameItemCost &cost, Popup *infoPopup)
{
	using namespace AnalyticsManager;
	if(cost.cost > 0)
		LoseResource(ResourceCurrency::SoftCoin, cost.cost, ResourceItemType::BossBooster, Sword(boosterLevel).key);
	// Without a popup for the thanks there is nothing more to show, so this one closes at once.
	if(!infoPopup)
		return ClosePopup();
	static_cast<ItemBuyInfoPopupContent *>(infoPopup->content())
		->AddItem("BOSS/BOOST/SWORD", "Boss Booster " + std::to_string(boosterLevel), {}, true);
}

void BossBoosterHelperPopupContent::Log(const std::string &event) const
{
	if(event == "Select")
		return; // only what comes of it is reported
	const bool isSold = event == "PurchaseComplete";
	// The sword's key is added only to a completed purchase, so others end in a colon, as in
	// "Purchase:BossBooster:InGame:Cancel:". A completed one at no cost says "Free" in place of
	// "PurchaseComplete".
	AnalyticsManager::LogEvent("Purchase:BossBooster:InGame:" + (isSold && cost().cost <= 0 ? "Free" : event) + ":" +
							   (isSold ? Sword(boosterLevel).key : ""));
}
