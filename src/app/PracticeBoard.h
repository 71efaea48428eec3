#pragma once

#include "engine/platform/Input.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/render/TrailRenderer.h"
#include "shape/geometry/MeshCreator.h"
#include "shape/geometry/ShapeOutline.h"

// A board without enemies, to try the sword on. Each slash takes the smaller piece off; when little is left, a new
// board comes.
class PracticeBoard : public Component {
public:
	static void Describe(Description<PracticeBoard> &d);

	Ref<MeshRenderer> slab;
	Ref<TrailRenderer> trail;
	Ref<ParticleEmitter> sparks;

protected:
	void Created() override;
	void Enabled() override;

private:
	void Renew();
	void Slash(vec2 from, vec2 to);
	void ThrowPiece(vec2 push);
	void Show();

	ShapeOutline outline;
	float wholeArea = 0.f;
	MeshCreator shape;
	vec2 start{0.f};
};
