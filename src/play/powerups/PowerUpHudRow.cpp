/*
 * Keeps the icons in a vector from right to left and gives each a place by its index. AddTimer and
 * AddCounter instantiate an icon below the row's owner and pass it to Add, which also names it,
 * because Find looks icons up by that name. Update drops the references to icons that are gone and
 * lets the others glide to the places of their new indices.
 */
#include "play/powerups/PowerUpHudRow.h"

#include "core/Approach.h"
#include "engine/base/Clock.h"
#include "engine/scene/Template.h"

namespace {

// How much of its way an icon glides in a second, as a power of e.
constexpr float GLIDE = 9.f;

}

void PowerUpHudRow::Describe(Description<PowerUpHudRow> &d)
{
	d.Field("iconOffset", &PowerUpHudRow::iconOffset);
}

PowerUpHudTimer &PowerUpHudRow::AddTimer(const std::string &name, const std::string &sprite)
{
	PowerUpHudTimer &timer = *Template::Instantiate("PowerUp Timer", &Owner())->Get<PowerUpHudTimer>();
	Add(timer, name, sprite, hudIcons.size());
	return timer;
}

PowerUpHudCounter &PowerUpHudRow::AddCounter(const std::string &name, const std::string &sprite)
{
	PowerUpHudCounter &counter = *Template::Instantiate("PowerUp Counter", &Owner())->Get<PowerUpHudCounter>();
	// Place 0 is the right end, so the icons already there move one place to the left.
	Add(counter, name, sprite, 0);
	return counter;
}

void PowerUpHudRow::Add(PowerUpHudIcon &icon, const std::string &name, const std::string &sprite, size_t place)
{
	icon.Owner().SetName(name);
	icon.SetIcon(sprite);
	hudIcons.insert(hudIcons.begin() + long(place), icon);
	// The icon has to be in the list by now, as PlaceOf reads its width from there. It starts at
	// its place without a glide.
	icon.Owner().SetPosition(PlaceOf(place));
}

PowerUpHudIcon *PowerUpHudRow::Find(std::string_view name) const
{
	for(const Ref<PowerUpHudIcon> &icon : hudIcons)
		if(icon && icon->isActive() && icon->Owner().Name() == name)
			return icon.Get();
	return nullptr;
}

vec3 PowerUpHudRow::PlaceOf(size_t index) const
{
	const float width = hudIcons[index]->width();
	// With a width of 1 and an offset of .08, index 0 lies at -.5 and index 2 at -2.66. The icons
	// to its right are taken to be as wide as this one.
	return vec3(-(width + iconOffset) * float(index) - width * .5f, 0.f, 0.f);
}

void PowerUpHudRow::Update()
{
	std::erase_if(hudIcons, [](const Ref<PowerUpHudIcon> &icon) { return !icon; });
	for(size_t i = 0; i < hudIcons.size(); ++i) {
		Object &icon = hudIcons[i]->Owner();
		icon.SetPosition(Approach(icon.Position(), PlaceOf(i), GLIDE, Clock::RealDelta()));
	}
}

std::vector<Ref<PowerUpHudTimer>> PowerUpHudRow::Timers() const
{
	std::vector<Ref<PowerUpHudTimer>> timers;
	for(const Ref<PowerUpHudIcon> &icon : hudIcons)
		if(auto *timer = dynamic_cast<PowerUpHudTimer *>(icon.Get()))
			timers.emplace_back(timer);
	return timers;
}

void PowerUpHudRow::RemoveAllHudIcons()
{
	// The list is emptied first: Remove can call a timer's onEnd, and whatever that does to the
	// row leaves this loop alone.
	for(const Ref<PowerUpHudIcon> &icon : std::exchange(hudIcons, {}))
		if(icon)
			icon->Remove();
}

void PowerUpHudRow::StopImpermanentTimers()
{
	for(const Ref<PowerUpHudTimer> &timer : Timers())
		if(timer && !timer->liveWholeLevel)
			timer->StopTimer();
}

void PowerUpHudRow::Pause()
{
	for(const Ref<PowerUpHudTimer> &timer : Timers())
		timer->PauseTimer();
}

void PowerUpHudRow::Resume()
{
	for(const Ref<PowerUpHudTimer> &timer : Timers())
		timer->ResumeTimer();
}
