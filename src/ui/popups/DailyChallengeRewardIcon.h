#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"

// One thing that a daily challenge promises, with its number.
class DailyChallengeRewardIcon : public Component {
public:
	static void Describe(Description<DailyChallengeRewardIcon> &d);

	void Init(const std::string &sprite, int count);
	float width() const;
	// The player gets it. The pitch rises from one to the next.
	void PlayCollectAnim(float pitch);
	static constexpr float COLLECT_TIME = .8f;
	// Grey from now on.
	void SetLost();

private:
	Ref<SpriteRenderer> iconRenderer;
	Ref<Label> label;
};
