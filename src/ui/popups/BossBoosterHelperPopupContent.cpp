#include "ui/popups/BossBoosterHelperPopupContent.h"

#include "online/AnalyticsManager.h"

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
	popup().SetCloseCallBack(level.Owner(), "RefreshStage");
	ShowSword(1, *labelBooster_1_1, *buttonBooster_1);
	ShowSword(2, *labelBooster_2_1, *buttonBooster_2);
	Log("Open");
}

void BossBoosterHelperPopupContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "Cancel")
		Decline();
	else
		PurchaseSword(*button);
}

void BossBoosterHelperPopupContent::Decline()
{
	gameController->BossBossterDismissed();
	Log("Cancel");
	ClosePopup();
}

std::function<void()> BossBoosterHelperPopupContent::Delivery() const
{
	return [level = gameController, boosterLevel = boosterLevel()] {
		if(level)
			level->BossBoosterSelected(boosterLevel);
	};
}

void BossBoosterHelperPopupContent::Log(const std::string &event) const
{
	AnalyticsManager::LogEvent("Purchase:BossBooster:InGame:" + event + ":" + boosterKey());
}
