#pragma once

#include <functional>

#include "core/GameTypes.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/platform/Input.h"
#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

// A gift that a good cut throws up from the board. It tumbles through the air and falls out of the screen, unless the
// player touches it first.
class Bonus : public Component {
public:
	static void Describe(Description<Bonus> &d);

	// extraMoves is what one of the type ExtraMoves is worth.
	void Init(BonusType type, int extraMoves);
	BonusType type() const { return _type; }
	int extraMoves() const { return _extraMoves; }

	// From a place of the board's camera, with so many units a second.
	void Throw(vec3 position, vec3 velocity);
	// The player has let some pass: fall slowly, under a hand that points here.
	void RemindBonusTouch();
	// It can no longer be caught.
	void Vanish();

	// Only an active one can be caught.
	bool isActive = true;
	std::function<void(Bonus &)> onCaught, onMissed;

protected:
	void Enabled() override;
	void Update() override;

private:
	void OnTouchStart(const Touch &touch);
	void FallSlowly();
	void StopInAir();

	BonusType _type = BonusType::None;
	int _extraMoves = 0;
	Ref<Object> model;
	Ref<SpriteRenderer> picture;
	Ref<Label> label;
	// They pulse while it can be caught.
	Ref<Object> rings;
	Ref<Object> reminderHand;
	// Degrees a second.
	float rotationSpeed = 0.f;
	float time = 0.f;
	bool isOver = false; // caught, or about to vanish
};
