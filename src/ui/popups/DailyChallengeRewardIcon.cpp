/*
 * Shows one reward as a sprite with its count, and plays how it is won or lost. Init gives the
 * icon its content, and width measures the sprite that was set there.
 */
#include "ui/popups/DailyChallengeRewardIcon.h"

#include "engine/scene/Animator.h"
#include "engine/scene/Sequence.h"
#include "stagecraft/SoundManager.h"

void DailyChallengeRewardIcon::Describe(Description<DailyChallengeRewardIcon> &d)
{
	d.Field("iconRenderer", &DailyChallengeRewardIcon::iconRenderer);
	d.Field("label", &DailyChallengeRewardIcon::label);
}

void DailyChallengeRewardIcon::Init(const std::string &sprite, int count)
{
	iconRenderer->SetSprite(sprite);
	label->SetText("x" + std::to_string(count));
}

// The renderer's own scale is counted in, that of its parents is not.
float DailyChallengeRewardIcon::width() const
{
	return iconRenderer->ShownSize().x * iconRenderer->Owner().Scale().x;
}

void DailyChallengeRewardIcon::PlayCollectAnim(float pitch)
{
	Owner().Get<Animator>()->Play("Collect");
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play(sounds->GetSound("Reward Collect"), pitch, 1.f);
}

void DailyChallengeRewardIcon::SetLost()
{
	const Color color(.5f, .5f, .5f, 1.f);
	// Both end in the same opaque half grey.
	Sequence(this)
		.To(Field(*iconRenderer, &SpriteRenderer::color), color, .2f)
		.To(Field(*label, &Label::color), color, .2f)
		.Along();
}
