#pragma once

#include "engine/render/Label.h"
#include "engine/scene/Animator.h"
#include "play/SlashCountWarning.h"

// Tells how many slashes are left on a stage that has only so many. It wobbles with each slash and warns of the last
// ones.
class SlashCounter : public Component {
public:
	static void Describe(Description<SlashCounter> &d);

	void SetSlash(int count, bool withShake, bool withCountAnimation, bool withWarningFadeAnimation);
	// A booster gave more slashes before the stage began.
	void ChangeSlashWithBooster(int count);
	// Where its number stands, in the world.
	vec3 center() const { return counter->Owner().WorldPosition(); }

protected:
	void Created() override;
	void Enabled() override;
	void Destroyed() override;

private:
	// It tips back and forth like a sign in the wind; at first by that many tens of degrees.
	void Shake(float magnitude);
	void Tip(float degrees);
	void CountTo(int count);
	void ShowNumber(int number);

	Ref<Object> container;
	Ref<Label> counter;
	Ref<SlashCountWarning> screenWarning;
	vec3 tipAxis{1.f, 0.f, 0.f};
	float tipAngle = 0.f;
	Sequence counting;
	int slashCount = -1;
	int shownNumber = 0;
	bool isWarning = false;
};
