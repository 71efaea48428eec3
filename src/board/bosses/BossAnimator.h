#pragma once

#include <optional>
#include <string>

#include "engine/base/NamedEnum.h"
#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Animator.h"

// How a boss strikes: a throw over the head, a blow down to the ground, or a spell that lasts until it is ended. Each
// is a clip of that name.
NAMED_ENUM(BossAttack, Throw, Slam, Cast)

// A boss's face and limbs. He breathes, blinks and watches the finger, tenses up before he strikes, recoils from cuts,
// gets bandages and dents, and falls when he is beaten. Clips move his joints; their events call the methods that begin
// with "On".
class BossAnimator : public Component {
public:
	static void Describe(Description<BossAnimator> &d);

	using Attack = BossAttack;

	// Tell the player whom he faces.
	void Introduce(const std::string &name, const std::string &info);
	// He has lost hit points, or got some back; share is what he has left of them.
	void Hit(float share);
	void Heal(float share);
	void StartAttackMode(Attack attack);
	void StopAttackMode();
	// The player has failed.
	void Laugh();
	void Reset();

	bool isDead() const { return doing == Doing::Fall; }
	bool isAttacking() const { return doing == Doing::Attack; }
	// The hand that throws.
	Object &throwingHand() const { return *hand; }

	// How near his next attack is, 0..1.
	float tension = 0.f;

protected:
	void Created() override;
	void Enabled() override;
	void LateUpdate() override;

private:
	enum class Doing { Idle, Hit, Attack, Fall };
	// Each is a picture that lies over his face.
	enum class Eyes { Open, Closed, Left, Right };

	void OnChangeHitSprite();
	void OnBackHeadSprite() { ShowFace("Head"); }
	void OnAttackFaceSprite() { ShowFace("Attack"); }
	void OnAttackAnimDidFinish();
	void OnHitAnimationDidFinish() { BeIdle(); }

	void BeIdle();
	void Start(Doing what, const std::string &clip);
	void Play(const std::string &clip);
	void ShowFace(const std::string &mood);
	void ShowBody();
	void ShowEyes(Eyes eyes);
	void Watch(float delta);
	void Blink(float delta);
	void Breathe(float delta);
	void PlayHitSound();

	// Pictures and sounds begin with this name.
	std::string kind;
	// Clips move these; what lies below them moves by itself.
	Ref<Object> pose, neck, shoulderLeft, shoulderRight;
	Ref<Object> chest, gaze, hand;
	// What he carries. Its clips run along with his own of the same name.
	Ref<Object> inHand, onChest;
	std::vector<Ref<Animator>> carried;
	Ref<SpriteRenderer> cloud, body, head, eyes, armLeft, armRight;
	// His picture beside the life bar makes the same faces.
	Ref<SpriteRenderer> portrait;
	Ref<Label> nameLabel, infoLabel;

	Ref<Animator> animator;
	Doing doing = Doing::Idle;
	// How many thirds of his strength are gone; 3 for beaten.
	int state = 0;
	float shownShare = 1.f;
	// A hit that he has no time to show while he attacks.
	std::optional<float> waitingHit;
	int hitSound = 0;
	double lastHitSoundTime = -1.;

	float time = 0.f;
	float nextBlink = 0.f, nextLook = 0.f;
	Eyes shownEyes = Eyes::Open;
	// Where he looks, -1..1, and where he would like to.
	vec2 look{0.f}, wantedLook{0.f};
	bool isFingerDown = false;
	vec2 finger{0.f}; // pixels
	// How far he is pushed back by the last cut; a spring brings him forward again.
	float recoil = 0.f, recoilSpeed = 0.f;
};
