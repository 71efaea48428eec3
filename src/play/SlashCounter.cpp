/*
 * Shows a count of slashes, tips its container when the count changes, and drives a warning frame
 * made from a template. slashCount is the count that was asked for last, shownNumber what the
 * label says at the moment, so a counting that is broken off goes on from there. The events at the
 * end or restart of a level only take the warning away.
 */
#include "play/SlashCounter.h"

#include <cmath>

#include "core/Config.h"
#include "core/EventManager.h"
#include "engine/scene/Template.h"

namespace {

constexpr int FEW = 3;
constexpr Color CALM_COUNTER(1.f), WARNING(1.f, .45f, .35f, 1.f);

}

void SlashCounter::Describe(Description<SlashCounter> &d)
{
	d.Field("container", &SlashCounter::container);
	d.Field("counter", &SlashCounter::counter);
	d.Field("tipAxis", &SlashCounter::tipAxis);
}

void SlashCounter::Created()
{
	if(Object *warning = Template::Instantiate("Slash Count Warning"))
		screenWarning = warning->Get<SlashCountWarning>();
}

void SlashCounter::Enabled()
{
	const auto hide = [this](bool withAnimation) {
		return [this, withAnimation](auto &&...) {
			if(screenWarning)
				screenWarning->SetWarningType(SlashCountWarningType::None, withAnimation);
		};
	};
	Listen(EventManager::OnStageCompleted, hide(true));
	Listen(EventManager::OnLevelCompleted, hide(true));
	Listen(EventManager::OnLevelRestarted, hide(false));
	Listen(EventManager::OnLevelFailed, hide(false));
	// The reset has stopped it wherever it was.
	Listen(EventManager::OnGameReset, [this] { Tip(0.f); });
}

void SlashCounter::Destroyed()
{
	// The frame was made without a parent, so it is ended here.
	if(screenWarning)
		screenWarning->Destroy();
}

void SlashCounter::SetSlash(int count, bool withShake, bool withCountAnimation, bool withWarningFadeAnimation)
{
	count = std::max(count, 0);
	const int before = std::exchange(slashCount, count);
	if(count != before) {
		counting.Stop();
		// before is -1 until the first count, which is therefore shown at once.
		if(withCountAnimation && before >= 0)
			CountTo(count);
		else
			ShowNumber(count);
		if(withShake)
			Shake(3.f);
	}
	// Only a change of side sets a trigger: 4 to 3 starts the warning, 3 to 2 leaves it running.
	if(isWarning != (count <= FEW)) {
		isWarning = !isWarning;
		counter->color = isWarning ? WARNING : CALM_COUNTER;
		Owner().Get<Animator>()->SetTrigger(isWarning ? "StartWarning" : "StopWarning");
	}
	// The frame comes later than the colour: 3 and 2 only tint the number, 1 and 0 bring the frame
	// as well.
	if(screenWarning)
		screenWarning->SetWarningType(
			count <= 1 ? SlashCountWarningType::Mid : SlashCountWarningType::None, withWarningFadeAnimation);
}

void SlashCounter::ChangeSlashWithBooster(int count)
{
	// Stored at once, so that a later SetSlash with the same count does not break off the
	// counting.
	slashCount = std::max(count, 0);
	counting.Stop();
	CountTo(slashCount);
	if(Object *glow = Template::Instantiate("Slash Counter Glow", container.Get()))
		XOf(*glow).set(counter->Owner().Position().x);
	Shake(4.f);
}

void SlashCounter::CountTo(int count)
{
	// Rounded on the way: from 3 to 6, a share of .5 gives 4.5 and shows 5.
	counting = Sequence(this);
	counting.Wait(.3f)
		.Run(.5f, [this, from = shownNumber, count](
					  float share) { ShowNumber(int(std::lround(glm::mix(float(from), float(count), share)))); })
		.Ease(Ease::OutQuad);
}

void SlashCounter::ShowNumber(int number)
{
	shownNumber = number;
	counter->SetText(std::to_string(number));
}

void SlashCounter::Tip(float degrees)
{
	tipAngle = degrees;
	container->SetRotation(glm::angleAxis(glm::radians(degrees), tipAxis));
}

void SlashCounter::Shake(float magnitude)
{
	// Goes through tipAngle, so that each swing starts where the last one ended. A magnitude of 3
	// tips to -30, 24, -15 and back to 0 degrees.
	const Track<float> angle{
		container->Life(), {this, 0}, [this] { return tipAngle; }, [this](float degrees) { Tip(degrees); }};
	Sequence(this)
		.To(angle, magnitude * -10.f, .1f)
		.Ease(Ease::OutSine)
		.To(angle, magnitude * 8.f, .3f)
		.Ease(Ease::InOutSine)
		.To(angle, magnitude * -5.f, .3f)
		.Ease(Ease::InOutSine)
		.To(angle, 0.f, .7f)
		.Ease(Ease::OutBack)
		.Id(Config::tweenIdGame);
}
