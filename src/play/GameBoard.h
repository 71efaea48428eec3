#pragma once

#include <vector>

#include "engine/render/SpriteRenderer.h"
#include "play/SwordButton.h"

// The bar along the bottom of the screen: pause, swords and places for boosters. It fits itself to the screen, and the
// rest of the HUD is as wide as it is.
class GameBoard : public Component {
public:
	static void Describe(Description<GameBoard> &d);

	void Init(int totalSwordCount);
	// The width of the row of buttons, and how high it stands above the screen's lower edge.
	vec2 size() const { return _size; }
	void SetSwordCount(int count, bool withAnimation) { swordButton->SetSwordCount(count, withAnimation); }
	// In the world.
	vec3 swordPosition() const { return swordButton->Owner().WorldPosition(); }

	// Whether buttons take touches.
	void SetInteractionEnabled(bool enabled);
	bool isPauseButtonActive() const { return pauseButton->isActive(); }

private:
	void LayOut();
	void On_ButtonUp(Button *button);

	// The level's object, which hears of the pause button.
	Ref<Object> gameController;
	Ref<GameBoardButton> pauseButton;
	Ref<SwordButton> swordButton;
	std::vector<Ref<GameBoardButton>> boosterButtons;
	Ref<SpriteRenderer> boardBg;
	vec2 _size{0.f};
};
