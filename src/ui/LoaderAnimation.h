#pragma once

#include "engine/scene/Animator.h"
#include "engine/scene/Sequence.h"

// The throwing star that spins while the player waits. Its template has the clips "Show", "Hide" and "Hide Quick", and
// those for the flags "Cut First" and "Short Back".
class LoaderAnimation : public Component {
public:
	static void Describe(Description<LoaderAnimation> &d);

	// After so many seconds.
	void Show(float delay);
	void Hide(bool withAnimation);

protected:
	void Created() override;

private:
	bool playOnAwake = false;
	// A slash flashes as it appears.
	bool playCutFirst = true;
	// It comes, turns and goes at its full speed.
	bool playShortVersion = true;
	bool isShown = false;
	Sequence pending;
};
