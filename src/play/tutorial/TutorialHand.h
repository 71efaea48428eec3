#pragma once

#include "engine/render/LineRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Sequence.h"

// A hand that shows the player what to do: to slash from here to there, or to look at that. It does so again
// and again until it is told to leave, and rests while a popup lies over it.
class TutorialHand : public Component {
public:
	static void Describe(Description<TutorialHand> &d);

	// Slash the board from edge to edge, at the pace of a player.
	void StartSlashAnimation(vec3 start, vec3 end);
	// The finger's tip is at the point; at angle 0 the finger points up.
	void StartPointAnimation(vec3 point, float angle) { StartAt(point, angle, "Point"); }
	// An arrow in place of the hand.
	void UseArrowSprite();
	// Fade away and be gone.
	void Leave();

protected:
	void Enabled() override;

private:
	void StartAt(vec3 point, float angle, const std::string &clip);
	void OnHandTouchDown();
	void OnHandAnimDidFinish();
	void OnLeft() { Destroy(); }
	void SetPaused(bool paused);
	Animator &Clips() const { return *Owner().Get<Animator>(); }

	Ref<SpriteRenderer> image;
	// The way of the slash so far; only hands that slash have it.
	Ref<LineRenderer> dashline;
	vec3 slashPoint1{0.f}, slashPoint2{0.f};
	Sequence slide;
};
