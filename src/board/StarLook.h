#pragma once

#include "board/Star.h"
#include "engine/render/SpriteRenderer.h"

// What makes a star alive: it breathes and blinks, looks where it goes, is squashed when it bounces, and shivers when a
// blade comes near. It laughs when the player has failed, and trembles when he has won. It changes nothing but the
// picture.
class StarLook : public Component {
public:
	static void Describe(Description<StarLook> &d);

	// The body is squashed. The face on it stays upright, and the eyes on that look around.
	Ref<Object> body, face, eyes;
	Ref<SpriteRenderer> shadow;
	// Of its splinters.
	Color color{1.f};

protected:
	void Created() override;
	void Enabled() override;
	void LateUpdate() override;

private:
	void AddClosedEyes();
	// How near the blade is, 0..1, and where it is seen from here.
	void Watch(float delta);
	void FeelBounces();
	void Squash(float delta);
	// Its size on its way onto the board, 0..1 and a little beyond.
	float Emergence() const;
	void Blink(float delta);

	Ref<Star> star;
	Ref<Object> closedEyes;
	float time = 0.f;
	float age = 0.f;    // seconds on the board; below 0 it is still to come
	vec2 heading{0.f};  // the last frame's velocity
	float squash = 0.f; // across the push that caused it; a spring brings it back
	float squashSpeed = 0.f;
	float pushAngle = 0.f;
	float lean = 0.f;
	vec2 gaze{0.f};
	vec3 eyesPlace{0.f};
	float nextBlink = 0.f;
	float fear = 0.f;
	float laughter = 0.f; // seconds left
	bool isBladeOut = false;
	bool isBeaten = false;
	vec2 blade{0.f}; // pixels
};
