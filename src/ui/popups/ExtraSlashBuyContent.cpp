#include "ui/popups/ExtraSlashBuyContent.h"

#include "core/Localization.h"
#include "data/Booster.h"
#include "data/InGameItemKeys.h"
#include "ui/popups/DailyChallengeHelp.h"

void ExtraSlashBuyContent::Describe(Description<ExtraSlashBuyContent> &d)
{
	d.Base<GameHelperContent>();
	d.Field("descLabel", &ExtraSlashBuyContent::descLabel);
}

void ExtraSlashBuyContent::Init(PlayedLevel &level)
{
	const bool isDaily = level.isDailyChallengeLevel();
	GameHelperContent::Init(level, {.itemKey = InGameItemKeys::GetBoosterKey(BoosterType::ExtraSlash),
									   .title = "GAME_HELPER/EXTRA_MOVE/NO_MORE_MOVES",
									   .purchaseButtonText = Localization::Get(
										   "GAME_HELPER/EXTRA_MOVE/PLUS_X_MOVES", Booster::Settings().extraSlashCount),
									   .skipButtonText = "BUTTON/GIVE_UP",
									   .showTargetPercentBar = !isDaily});
	descLabel->SetText(isDaily ? DailyChallengeHelp(level.levelMode()) : "GAME_HELPER/EXTRA_MOVE/DESC");
}

bool ExtraSlashBuyContent::Request(const InGameItemCost &cost, Answer success, Answer failure)
{
	return GSManager::Instance()->BuyExtraSlashWithHardCoins(cost.cost, std::move(success), std::move(failure));
}
