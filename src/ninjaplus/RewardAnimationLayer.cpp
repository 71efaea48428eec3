/*
 * Plays the arrival of won trophies as one sequence over a darkened screen. The trophy and its
 * rays grow, rest, and shrink again while the trophy flies to the group, whose count rises on its
 * own timer. At the end the layer switches itself off.
 */
#include "ninjaplus/RewardAnimationLayer.h"

#include "core/Device.h"
#include "stagecraft/SoundManager.h"

constexpr float DARKNESS = .76f;

void RewardAnimationLayer::Describe(Description<RewardAnimationLayer> &d)
{
	d.Field("backgroundSprite", &RewardAnimationLayer::backgroundSprite);
	d.Field("trophy", &RewardAnimationLayer::trophy);
	d.Field("rays", &RewardAnimationLayer::rays);
	d.Field("amountLabel", &RewardAnimationLayer::amountLabel);
}

void RewardAnimationLayer::PlayTrophyAnimation(int numTrophies, TrophyGroup &trophyGroup)
{
	const auto play = [](const char *sound) {
		if(SoundManager *sounds = SoundManager::Instance())
			sounds->Play(sound);
	};
	Owner().SetActive(true);
	backgroundSprite->size = vec2(Device::orthoScreenWidth(), Device::orthoScreenHeight()) + .5f;
	amountLabel->SetText(numTrophies > 1 ? "x" + std::to_string(numTrophies) : "");
	// The delay matches the sequence below: .75 to darken and grow, .3 of rest and .75 of flight
	// make 1.8 seconds, so the count rises as the trophy arrives. Change them together.
	trophyGroup.AddTrophiesWithDelay(numTrophies, 1.8f);
	play("New Level Unlock");

	const auto darkness = Field(*backgroundSprite, &SpriteRenderer::color);
	vec3 target = trophyGroup.trophyPosition();
	// Keeps the trophy at its own depth during the flight.
	target.z = trophy->WorldPosition().z;
	backgroundSprite->color = Color(0.f);
	trophy->SetScale({0.f, 0.f, 1.f});
	rays->SetScale({0.f, 0.f, 1.f});
	Sequence(this)
		.To(darkness, Color(0.f, 0.f, 0.f, DARKNESS), .75f)
		.To(ScaleOf(*trophy), vec3(1.1f, 1.1f, 1.f), .75f)
		.Ease(Ease::OutBack)
		.Along()
		.To(ScaleOf(*rays), vec3(1.f), .75f)
		.Ease(Ease::OutSine)
		.Along()
		.Wait(.3f)
		.To(PositionOf(*trophy), Owner().ToLocal(target), .75f)
		.Ease(Ease::InBack)
		.To(ScaleOf(*trophy), vec3(.25f, .25f, 1.f), .75f)
		.Ease(Ease::InSine)
		.Along()
		.To(ScaleOf(*rays), vec3(0.f, 0.f, 1.f), .5f)
		.Ease(Ease::InSine)
		.Along()
		.Then([this, play] {
			// The trophy vanishes on arrival, while the layer stays on until the darkness has
			// faded.
			trophy->SetActive(false);
			play("Reward Collect");
		})
		.To(darkness, Color(0.f), .5f)
		.Then([this] { Owner().SetActive(false); });
}
