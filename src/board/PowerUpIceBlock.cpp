/*
 * Runs the life of the ice around a star. Init fits the block to the star and starts the tweens
 * that close it, then LateUpdate adds up the time, calls Crack near the end and finally Burst,
 * which thaws the star and destroys the block. The end of a stage clears the flag that LateUpdate
 * checks, so the countdown stops for good.
 */
#include "board/PowerUpIceBlock.h"

#include "core/Config.h"
#include "core/EventManager.h"
#include "core/Utils.h"
#include "engine/base/Clock.h"
#include "engine/scene/Sequence.h"
#include "engine/scene/Template.h"
#include "stagecraft/SoundManager.h"

namespace {

// The last seconds, in which it cracks.
constexpr float CRACK_TIME = 4.f;
constexpr float TREMBLE = .014f;
// Wider than the star, by that share.
constexpr float ROOM = 1.3f;
constexpr float SQUEEZED = .95f;

void PlaySound(const char *name)
{
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play(name);
}

}

void PowerUpIceBlock::Describe(Description<PowerUpIceBlock> &d)
{
	d.Field("ice", &PowerUpIceBlock::ice);
	d.Field("cracks", &PowerUpIceBlock::cracks);
}

void PowerUpIceBlock::Enabled()
{
	const auto stay = [this](const std::string &, LevelMode, int, int) { thaws = false; };
	Listen(EventManager::OnStageFailed, stay);
	Listen(EventManager::OnStageCompleted, stay);
}

void PowerUpIceBlock::Init(Star &aStar, float aDuration)
{
	star = aStar;
	duration = aDuration;
	// With a radius of .3 and a picture 2 units wide, this gives 2 * .3 * 1.3 / 2 = .39.
	const float size = 2.f * star->radius() * ROOM / ice->ShownSize().x;
	Owner().SetPosition(vec3(0.f, 0.f, -.03f));
	Owner().SetAngle(Random::Range(-12.f, 12.f));
	Owner().SetScale(size * 1.5f);
	// Kept before the alpha is cleared, as the tween needs the full colour for its goal.
	const Color clear = ice->color;
	ice->color.a = 0.f;
	Sequence(this)
		.To(ScaleOf(Owner()), vec3(size), .15f)
		.To(Field(*ice, &SpriteRenderer::color), clear, .15f)
		.Along()
		.To(ScaleOf(star->Owner()), vec3(.75f), .05f)
		.Ease(Ease::InSine)
		.To(ScaleOf(star->Owner()), vec3(SQUEEZED), .1f)
		.Ease(Ease::InSine)
		.GameTime()
		.Id(Config::tweenIdGame);
	PlaySound("Ice Freeze");
}

void PowerUpIceBlock::LateUpdate()
{
	if(!star || star->isDetached() || !thaws)
		return;
	time += Clock::Delta();
	if(time >= duration)
		Burst();
	else if(time > duration - CRACK_TIME)
		Crack(1.f - (duration - time) / CRACK_TIME);
}

void PowerUpIceBlock::Crack(float progress)
{
	if(!isCracking)
		PlaySound("Ice Crack");
	isCracking = true;
	// With four cracks, a progress of .5 gives 2 and shows cracks 0, 1 and 2. The first shows as
	// soon as cracking begins.
	for(size_t i = 0; i < cracks.size(); ++i)
		cracks[i]->SetActive(progress * float(cracks.size()) >= float(i));
	// The star is put back to its place in the next frame.
	const vec2 tremble = Random::InsideUnitCircle() * TREMBLE * progress;
	star->Owner().SetPosition(star->Owner().Position() + vec3(tremble, 0.f));
}

void PowerUpIceBlock::Burst()
{
	if(Object *shards = Template::Instantiate("Ice Burst", star->Owner().Parent())) {
		shards->SetLayerBelow(Owner().Layer());
		shards->SetPosition(star->Owner().Position());
	}
	PlaySound("Ice Explode");
	// Undoes the squeeze from Init, which would otherwise outlast the ice.
	star->Owner().SetScale(1.f);
	star->Thaw();
	Destroy();
}
