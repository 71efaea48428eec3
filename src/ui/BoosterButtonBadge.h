#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"

// The mark on a booster's button: how many the player has or, without any, how to get one.
class BoosterButtonBadge : public Component {
public:
	static void Describe(Description<BoosterButtonBadge> &d);

	void SetNumber(int number);
	// Without any left, show that soft coins buy one.
	void UseSoftCoin(bool use);
	void UsePassiveBg(bool passive);
	void SetIsUsed(bool used);
	void Hide() { Owner().SetActive(false); }
	void Reset();

private:
	void UpdateSprite();

	int number = 0;
	bool usesSoftCoin = false, usesPassiveBg = false, isUsed = false;
	Ref<SpriteRenderer> bgRenderer;
	Ref<Label> label;
};
