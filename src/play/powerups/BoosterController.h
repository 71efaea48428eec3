#pragma once

#include "data/Booster.h"
#include "play/powerups/BoosterConfirmPopup.h"
#include "play/powerups/PowerUpController.h"

class BoosterButton;
class InGameItem;

// Lets the player use boosters in a level: it lights the buttons of those that would do something now, makes power-ups
// of the pressed ones, and takes what was used from the player's stock. Without any left, it offers more.
class BoosterController : public Component {
public:
	static void Describe(Description<BoosterController> &d);

	void BoosterButtonPressed(const BoosterButton &button);
	// Show a booster that helps from the start of a level, and let it take effect there. Only then is an item spent, if
	// one is to be.
	void UsePreBooster(BoosterType type, vec3 target, bool dropItemCount);

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;

private:
	// Whether it would do anything now.
	bool IsOfUse(BoosterType type) const;
	// Whether it took effect at once.
	bool UseBooster(BoosterType type);
	void BoosterUsed(BoosterType type);

	void OnInGameItemChanged(InGameItem *item);
	void OnPopupLayerInvisible();

	// The thunderbolt strikes what the player confirms. A slash calls it off.
	void ConfirmThunderbolt();
	void CancelThunderbolt();

	Ref<GameController> gameController;
	Ref<PowerUpController> powerUpController;
	Ref<BoosterConfirmPopup> confirmPopup;

	int bombUseCountInLevel = 0;
	// A boss has made smoke, which a dragon's breath blows away.
	bool isSmoking = false;
	// The breath has blown all fires out, and none burns again yet.
	bool isBreathSpent = false;

	// What the player pressed without having any, and whether he got some since.
	BoosterType willBoosterPurchase = BoosterType::None;
	bool willBoosterPurchaseOk = false;
};
