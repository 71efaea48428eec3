#pragma once

#include "ui/popups/DailyChallengeHelp.h"
#include "ui/popups/GameHelperContent.h"

// Offers new swords to a player whose last one broke. The first ones can be free, and so are those after many refusals.
class ExtraSwordBuyContent : public GameHelperContent {
public:
	static void Describe(Description<ExtraSwordBuyContent> &d);

	void Init(PlayedLevel &level);

private:
	static bool IsFree();
	bool Request(const InGameItemCost &cost, Answer success, Answer failure) override;
	void OnItemSuccesfulyPurchased() override;
	void OnItemPurchaseDismissed() override;

	Ref<DailyChallengeHelp> challenge;
	Ref<Label> labelDesc;
};
