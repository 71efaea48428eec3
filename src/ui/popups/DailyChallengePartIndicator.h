#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

NAMED_ENUM(DailyChallengePartStatus, None, Locked, Current, Completed, Failed)

// One of the three levels of a daily challenge: its number, a tick when it is won, a cross when it is lost.
class DailyChallengePartIndicator : public Component {
public:
	static void Describe(Description<DailyChallengePartIndicator> &d);

	using Status = DailyChallengePartStatus;

	void SetNumber(int number);
	void SetStatus(Status status, bool withAnimation);
	Status status() const { return _status; }
	// Fade to and fro until it is stopped.
	void StartBlinkSprite();
	void StopBlinkSprite();
	// How long a change takes that is animated.
	static constexpr float ANIMATION_TIME = .5f;

private:
	Status _status = Status::None;
	Ref<SpriteRenderer> spriteRenderer;
	Ref<Label> labelText;
	// Rings spread from the part to play next.
	Ref<Object> rings;
	Sequence blinking;
};
