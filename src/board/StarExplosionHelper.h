#pragma once

#include "board/Star.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/render/SpriteRenderer.h"

// The blast in which a star ends: it flies apart in its own colour. The clip says when the star itself is gone.
class StarExplosionHelper : public Component {
public:
	static void Describe(Description<StarExplosionHelper> &d);

	void Init(Star &aStar);

private:
	void DestroyStar();
	void AnimationDidFinish() { Destroy(); }

	Ref<Star> star;
	Ref<SpriteRenderer> ring;
	Ref<ParticleEmitter> splinters, smoke;
};
