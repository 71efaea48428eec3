/*
 * Turns what a cut took off into a body with a collider, which can then be switched for a while or
 * faded. Init has to run first, as the other methods use the renderer and collider it makes.
 */
#include "shape/RemovedShape.h"

#include "engine/scene/Object.h"
#include "engine/scene/Sequence.h"
#include "stagecraft/ShapeRemover.h"

namespace {

constexpr float GHOST_ALPHA = .5f;
constexpr float GHOST_FADE = .25f;

}

void RemovedShape::Init(std::vector<ShapePoint> points, DynamicShape &board)
{
	DynamicShape::Init(std::move(points), board);
	AddCollider(ShapeColliderType::MeshCollider);
	body = Owner().Add<Body>();
	GetMeshRenderer().Owner().Add<ShapeRemover>().gameObjectWillDestroy = Owner();
}

void RemovedShape::EnableCollider(bool enable, float duration)
{
	GetCollider()->SetEnabled(enable);
	if(duration <= 0.f)
		return;
	Run([this, enable, duration]() -> Routine {
		co_await Wait::RealSeconds(duration);
		// Sets the opposite of enable, not the state from before the call: (false, 2) means off
		// now and on after two seconds.
		GetCollider()->SetEnabled(!enable);
	});
}

void RemovedShape::BecomeGhost(const Materials &transparentMaterials)
{
	if(isGhost)
		return;
	isGhost = true;
	MeshRenderer &renderer = GetMeshRenderer();
	for(size_t i = 0; i < transparentMaterials.size(); ++i) {
		// Each piece gets its own copy, because setting the texture on the shared transparent
		// material would change it for others too.
		auto material = std::make_shared<Material>(*transparentMaterials[i]);
		material->texture = renderer.materials[i]->texture;
		renderer.materials[i] = std::move(material);
	}
	Color faded = renderer.color;
	faded.a = GHOST_ALPHA;
	Sequence(this).To(Field(renderer, &MeshRenderer::color), faded, GHOST_FADE);
}
