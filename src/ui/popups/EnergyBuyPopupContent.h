#pragma once

#include "ui/popups/EnergyBuyBasePopupContent.h"
#include "ui/popups/PlayedLevel.h"

// Tells a player who lacks the lives for a level, and sends him on his way as soon as he has them. It stands over the
// menu, in a level, which then goes on or is left for the map, or over another popup, which it leads back to.
class EnergyBuyPopupContent : public EnergyBuyBasePopupContent {
public:
	static void Describe(Description<EnergyBuyPopupContent> &d);

	void Init(int neededEnergy, const std::string &refererInfo, PlayedLevel *gameController = nullptr,
		Popup *refererPopup = nullptr, bool useSpecialOffer = false);

	void OnCloseButtonPressed() override;
	void OnPhysicalBackButtonPressed() override { OnCloseButtonPressed(); }

private:
	void UpdateContent() override;
	void OnPurchased(const InGameItemCost &cost, Popup *infoPopup) override;
	void On_ButtonUp(Button *button);
	// Somebody waits for the lives, and goes on by himself.
	bool isAwaited() const { return gameController || refererPopup; }
	void GoOn();

	Ref<PlayedLevel> gameController;
	Ref<Popup> refererPopup;
	int neededEnergy = 0;
	bool isBoughtHere = false;
	// Chance decides once.
	bool isVideoOffered = false;
	Ref<StandardButton> rewardedVideoButton, otherButton;
};
