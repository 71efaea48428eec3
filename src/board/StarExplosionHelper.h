#pragma once

#include "board/Star.h"

// The blast in which a star ends. Its clip says when the star itself is gone.
class StarExplosionHelper : public Component {
public:
	static void Describe(Description<StarExplosionHelper> &d);

	Ref<Star> star;

private:
	void DestroyStar();
	void AnimationDidFinish() { Destroy(); }
};
