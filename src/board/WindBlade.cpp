#include "board/WindBlade.h"

#include "core/Math.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Template.h"
#include "shape/BoundaryShape.h"

namespace {

constexpr float FIRST_SCALE = 1.2f;
constexpr float LOST_SCALE = .1f; // from one blade to the next
constexpr float LEAST_SCALE = .3f;
constexpr float GAP = .08f;

}

void WindBlade::Describe(Description<WindBlade> &d)
{
	d.Base<Machine>();
	d.Field("line", &WindBlade::line);
	d.Field("ribbon", &WindBlade::ribbon);
}

void WindBlade::Init(BoardKeeper *keeper, BoundaryShape &board, const LevelWindBladeData &data)
{
	orbit = data.size;
	rotateType = data.rotateType;
	for(int i = 0; i < data.bladeCount; ++i)
		if(Object *blade = Template::Instantiate("Wind Blade Edge", &Owner())) {
			blade->SetScale(std::max(FIRST_SCALE - LOST_SCALE * float(i), LEAST_SCALE));
			blades.emplace_back(*blade);
			parts.emplace_back(*blade);
		}
	if(!blades.empty()) {
		bladeSize = blades[0]->Get<SpriteRenderer>()->ShownSize();
		ribbon->Owner().SetParent(blades.back().Get(), false);
	}
	line->points = {vec3(RADIUS, 0.f, 0.f), vec3(orbit - .2f, 0.f, 0.f)};
	Machine::Init(keeper, board, data, 0.f, data.angle);
	StayInPlace();
}

void WindBlade::UpdateTransform(float delta)
{
	Machine::UpdateTransform(delta);
	// The hub itself does not turn; the blades do.
	Owner().SetAngle(0.f);
	line->Owner().SetAngle(rotationAngle());
	const float sense = rotateType == MoveableRotateType::CW ? 1.f : -1.f;
	float angle = rotationAngle();
	for(const Ref<Object> &blade : blades) {
		if(!blade)
			continue;
		if(!(blade == blades[0]))
			angle += sense * (GAP + bladeSize.x * blade->Scale().x) / orbit * Math::DEGREES;
		const vec2 place = Math::RotateVector(vec2(orbit, 0.f), angle);
		blade->SetPosition(vec3(place, blade->Position().z));
		blade->SetAngle(angle - sense * 90.f);
	}
}

void WindBlade::Detach()
{
	line->SetEnabled(false);
	ribbon->SetEnabled(false);
	Machine::Detach();
}

std::array<ShapePoint, 4> WindBlade::OutlineOf(const Object &blade) const
{
	const vec2 place = position() + vec2(blade.Position());
	const vec2 half = bladeSize * blade.Scale().x / 2.f;
	const auto corner = [&](float x, float y) {
		const vec2 at = Math::RotateVector(vec2(x, y) * half, blade.Angle()) + place;
		return ShapePoint{.x = at.x, .y = at.y};
	};
	return {corner(-1, 1), corner(1, 1), corner(1, -1), corner(-1, -1)};
}

SlashHit WindBlade::TestSlash(const Slash &slash) const
{
	if(slash.isOutside)
		return {};
	for(const Ref<Object> &blade : blades) {
		vec2 contact;
		if(Math::SegmentCollidesSegments(OutlineOf(*blade), slash.from, slash.to, contact))
			return {SlashHit::Effect::Damage, vec3(contact, Owner().Position().z), "WindBlade"};
	}
	return {};
}

std::vector<HitShape> WindBlade::HitShapes() const
{
	std::vector<HitShape> shapes = {HitShape::Circle(position(), RADIUS)};
	for(const Ref<Object> &blade : blades)
		shapes.push_back(HitShape::Polygon(OutlineOf(*blade)));
	return shapes;
}
