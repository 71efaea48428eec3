/*
 * Breaks a drawn mesh along a world plane into separate objects. SplitAlong brings the plane into
 * the model's space and splits the mesh there; Shatter gives each half that has any points the
 * place and look of the whole, then a push and a twist. The whole is destroyed last.
 */
#include "shape/ShatteredObjectPiece.h"

#include "core/MeshSplitter.h"
#include "engine/base/Random.h"
#include "engine/base/RandomSource.h"
#include "engine/physics/Body.h"
#include "engine/scene/Object.h"
#include "stagecraft/Remover.h"

namespace {

Plane ToLocal(const Plane &plane, const Object &object)
{
	// For a plane n·p + distance = 0, the transposed object-to-world matrix gives the same plane
	// in local space. Dividing by the length takes out scale: at scale 2, (1, 0, 0) with -4
	// becomes (2, 0, 0) with -4, then (1, 0, 0) with -2, so world x = 4 is local x = 2.
	const vec4 local = glm::transpose(object.ToWorld()) * vec4(plane.normal, plane.distance);
	const float length = glm::length(vec3(local));
	return {vec3(local) / length, local.w / length};
}

vec3 AnyBetween(vec3 from, vec3 to)
{
	return from + (to - from) * vec3(Random::Value(), Random::Value(), Random::Value());
}

}

std::pair<MeshData, MeshData> SplitAlong(const MeshRenderer &model, const Plane &plane)
{
	// The index of the last material, but at most 2; with no material or just one it is 0.
	const size_t cutPart = model.materials.empty() ? 0 : std::min<size_t>(model.materials.size(), 3) - 1;
	return MeshSplitter::Split(model.mesh->Data(), ToLocal(plane, model.Owner()), cutPart);
}

std::vector<Ref<Object>> Shatter(MeshRenderer &model, const Plane &plane, const ShatteredObjectPiece &pieces)
{
	const RandomSource::Use use(RandomSource::ForLooks());
	Object &whole = model.Owner();
	auto [positive, negative] = SplitAlong(model, plane);
	std::vector<Ref<Object>> objects;
	float side = Random::Value() < .5f ? -1.f : 1.f;
	for(MeshData *half : {&positive, &negative}) {
		if(half->positions.empty())
			continue;
		Object &piece = Object::Create(whole.Name() + " Piece", whole.Parent());
		piece.SetLayer(whole.Layer());
		piece.SetPosition(whole.Position());
		piece.SetRotation(whole.Rotation());
		piece.SetScale(whole.Scale());
		MeshRenderer &renderer = piece.Add<MeshRenderer>();
		renderer.mesh = std::make_shared<Mesh>(std::move(*half));
		renderer.materials = model.materials;
		renderer.color = model.color;
		piece.Add<Remover>().onDestroyed = pieces.onObjectDestroyed;
		Body &body = piece.Add<Body>();
		// With the default force, x = -2 and side -1 give a push of 1.6 to 2.4 to the right; the
		// next piece goes left. A maxForce leaves side without effect.
		const vec3 chance(Random::Range(.8f, 1.2f) * side, Random::Range(.8f, 1.2f), 1.f);
		body.Push(pieces.maxForce ? AnyBetween(pieces.force, *pieces.maxForce) : pieces.force * chance);
		body.Twist(pieces.maxTorque ? AnyBetween(pieces.torque, *pieces.maxTorque) : pieces.torque);
		side = -side;
		objects.push_back(piece);
	}
	// Has to wait until here, since model belongs to this object and the loop still reads from it.
	whole.Destroy();
	return objects;
}
