/*
 * Runs a mother star that bears children, later calls them home and takes them back. Act counts
 * down one shared wait, which leads to a birth while slots are free and to a call once they are
 * used up. Called children wait their turn, detach and speed towards her, then hand themselves to
 * TakeBack, which frees a slot. When the list is empty the call ends and births can start again.
 * Mother and child point at each other, so both links must be cut together.
 */
#include "board/MotherStar.h"

#include "board/InnerRingAnimation.h"
#include "core/Math.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Animator.h"
#include "level/PathData.h"

namespace {

// How fast a child gets on its way home, board units a second, each second.
constexpr float HOME_ACCELERATION = 40.f;
// The share of its motion blur that appears in a second.
constexpr float BLUR_GAIN = 5.f;
// From the call to the first child that hears it, and from one to the next.
constexpr float CALL_TIME = .8f;
constexpr float CALL_INTERVAL = .5f;

}

// The child

void MotherChildStar::Describe(Description<MotherChildStar> &d)
{
	d.Base<Star>();
	d.Field("trail", &MotherChildStar::trail);
	d.Field("blur", &MotherChildStar::blur);
}

void MotherChildStar::GoBack(float delay)
{
	// A child that has already been called keeps its first delay.
	if(status != Status::Normal)
		return;
	status = Status::WaitingForGoingBack;
	goBackDelay = delay;
}

void MotherChildStar::Forget()
{
	mother = nullptr;
	// A child on its way home is detached and has nowhere left to go, so it vanishes. One that was
	// still waiting simply stays in play.
	if(status == Status::GoingBack)
		Destroy();
	status = Status::Normal;
}

void MotherChildStar::Update()
{
	Star::Update();
	const float delta = Clock::Delta();
	if(status == Status::WaitingForGoingBack && coreStatus() == StarStatus::Normal && (goBackDelay -= delta) < 0.f) {
		// From here on no slash can hit it.
		status = Status::GoingBack;
		trail->SetEnabled(true);
		Detach();
	}
	if(status != Status::GoingBack || !mother || delta <= 0.f)
		return;
	homeSpeed += HOME_ACCELERATION * delta;
	const vec3 here = Owner().Position(), home = mother->Owner().Position();
	const vec2 way = home - here;
	const float distance = glm::length(way);
	// Half the mother's radius plus this frame's step counts as arrival, so a fast child can't
	// shoot past her. The child is destroyed in there, hence the immediate return.
	if(distance <= mother->radius() * .5f + homeSpeed * delta)
		return mother->TakeBack(*this);
	Owner().SetPosition(here + vec3(way * (homeSpeed * delta / distance), 0.f));
	blur->Owner().SetAngle(Math::Angle2D(1.f, 0.f, way.x, way.y) - Owner().Angle());
	blur->color.a = std::min(blur->color.a + BLUR_GAIN * delta, 1.f);
}

// The mother

void MotherStar::Describe(Description<MotherStar> &d)
{
	d.Base<ActingStar>();
	d.Field("rings", &MotherStar::rings);
	d.Field("singingEyes", &MotherStar::singingEyes);
	d.Field("openEyes", &MotherStar::openEyes);
}

void MotherStar::Created()
{
	ActingStar::Created();
	wait = Random::Range(10.f, 18.f);
}

void MotherStar::Act(float delta)
{
	// Children going home are detached as well, but stay listed until TakeBack, or the call would
	// end too early.
	std::erase_if(children, [](const auto &child) { return !child || (child->isDetached() && !child->isGoingBack()); });
	if(status == Status::Calling) {
		if(children.empty())
			StopCalling();
		return;
	}
	if(status == Status::WaitingForCall && children.empty())
		status = Status::Normal;
	// Lost children don't give their slots back; only TakeBack does. A mother who lost them all
	// after her last birth therefore stays idle.
	if(status == Status::Normal && freeSlots == 0)
		return;
	if((wait -= delta) > 0.f)
		return;
	if(status == Status::Normal)
		GiveBirth();
	else
		Call();
}

void MotherStar::GiveBirth()
{
	// The child gets the direction opposite to her own flight.
	const float angle = Math::Angle2D(1.f, 0.f, -velocity().x, -velocity().y);
	Star *star = keeper() ? keeper()->AddStar(StarType::MotherChild, position(), angle, {}, false, 1.f) : nullptr;
	auto *child = dynamic_cast<MotherChildStar *>(star);
	// The wait hasn't been renewed here, so a failed birth is tried again at the next Act.
	if(!child)
		return;
	child->mother = this;
	children.emplace_back(*child);
	Owner().Get<Animator>()->Play("Born");
	PlaySound("Mother Birth");
	SpawnEffect("Mother Birth", position());
	if(--freeSlots > 0)
		wait = Random::Range(.5f, .75f);
	else {
		status = Status::WaitingForCall;
		wait = Random::Range(15.f, 25.f);
	}
}

void MotherStar::Call()
{
	status = Status::Calling;
	ShowCall(true);
	PlaySound("Mother Child Call");
	float delay = CALL_TIME;
	// Three children would set off after .8, 1.3 and 1.8 seconds.
	for(const Ref<MotherChildStar> &child : children) {
		child->GoBack(delay);
		delay += CALL_INTERVAL;
	}
}

void MotherStar::TakeBack(MotherChildStar &child)
{
	++freeSlots;
	std::erase(children, Ref<MotherChildStar>(child));
	child.mother = nullptr;
	child.Destroy();
	Owner().Get<Animator>()->Play("Child Back");
	PlaySound("Mother Child Back");
	SpawnEffect("Mother Birth", position());
}

void MotherStar::StopCalling()
{
	status = Status::Normal;
	ShowCall(false);
	wait = Random::Range(10.f, 18.f);
}

void MotherStar::ShowCall(bool isCalling)
{
	if(isCalling)
		InnerRingAnimation::PlayAll(*rings);
	else
		InnerRingAnimation::StopAll(*rings);
	singingEyes->SetActive(isCalling);
	openEyes->SetActive(!isCalling);
}

void MotherStar::ReleaseChildren()
{
	// The list is emptied before the children are told, so a second call, from Destroyed after
	// Detach, finds nothing to do.
	for(const Ref<MotherChildStar> &child : std::exchange(children, {}))
		if(child)
			child->Forget();
}

void MotherStar::Detach()
{
	ReleaseChildren();
	ShowCall(false);
	ActingStar::Detach();
}

void MotherStar::Destroyed()
{
	ReleaseChildren();
}
