/*
 * Turns swipes into cuts through a bamboo board. A touch is projected onto the board's face, its
 * start and end become a straight line, and Slash removes the smaller side and throws it off as a
 * physics body. The board is held twice, as a flat outline that decides where a cut may run and as
 * a mesh that is cut and shown, and the two must change together.
 */
#include "app/PracticeBoard.h"

#include <cmath>

#include "engine/audio/Audio.h"
#include "engine/base/Random.h"
#include "engine/physics/Body.h"
#include "engine/render/Camera.h"
#include "engine/scene/Sequence.h"

namespace {

constexpr MeshCreatorSettings SETTINGS{.upperHeight = .1f,
	.upperInset = .02f,
	.bevelHeight = .06f,
	.bevelInset = .06f,
	.baseHeight = 0.f,
	.cornerBevel = .1f};
constexpr float FACE = -(SETTINGS.upperHeight + SETTINGS.bevelHeight);
// A new board comes when less than this share is left.
constexpr float LITTLE = .25f;

// The corners run clockwise from 22.5 degrees, with -22.5 next, so that flat sides face right,
// down, left and up. The index follows the same order.
std::vector<ShapePoint> Octagon(float radius)
{
	std::vector<ShapePoint> points;
	for(int i = 0; i < 8; ++i) {
		const float angle = glm::radians(22.5f - 45.f * float(i));
		points.push_back({.x = radius * std::cos(angle), .y = radius * std::sin(angle), .index = i});
	}
	return points;
}

// The place on the board's face under a pixel.
vec2 ToBoard(vec2 screen)
{
	// The ray is followed until its z equals FACE, -.16 with these settings. It must not run
	// parallel to the face, or the division has no answer.
	const auto [eye, direction] = Camera::Find("PerspectiveCamera")->Ray(screen);
	return vec2(eye + direction * ((FACE - eye.z) / direction.z));
}

}

void PracticeBoard::Describe(Description<PracticeBoard> &d)
{
	d.Field("slab", &PracticeBoard::slab);
	d.Field("trail", &PracticeBoard::trail);
	d.Field("sparks", &PracticeBoard::sparks);
}

void PracticeBoard::Created()
{
	for(const char *surface : {"Bamboo Inside", "Bamboo", "Bamboo Inside"}) {
		auto material = std::make_shared<Material>();
		material->shading = Shading::Lit;
		material->texture = Texture::Load(std::string("Textures/") + surface);
		slab->materials.push_back(std::move(material));
	}
	// Renew fills this mesh through Show, so it must exist first.
	slab->mesh = std::make_shared<Mesh>();
	Renew();
}

void PracticeBoard::Enabled()
{
	Listen(Input::TouchStarted, [this](const Touch &touch) {
		start = ToBoard(touch.position);
		// The trail is moved before it is cleared, or a streak could join the last touch to this
		// one.
		trail->Owner().SetWorldPosition(vec3(start, FACE - .3f));
		trail->Clear();
	});
	Listen(Input::TouchHeld,
		[this](const Touch &touch) { trail->Owner().SetWorldPosition(vec3(ToBoard(touch.position), FACE - .3f)); });
	Listen(Input::TouchEnded, [this](const Touch &touch) { Slash(start, ToBoard(touch.position)); });
}

void PracticeBoard::Renew()
{
	outline = ShapeOutline(Octagon(2.6f));
	wholeArea = outline.Area();
	shape.Create(outline.points, SETTINGS);
	Show();
	slab->Owner().SetScale(0.f);
	Sequence(this).To(ScaleOf(slab->Owner()), vec3(1.f), .4f).Ease(Ease::OutBack);
}

void PracticeBoard::Slash(vec2 from, vec2 to)
{
	const auto crossings = outline.GetSegmentIntersectionPoints(from, to);
	// The swipe has to cross the outline twice. One that stops inside the board after entering it
	// cuts nothing.
	if(crossings.size() < 2 || !outline.RunsThrough(crossings[0], crossings[1]))
		return;
	const auto slices = outline.GetSlices(crossings[0], crossings[1]);
	if(!slices)
		return;
	const bool keepFirst = ShapeOutline(slices->first).Area() > ShapeOutline(slices->second).Area();
	const vec2 point1 = crossings[0].ToVector2(), point2 = crossings[1].ToVector2();
	const CutLine cut = slices->Cut(keepFirst);
	// The outline follows only once the mesh has taken the cut, so a refused cut leaves it alone.
	if(!shape.Cut(cut))
		return;
	outline.points = keepFirst ? slices->first : slices->second;

	// The piece is built from shape as the cut left it, so this must come before Renew makes a new
	// board there.
	ThrowPiece(-cut.TowardsRemaining());
	sparks->Owner().SetWorldPosition(vec3((point1 + point2) / 2.f, FACE - .1f));
	sparks->Emit(40);
	Audio::PlayOnce(AudioClip::Load(Random::Value() < .5f ? "Slash Middle 1" : "Slash Middle 2"));
	// A whole octagon of radius 2.6 has an area of about 19.1, so the next board comes below about
	// 4.8.
	if(outline.Area() < wholeArea * LITTLE)
		Renew();
	else
		Show();
}

void PracticeBoard::ThrowPiece(vec2 push)
{
	MeshCreator piece;
	if(!piece.Create(shape))
		return;
	Object &object = Object::Create("piece");
	object.SetLayer(Owner().Layer());
	auto &renderer = object.Add<MeshRenderer>();
	renderer.materials = slab->materials;
	renderer.mesh = std::make_shared<Mesh>(piece.Mesh());
	auto &collider = object.Add<Collider>();
	collider.shape = ColliderShape::Hull;
	collider.hull = std::make_shared<MeshData>(piece.Mesh());
	collider.Rebuild();
	auto &body = object.Add<Body>();
	body.Push(vec3(push * 2.f, -1.f));
	body.SetSpin(vec3(-push.y, push.x, Random::Range(-1.f, 1.f)) * 1.5f);
	Sequence(&body).Wait(3.f).Then([&object] { object.Destroy(); });
}

void PracticeBoard::Show()
{
	slab->mesh->Set(shape.Mesh());
}
