#include "board/bosses/BossAnimator.h"

#include <algorithm>
#include <cmath>

#include "core/Approach.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/platform/Input.h"
#include "engine/render/Camera.h"
#include "stagecraft/SoundManager.h"

namespace {

constexpr int BEATEN = 3;
constexpr int HIT_SOUNDS = 3, DEFEAT_SOUNDS = 2;
// Two hits within this time sound like one.
constexpr double HIT_SOUND_PAUSE = .1;
// A cut that takes more than this of what was left makes him stagger.
constexpr float BIG_HIT = .2f;

constexpr float BOSS_BLINK = .13f;
// How far his head follows his eyes: units, and degrees.
constexpr vec2 HEAD_SHIFT(.07f, .06f);
constexpr float HEAD_LEAN = 6.f;
// A finger that far away, in units, turns his head as far as it goes.
constexpr float FAR_LOOK = 4.f;
// His eyes go to the side when he looks further there than this.
constexpr float SIDE_LOOK = .3f;

constexpr float RECOIL = 3.2f, RECOIL_STIFFNESS = 420.f, RECOIL_DAMPING = 15.f;

}

void BossAnimator::Describe(Description<BossAnimator> &d)
{
	d.Field("kind", &BossAnimator::kind);
	d.Field("pose", &BossAnimator::pose);
	d.Field("neck", &BossAnimator::neck);
	d.Field("shoulderLeft", &BossAnimator::shoulderLeft);
	d.Field("shoulderRight", &BossAnimator::shoulderRight);
	d.Field("chest", &BossAnimator::chest);
	d.Field("gaze", &BossAnimator::gaze);
	d.Field("hand", &BossAnimator::hand);
	d.Optional("inHand", &BossAnimator::inHand);
	d.Optional("onChest", &BossAnimator::onChest);
	d.Field("body", &BossAnimator::body);
	d.Field("head", &BossAnimator::head);
	d.Field("cloud", &BossAnimator::cloud);
	d.Field("eyes", &BossAnimator::eyes);
	d.Field("armLeft", &BossAnimator::armLeft);
	d.Field("armRight", &BossAnimator::armRight);
	d.Optional("portrait", &BossAnimator::portrait);
	d.Field("nameLabel", &BossAnimator::nameLabel);
	d.Field("infoLabel", &BossAnimator::infoLabel);

	d.Method("OnChangeHitSprite", &BossAnimator::OnChangeHitSprite);
	d.Method("OnBackHeadSprite", &BossAnimator::OnBackHeadSprite);
	d.Method("OnAttackFaceSprite", &BossAnimator::OnAttackFaceSprite);
	d.Method("OnAttackAnimDidFinish", &BossAnimator::OnAttackAnimDidFinish);
	d.Method("OnHitAnimationDidFinish", &BossAnimator::OnHitAnimationDidFinish);
}

void BossAnimator::Created()
{
	animator = Owner().Get<Animator>();
	armLeft->SetSprite(kind + " Boss Arm Left");
	armRight->SetSprite(kind + " Boss Arm Right");
	cloud->SetSprite(kind + " Boss Cloud");
	for(const auto &[thing, place] : {std::pair(inHand, hand), std::pair(onChest, chest)}) {
		if(!thing)
			continue;
		thing->SetParent(place.Get(), false);
		thing->SetLayerBelow(Owner().Layer());
		for(Animator *clips : thing->GetAllBelow<Animator>())
			carried.emplace_back(clips);
	}
	ShowBody();
	BeIdle();
	Start(Doing::Hit, "Enter");
}

void BossAnimator::Enabled()
{
	const auto follow = [this](const Touch &touch) {
		isFingerDown = true;
		finger = touch.position;
	};
	Listen(Input::TouchStarted, follow);
	Listen(Input::TouchHeld, follow);
	Listen(Input::TouchEnded, [this](const Touch &) { isFingerDown = false; });
}

void BossAnimator::Introduce(const std::string &name, const std::string &info)
{
	nameLabel->SetText(name);
	infoLabel->SetText(info);
}

void BossAnimator::Hit(float share)
{
	if(isDead())
		return;
	recoilSpeed += RECOIL;
	if(isAttacking() && share > 0.f) {
		waitingHit = share;
		return;
	}
	waitingHit.reset();
	state = share > 0.f ? std::min(int((1.f - share) * BEATEN), BEATEN - 1) : BEATEN;
	if(state == BEATEN)
		return Start(Doing::Fall, "Fall");
	const bool isBig = (shownShare - share) / share > BIG_HIT;
	shownShare = share;
	Start(Doing::Hit, std::string(isBig ? "Hit Big " : "Hit ") + std::to_string(Random::Range(1, 3)));
}

void BossAnimator::Heal(float share)
{
	if(isDead())
		return;
	waitingHit.reset();
	shownShare = share;
	state = std::clamp(int((1.f - share) * BEATEN), 0, BEATEN - 1);
	ShowBody();
	ShowFace(isAttacking() ? "Attack" : "Head");
}

void BossAnimator::StartAttackMode(Attack attack)
{
	if(!isDead() && !isAttacking())
		Start(Doing::Attack, std::string(NameOf(attack)));
}

