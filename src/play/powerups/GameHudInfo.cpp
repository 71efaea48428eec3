/*
 * Shows a text for as long as a condition holds. Show keeps two functions, one for the place and
 * one for the condition, and fades the text in. Update asks the condition every frame, and the
 * first false starts the fade out that ends in destruction.
 */
#include "play/powerups/GameHudInfo.h"

#include "core/Device.h"
#include "core/EventManager.h"

namespace {

// What the plate shows of itself around the text.
constexpr vec2 MARGIN(.3f, .22f);

}

void GameHudInfo::Describe(Description<GameHudInfo> &d)
{
	d.Field("label", &GameHudInfo::label);
	d.Optional("plate", &GameHudInfo::plate);
}

void GameHudInfo::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
	Listen(EventManager::OnScreenChanged, &GameHudInfo::Fit);
}

void GameHudInfo::Show(std::function<vec2()> aPlace, std::function<bool()> anIsTrue)
{
	place = std::move(aPlace);
	isTrue = std::move(anIsTrue);
	Fit();
	SetAlpha(0.f);
	FadeTo(1.f);
}

void GameHudInfo::Fit()
{
	// The place is asked for only while the text is true, since what it points at may be gone
	// later. While fading out the text stays where it was.
	if(isTrue && isTrue())
		Owner().SetPosition(vec3(place(), Owner().Position().z));
	Owner().SetScale(Device::contentScale());
	if(!plate)
		return;
	// The text hangs from its place, however long it is.
	const vec2 size = label->TextSize();
	plate->size = size + MARGIN;
	// The plate is centred half a text height below the label's position: a text 1 high gets a
	// plate 1.22 high, centred .5 below.
	YOf(plate->Owner()).set(label->Owner().Position().y - size.y / 2.f);
}

void GameHudInfo::Update()
{
	if(!isTrue || isTrue())
		return;
	// Dropping the condition makes the fade out start just once.
	isTrue = nullptr;
	FadeTo(0.f);
	fading.Then([this] { Destroy(); });
}

void GameHudInfo::FadeTo(float alpha)
{
	// Starting from the present alpha avoids a jump when the fade in is cut short.
	fading = Sequence(this).Run(
		1.f, [this, from = label->color.a, alpha](float share) { SetAlpha(glm::mix(from, alpha, share)); });
}

void GameHudInfo::SetAlpha(float alpha)
{
	label->color.a = alpha;
	if(plate)
		plate->color.a = alpha;
}
