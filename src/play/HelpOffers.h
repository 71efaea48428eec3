#pragma once

#include <functional>

#include "data/SaveMeSettings.h"

class GameController;
class Popup;

// Offers the player help when he has lost something: to forget a hit, more slashes, more swords, or a stronger sword
// against a boss. The popups tell the level what he has chosen; see PlayedLevel.
class HelpOffers {
public:
	explicit HelpOffers(GameController &level) : level(level) {}

	// The player waits for help, or for its effect. The level forgets the offer when he can go on.
	bool isPending() const { return _isPending; }
	void Forget() { _isPending = false; }

	// The player was hit. Why he is to be offered to forget it, before it breaks a sword, or NoOffered.
	SaveMeOfferReason ReasonToSave() const;

	// Stop the level and offer help, a moment later.

	void ShowSaveMePopup(SaveMeOfferReason reason);
	void ShowExtraSlashPopup();
	void ShowExtraSwordBuyPopup();

	// Whether the player is to be offered a stronger sword now that he has lost one to a boss. Asking counts.
	bool IsBossHelpDue();
	// Offer it after so many seconds, or after one. The stage begins anew when he has chosen.
	void ShowBossBoosterHelperPopup(float delay);
	void BossBoosterSelected() { bossBoosterDismissCountInARow = 0; }
	void BossBossterDismissed() { ++bossBoosterDismissCountInARow; }

private:
	void StopAndShow(std::function<Popup *()> createPopup);

	GameController &level;
	bool _isPending = false;
	// Swords that the player has lost to a boss since he was offered a better one, and offers that he has refused.
	int _bossFightFailCountForHelper = 0;
	int bossBoosterDismissCountInARow = 0;
};
