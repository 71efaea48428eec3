/*
 * Joins two pods by a beam that goes on and off by a cycle and hurts what crosses it. The pod with
 * a partnerId owns the beam: its UpdateLogic finds the partner, advances the cycle and switches
 * both ends through SetLive, while LateUpdate draws the line. Each pod counts the live beams that
 * end at it, which governs its sparks and light. EndBeam undoes the link for good, also when
 * either end detaches.
 */
#include "board/ElectricPod.h"

#include "core/Math.h"
#include "engine/base/Clock.h"
#include "engine/render/SpriteRenderer.h"
#include "shape/BoundaryShape.h"
#include "stagecraft/SoundManager.h"

namespace {

// The housing, by the number in level files.
constexpr const char *HOUSINGS[] = {"Electric Pod Red", "Electric Pod", "Electric Pod Green"};
// How far the beam jumps about, and how often, a second.
constexpr float JITTER = .07f;
constexpr float JUMPS = 22.f;
constexpr int JOINTS = 7;
// The pods warn for so many seconds, and flash so often in each.
constexpr float WARNING = .7f, FLASHES = 8.f;

}

void ElectricPod::Describe(Description<ElectricPod> &d)
{
	d.Base<Machine>();
	d.Field("beam", &ElectricPod::beam);
	d.Field("glow", &ElectricPod::glow);
	d.Field("sparks", &ElectricPod::sparks);
	d.Field("light", &ElectricPod::light);
}

void ElectricPod::Init(BoardKeeper *keeper, BoundaryShape &board, const LevelElectricPodData &data)
{
	id = data.id;
	partnerId = data.connectId;
	cycle = {data.electricityOn, data.electricityDelay, data.electricityDurationOn, data.electricityDurationOff};
	bouncesOffObstacles = true;
	Machine::Init(keeper, board, data, PickStartAngle(data.angleType, data.angleStart, data.angle), 0.f);
	_isMoving = hasPath() || (data.moving && !data.unbinded);
	// A negative number turns huge as size_t and fails the test too, so the housing then stays as
	// it is.
	if(size_t(data.color) < std::size(HOUSINGS))
		parts[0]->Get<SpriteRenderer>()->SetSprite(HOUSINGS[data.color]);
}

void ElectricPod::UpdateLogic(float delta)
{
	Machine::UpdateLogic(delta);
	// Connect gets one chance: when it fails, EndBeam sets partnerId to -1 and this line returns
	// from then on. So the partner must be among the others by the first update.
	if(partnerId < 0 || (!partner && !Connect()))
		return;
	cycle.Advance(delta);
	SetLive(cycle.isOn);
	if(cycle.IsAboutToStart(WARNING)) {
		const bool isLit = std::fmod(float(Clock::Time()) * FLASHES, 1.f) < .5f;
		Flicker(isLit);
		partner->Flicker(isLit);
	}
}

bool ElectricPod::Connect()
{
	for(const Ref<MoveableObject> &object : keeper()->others())
		if(auto *pod = dynamic_cast<ElectricPod *>(object.Get()); pod && pod != this && pod->id == partnerId) {
			partner = pod;
			return true;
		}
	EndBeam();
	return false;
}

void ElectricPod::SetLive(bool live)
{
	// Without this, repeated calls would count the same beam again in Spark at both ends.
	if(live == isLive)
		return;
	isLive = live;
	beam->SetEnabled(live);
	glow->SetEnabled(live);
	Spark(live);
	if(partner)
		partner->Spark(live);
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Owner().Send(live ? "OnPodElectricityStart" : "OnPodElectricityStop");
}

void ElectricPod::Spark(bool live)
{
	// A count and not a flag, since several beams may end at one pod; it goes dark only with the
	// last of them. Flicker reads the count, so it comes after.
	liveBeams += live ? 1 : -1;
	Flicker(false);
	if(liveBeams > 0)
		sparks->Play();
	else
		sparks->Stop();
}

void ElectricPod::Flicker(bool isLit)
{
	light->SetActive(isLit || liveBeams > 0);
}

void ElectricPod::EndBeam()
{
	// Must run while partner is still set, or the other end would keep its count and go on
	// sparking.
	SetLive(false);
	Flicker(false);
	if(partner)
		partner->Flicker(false);
	partnerId = -1;
	partner = nullptr;
}

void ElectricPod::LateUpdate()
{
	if(!isLive || !partner || Clock::Delta() <= 0.f)
		return;
	const vec3 from = Owner().WorldPosition(), to = partner->Owner().WorldPosition();
	// The lower bound avoids a division by zero when both pods are at one place.
	const vec2 way = vec2(to - from), side = Math::GetVectorPerpendicular(way) / std::max(glm::length(way), .01f);
	// The same jump lasts for some frames, so that the eye can follow it.
	const auto jump = [](int joint, int number) { return std::sin(float(joint * 127 + number * 311)); };
	const int number = int(Clock::Time() * JUMPS);
	for(LineRenderer *line : {beam.Get(), glow.Get()}) {
		line->points.clear();
		for(int i = 0; i <= JOINTS; ++i) {
			// Pins the ends to the pods and frees the joints towards the middle: joint 1 of 7 may
			// move by .57 of the jitter, joint 2 by all of it.
			const float part = float(i) / JOINTS, freedom = std::min(1.f, 4.f * std::min(part, 1.f - part));
			// The beam uses the next number, so it and its glow jump differently.
			line->points.push_back(glm::mix(from, to, part) +
								   vec3(side * jump(i, number + (line == beam.Get())) * JITTER * freedom, -.02f));
		}
	}
}

SlashHit ElectricPod::TestSlash(const Slash &slash) const
{
	vec2 place;
	// Tests the straight line between the pods, not the jagged one that is drawn.
	if(!isLive || !partner || (slash.isOutside && !unbinded()) ||
		!Math::SegmentsIntersection(slash.from, slash.to, position(), partner->position(), place))
		return {};
	return {SlashHit::Effect::Damage, vec3(place, Owner().Position().z), "Electricity"};
}

void ElectricPod::Detach()
{
	EndBeam();
	// Its own beam has ended above; these are the beams of other pods that lead here.
	if(keeper())
		for(const Ref<MoveableObject> &object : keeper()->others())
			if(auto *pod = dynamic_cast<ElectricPod *>(object.Get()); pod && pod->partner.Get() == this)
				pod->EndBeam();
	Machine::Detach();
}

// After a Detach isLive is false, so the stop is not sent twice.
void ElectricPod::Destroyed()
{
	// Only the hum is left to end.
	if(isLive)
		if(SoundManager *sounds = SoundManager::Instance())
			sounds->Owner().Send("OnPodElectricityStop");
}
