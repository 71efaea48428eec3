/*
 * Switches an object between burning and not burning, or visible and invisible, at a fixed
 * interval. Each change has two parts: Switch alters the picture at once, and SetOn alters the
 * state that counts after a short delay. Start sets both together, Advance then drives the cycle
 * on the object's own time, and a dragon's breath suspends it. The object is expected to call
 * Advance, as nothing here runs by itself.
 */
#include "board/ActionModeCycle.h"

#include "board/ShapeBurst.h"
#include "core/EventManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Sequence.h"
#include "engine/scene/Template.h"

namespace {

// From the first flames to the first harm, and from their end to the end of it.
constexpr float HARM_BEGINS = .75f;
constexpr float HARM_ENDS = .5f;
constexpr float FIRE_FADE = 1.f;
constexpr float BREATH_FADE = 2.f;
// How much of the burning surface is fire.
constexpr float GLOW = .9f;
// A slash that is stopped again and again shows an invisible thing only so often.
constexpr double PUFF_PAUSE = .3;

}

void ActionModeCycle::Enabled()
{
	Listen(EventManager::OnDragonBreathPowerUpUsed, &ActionModeCycle::OnDragonBreathPowerUpUsed);
}

void ActionModeCycle::Start(const LevelObjectActionSettings &settings, MoveableObject &anObject, MeshRenderer &aSurface,
	FireAnimation::Places somePlaces, float flamesPerSecond)
{
	mode = settings.actionMode;
	interval = settings.modeInterval;
	delay = settings.modeDelay;
	time = 0.f;
	isChanging = false;
	object = anObject;
	surface = aSurface;
	places = std::move(somePlaces);
	if(mode == ObjectActionMode::None)
		return;
	if(mode == ObjectActionMode::Fire && !flames)
		if(Object *effect = Template::Instantiate("Fire", &Owner())) {
			effect->SetLayerBelow(Owner().Layer());
			flames = effect->Get<FireAnimation>();
			flames->Init(places, flamesPerSecond);
		}
	// The starting state counts and shows at once: zero seconds means no fade and no puff.
	SetOn(settings.isModeOn);
	Switch(settings.isModeOn, 0.f);
}

void ActionModeCycle::Advance(float delta)
{
	// The breath is counted before the interval is looked at, so a fire that never changes by
	// itself still comes back. Delay and cycle stand still meanwhile.
	if(breathPause > 0.f) {
		breathPause -= delta;
		if(breathPause <= 0.f && burnsAgain) {
			_isBurning = true;
			ShowFire(true, FIRE_FADE);
		}
		return;
	}
	if(mode == ObjectActionMode::None || interval <= 0.f)
		return;
	if(delay > 0.f) {
		delay -= delta;
		return;
	}
	time += delta;
	if(time >= interval) {
		time = 0.f;
		// The target is the opposite of the state that counts, not of the picture. The interval
		// should therefore outlast the delay below, or the same change would begin anew.
		changesTo = !(mode == ObjectActionMode::Fire ? _isBurning : _isInvisible);
		isChanging = true;
		// With an interval of 3 s, flames appear at 3 s and harm from about 3.75 s; they fade from
		// 6 s and harm until about 6.5 s.
		changeDelay = mode == ObjectActionMode::Invisible && vanishesAtOnce ? 0.f : changesTo ? HARM_BEGINS : HARM_ENDS;
		Switch(changesTo, FIRE_FADE);
	}
	// The delay is reduced in the same step that sets it, so a delay of zero takes effect at once.
	if(isChanging && (changeDelay -= delta) < 0.f) {
		isChanging = false;
		SetOn(changesTo);
	}
}

void ActionModeCycle::Switch(bool on, float seconds)
{
	if(mode == ObjectActionMode::Fire)
		ShowFire(on, seconds);
	else
		SetVisible(!on);
	if(mode == ObjectActionMode::Invisible && seconds > 0.f)
		Puff();
}

void ActionModeCycle::SetVisible(bool visible)
{
	surface->Owner().SetActive(visible);
	EventManager::ObjectActionVisibilityChanged(object.Get(), visible);
}

void ActionModeCycle::Puff()
{
	lastPuff = Clock::Time();
	if(Object *puff = Template::Instantiate("Vanish Puff", &Owner())) {
		puff->SetLayerBelow(Owner().Layer());
		puff->Get<ShapeBurst>()->Play(places, 0.f);
	}
}

void ActionModeCycle::Reveal()
{
	if(_isInvisible && Clock::Time() - lastPuff > PUFF_PAUSE)
		Puff();
}

void ActionModeCycle::ShowFire(bool on, float seconds)
{
	if(flames && on)
		flames->Play();
	else if(flames)
		flames->Stop(seconds);
	// The glow runs through SetFireAmount rather than straight into the field, because the
	// materials have to follow each value.
	const Track<float> glow{Life(), {&fireAmount, 0}, [this] { return fireAmount; },
		[this](const float &amount) { SetFireAmount(amount); }};
	Sequence(this).To(glow, float(on), seconds);
	if(seconds <= 0.f)
		SetFireAmount(float(on));
	EventManager::ObjectActionFireStatusChanged(object.Get(), on);
}

void ActionModeCycle::SetFireAmount(float amount)
{
	fireAmount = amount;
	for(size_t i = 0; i < surface->materials.size(); ++i) {
		Material &material = surface->OwnMaterial(i);
		// The first call turns a material into a burning one. It stays so afterwards, and an
		// amount of 0 stands for no fire.
		if(material.shading != Shading::FireBlend) {
			material.shading = Shading::FireBlend;
			material.textures["fireTexture"] = Texture::Load("Textures/Fire");
		}
		material.floats["fire"] = amount * GLOW;
	}
}

void ActionModeCycle::OnDragonBreathPowerUpUsed(Direction wind, float seconds)
{
	if(mode != ObjectActionMode::Fire)
		return;
	// What an earlier breath blew out still comes back.
	burnsAgain = _isBurning || (breathPause > 0.f && burnsAgain);
	breathPause = seconds;
	// A change still under way is dropped too. Flames that were showing but did not yet harm are
	// not relit after the breath; they wait for the next turn of the cycle.
	_isBurning = isChanging = false;
	time = 0.f;
	if(flames)
		flames->Dissipate(wind);
	ShowFire(false, BREATH_FADE);
}
