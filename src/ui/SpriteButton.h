#pragma once

#include "engine/render/SpriteRenderer.h"
#include "ui/Button.h"

// A picture that is a button by itself. It does not shrink under the finger, but changes its sprite or its colour.
class SpriteButton : public Button {
public:
	static void Describe(Description<SpriteButton> &d);

protected:
	void Created() override;
	void Update() override;

private:
	// Under the finger and while it is switched off. Without a sprite the usual one stays.
	std::shared_ptr<const Sprite> normalSprite, activeSprite, deactiveSprite;
	Color activeSpriteColor{.75f, .75f, .75f, 1.f}, deactiveSpriteColor{1.f};
	Ref<SpriteRenderer> spriteRenderer;
};
