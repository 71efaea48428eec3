/*
 * Governs what can happen to a star between its arrival and its end. The status decides which
 * changes are open to it: freezing needs Normal, thawing needs Frozen, and a star that is still
 * growing cannot be changed again. Slashes are tested against the hit radius, cuts against the
 * slice radius, and both follow from the size that UpdateSizes measures. Ice and explosion are
 * separate objects that are handed this star and later end the state they stand for.
 */
#include "board/Star.h"

#include <algorithm>

#include "board/PowerUpIceBlock.h"
#include "board/StarExplosionHelper.h"
#include "core/Config.h"
#include "core/HapticFeedback.h"
#include "core/Math.h"
#include "engine/base/Random.h"
#include "engine/scene/Sequence.h"
#include "engine/scene/Template.h"
#include "shape/BoundaryShape.h"

namespace {

// A star that grows out of another one starts at half its size, and needs a while to find its pace.
constexpr float GROW_FROM = .5f;
constexpr float GROW_TIME = .6f;
constexpr float PACE_TIME = 2.f;
// How much speed the ice takes from it in a second.
constexpr float BRAKING = .8f;
// Stars of one size float at heights of their own, or the eyes of one would show on another.
constexpr float HEIGHT_STEP = .002f;
constexpr int HEIGHTS = 10;

}

void Star::Describe(Description<Star> &d)
{
	d.Base<MoveableObject>();
	d.Field("type", &Star::_type);
	d.Field("sliceable", &Star::_sliceable);
	d.Field("explodable", &Star::_explodable);
	d.Field("freezable", &Star::_freezable);
	d.Field("changableToBamboo", &Star::_changableToBamboo);
}

void Star::Init(BoardKeeper *keeper, BoundaryShape &shape, const LevelObjectData &start, float velocityAngle,
	bool changing, float scale)
{
	bouncesOffObstacles = !start.unbinded;
	MoveableObject::Init(keeper, shape, shape.StarContainer(), start, velocityAngle, 0.f);
	static int count = 0;
	// The counter is shared by all stars. Their offsets run from .002 to .018, then 0, so the
	// eleventh star lies as high as the first.
	Owner().SetPosition(Owner().Position() - vec3(0.f, 0.f, float(++count % HEIGHTS) * HEIGHT_STEP));
	// Must come before SetWalls, which takes the radius that this brings up to date.
	SetScale(scale);
	SetWalls(start.unbinded ? Walls::Screen : Walls::Board, _radius);
	if(changing)
		GrowOut();
}

void Star::UpdateSizes()
{
	MoveableObject::UpdateSizes();
	_radius = std::max(size().x, size().y) / 2.f;
}

void Star::SetScale(float newScale)
{
	// The parts already carry the old scale, so only the ratio is applied: going from .8 to .4
	// multiplies them by .5. The scale must not become zero, as the next change divides by it.
	const float change = newScale / scale;
	scale = newScale;
	// The owner's own scale is left alone, because growing and freezing animate that one.
	for(const Ref<Object> &part : {parts[0], shadow})
		if(part)
			part->SetScale(part->Scale() * vec3(change, change, 1.f));
	UpdateSizes();
}

bool Star::IsCollideWithSegment(vec2 point1, vec2 point2, vec2 &place) const
{
	return Math::CircleCollidesSegment(position(), hitRadius(), point1, point2, place);
}

SlashHit Star::TestSlash(const Slash &slash) const
{
	vec2 place;
	// A sliceable star never hurts the player here; it answers in OnBoardCut instead. Beside the
	// board, only an unbound star can be hit.
	if(_sliceable || (slash.isOutside && !unbinded()) || !IsCollideWithSegment(slash.from, slash.to, place))
		return {};
	return {SlashHit::Effect::Damage, vec3(place, Owner().Position().z), Name()};
}

std::vector<HitShape> Star::HitShapes() const
{
	if(hitRadius() == radius())
		return {};
	return {HitShape::Circle(position(), radius(), HitShape::BODY), HitShape::Circle(position(), .03f),
		HitShape::Circle(position(), hitRadius())};
}

void Star::OnBoardCut(const BoardCut &cut)
{
	// Tested first, so a frozen star on the falling piece goes with it whole, even if it is
	// sliceable.
	if(_coreStatus == StarStatus::Frozen && cut.TakesAway(position()))
		MoveableObject::KnockOff(cut, {.15f, .3f});
	else if(_sliceable && Math::CircleCollidesSegment(position(), radiusForSlice(), cut.from, cut.to)) {
		if(keeper())
			keeper()->ObjectSliced(Name());
		Slice(cut);
	}
}

void Star::KnockOff(vec3 force, vec3 torque)
{
	_coreStatus = StarStatus::Kicked;
	MoveableObject::KnockOff(force, torque);
}

void Star::Explode()
{
	Object *effect = SpawnEffect("Star Explosion", position(), Random::Range(0.f, 360.f));
	if(!effect)
		return;
	// The helper keeps hold of the star and destroys it later, so the star has to outlive this
	// call. Without the effect nothing would do that, hence the return above.
	effect->Get<StarExplosionHelper>()->Init(*this);
	keeper()->Shake(.125f, .75f);
	HapticFeedback::Impact(HapticFeedback::ImpactType::Heavy);
	PlaySound("Star Explode");
	Detach();
}

void Star::Freeze(float duration)
{
	if(_coreStatus != StarStatus::Normal)
		return;
	Object *block = Template::Instantiate("Ice Block", &Owner());
	if(!block)
		return;
	// Set only once the block exists; otherwise the star would stay frozen with nothing to thaw
	// it.
	_coreStatus = StarStatus::Frozen;
	// The braking time grows with the speed: at .4 units a second it is .4 / .8 = .5 seconds.
	SetInnerSpeedFactor(0.f, currentSpeed() / BRAKING);
	block->SetLayerBelow(Owner().Layer());
	block->Get<PowerUpIceBlock>()->Init(*this, duration);
}

void Star::Thaw()
{
	if(_coreStatus != StarStatus::Frozen)
		return;
	_coreStatus = StarStatus::Normal;
	SetInnerSpeedFactor(1.f, 1.f);
}

void Star::ChangeTo(StarType newType)
{
	if(newType == _type || _coreStatus == StarStatus::Changing)
		return;
	const float angle = Math::Angle2D(1.f, 0.f, velocity().x, velocity().y);
	// Added at scale 1, so that its radius below is its natural one.
	Star *other = keeper()->AddStar(newType, position(), angle, {}, true, 1.f);
	if(!other)
		return;
	// Matches the old star's size within limits: radii of .3 and .4 give .75, while .2 and .4 give
	// .5, which is raised to .725.
	other->SetScale(std::clamp(_radius / other->_radius, .725f, 1.f));
	SpawnEffect("Bamboo Bonus Anim", position());
	PlaySound("Star Bamboo Convert");
	// Comes last, since position, velocity and radius are read from this star above.
	keeper()->RemoveObject(*this);
}

void Star::GrowOut()
{
	_coreStatus = StarStatus::Changing;
	// Stands still at once, then gains pace over two seconds. The status is back to Normal after
	// .6 seconds, well before full speed.
	innerCoreSpeedFactor = 0.f;
	SetInnerSpeedFactor(1.f, PACE_TIME);
	Owner().SetScale(GROW_FROM);
	Sequence(this)
		.To(ScaleOf(Owner()), vec3(1.f), GROW_TIME)
		.Ease(Ease::OutElastic)
		.GameTime()
		.Id(Config::tweenIdGame)
		.Then([this] { _coreStatus = StarStatus::Normal; });
}
