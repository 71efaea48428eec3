/*
 * Carries one bonus from its throw to its end. After Throw the physics body moves it, while Update
 * turns the model and watches the lower edge of the screen. It ends by a touch, by Vanish or by
 * falling out; the first two go through StopInAir, whose isOver keeps any other ending from
 * following. Both callbacks must be set before the throw.
 */
#include "play/powerups/Bonus.h"

#include <cmath>

#include "core/Config.h"
#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "core/Utils.h"
#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "play/GameController.h"

namespace {

constexpr float GROW_FROM = .3f, GROW_TIME = .5f, VANISH_TIME = .25f;
// Where the hand points, the bonus falls no faster and comes to a middle way.
constexpr float SLOW_FALL = 3.f, SLOW_DRIFT = .4f, SLOW_SPIN = .3f;
constexpr float HAND_TILT = 35.f;
// It sways by so many degrees, so that its picture can always be seen.
constexpr vec2 SWAY(20.f, 32.f), PACE(3.1f, 2.3f);
// The height of a bonus.
constexpr float BONUS_HEIGHT = 1.f;

}

void Bonus::Describe(Description<Bonus> &d)
{
	d.Field("model", &Bonus::model);
	d.Field("picture", &Bonus::picture);
	d.Field("rings", &Bonus::rings);
	d.Field("label", &Bonus::label);
}

void Bonus::Init(BonusType type, int extraMoves)
{
	_type = type;
	_extraMoves = extraMoves;
	picture->SetSprite("Bonus " + std::string(NameOf(type)));
	if(extraMoves > 0)
		label->SetText("+" + std::to_string(extraMoves));
}

void Bonus::Enabled()
{
	Listen(Input::TouchStarted, &Bonus::OnTouchStart);
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
	// Only the lesson points.
	Listen(EventManager::OnTutorialStart, [this](auto &&...) {
		if(reminderHand)
			reminderHand->Destroy();
	});
}

void Bonus::Throw(vec3 position, vec3 velocity)
{
	Owner().SetPosition(position);
	Owner().Get<Body>()->SetVelocity(velocity);
	Owner().SetScale(GROW_FROM);
	Sequence(this).To(ScaleOf(Owner()), vec3(1.f), GROW_TIME).Ease(Ease::OutBack).Id(Config::tweenIdGame);
	rotationSpeed = Random::Range(20.f, 50.f) * Utils::PlusOrMinus();
}

void Bonus::RemindBonusTouch()
{
	reminderHand = Template::Instantiate("Bonus Reminder Hand", &Owner());
	reminderHand->SetLayerBelow(Owner().Layer());
}

void Bonus::Update()
{
	// The callback doubles as the sign that the bonus is in play: until onMissed is set, it
	// neither turns nor can be missed.
	const bool isThrown = bool(onMissed);
	if(!isThrown || isOver)
		return;
	if(reminderHand)
		FallSlowly();
	time += Clock::Delta() * (reminderHand ? SLOW_SPIN : 1.f);
	// The angles come from the whole time, not from added steps. The first two stay within 20 and
	// 32 degrees, while the third grows on: at 30 degrees a second it is 60 after two seconds.
	model->SetRotation(quat(
		glm::radians(vec3(SWAY.x * std::sin(time * PACE.x), SWAY.y * std::sin(time * PACE.y), rotationSpeed * time))));

	const vec3 top = Owner().WorldPosition() + vec3(0.f, BONUS_HEIGHT, 0.f);
	if(GameController::cameraPerspective()->WorldToScreen(top).y < 0.f) {
		// One that falls out while catching is switched off does not count as missed.
		if(isActive)
			onMissed(*this);
		Destroy();
	}
}

void Bonus::FallSlowly()
{
	Body &body = *Owner().Get<Body>();
	const vec3 velocity = body.Velocity();
	const float side = Owner().Position().x > 0.f ? 1.f : -1.f;
	reminderHand->SetAngle(side * -HAND_TILT);
	// The rise and a slow fall are left alone. Each call moves the sideways speed a twentieth of
	// the way to .4, outwards from the middle: on the right, .8 becomes .78.
	if(velocity.y < -SLOW_FALL)
		body.SetVelocity({glm::mix(velocity.x, side * SLOW_DRIFT, .05f), -SLOW_FALL, velocity.z * .8f});
}

void Bonus::StopInAir()
{
	isOver = true;
	Owner().Get<Collider>()->SetEnabled(false);
	Owner().Get<Body>()->SetEnabled(false);
	rings->SetActive(false);
	if(reminderHand)
		reminderHand->Destroy();
}

void Bonus::Vanish()
{
	if(isOver)
		return;
	StopInAir();
	Sequence(this).To(ScaleOf(Owner()), vec3(0.f), VANISH_TIME).Ease(Ease::InBack).Then([this] { Destroy(); });
}

void Bonus::OnTouchStart(const Touch &touch)
{
	if(!isActive || isOver || touch.picked.Get() != &Owner())
		return;
	StopInAir();
	// The burst hangs from the parent, because this object shrinks and is destroyed within a tenth
	// of a second.
	Object &burst = *Template::Instantiate("Bonus Select Animation", Owner().Parent());
	burst.SetLayerBelow(Owner().Layer());
	burst.SetPosition(Owner().Position());
	HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
	Sequence(this)
		.To(ScaleOf(Owner()), vec3(1.3f), .04f)
		.To(ScaleOf(Owner()), vec3(0.f), .04f)
		.Then([this] { Destroy(); })
		.Id(Config::tweenIdGame);
	// Called while the object still exists, so the receiver can read its place and type.
	onCaught(*this);
}
