#include "ui/popups/EnergyBuyPopupContent.h"

#include "core/Localization.h"
#include "data/DataManager.h"

// Two buttons stand so far from the middle.
static constexpr float SIDE = 1.22f;

void EnergyBuyPopupContent::Describe(Description<EnergyBuyPopupContent> &d)
{
	d.Base<EnergyBuyBasePopupContent>();
	d.Field("rewardedVideoButton", &EnergyBuyPopupContent::rewardedVideoButton);
	d.Field("otherButton", &EnergyBuyPopupContent::otherButton);
	d.Method("On_ButtonUp", &EnergyBuyPopupContent::On_ButtonUp);
}

void EnergyBuyPopupContent::Init(int aNeededEnergy, const std::string &refererInfo)
{
	neededEnergy = aNeededEnergy;
	isVideoOffered = IsAvailableEnergyRefillVideo(true);
	EnergyBuyBasePopupContent::Init(
		DataManager::Instance()->energyItem()->count() > 0 ? "LIFE/NOT_ENOUGH_LIFE" : "LIFE/OUT_OF_LIFE", refererInfo,
		"OutOfEnergyInMenu");
}

void EnergyBuyPopupContent::UpdateContent()
{
	const int missing = neededEnergy - energyCount();
	const bool isEnough = hasInfiniteEnergy() || (energyCount() > 0 && missing <= 0);
	if(isEnough)
		popup().SetTitleText("LIFE/TITLE");
	if(hasInfiniteEnergy())
		descLabel->SetText("LIFE/INFINITE_LIFE");
	else if(isEnough)
		descLabel->SetText(IsFull() ? "LIFE/LIFE_IS_FULL" : "LIFE/READY_TO_GO");
	else
		descLabel->SetText(energyCount() == 0 || neededEnergy == 1
							   ? "LIFE/REFILL_LIFE_NOW"
							   : Localization::Get("LIFE/NEED_X_LIFE_TO_CONTINUE", missing));

	const bool hasVideo = !isEnough && isVideoOffered && IsAvailableEnergyRefillVideo(false);
	refillButton->Owner().SetActive(!isEnough);
	rewardedVideoButton->Owner().SetActive(hasVideo);
	otherButton->Owner().SetActive(isEnough);
	const vec3 place = refillButton->Owner().Position();
	refillButton->Owner().SetPosition({hasVideo ? SIDE : 0.f, place.y, place.z});
}

void EnergyBuyPopupContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "EnergyPurchase")
		Purchase();
	else if(button->buttonName() == "PlayRewardedVideo")
		ShowEnergyRefillVideo();
	else
		ClosePopup();
}
