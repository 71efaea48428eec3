/*
 * Shows the three swords with their prices before a level and keeps the popup it was opened from,
 * to go back there on closing. The extra damage is worded by BossBoosterHelperPopupContent, so
 * both popups show the same figures. Level set and level are kept for the reports.
 */
#include "ui/popups/BossBoosterPopupContent.h"

#include "data/DataManager.h"
#include "ui/popups/BossBoosterHelperPopupContent.h"
#include "ui/popups/LevelEvents.h"

void BossBoosterPopupContent::Describe(Description<BossBoosterPopupContent> &d)
{
	d.Base<PopupContent>();
	d.Field("boosterLabel2_1", &BossBoosterPopupContent::boosterLabel2_1);
	d.Field("boosterLabel3_1", &BossBoosterPopupContent::boosterLabel3_1);
	d.Field("boosterButton1", &BossBoosterPopupContent::boosterButton1);
	d.Field("boosterButton2", &BossBoosterPopupContent::boosterButton2);
	d.Field("boosterButton3", &BossBoosterPopupContent::boosterButton3);
	d.Method("On_ButtonUp", &BossBoosterPopupContent::On_ButtonUp);
}

void BossBoosterPopupContent::Init(const std::string &aLevelSetName, int aLevel, Popup *aLevelStartPopup)
{
	levelSetName = aLevelSetName;
	level = aLevel;
	levelStartPopup = aLevelStartPopup;
	// Sword 0 is what the others are measured against, so only 1 and 2 have a label. The labels
	// count from 1: the second belongs to sword 1.
	boosterLabel2_1->SetText(BossBoosterHelperPopupContent::ExtraDamage(1));
	boosterLabel3_1->SetText(BossBoosterHelperPopupContent::ExtraDamage(2));
	const auto swords = DataManager::Instance()->bossBoosters();
	// Buttons count from 1 and swords from 0. The first pair is spelled out to give the list its
	// type.
	for(const auto &[button, number] : {std::pair(boosterButton1, 0), {boosterButton2, 1}, {boosterButton3, 2}})
		button->SetPrice(swords->at(number).cost, swords->at(number).coinType);
	Log("Open");
}

void BossBoosterPopupContent::OnCloseButtonPressed()
{
	// The next popup has to be named before the base class handles the press and closes this one.
	popup().SetNextPopup(levelStartPopup.Get(), true);
	PopupContent::OnCloseButtonPressed();
	Log("Close");
}

void BossBoosterPopupContent::Log(const std::string &event) const
{
	LogBoosterEvent("BossBooster", levelSetName, DataManager::Instance()->userData().currentLevelMode(), level, event);
}
