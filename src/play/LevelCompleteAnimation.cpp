/*
 * Moves three slanted ribbons over the screen in one eased sweep, and starts the words' animation
 * halfway through it. Created fits the labels to the screen and places the ribbons; Play then
 * turns the sweep's share into a distance, which MoveFlags hands to all ribbons alike. Their
 * different starting points make them enter one after the other.
 */
#include "play/LevelCompleteAnimation.h"

#include <algorithm>
#include <cmath>

#include "core/Config.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "core/Localization.h"
#include "engine/scene/Sequence.h"
#include "play/GameController.h"
#include "stagecraft/SoundManager.h"

namespace {

constexpr float SWEEP_TIME = 1.5f;
// The words' share of the screen.
constexpr float MOST_WIDTH = .85f;
// How far outside of the screen the ribbon turns.
constexpr float OVERHANG = 2.4f;

}

void LevelCompleteAnimation::Describe(Description<LevelCompleteAnimation> &d)
{
	d.Field("flags", &LevelCompleteAnimation::flags);
	d.Field("labelLevel", &LevelCompleteAnimation::labelLevel);
	d.Field("labelComplete", &LevelCompleteAnimation::labelComplete);
	d.Method("OnTextHitTheFloor", &LevelCompleteAnimation::OnTextHitTheFloor);
}

// The labels and at least three flags must be set by now. A label whose own limit is narrower than
// its share of the screen keeps that limit.
void LevelCompleteAnimation::Created()
{
	const auto say = [](Label &label, const char *term) {
		label.maxWidth = std::min(label.maxWidth, Device::orthoScreenWidth() * MOST_WIDTH);
		label.SetText(Localization::ToUpper(Localization::Translate(term)));
	};
	say(*labelLevel, "GAMEPLAY/LEVEL_COMPLETED_1");
	say(*labelComplete, "GAMEPLAY/LEVEL_COMPLETED_2");
	PlaceFlags();
}

void LevelCompleteAnimation::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}

// Each ribbon enters where the one before it has left the screen, so that they look like one.
void LevelCompleteAnimation::PlaceFlags()
{
	const float width = Device::orthoScreenWidth();
	const float halfWidth = width / 2.f + OVERHANG, drop = halfWidth * std::tan(glm::radians(2.f));
	const float turn = std::hypot(halfWidth, drop);
	const float firstWidth = width + OVERHANG, firstDrop = firstWidth * .087045945f;
	const float start = std::hypot(firstWidth, firstDrop) - turn;
	const float second = std::hypot(turn + start, firstDrop);
	// second and third are how far the sweep has gone when those ribbons reach their turning
	// points. On a screen 5.6 wide they are about 8.06 and 18.47, and the sweep ends at about
	// 23.87.
	const float third = std::hypot(2.f * turn, 2.f * drop) + second;
	totalDistance = third + 5.4f;

	const auto along = [](float distance, float angle) {
		return distance * vec2(std::cos(glm::radians(angle)), std::sin(glm::radians(angle)));
	};
	flags[0]->Init(vec3(start, firstDrop + drop + 1.25f, -.1f), 5.f);
	// Set back from its turning point by second, against its own direction, so that it gets there
	// just then.
	flags[1]->Init(vec3(vec2(-turn, drop) + along(second, 2.f) * vec2(-1.f, 1.f), -.2f), -2.f);
	flags[2]->Init(vec3(vec2(turn, -drop - 1.f) + along(third, 10.f), -.3f), 10.f);
}

void LevelCompleteAnimation::Play(float delay, Object &levelObject)
{
	level = levelObject;
	Sequence(this)
		.Wait(delay)
		.Then([] {
			if(SoundManager *sounds = SoundManager::Instance())
				sounds->Play("Level Complete Banner");
		})
		.Run(SWEEP_TIME, [this](float share) { MoveFlags(share * totalDistance); })
		.Ease(Ease::InOutCubic)
		.Then([this] {
			if(level)
				level->Send("OnLevelCompleteAnimationDidFinish");
		})
		.Id(Config::tweenIdGame);
	Sequence(this)
		.Wait(delay + SWEEP_TIME / 2.f)
		.Then([this] { Owner().Get<Animator>()->Play("Text Anim"); })
		.Id(Config::tweenIdGame);
}

void LevelCompleteAnimation::MoveFlags(float place)
{
	// place counts from the start of the sweep, but flags move by steps: when it goes from 3 to 5,
	// each gets 2.
	for(const Ref<LevelCompleteFlag> &flag : flags)
		flag->Move(place - moved);
	moved = place;
}

void LevelCompleteAnimation::OnTextHitTheFloor()
{
	if(GameController *controller = level ? level->Get<GameController>() : nullptr)
		controller->Shake(.15f, .25f, true, 0.f, true);
	HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
}
