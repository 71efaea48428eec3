/*
 * Carries the sale of a boss sword from the pressed button to the thanks. The button's name gives
 * the sword's number, and key, cost and picture all follow from that number. Swords are paid in
 * soft coins or are free.
 */
#include "ui/popups/BossBoosterContent.h"

#include "data/DataManager.h"
#include "online/AnalyticsManager.h"
#include "ui/popups/ItemBuyInfoPopupContent.h"

static const BossBoosterData &Sword(int boosterLevel)
{
	return DataManager::Instance()->bossBoosters()->at(boosterLevel);
}

void BossBoosterContent::ShowSword(int boosterLevel, Label &damage, PurchaseButton &button)
{
	const BossBoosterData &sword = Sword(boosterLevel);
	// Compares with sword 0: powers 3 and 2 give 150, shown as "+50 %".
	damage.SetText("+" + std::to_string(int(std::lround(100.f * sword.power / Sword(0).power)) - 100) + " %");
	button.SetPrice(sword.cost, sword.coinType);
}

void BossBoosterContent::PurchaseSword(const Button &button)
{
	// Only the last character counts, so the name must end in a single digit. The number is set
	// first because the key and the cost below depend on it.
	_boosterLevel = button.buttonName().back() - '0';
	SetItem("BossBoosterSword_" + boosterKey(), false);
	SetFree(Sword(_boosterLevel).cost <= 0);
	Purchase();
}

std::string BossBoosterContent::boosterKey() const
{
	return _boosterLevel > 0 ? Sword(_boosterLevel).key : "";
}

InGameItemCost BossBoosterContent::cost() const
{
	const BossBoosterData &sword = Sword(_boosterLevel);
	return {.coinType = sword.coinType, .cost = sword.cost, .itemCount = 1};
}

bool BossBoosterContent::Request(const InGameItemCost &cost, Answer success, Answer)
{
	// Any other coin is refused before something is taken or reported.
	if(cost.coinType != CoinType::Soft)
		return false;
	DataManager &data = *DataManager::Instance();
	data.SetSoftCoin(data.softCoin() - cost.cost, true);
	GSManager::BoughtBossHelpWithSoftCoins(boosterKey(), cost.cost);
	success({});
	return true;
}

void BossBoosterContent::OnPurchased(const InGameItemCost &cost, Popup *infoPopup)
{
	using namespace AnalyticsManager;
	// A free sword costs nothing, so no loss is reported.
	if(cost.cost > 0)
		LoseResource(ResourceCurrency::SoftCoin, cost.cost, ResourceItemType::BossBooster, boosterKey());
	if(!infoPopup)
		return ClosePopup();
	static_cast<ItemBuyInfoPopupContent *>(infoPopup->content())
		->AddItem("BOSS/BOOST/DAMAGE", "Boss Booster " + std::to_string(_boosterLevel), {}, true);
	// With thanks on show, this popup stays until they are closed.
	infoPopup->SetCloseCallBack(Owner(), "ClosePopup");
}
