#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Animator.h"
#include "play/BuildCircleMesh.h"

// One of the round icons above the board: something is at work for the player. It pops up whenever it is shown, and a
// clip named "Disappear" takes it away.
class PowerUpHudIcon : public Component {
public:
	static void Describe(Description<PowerUpHudIcon> &d);

	// In the units of its row.
	float width() const { return ring->outerRadius() * 2.f; }
	void SetIcon(const std::string &sprite) { icon->SetSprite(sprite); }
	// False as soon as it begins to disappear.
	bool isActive() const { return _isActive; }
	// It stays when the stage is lost.
	bool liveWholeLevel = false;

	// Shrink away; the icon is gone when the clip ends.
	void Disappear();
	// Be gone at once.
	virtual void Remove() { Destroy(); }

protected:
	Ref<SpriteRenderer> icon;
	Ref<BuildCircleMesh> ring;

private:
	void OnDisapearAnimDidFinish() { Remove(); }

	bool _isActive = true;
};
