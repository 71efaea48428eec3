/*
 * Fills the shared helper popup with the texts, item and price request for extra slashes. Init
 * hands the setup to the base class and then adds what depends on the level's progress.
 */
#include "ui/popups/ExtraSlashBuyContent.h"

#include "core/Localization.h"
#include "data/Booster.h"
#include "data/InGameItemKeys.h"

// The player is told that he is close when no more of the board, or of the boss, is left.
constexpr float CLOSE = .15f;

void ExtraSlashBuyContent::Describe(Description<ExtraSlashBuyContent> &d)
{
	d.Base<GameHelperContent>();
	d.Field("descLabel", &ExtraSlashBuyContent::descLabel);
	d.Optional("challenge", &ExtraSlashBuyContent::challenge);
}

void ExtraSlashBuyContent::Init(PlayedLevel &level)
{
	GameHelperContent::Init(level, {.itemKey = InGameItemKeys::GetBoosterKey(BoosterType::ExtraSlash),
									   .title = "GAME_HELPER/EXTRA_MOVE/NO_MORE_MOVES",
									   .purchaseButtonText = Localization::Get(
										   "GAME_HELPER/EXTRA_MOVE/PLUS_X_MOVES", Booster::Settings().extraSlashCount),
									   .skipButtonText = "BUTTON/GIVE_UP",
									   .showTargetPercentBar = !level.isDailyChallengeLevel()});
	// The share left is a fraction: .1 brings the encouraging text, .2 leaves the label blank.
	descLabel->SetText(level.Progress().leftPercent <= CLOSE ? "GAME_HELPER/EXTRA_MOVE/DESC" : "");
	// Bound as optional in Describe, so a layout may lack it.
	if(challenge)
		challenge->Init(level);
}

// Both answers are moved on to the back end, so they must not be used here afterwards.
bool ExtraSlashBuyContent::Request(const InGameItemCost &cost, Answer success, Answer failure)
{
	return GSManager::Instance()->BuyExtraSlashWithHardCoins(cost.cost, std::move(success), std::move(failure));
}
