#pragma once

#include <vector>

#include "data/Booster.h"
#include "engine/render/SpriteRenderer.h"
#include "play/SwordButton.h"
#include "play/powerups/BoosterButton.h"

class BoosterController;

// The bar along the bottom of the screen: pause, swords and boosters. It fits itself to the screen, and the
// rest of the HUD is as wide as it is.
class GameBoard : public Component {
public:
	static void Describe(Description<GameBoard> &d);

	// Without any swords, there is no place for them.
	void Init(int totalSwordCount);
	// Fit the screen.
	void LayOut();
	// The width of the row of buttons, and how high it stands above the screen's lower edge.
	vec2 size() const { return _size; }
	void SetSwordCount(int count, bool withAnimation) { swordButton->SetSwordCount(count, withAnimation); }
	// In the world.
	vec3 swordPosition() const { return swordButton->Owner().WorldPosition(); }

	// Show these; the one that is new comes later, with AddBoosterButton.
	void SetBoosterButtons(const Booster::OnBar &bar);
	// Put a booster on the first free place.
	void AddBoosterButton(BoosterType type, bool withUnlockAnimation);
	const std::vector<Ref<BoosterButton>> &boosterButtons() const { return _boosterButtons; }
	// Where its button is, in the world.
	vec3 GetBoosterPosition(BoosterType type) const;

	// Whether buttons take touches.
	void SetInteractionEnabled(bool enabled);
	bool isPauseButtonActive() const { return pauseButton->isActive(); }

protected:
	void Enabled() override;

private:
	BoosterButton *GetBoosterButton(BoosterType type) const;
	void On_ButtonUp(Button *button);

	// The level's object, which hears of the pause button.
	Ref<Object> gameController;
	Ref<GameBoardButton> pauseButton;
	Ref<SwordButton> swordButton;
	std::vector<Ref<BoosterButton>> _boosterButtons;
	Ref<BoosterController> boosterController;
	Ref<SpriteRenderer> boardBg;
	vec2 _size{0.f};
};
