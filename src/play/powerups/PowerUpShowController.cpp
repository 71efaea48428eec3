/*
 * Lets one power-up at a time take the stage and queues the others in the order in which they
 * came. Start creates an animation and ties its callbacks to this controller. OnAppeared can then
 * bring on the next one while the last still flies, and OnAnimationGone does so when none is left
 * playing. Once the queue is empty too, onAllFinished is called and the controller destroys itself
 * after a short wait.
 */
#include "play/powerups/PowerUpShowController.h"

#include <algorithm>

#include "engine/scene/Template.h"

namespace {

// Until the last lines have left the screen.
constexpr float LEAVING = 1.f;

}

void PowerUpShowController::Describe(Description<PowerUpShowController> &d)
{
	d.Field("speedLines", &PowerUpShowController::speedLines);
	d.Field("playNextAnimationWhenCurrentFinish", &PowerUpShowController::playNextAnimationWhenCurrentFinish);
}

void PowerUpShowController::PlayAnimation(PowerUpShowItem item)
{
	// Those on their way to their places have left the stage.
	const bool isStageFree = playNextAnimationWhenCurrentFinish
								 ? playingAnims.empty()
								 : std::ranges::all_of(playingAnims, &PowerUpShowAnimation::hasAppeared,
									   &Ref<PowerUpShowAnimation>::operator*);
	// With nothing playing the stage is free in both modes, so a first item never waits in the
	// queue.
	if(isStageFree)
		Start(std::move(item));
	else
		animQueue.push_back(std::move(item));
}

void PowerUpShowController::RemoveAnimation(BoosterType type)
{
	// One that still waits is dropped unseen before a playing one is touched.
	const auto waiting = std::ranges::find(animQueue, type, &PowerUpShowItem::type);
	if(waiting != animQueue.end()) {
		animQueue.erase(waiting);
		return;
	}
	// Skipping those already marked lets a second call reach a second animation of the same type.
	for(const Ref<PowerUpShowAnimation> &animation : playingAnims)
		if(animation->boosterType() == type && !animation->willKill())
			return animation->KillAnimation();
}

void PowerUpShowController::Start(PowerUpShowItem item)
{
	auto &animation = *Template::Instantiate("PowerUp Show Animation", &Owner())->Get<PowerUpShowAnimation>();
	playingAnims.emplace_back(animation);
	speedLines->Play();
	animation.onAppeared = [this] { OnAppeared(); };
	animation.onGone = [this, &animation] { OnAnimationGone(animation); };
	animation.Play(std::move(item));
}

void PowerUpShowController::OnAppeared()
{
	if(animQueue.empty())
		speedLines->Stop();
	else if(!playNextAnimationWhenCurrentFinish)
		StartNext();
}

void PowerUpShowController::StartNext()
{
	PowerUpShowItem next = std::move(animQueue.front());
	animQueue.pop_front();
	Start(std::move(next));
}

void PowerUpShowController::OnAnimationGone(PowerUpShowAnimation &animation)
{
	std::erase(playingAnims, Ref<PowerUpShowAnimation>(animation));
	// Several can be in flight at once, and only the last of them to go decides what follows.
	if(!playingAnims.empty())
		return;
	if(!animQueue.empty())
		return StartNext();
	onAllFinished();
	Sequence(this).Wait(LEAVING).Then([this] { Destroy(); });
}
