#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"

// Shows how many levels the player has won in a row, as a bar of three parts.
class StreakGroup : public Component {
public:
	static void Describe(Description<StreakGroup> &d);

protected:
	void FirstFrame() override;

private:
	Ref<Label> streakAmount;
	std::vector<Ref<SpriteRenderer>> streakParts;
};

// Shows what each level won in a row gives the player, and which of these powers he has now.
class StreakPowerItems : public Component {
protected:
	void FirstFrame() override;
};
