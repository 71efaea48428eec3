#include "ui/popups/BossBoosterPopupContent.h"

#include "app/SceneController.h"
#include "board/bosses/Boss.h"
#include "data/DataManager.h"
#include "ui/popups/LevelEvents.h"
#include "ui/popups/PopupManager.h"

void BossBoosterPopupContent::Describe(Description<BossBoosterPopupContent> &d)
{
	d.Base<CoinPurchaseContent>();
	d.Field("avatar", &BossBoosterPopupContent::avatar);
	d.Field("titleLabel", &BossBoosterPopupContent::titleLabel);
	d.Field("descLabel", &BossBoosterPopupContent::descLabel);
	d.Field("boosterLabel2_1", &BossBoosterPopupContent::boosterLabel2_1);
	d.Field("boosterLabel3_1", &BossBoosterPopupContent::boosterLabel3_1);
	d.Field("boosterButton2", &BossBoosterPopupContent::boosterButton2);
	d.Field("boosterButton3", &BossBoosterPopupContent::boosterButton3);
	d.Method("On_ButtonUp", &BossBoosterPopupContent::On_ButtonUp);
}

void BossBoosterPopupContent::Init(const std::string &aLevelSetName, LevelMode aLevelMode, int aLevel)
{
	levelSetName = aLevelSetName;
	levelMode = aLevelMode;
	level = aLevel;
	bool hasSeveral = false;
	const BossType boss = DataManager::Instance()->GetLevelData(levelSetName, level)->GetBossType(hasSeveral);
	avatar->SetSprite(std::string(NameOf(boss)) + " Boss Avatar");
	titleLabel->SetText(Boss::GetLocalizedName(boss));
	descLabel->SetText(Boss::GetLocalizedInfo(boss));
	ShowSword(1, *boosterLabel2_1, *boosterButton2);
	ShowSword(2, *boosterLabel3_1, *boosterButton3);
	Log("Open");
}

void BossBoosterPopupContent::On_ButtonUp(Button *button)
{
	if(PopupManager::HasEnergyFor(levelSetName, level, "LevelStart"))
		PurchaseSword(*button);
}

std::function<void()> BossBoosterPopupContent::Delivery() const
{
	return [set = levelSetName, mode = levelMode, number = level, booster = boosterLevel()] {
		SceneController::LoadGame(set, mode, number, booster);
	};
}

void BossBoosterPopupContent::Log(const std::string &event) const
{
	LogBoosterEvent("BossBooster", levelSetName, levelMode, level, event);
}
