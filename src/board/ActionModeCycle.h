#pragma once

#include "board/FireAnimation.h"
#include "board/MoveableObject.h"
#include "engine/render/MeshRenderer.h"
#include "level/LevelObjectActionSettings.h"

// Lets something on the board burn or vanish by turns. Its flames show a moment before they hurt, and hurt a moment
// longer than they seem to. A dragon's breath blows them out for a while.
class ActionModeCycle : public Component {
public:
	// Begin. Flames, so many a second, and puffs come from the places that the object names.
	void Start(const LevelObjectActionSettings &settings, MoveableObject &object, MeshRenderer &surface,
		FireAnimation::Places somePlaces, float flamesPerSecond);
	// Called by the object for each stretch of its own time.
	void Advance(float delta);
	// A slash was stopped by it. If it cannot be seen, a puff shows where it is.
	void Reveal();
	// Stay as it is from now on.
	void Stop() { mode = ObjectActionMode::None; }

	// It burns now, or will again.
	bool burnsAtTimes() const { return mode == ObjectActionMode::Fire; }
	bool isBurning() const { return _isBurning; }
	bool isInvisible() const { return _isInvisible; }

	// A change of visibility counts at once, not only when the player has had time to see it.
	bool vanishesAtOnce = false;

protected:
	void Enabled() override;

private:
	void Switch(bool on, float seconds);
	void ShowFire(bool on, float seconds);
	void SetFireAmount(float amount);
	void SetVisible(bool visible);
	void Puff();
	void SetOn(bool on) { (mode == ObjectActionMode::Fire ? _isBurning : _isInvisible) = on; }
	void OnDragonBreathPowerUpUsed(Direction wind, float seconds);

	ObjectActionMode mode = ObjectActionMode::None;
	float interval = 0.f;
	float delay = 0.f;
	float time = 0.f;
	// What it changes to, as soon as the player could have seen it.
	bool isChanging = false;
	bool changesTo = false;
	float changeDelay = 0.f;
	bool _isBurning = false;
	bool _isInvisible = false;

	float breathPause = 0.f;
	bool burnsAgain = false;

	double lastPuff = 0.;
	Ref<MoveableObject> object;
	Ref<MeshRenderer> surface;
	Ref<FireAnimation> flames;
	FireAnimation::Places places;
	float fireAmount = 0.f;
};
