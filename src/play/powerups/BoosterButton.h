#pragma once

#include "data/InGameItem.h"
#include "play/BuildCircleMesh.h"
#include "play/GameBoardButton.h"
#include "ui/BoosterButtonBadge.h"

// A place for a booster in the bar below the board: empty, or with a booster and how many of it the player has. While
// one refills by itself, a ring shows how far it is.
class BoosterButton : public GameBoardButton {
public:
	static void Describe(Description<BoosterButton> &d);

	BoosterType boosterType() const { return type; }
	// None empties the place.
	void SetBoosterType(BoosterType type);
	void SetNumber(int number) { badge->SetNumber(number); }
	// Show what the player holds of it.
	void SetItem(const InGameItem &item);
	bool isBoosterEnabled() const { return _isBoosterEnabled; }
	// Whether it would do anything now.
	void SetBoosterEnabled(bool enabled);
	// The booster is new: it swells and shines.
	void ShowUnlockAnim();

protected:
	void Created() override;
	void Update() override;

private:
	void UpdateSprite();

	BoosterType type = BoosterType::None;
	bool _isBoosterEnabled = true;
	// GMT seconds since which one refills, and how long that takes; 0 when none does.
	double refillStart = 0.;
	double refillTime = 0.;
	Ref<SpriteRenderer> bg, icon;
	Ref<BoosterButtonBadge> badge;
	Ref<BuildCircleMesh> progress;
};
