/*
 * Declares the offer of extra slashes, with its two ways out: using the booster or failing the
 * level.
 */
#pragma once

#include "ui/popups/DailyChallengeHelp.h"
#include "ui/popups/GameHelperContent.h"

// Offers more slashes to a player who has none left.
class ExtraSlashBuyContent : public GameHelperContent {
public:
	static void Describe(Description<ExtraSlashBuyContent> &d);

	void Init(PlayedLevel &level);

private:
	bool Request(const InGameItemCost &cost, Answer success, Answer failure) override;
	// Both outcomes are handed over through CallWhenClosed, to be run on the level.
	void OnItemSuccesfulyPurchased() override { CallWhenClosed(&PlayedLevel::UseExtraSlashBooster); }
	void OnItemPurchaseDismissed() override { CallWhenClosed(&PlayedLevel::LevelFailedByExtraSlashHelperPopup); }

	Ref<Label> descLabel;
	// May be empty; test it before use.
	Ref<DailyChallengeHelp> challenge;
};
