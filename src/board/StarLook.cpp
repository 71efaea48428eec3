#include "board/StarLook.h"

#include <algorithm>
#include <cmath>

#include "core/Approach.h"
#include "core/EventManager.h"
#include "core/Math.h"
#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/base/Random.h"
#include "engine/platform/Input.h"
#include "engine/render/Camera.h"

namespace {

// The spring of the body: how stiff it is and how soon it comes to rest.
constexpr float STIFFNESS = 620.f;
constexpr float DAMPING = 13.f;
constexpr float BOUNCE = 4.5f;
constexpr float MOST_SQUASH = .3f;
constexpr float BREATH = .018f;
// Its parts lie so close together that no other star comes between them.
constexpr float FLATNESS = .04f;
constexpr float LEAN = 9.f;
// Shares of the star's radius.
constexpr float GAZE = .1f;
constexpr float SHIVER = .035f;
// Beyond its own radius, the star feels a blade from that far away.
constexpr float SAFE_DISTANCE = 1.1f;
constexpr float BLINK = .15f;
// Eyes less open than that are drawn closed.
constexpr float NEARLY_CLOSED = .3f;
// It laughs for so many seconds, hops so often in each, and so high for its radius.
constexpr float LAUGHTER = 1.2f, LAUGHS = 5.f, HOP = .34f;
// Each begins somewhere in its life, or they would breathe together.
constexpr float MOST_TIME = 10.f;
// Stars jump up one after another within this time, each as fast as that.
constexpr float EMERGING = .4f, JUMP = .3f;

}

void StarLook::Describe(Description<StarLook> &d)
{
	d.Field("body", &StarLook::body);
	d.Field("face", &StarLook::face);
	d.Optional("eyes", &StarLook::eyes);
	d.Field("shadow", &StarLook::shadow);
	d.Field("color", &StarLook::color);
}

void StarLook::Created()
{
	star = Owner().Get<Star>();
	time = Random::Range(0.f, MOST_TIME);
	nextBlink = Random::Range(.5f, 4.f);
	if(eyes)
		AddClosedEyes();
	age = -EMERGING * time / MOST_TIME;
}

void StarLook::AddClosedEyes()
{
	eyesPlace = eyes->Position();
	closedEyes = Object::Create("closedEyes", eyes->Parent());
	auto &sprite = closedEyes->Add<SpriteRenderer>();
	sprite.SetSprite("Star Eyes Closed");
	float width = 0.f;
	for(const SpriteRenderer *part : eyes->GetAllBelow<SpriteRenderer>())
		width = std::max(width, part->ShownSize().x);
	sprite.size = sprite.ShownSize() * (width / sprite.ShownSize().x);
	closedEyes->SetActive(false);
}

void StarLook::Enabled()
{
	const auto follow = [this](const Touch &touch) {
		isBladeOut = true;
		blade = touch.position;
	};
	Listen(Input::TouchStarted, follow);
	Listen(Input::TouchHeld, follow);
	Listen(Input::TouchEnded, [this](const Touch &) { isBladeOut = false; });
	Listen(EventManager::OnStageCompleted, [this](auto &&...) { isBeaten = true; });
	Listen(EventManager::OnStageFailed, [this](auto &&...) { laughter = LAUGHTER; });
}

void StarLook::LateUpdate()
{
	const float delta = Clock::Delta();
	if(delta <= 0.f || star->isDetached() || star->coreStatus() == StarStatus::Frozen)
		return;
	time += delta;
	if(age < JUMP) {
		// One that grows out of another is there at once.
		age = star->coreStatus() == StarStatus::Changing ? JUMP : age + delta;
		shadow->color.a = std::min(Emergence(), 1.f);
	}
	laughter = std::max(laughter - delta, 0.f);
	Watch(delta);
	FeelBounces();
	Squash(delta);
	if(eyes)
		Blink(delta);
}

void StarLook::Watch(float delta)
{
	vec2 look = star->currentSpeed() > 0.f ? star->velocity() : vec2(0.f);
	float nearness = isBeaten ? 1.f : 0.f;
	const Camera *camera = isBladeOut && !isBeaten ? Camera::Find("PerspectiveCamera") : nullptr;
	if(camera) {
		const auto [eye, way] = camera->Ray(blade);
		const vec3 here = Owner().WorldPosition();
		const vec2 toBlade = vec2(eye + way * ((here.z - eye.z) / way.z)) - vec2(here);
		nearness = 1.f - std::clamp((glm::length(toBlade) - star->radius()) / SAFE_DISTANCE, 0.f, 1.f);
		if(nearness > 0.f)
			look = toBlade;
	}
	fear = Approach(fear, nearness, nearness > fear ? 30.f : 4.f, delta);
	if(look != vec2(0.f))
		look = glm::normalize(look);
	gaze = Approach(gaze, look, 9.f, delta);
	lean = Approach(lean, -gaze.x * LEAN, 6.f, delta);
}

void StarLook::FeelBounces()
{
	const vec2 change = star->velocity() - heading;
	heading = star->velocity();
	const float speed = glm::length(heading);
	if(speed <= 0.f || glm::length(change) < speed * .2f || glm::length(change) > speed * 2.1f)
		return;
	pushAngle = Math::Angle2D(1.f, 0.f, change.x, change.y);
	squashSpeed = BOUNCE * glm::length(change) / speed;
}

void StarLook::Squash(float delta)
{
	squashSpeed -= (squash * STIFFNESS + squashSpeed * DAMPING) * delta;
	squash = std::clamp(squash + squashSpeed * delta, -MOST_SQUASH, MOST_SQUASH);
	body->SetAngle(pushAngle);
	const float breath = squash + std::sin(time * 3.4f) * BREATH;
	body->SetScale(vec3(1.f - breath, 1.f + breath, FLATNESS) * Emergence());
	const float hop = std::abs(std::sin(laughter * LAUGHS * Math::PI)) * std::min(2.f * laughter, 1.f) * HOP;
	body->SetPosition(vec3(std::sin(time * 75.f) * SHIVER * fear, hop, 0.f) * star->radius());
	face->SetAngle(lean - pushAngle + std::sin(time * 2.6f) * 2.f);
}

float StarLook::Emergence() const
{
	return age >= JUMP ? 1.f : Ease::OutBack(std::max(age, 0.f) / JUMP);
}

void StarLook::Blink(float delta)
{
	nextBlink -= delta;
	if(nextBlink < -BLINK)
		nextBlink = Random::Value() < .2f ? .08f : Random::Range(1.5f, 4.5f);
	const float closed = laughter > 0.f ? .6f : nextBlink < 0.f ? std::sin(-nextBlink / BLINK * Math::PI) : 0.f;
	const float wide = 1.f + .22f * fear;
	const float open = 1.f - .9f * closed;
	eyes->SetActive(open >= NEARLY_CLOSED);
	closedEyes->SetActive(open < NEARLY_CLOSED);
	eyes->SetScale(vec3(wide, wide * open, 1.f));
	closedEyes->SetScale(vec3(wide, wide, 1.f));
	for(const Ref<Object> &look : {eyes, closedEyes})
		look->SetPosition(eyesPlace + vec3(gaze * GAZE * star->radius(), 0.f));
}