void BossAnimator::StopAttackMode()
{
	if(isAttacking())
		Play("Attack End");
}

void BossAnimator::Laugh()
{
	if(!isDead())
		Start(Doing::Hit, "Laugh");
}

void BossAnimator::Reset()
{
	state = 0;
	shownShare = 1.f;
	waitingHit.reset();
	tension = 0.f;
	animator->Stop();
	ShowBody();
	BeIdle();
}

void BossAnimator::OnChangeHitSprite()
{
	ShowFace(state == BEATEN ? "Beaten" : "Hit");
	ShowBody();
	PlayHitSound();
}

void BossAnimator::OnAttackAnimDidFinish()
{
	BeIdle();
	if(waitingHit)
		Hit(*waitingHit);
}

void BossAnimator::BeIdle()
{
	doing = Doing::Idle;
	Play("Rest");
	ShowFace("Head");
	nextBlink = Random::Range(.5f, 1.5f);
}

void BossAnimator::Start(Doing what, const std::string &clip)
{
	doing = what;
	// The next clip begins from where he stands, not from the middle of another one.
	animator->Play("Rest");
	Play(clip);
}

void BossAnimator::Play(const std::string &clip)
{
	animator->Play(clip);
	for(const Ref<Animator> &thing : carried)
		if(thing->HasClip(clip) && !thing->IsPlaying(clip))
			thing->Play(clip);
}

void BossAnimator::ShowFace(const std::string &mood)
{
	head->SetSprite(kind + " Boss " + (mood == "Beaten" ? mood : mood + " " + std::to_string(std::min(state, 2))));
	if(portrait)
		portrait->SetSprite("Boss " + kind + (mood == "Head" ? "" : mood == "Attack" ? " Attack" : " Hit"));
	ShowEyes(Eyes::Open);
}

void BossAnimator::ShowBody()
{
	body->SetSprite(kind + " Boss Body " + std::to_string(std::min(state, 2)));
}

void BossAnimator::ShowEyes(Eyes newEyes)
{
	if(std::exchange(shownEyes, newEyes) == newEyes)
		return;
	constexpr const char *NAMES[] = {"", "Closed", "Left", "Right"};
	eyes->SetSprite(newEyes == Eyes::Open ? "" : kind + " Boss Eyes " + NAMES[int(newEyes)]);
}

void BossAnimator::LateUpdate()
{
	const float delta = Clock::Delta();
	if(delta <= 0.f)
		return;
	time += delta;
	Watch(delta);
	Breathe(delta);
	if(doing == Doing::Idle)
		Blink(delta);
}

void BossAnimator::Watch(float delta)
{
	const Camera *camera = isFingerDown ? Camera::Main() : nullptr;
	nextLook -= delta;
	if(camera) {
		const vec2 way = vec2(camera->ScreenToWorld(vec3(finger, 1.f))) - vec2(head->Owner().WorldPosition());
		wantedLook = glm::clamp(way / FAR_LOOK, vec2(-1.f), vec2(1.f));
		nextLook = 1.f;
	} else if(nextLook <= 0.f) {
		wantedLook = Random::Value() < .4f ? vec2(0.f) : Random::InsideUnitCircle();
		nextLook = Random::Range(.7f, 2.2f);
	}
	look = Approach(look, isDead() ? vec2(0.f) : wantedLook, 9.f, delta);
	gaze->SetPosition(vec3(look * HEAD_SHIFT, 0.f));
	gaze->SetAngle(-look.x * HEAD_LEAN);
}

void BossAnimator::Blink(float delta)
{
	nextBlink -= delta;
	if(nextBlink < -BOSS_BLINK)
		nextBlink = Random::Value() < .25f ? .12f : Random::Range(1.f, 3.5f);
	ShowEyes(nextBlink < 0.f       ? Eyes::Closed
			 : look.x < -SIDE_LOOK ? Eyes::Left
			 : look.x > SIDE_LOOK  ? Eyes::Right
								   : Eyes::Open);
}

void BossAnimator::Breathe(float delta)
{
	recoilSpeed -= (recoil * RECOIL_STIFFNESS + recoilSpeed * RECOIL_DAMPING) * delta;
	recoil += recoilSpeed * delta;
	// He crouches and trembles before he strikes, and breathes faster when he is hurt.
	const float breath = std::sin(time * (2.4f + .8f * float(state))) * (isDead() ? 0.f : .02f);
	const float squash = breath - .12f * tension - recoil;
	chest->SetScale(vec3(1.f - squash * .6f, 1.f + squash, 1.f));
	chest->SetPosition(vec3(std::sin(time * 70.f) * .035f * tension - recoil * .8f, 0.f, 0.f));
}

void BossAnimator::PlayHitSound()
{
	SoundManager *sounds = SoundManager::Instance();
	if(!sounds)
		return;
	if(state == BEATEN)
		return sounds->Play("Boss Defeat " + std::to_string(Random::Range(1, DEFEAT_SOUNDS + 1)));
	if(Clock::Time() - lastHitSoundTime < HIT_SOUND_PAUSE)
		return;
	lastHitSoundTime = Clock::Time();
	hitSound = (hitSound + 1) % HIT_SOUNDS;
	sounds->Play("Boss Hit " + std::to_string(hitSound + 1));
}
