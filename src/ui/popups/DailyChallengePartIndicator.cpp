/*
 * Draws one part of the challenge according to its status. SetStatus looks up sprite, colour, clip
 * and sound in one table and applies them, with or without the animation. The blinking is separate
 * and changes only the opacity of the sprite's colour.
 */
#include "ui/popups/DailyChallengePartIndicator.h"

#include "engine/scene/Animator.h"
#include "stagecraft/SoundManager.h"

namespace {

// What a status looks and sounds like. The table below is indexed by the enum's value, so its rows
// must keep the enum's order.
struct Look {
	const char *sprite;
	Color color;
	const char *clip, *sound;
};
// By status.
constexpr Look LOOKS[] = {
	{"", Color(1.f), "", ""},
	{"Part White", Color(.42f, .2f, .26f, 1.f), "", ""},
	{"Part White", Color(1.f, .713f, 0.f, 1.f), "Unlock", "Challenge Unlock"},
	{"Part Completed", Color(1.f), "Change", "Challenge Complete"},
	{"Part Failed", Color(1.f), "Change", "Challenge Fail"},
};

}

void DailyChallengePartIndicator::Describe(Description<DailyChallengePartIndicator> &d)
{
	d.Field("number", &DailyChallengePartIndicator::SetNumber);
	d.Field("spriteRenderer", &DailyChallengePartIndicator::spriteRenderer);
	d.Field("labelText", &DailyChallengePartIndicator::labelText);
	d.Field("rings", &DailyChallengePartIndicator::rings);
}

void DailyChallengePartIndicator::SetNumber(int number)
{
	labelText->SetText(std::to_string(number));
}

void DailyChallengePartIndicator::SetStatus(Status status, bool withAnimation)
{
	// Setting the same status again does not replay its clip or sound.
	if(status == _status)
		return;
	_status = status;
	const Look &look = LOOKS[int(status)];
	spriteRenderer->SetSprite(look.sprite);
	spriteRenderer->color = look.color;
	labelText->Owner().SetActive(status == Status::Locked || status == Status::Current);
	rings->SetActive(status == Status::Current);
	if(!withAnimation)
		return;
	Owner().Get<Animator>()->Play(look.clip);
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play(look.sound);
}

void DailyChallengePartIndicator::StartBlinkSprite()
{
	// Fades to .55 opacity in .75 seconds and back, without end, keeping the red, green and blue
	// it starts with.
	blinking = Sequence(this)
				   .To(Field(*spriteRenderer, &SpriteRenderer::color), Color(vec3(spriteRenderer->color), .55f), .75f)
				   .Loop(-1, Sequence::Repeat::BackAndForth);
}

void DailyChallengePartIndicator::StopBlinkSprite()
{
	if(!blinking.IsRunning())
		return;
	// The endless fade must stop first, or two sequences would write the same colour. The second
	// one brings the opacity back to full.
	blinking.Stop();
	Sequence(this)
		.To(Field(*spriteRenderer, &SpriteRenderer::color), Color(vec3(spriteRenderer->color), 1.f), .25f)
		.Delay(.25f);
}
