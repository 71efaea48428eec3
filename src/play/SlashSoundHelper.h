#pragma once

#include "play/GameSoundManager.h"

// The voice of the sword: it swishes when the finger sweeps through the air, and rings by the length of each cut.
// Positions are pixels.
class SlashSoundHelper {
public:
	explicit SlashSoundHelper(GameSoundManager &soundManager) : soundManager(soundManager) {}

	void OnTouchStart(vec2 position);
	void OnTouchMove(vec2 position);
	void OnTouchEnd();
	// The finger comes onto the board, or leaves it.
	void OnShapeIntersectionStart() { isMissSoundEnabled = false; }
	void OnShapeIntersectionEnd();
	// In board units.
	void OnShapeSliced(float slashLength);
	void OnSlashInteruppted();

private:
	void Sweep(vec2 delta);
	// Swish if the finger has swept far enough, and begin a new sweep.
	void EndSweep();

	Ref<GameSoundManager> soundManager;
	vec2 lastTouchPosition{0.f};
	vec2 missGestureLength{0.f};
	float lastTouchAngle = -1.f;
	float touchWaitTime = 0.f;
	bool isMissSoundEnabled = true;
	// After a cut, the finger must turn before it sweeps again.
	bool isNeedChangeAngle = false;
	int slashSoundIndex = 1;
	double lastMissTime = -1., lastSlashTime = -1.;
};
