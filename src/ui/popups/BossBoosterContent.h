#pragma once

#include "ui/PurchaseButton.h"
#include "ui/popups/CoinPurchaseContent.h"

// What the popups share that sell the blacksmith's swords: 0 is the player's own, 1 and 2 hit a boss harder.
class BossBoosterContent : public CoinPurchaseContent {
protected:
	// Show how much harder a sword hits, and what it costs.
	static void ShowSword(int boosterLevel, Label &damage, PurchaseButton &button);
	// The sword whose number ends the name of its button.
	void PurchaseSword(const Button &button);
	int boosterLevel() const { return _boosterLevel; }
	// Of the sword that the player wants; empty while he wants none.
	std::string boosterKey() const;

private:
	InGameItemCost cost() const override;
	bool Request(const InGameItemCost &cost, Answer success, Answer failure) override;
	void OnPurchased(const InGameItemCost &cost, Popup *infoPopup) override;

	int _boosterLevel = 0;
};
