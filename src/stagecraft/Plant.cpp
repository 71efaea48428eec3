/*
 * Draws a sprite as a strip of joints and bends that strip to and fro. FirstFrame starts an
 * endless sequence that turns its ratio into an offset, and Bend builds the whole mesh anew from
 * it at each step. The renderer and this component share one mesh object, so new contents show
 * without setting it again.
 */
#include "stagecraft/Plant.h"

#include <cmath>

#include "core/MeshTools.h"
#include "core/Utils.h"
#include "engine/scene/Object.h"

namespace {

// The more joints, the rounder a plant bends. One whose outline is known has a joint at each of its lines.
constexpr int JOINTS = 8;

}

void Plant::Describe(Description<Plant> &d)
{
	d.Field("sprite", &Plant::sprite);
	d.Field("face", &Plant::face);
	d.Field("animDurationMin", &Plant::animDurationMin);
	d.Field("animDurationMax", &Plant::animDurationMax);
	d.Field("skewAmount", &Plant::skewAmount);
	d.Field("scaleAmount", &Plant::scaleAmount);
}

void Plant::Created()
{
	MeshRenderer *renderer = Owner().Get<MeshRenderer>();
	if(!renderer || !sprite)
		return;
	const auto material = std::make_shared<Material>();
	material->texture = sprite->texture;
	renderer->materials = {material};
	renderer->mesh = mesh;
	// Gives the mesh its straight shape until the sway begins.
	Bend(vec2(0.f));
}

void Plant::FirstFrame()
{
	const float sign = Utils::PlusOrMinus();
	const auto show = [this, sign](float ratio) {
		// Runs from -1 to 1, or the other way with a negative sign. With sign 1 and the default
		// amounts, a ratio of .25 gives phase -.5, aside -.05 and along .05.
		const float phase = (ratio * 2.f - 1.f) * sign;
		const float aside = skewAmount * phase, along = scaleAmount * std::abs(phase);
		Bend(face == PlantAnimFace::Top ? vec2(aside, along) : vec2(along, aside));
	};
	sway = Sequence(this)
			   .Run(Random::Range(animDurationMin, animDurationMax), show)
			   .Ease(Ease::InOutSine)
			   .Loop(-1, Sequence::Repeat::BackAndForth);
}

void Plant::Bend(vec2 offset)
{
	if(!sprite)
		return;
	// Walk from the rooted side to the loose one, across from its first to its second corner.
	const vec2 walks[] = {{0.f, 1.f}, {-1.f, 0.f}, {1.f, 0.f}};
	// Picked by the enum's number, so walks must keep the order Top, Left, Right. For Left, the
	// walk (-1, 0) gives across (0, 1) and root (1, 0): from the right edge to the left.
	const vec2 walk = walks[int(face)], across(std::abs(walk.y), std::abs(walk.x));
	const vec2 root = glm::max(-walk, vec2(0.f));
	const bool isOutlined = face == PlantAnimFace::Top && !sprite->outline.empty();
	// Outline lines count as evenly spaced along the plant. There must be at least two, since way
	// divides by the number of joints.
	const int joints = isOutlined ? int(sprite->outline.size()) - 1 : JOINTS;
	MeshBuilder builder;
	const auto add = [&](vec2 share, float loose) {
		// The square keeps the root still and makes a curve: halfway up, a quarter of the offset
		// applies. The texture coordinates ignore the offset, so the picture bends along.
		builder.Vertices().push_back(vec3((share - sprite->pivot) * sprite->size + offset * loose * loose, 0.f));
		builder.UVs().push_back(glm::mix(sprite->uvMin, sprite->uvMax, share));
	};
	for(int joint = 0; joint <= joints; ++joint) {
		const float way = float(joint) / float(joints);
		const vec2 reach = isOutlined ? sprite->outline[size_t(joint)] : vec2(0.f, 1.f);
		add(root + walk * way + across * reach.x, way);
		add(root + walk * way + across * reach.y, way);
		// Each joint adds two vertices, and last is the first of them. Joint 1 has last 2 and
		// closes the strip with triangles 0, 2, 3 and 0, 3, 1.
		if(const int last = joint * 2; joint > 0) {
			builder.AddTriangle(last - 2, last, last + 1);
			builder.AddTriangle(last - 2, last + 1, last - 1);
		}
	}
	mesh->Set(builder.CreateMesh());
}
