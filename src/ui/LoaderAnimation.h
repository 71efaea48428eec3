#pragma once

#include "engine/scene/Animator.h"
#include "engine/scene/Sequence.h"

// The throwing star that spins while the player waits. Its template has the clips "Show", "Hide" and "Hide Quick".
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
	Sequence pending;
};
