/*
 * Decides when the player gets an offer of help, and opens its popup by way of the level's timer.
 * The offers to save him, of slashes and of swords go through StopAndShow, which marks an offer as
 * pending and stops the level first. The boss offer comes by the timer alone and sets no such
 * mark.
 */
#include "play/HelpOffers.h"

#include <algorithm>

#include "data/DataManager.h"
#include "play/GameController.h"
#include "play/SaveMe.h"
#include "ui/popups/PopupManager.h"

SaveMeOfferReason HelpOffers::ReasonToSave() const
{
	// Who learns, or has done nothing yet, has nothing to lose; and some levels are played without swords.
	if(level.isTutorialEnabled() || !level.hasLevelPlayed() || level.swordCount() <= 0)
		return SaveMeOfferReason::NoOffered;
	const LevelStats &stats = level.levelStats();
	return SaveMe::ShouldOffer(level.leftPercent(), stats.Stage(level.stage()), stats.stagePlayTime());
}

void HelpOffers::ShowSaveMePopup(SaveMeOfferReason reason)
{
	// This runs when the popup is due, so the stats count it as it opens and not when the offer is
	// decided.
	StopAndShow([this, reason] {
		Popup *popup = PopupManager::CreateSaveMePopup(level, reason);
		level.levelStats().SaveMePopupOpened();
		return popup;
	});
}

void HelpOffers::ShowExtraSlashPopup()
{
	StopAndShow([this] { return PopupManager::CreateExtraSlashBuyPopup(level); });
}

void HelpOffers::ShowExtraSwordBuyPopup()
{
	StopAndShow([this] { return PopupManager::CreateExtraSwordBuyPopup(level); });
}

void HelpOffers::StopAndShow(std::function<Popup *()> createPopup)
{
	_isPending = true;
	level.Stop(level.gameSpeed() * 1.5f);
	level.After(1.5f, [createPopup] { GameController::ShowPopup(createPopup()); });
}

bool HelpOffers::IsBossHelpDue()
{
	// Who has refused is left alone for a while.
	const int pause = DataManager::Instance()->bossBoosterSettings()->snoozeCountAfterDismiss;
	// With a pause of 3, the first two losses after a refusal give false; the third gives true and
	// starts the count anew.
	if(bossBoosterDismissCountInARow > 0 && ++_bossFightFailCountForHelper < pause)
		return false;
	_bossFightFailCountForHelper = 0;
	return true;
}

void HelpOffers::ShowBossBoosterHelperPopup(float delay)
{
	level.After(
		std::max(delay, 1.f), [this] { GameController::ShowPopup(PopupManager::CreateBossBoosterHelperPopup(level)); });
}
