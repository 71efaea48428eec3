#pragma once

#include "core/GameTypes.h"
#include "engine/render/Label.h"
#include "engine/scene/Animator.h"

// Praises the player for a stage, in better words for a better score, and the wardens cheer. It does not say the same
// again soon.
class StageCompleteAnimation : public Component {
public:
	static void Describe(Description<StageCompleteAnimation> &d);

	// Appear after the last piece has had its moment. The last stage's praise is followed by that for the level.
	void Init(int jingle, int stageScore, LevelMode levelMode, bool isLastStage);

protected:
	void Enabled() override;

private:
	// Called by the clip.
	void PlayVoiceOver();
	void OnAnimComplete() { Destroy(); }

	Ref<Label> label;
	// The sound of the cheer.
	std::string voice;
};
