#pragma once

#include "ui/popups/DailyChallengePartIndicator.h"

// The three levels of a daily challenge in a row, with the way from one to the next.
class DailyChallengeParts : public Component {
public:
	static void Describe(Description<DailyChallengeParts> &d);

	// The player is at that part, from 0: he has won those before it.
	void Init(int currentPart);
	// Show how the part ended; after a win the next one opens. What is returned ends with the animation.
	RunningRoutine Complete(int part);
	RunningRoutine Fail(int part);

private:
	Routine ShowCompleted(int part);
	Routine ShowFailed(int part);
	void Change(int part, DailyChallengePartStatus status);
	void SetLink(int link, float shown);

	std::vector<Ref<DailyChallengePartIndicator>> indicators;
	// What fills when the player goes on to the next part.
	std::vector<Ref<SpriteRenderer>> links;
	Sequence filling;
};
