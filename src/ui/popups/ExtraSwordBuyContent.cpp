/*
 * Offers swords for coins or for nothing, and keeps the record that decides which. Init asks
 * IsFree once and passes the answer to the shared helper popup. Buying and refusing each tell the
 * level how to go on and then update the user data, which the next IsFree reads.
 */
#include "ui/popups/ExtraSwordBuyContent.h"

#include <algorithm>

#include "core/Localization.h"
#include "data/Booster.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"

// The good that paid swords are until they are used.
constexpr const char *PAID_SWORDS = "SaveMeSword";

void ExtraSwordBuyContent::Describe(Description<ExtraSwordBuyContent> &d)
{
	d.Base<GameHelperContent>();
	d.Field("challenge", &ExtraSwordBuyContent::challenge);
	d.Field("labelDesc", &ExtraSwordBuyContent::labelDesc);
}

// One of three grounds is enough: paid swords still unused, no purchase so far while the settings
// make the first one free, or enough refusals in a row. With a threshold of 3, two refusals are
// too few and the third makes the next offer free. The test for more than zero keeps a threshold
// of 0 from making every offer free.
bool ExtraSwordBuyContent::IsFree()
{
	const UserData &user = DataManager::Instance()->userData();
	const BoosterSettings settings = Booster::Settings();
	const int dismissed = user.outOfSwordOfferDismissCountAfterLastUse();
	return user.GetVGoodCount(PAID_SWORDS) > 0 ||
		   (user.outOfSwordOfferLastPurchaseTime() == 0 && settings.extraSwordFistTimeIsFree) ||
		   (dismissed > 0 && dismissed >= settings.extraSwordFreeOfferDismissCount);
}

void ExtraSwordBuyContent::Init(PlayedLevel &level)
{
	GameHelperContent::Init(level, {.itemKey = InGameItemKeys::GetExtraSwordKey(),
									   .title = "GAME_HELPER/EXTRA_SWORD/TITLE",
									   .purchaseButtonText = Localization::Get("GAME_HELPER/EXTRA_SWORD/PLUS_X_SWORDS",
										   Booster::Settings().extraSwordCount),
									   .skipButtonText = "BUTTON/GIVE_UP",
									   .isFree = IsFree()});
	// A single shape has its own text, as the other one takes a number.
	const int left = level.Progress().stagesLeft;
	labelDesc->SetText(left == 1 ? "GAME_HELPER/EXTRA_SWORD/1_SHAPE_LEFT"
								 : Localization::Get("GAME_HELPER/EXTRA_SWORD/X_SHAPES_LEFT", left));
	challenge->Init(level);
}

bool ExtraSwordBuyContent::Request(const InGameItemCost &cost, Answer success, Answer failure)
{
	return GSManager::Instance()->BuySaveMeSwordWithHardCoins(cost.cost, std::move(success), std::move(failure));
}

// Setting the count to 0 and the time to now ends two of the grounds in IsFree: the run of
// refusals starts over, and the purchase is no longer the first.
void ExtraSwordBuyContent::OnItemSuccesfulyPurchased()
{
	CallWhenClosed(&PlayedLevel::UseExtraSwordBooster);
	UserData &user = DataManager::Instance()->userData();
	user.SetOutOfSwordOfferDismissCountAfterLastUse(0, false);
	user.SetOutOfSwordfLastPurchaseTime(Utils::GetGMTInSeconds(), true);
}

// Adds to the run of refusals that IsFree compares with the threshold.
void ExtraSwordBuyContent::OnItemPurchaseDismissed()
{
	CallWhenClosed(&PlayedLevel::LevelFailedByExtraSwordHelperPopup);
	UserData &user = DataManager::Instance()->userData();
	user.SetOutOfSwordOfferDismissCountAfterLastUse(user.outOfSwordOfferDismissCountAfterLastUse() + 1, true);
}
