/*
 * Counts cuts that follow one another before a timer runs out. OnShapeSliced lengthens the chain
 * and winds the timer, Update runs it down, and BreakComboChain ends the chain on a timeout, a
 * collision or a reset. A chain that is long enough starts the power combo, which ends with it.
 * Init has to come before the first cut that counts, which uses both of its arguments.
 */
#include "play/Combo.h"

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "level/Level.h"
#include "play/LevelStats.h"
#include "play/powerups/PowerUpController.h"
#include "stagecraft/SoundManager.h"

namespace {

// The number trembles while the sword burns: so far, so many degrees, and so often in seconds.
constexpr float TREMBLE = .01f, TILT = 7.5f, PAUSE = .03f;

constexpr Color CALM(1.f), BURNING(1.f, .06f, .06f, 1.f);

}

void Combo::Describe(Description<Combo> &d)
{
	d.Field("countLabel", &Combo::countLabel);
	d.Field("number", &Combo::number);
	d.Field("fire", &Combo::fire);
	d.Method("OnChangeCountNumber", &Combo::OnChangeCountNumber);
}

void Combo::Created()
{
	// Read once, at creation: reaching the unlocking level later does not switch on a Combo that
	// exists already.
	const DataManager &data = *DataManager::Instance();
	isComboEnabled = data.userData().LastFinishedLevel(Level::mainLevelSetName, LevelMode::Casual) >=
					 data.basicSettings()->comboUnlockLevel;
}

void Combo::Init(PowerUpController &somePowerUps, LevelStats &someLevelStats)
{
	powerUps = somePowerUps;
	levelStats = &someLevelStats;
}

void Combo::Enabled()
{
	Listen(EventManager::OnShapeSliced, &Combo::OnShapeSliced);
	Listen(EventManager::OnPlayerCollided, &Combo::BreakComboChain);
	Listen(EventManager::OnGameReset, &Combo::BreakComboChain);
	Listen(EventManager::OnLevelRestarted, [this](auto &&...) { Clear(); });
	Listen(EventManager::OnStageStart, [this](auto &&, auto &&, auto &&, int stage) { currentStage = stage; });
}

void Combo::Clear()
{
	// The chain is broken first, as that may play "Disappear"; "Reset" comes after it and so has
	// the last word.
	BreakComboChain();
	maxSliceCountInChain = 0;
	fire->Stop(true);
	Owner().Get<Animator>()->Play("Reset");
}

void Combo::OnShapeSliced(float slicePercentage)
{
	const auto settings = DataManager::Instance()->basicSettings();
	// A cut that is too small neither lengthens the chain nor renews the timer, but it does not
	// break the chain either.
	if(!isComboEnabled || slicePercentage < settings->comboMinSlicePercent)
		return;
	// While time stands still, cutting fast is no feat.
	if(powerUps->isBuddhaZenModeActive() && !_isPowerComboMode)
		return;
	// After a chain of 5, the next chain reports nothing until its sixth cut. A plain break keeps
	// this record; Clear forgets it.
	if(++_sliceCountInChain > maxSliceCountInChain) {
		maxSliceCountInChain = _sliceCountInChain;
		levelStats->SetMaxCombo(currentStage, maxSliceCountInChain);
	}
	if(_sliceCountInChain > 1)
		Owner().Get<Animator>()->Play(_sliceCountInChain == 2 ? "Appear" : "Change Count");
	if(!_isPowerComboMode && _sliceCountInChain >= settings->powerComboMinSlashCount)
		StartPowerCombo();
	// Chosen after the power combo may have started, so the cut that starts it gets the longer
	// chain's own time-out already.
	sliceTimer = _isPowerComboMode ? settings->powerComboTimeOutInSeconds : settings->comboTimeOutInSeconds;
}

void Combo::OnChangeCountNumber()
{
	countLabel->SetText("x" + std::to_string(_sliceCountInChain));
}

void Combo::Update()
{
	if(_sliceCountInChain == 0)
		return;
	sliceTimer -= Clock::Delta();
	if(sliceTimer <= 0.f)
		BreakComboChain();
	else if(_isPowerComboMode)
		Jitter();
}

void Combo::Jitter()
{
	shakeTime += Clock::Delta();
	if(shakeTime <= PAUSE)
		return;
	shakeTime = 0.f;
	// The place is set anew around zero and not added to the last one, so the number cannot wander
	// off.
	number->SetPosition(vec3(Random::Range(-TREMBLE, TREMBLE), Random::Range(-TREMBLE, TREMBLE), 0.f));
	number->SetAngle(Random::Range(-TILT, TILT));
}

void Combo::BreakComboChain()
{
	// A chain of one cut was never shown, so there is nothing to take away.
	if(_sliceCountInChain > 1)
		Owner().Get<Animator>()->Play("Disappear");
	// The count is zero before the end of the power combo is announced, so whoever listens finds
	// the chain already over.
	_sliceCountInChain = 0;
	if(_isPowerComboMode)
		EndPowerCombo();
}

void Combo::StartPowerCombo()
{
	_isPowerComboMode = true;
	countLabel->color = BURNING;
	fire->Play();
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("Combo Fire");
	EventManager::PowerComboStart();
}

void Combo::EndPowerCombo()
{
	_isPowerComboMode = false;
	countLabel->color = CALM;
	// The last tremble would otherwise leave the number crooked and off its place.
	number->SetPosition(vec3(0.f));
	number->SetAngle(0.f);
	fire->Stop();
	EventManager::PowerComboEnd();
}
