/*
 * Runs the loss of a life from the start of the clip to the fall of both halves. Play stores the
 * callbacks and starts the clip, which then calls OnHeartReadyToSlash and OnEnergyCountChanged by
 * the names given in Describe. Update does nothing while either half is left, then reports the end
 * and destroys.
 */
#include "ui/popups/BrokenHeartAnimation.h"

#include "engine/base/Random.h"
#include "engine/scene/Animator.h"
#include "stagecraft/SoundManager.h"
#include "ui/popups/BrokenHeartPiece.h"

void BrokenHeartAnimation::Describe(Description<BrokenHeartAnimation> &d)
{
	d.Field("heart", &BrokenHeartAnimation::heart);
	d.Field("leftHalf", &BrokenHeartAnimation::leftHalf);
	d.Field("rightHalf", &BrokenHeartAnimation::rightHalf);
	d.Field("soundSlash", &BrokenHeartAnimation::soundSlash);
	d.Field("soundSwoosh", &BrokenHeartAnimation::soundSwoosh);
	d.Method("OnHeartReadyToSlash", &BrokenHeartAnimation::OnHeartReadyToSlash);
	d.Method("OnEnergyCountChanged", &BrokenHeartAnimation::OnEnergyCountChanged);
}

static void PlaySound(const std::shared_ptr<AudioClip> &clip)
{
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play(clip);
}

void BrokenHeartAnimation::Play(std::function<void()> onHeartSlice, std::function<void()> onComplete)
{
	onHeartSliceMethod = std::move(onHeartSlice);
	onCompleteMethod = std::move(onComplete);
	Owner().Get<Animator>()->Play("Broken Heart");
	PlaySound(soundSwoosh);
}

void BrokenHeartAnimation::OnHeartReadyToSlash()
{
	PlaySound(soundSlash);
	heart->SetActive(false);
	const vec3 force(Random::Range(1.f, 2.5f), Random::Range(3.f, 5.f), 0.f);
	for(const auto &[half, side] : {std::pair(leftHalf, -1.f), std::pair(rightHalf, 1.f)}) {
		half->SetActive(true);
		// The halves share one random force and differ by up to a fifth. For the left half, a
		// force of 2 and a factor of 1.1 give x = -2.2, and its spin has the opposite sign to its
		// flight.
		const vec3 push(side * Random::Range(.8f, 1.2f), Random::Range(.8f, 1.2f), 0.f);
		half->Add<BrokenHeartPiece>().StartAnimation(force * push, -side * Random::Range(50.f, 100.f));
	}
}

void BrokenHeartAnimation::OnEnergyCountChanged()
{
	if(onHeartSliceMethod)
		onHeartSliceMethod();
}

void BrokenHeartAnimation::Update()
{
	if(leftHalf || rightHalf)
		return;
	if(onCompleteMethod)
		onCompleteMethod();
	Destroy();
}
