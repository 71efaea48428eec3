#pragma once

#include "core/GameTypes.h"
#include "ui/BoosterButtonBadge.h"
#include "ui/Button.h"

// A booster that can help from the start of a level: one that the player owns or can get, or a place that is still
// empty.
class PreBoosterButton : public Button {
public:
	static void Describe(Description<PreBoosterButton> &d);

	BoosterType boosterType() const { return type; }
	void SetBoosterType(BoosterType type);
	int count() const { return _count; }
	void SetCount(int count);
	void UseSoftCoin(bool use) { badge->UseSoftCoin(use); }
	bool isUsed() const { return _isUsed; }
	void SetIsUsed(bool used);

	vec3 size() const override;

private:
	BoosterType type = BoosterType::None;
	int _count = 0;
	bool _isUsed = false;
	Ref<SpriteRenderer> bg, icon;
	Ref<BoosterButtonBadge> badge;
};
