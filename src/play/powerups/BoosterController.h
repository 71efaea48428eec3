#pragma once

#include "data/Booster.h"
#include "play/powerups/BoosterConfirmPopup.h"
#include "play/powerups/PowerUpController.h"

class BoosterButton;
class InGameItem;
class TutorialAction;

// Lets the player use boosters in a level: it lights the buttons of those that would do something now, makes power-ups
// of the pressed ones, and takes what was used from the player's stock. Without any left, it offers more.
class BoosterController : public Component {
public:
	static void Describe(Description<BoosterController> &d);

	// Whether it would do anything now.
	bool IsOfUse(BoosterType type) const;
	void BoosterButtonPressed(const BoosterButton &button);
	// Show a booster that helps from the start of a level, and let it take effect there. Only then is an item spent, if
	// one is to be.
	void UsePreBooster(BoosterType type, vec3 target, bool dropItemCount);
	// Count it, and take one from the player's stock unless he was only shown how to use it.
	void BoosterUsed(BoosterType type);

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;

private:
	void UseBooster(BoosterType type);

	// Tutorials: whether the running step asks for that, and where it is to point.
	bool IsTaught(BoosterType type) const;
	void OnTutorialActionReady(TutorialAction *action);
	// What a lesson needs it lends, so the button shows so many at least.
	void ShowStock(BoosterType type, int least);

	void OnInGameItemChanged(InGameItem *item);
	void OnPopupLayerInvisible();

	// The thunderbolt strikes what the player confirms. A slash calls it off.
	void ShowConfirmPopup(bool canCancel);
	void ConfirmThunderbolt();
	void CancelThunderbolt();

	Ref<GameController> gameController;
	Ref<PowerUpController> powerUpController;
	Ref<BoosterConfirmPopup> confirmPopup;

	int bombUseCountInLevel = 0;
	// A boss has made smoke, and no dragon's breath blows it away yet.
	bool isSmoking = false;
	// The breath has blown all fires out, and none burns again yet.
	bool isBreathSpent = false;

	// A tutorial has the player use the booster that he has pressed.
	bool isTutorialMode = false;

	// What the player pressed without having any, and whether he got some since.
	BoosterType willBoosterPurchase = BoosterType::None;
	bool willBoosterPurchaseOk = false;
};
