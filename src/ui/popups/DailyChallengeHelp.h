#pragma once

#include "engine/render/Label.h"
#include "ui/popups/DailyChallengeParts.h"
#include "ui/popups/PlayedLevel.h"

// What offers of help show besides when a whole daily challenge is at stake: how far the player has come in it, and how
// little is left.
class DailyChallengeHelp : public Component {
public:
	static void Describe(Description<DailyChallengeHelp> &d);

	void Init(const PlayedLevel &level);

private:
	Ref<DailyChallengeParts> parts;
	Ref<Label> description;
	// It makes room for the parts.
	Ref<Object> picture;
};
