/*
 * Compares the player's lives with what he needs, and shows either the ways to get more or the
 * button to go on. UpdateContent chooses between the two at each change, and OnPurchased lets a
 * waiting level or popup continue by itself. GoOn leads forward, OnCloseButtonPressed leads back,
 * and both look at the level before the popup that asked.
 */
#include "ui/popups/EnergyBuyPopupContent.h"

#include "core/Localization.h"
#include "data/DataManager.h"

// Two buttons stand so far from the middle.
constexpr float SIDE = 1.22f;

void EnergyBuyPopupContent::Describe(Description<EnergyBuyPopupContent> &d)
{
	d.Base<EnergyBuyBasePopupContent>();
	d.Field("rewardedVideoButton", &EnergyBuyPopupContent::rewardedVideoButton);
	d.Field("otherButton", &EnergyBuyPopupContent::otherButton);
	d.Method("On_ButtonUp", &EnergyBuyPopupContent::On_ButtonUp);
}

void EnergyBuyPopupContent::Init(int aNeededEnergy, const std::string &refererInfo, PlayedLevel *aGameController,
	Popup *aRefererPopup, bool useSpecialOffer)
{
	// All of these are set before the Init of the base class, which already calls UpdateContent
	// and so reads them.
	gameController = aGameController;
	refererPopup = aRefererPopup;
	neededEnergy = aNeededEnergy;
	isVideoOffered = IsAvailableEnergyRefillVideo(true);
	EnergyBuyBasePopupContent::Init(
		DataManager::Instance()->userData().energyItem()->count() > 0 ? "LIFE/NOT_ENOUGH_LIFE" : "LIFE/OUT_OF_LIFE",
		refererInfo, gameController ? "OutOfEnergyInGame" : "OutOfEnergyInMenu", useSpecialOffer);
	if(isAwaited())
		refillButton->SetText("BUTTON/PLAY_ON");
}

void EnergyBuyPopupContent::UpdateContent()
{
	// Can be negative when there are more lives than needed. With 3 needed and 1 there, 2 are
	// missing and the text asks for 2. At least one life is required even if neededEnergy is 0.
	const int missing = neededEnergy - energyCount();
	const bool isEnough = hasInfiniteEnergy() || (energyCount() > 0 && missing <= 0);
	if(isEnough)
		popup().SetTitleText("LIFE/TITLE");
	if(hasInfiniteEnergy())
		descLabel->SetText("LIFE/INFINITE_LIFE");
	else if(isEnough)
		descLabel->SetText(IsFull()         ? "LIFE/LIFE_IS_FULL"
						   : gameController ? "LIFE/CONTINUE_TO_SLASH"
											: "LIFE/READY_TO_GO");
	else
		descLabel->SetText(energyCount() == 0 || neededEnergy == 1
							   ? "LIFE/REFILL_LIFE_NOW"
							   : Localization::Get("LIFE/NEED_X_LIFE_TO_CONTINUE", missing));

	// The roll was made in Init and is not repeated here, or the button could come and go with
	// each update. Readiness and the watch limit are asked again, as they change while the popup
	// is open.
	const bool hasVideo = !isEnough && isVideoOffered && IsAvailableEnergyRefillVideo(false);
	refillButton->Owner().SetActive(!isEnough);
	rewardedVideoButton->Owner().SetActive(hasVideo);
	// After a purchase that goes on by itself there is nothing left to press.
	otherButton->Owner().SetActive(isEnough && !(isBoughtHere && isAwaited()));
	const vec3 place = refillButton->Owner().Position();
	// Alone the refill button stands in the middle; with the video button it moves aside.
	refillButton->Owner().SetPosition({hasVideo ? SIDE : 0.f, place.y, place.z});
}

void EnergyBuyPopupContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "EnergyPurchase")
		Purchase();
	else if(button->buttonName() == "PlayRewardedVideo")
		ShowEnergyRefillVideo();
	else
		GoOn();
}

void EnergyBuyPopupContent::OnPurchased(const InGameItemCost &cost, Popup *infoPopup)
{
	// No info popup means that the refill was bought right here. UpdateContent has to run again
	// below, because this flag changes which button is shown.
	isBoughtHere = !infoPopup;
	EnergyBuyBasePopupContent::OnPurchased(cost, infoPopup);
	UpdateContent();
	// The player sees his lives come in first.
	if(isBoughtHere && isAwaited())
		Sequence(this).Wait(1.5f).Then([this] { GoOn(); });
}

// What follows is set before ClosePopup. With neither a level nor a popup waiting, it just closes.
void EnergyBuyPopupContent::GoOn()
{
	if(gameController)
		popup().SetCloseCallBack(*gameController, &PlayedLevel::RefreshStage);
	else if(refererPopup)
		popup().SetNextPopup(refererPopup.Get(), true);
	ClosePopup();
}

// A purchase under way blocks leaving. In a level, closing means giving it up for the map, so the
// usual path is not taken.
void EnergyBuyPopupContent::OnCloseButtonPressed()
{
	if(isPurchasing())
		return;
	if(gameController)
		return gameController->GoBackToMap();
	popup().SetNextPopup(refererPopup.Get(), true);
	EnergyBuyBasePopupContent::OnCloseButtonPressed();
}
