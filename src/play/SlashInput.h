#pragma once

#include <optional>

#include "core/IntersectionPoint.h"
#include "engine/platform/Input.h"
#include "play/SlashSoundHelper.h"
#include "play/SlashTrail.h"

class GameController;

// The player's finger as a sword over the board. It leaves a trail and a sound, feels what is in its way, and
// hands the level each slash that has crossed the board's edge twice.
//
// A slash is open from its first crossing until it cuts, leaves the board, the finger lifts, or its time is over.
class SlashInput : public Component {
public:
	static void Describe(Description<SlashInput> &d);

	// Whether the finger is on the screen, and came down while the player could slash.
	bool isFingerDown() const { return _isFingerDown; }
	// How hard the slash hits that was handed over last, 0 to 1.
	float slicePower() const { return _slicePower; }
	SlashSoundHelper &sound() { return *soundHelper; }
	void SetSlashType(SlashType type) { slashTrail->SetSlashType(type); }

	// The finger goes on, but must come onto the board anew.
	void SliceCanceled();
	// The same, after something has stopped it.
	void SliceInterrupted();

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;

private:
	void OnTouchStart(const Touch &touch);
	void OnTouchDown(const Touch &touch);
	void OnTouchUp(const Touch &touch);
	void HandleTouch(vec2 pixel);
	// The finger no longer counts until it comes down again.
	void ForgetFinger();
	void DrawTrail();
	vec2 GetShapeTouchPosition(vec2 pixel) const;
	void CheckSlices(vec2 last, vec2 current);
	// All crossings of the open slash, in its order.
	std::vector<IntersectionPoint> UpdateIntersections(vec2 from, vec2 to);
	float MeasurePower() const;

	Ref<GameController> gameController;
	Ref<GameSoundManager> soundManager;
	Ref<SlashTrail> slashTrail;
	std::optional<SlashSoundHelper> soundHelper;

	// The finger, in board units.
	bool _isFingerDown = false;
	vec2 _touchPositionOnShape{0.f};
	vec2 _lastTouchPositionOnShape{0.f};
	// Where the open slash last crossed the board's edge, and when it first did.
	std::optional<IntersectionPoint> _lastIntersection;
	std::optional<double> _firstIntersectionTime;
	// Slashes that begin on the board reach back a little, once.
	bool _isFirstPointOnShapeExtend = false;
	float _slicePower = 0.f;
	// When the finger last caught a bonus.
	double _lastActivityTimeWithoutSlash = -1.;

	// The strength of the slowest slash, and the speed of the hardest in units a second.
	float minSlicePower = .2f;
	float slicePowerUnitSpeed = 100.f;
};
