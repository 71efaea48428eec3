#include "board/bosses/Boss.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/Localization.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "stagecraft/SoundManager.h"

namespace {

constexpr size_t MOODS = 4;
// He stands above the board, in the middle of the screen, wherever his picture is.
constexpr vec3 PLACE(0.f, 2.3f, -.1f);
// A board is never cut away whole. Nobody may have more hit points than a player can take from him.
constexpr float MOST_HIT_POINTS = 95.f;
// How long before an action he tenses up, seconds.
constexpr float TENSION_TIME = .9f;

const char *TermOf(BossType type)
{
	switch(type) {
	case BossType::Smoke:
		return "BOSS/SMOKE_BOMBER";
	case BossType::Time:
		return "BOSS/TIME_BENDER";
	case BossType::Iron:
		return "BOSS/IRON_KING";
	case BossType::General:
		return "BOSS/GENERAL";
	default:
		return nullptr;
	}
}

}

void Boss::Init(const LevelBossData &data, const BossSettings &settings, LevelMode levelMode, BossArena &newArena)
{
	_arena = newArena;
	_type = data.type;
	StandInPlace();
	bossAnimator->Introduce(GetLocalizedName(_type), GetLocalizedInfo(_type));
	_hitPoint = _totalHitPoint = std::clamp(data.GetBossHp(levelMode), 1.f, MOST_HIT_POINTS);
	if(settings.actionTimeMin.size() < MOODS || settings.actionTimeMax.size() < MOODS)
		Log::Error("The boss " + std::string(NameOf(_type)) + " has no times for all his moods");
	actionTimeMin = settings.actionTimeMin;
	actionTimeMax = settings.actionTimeMax;
	actionOnceRatio = settings.actionOnceRatio;
	// Without times he acts every ten seconds, and never in anger.
	actionTimeMin.resize(MOODS, 10.f);
	actionTimeMax.resize(MOODS, 10.f);
	actionOnceRatio.resize(MOODS, 0.f);
	ReadSettings(settings.other);
}

void Boss::StandInPlace()
{
	bossAnimator->Owner().SetWorldPosition(PLACE);
}

void Boss::Created()
{
	bossAnimator = Owner().GetBelow<BossAnimator>();
}

void Boss::Enabled()
{
	const auto stop = [this](auto &&...) {
		isPlaying = false;
		bossAnimator->tension = 0.f;
	};
	Listen(EventManager::OnStageStart, [this](auto &&...) {
		isPlaying = true;
		OnStageStart();
	});
	Listen(EventManager::OnStageFailed, [this, stop](auto &&...) {
		stop();
		bossAnimator->Laugh();
	});
	Listen(EventManager::OnStageCompleted, stop);
	Listen(EventManager::OnLevelCompleted, stop);
	Listen(EventManager::OnShapeSliced, [this](float share) {
		if(isPlaying)
			OnShapeSliced(share);
	});
}

void Boss::Update()
{
	const bool isCounting = isPlaying && isActionEnabled && !isBeaten();
	bossAnimator->tension =
		isCounting && !bossAnimator->isAttacking() ? std::clamp(1.f - actionTime / TENSION_TIME, 0.f, 1.f) : 0.f;
	if(!isCounting)
		return;
	if(actionTime > 0.f)
		actionTime -= Clock::Delta();
	else
		DoAction();
}

void Boss::Hit(float damage, float slicePower)
{
	SetHitPoint(_hitPoint - damage);
	arena().ShowBossLife(life(), slicePower);
	bossAnimator->Hit(life());
}

void Boss::Heal(float amount)
{
	SetHitPoint(_hitPoint + amount);
	arena().ShowBossLife(life(), 0.f);
	bossAnimator->Heal(life());
}

void Boss::SetHitPoint(float value)
{
	const float old = _hitPoint;
	_hitPoint = std::clamp(value, 0.f, _totalHitPoint);
	if(_hitPoint == old)
		return;
	OnChangeBossHitPoint(_hitPoint - old);
	if(const int state = StateFor(_hitPoint); std::exchange(_bossState, state) != state)
		OnChangeBossState();
}

int Boss::StateFor(float hitPoint) const
{
	const float share = hitPoint / _totalHitPoint;
	return share <= 0.f || share > .75f ? 0 : share > .5f ? 1 : share > .25f ? 2 : 3;
}

float Boss::GetActionTime() const
{
	return Random::Range(actionTimeMin[_bossState], actionTimeMax[_bossState]);
}

void Boss::OnChangeBossState()
{
	if(!isActionEnabled)
		return;
	if(actionCount == 0 && actionOnceRatio[_bossState] > Random::Value())
		actionTime = 0.f;
	else
		actionTime = std::min(actionTime, GetActionTime());
}

void Boss::EnableActions()
{
	isActionEnabled = true;
	actionTime = GetActionTime();
}

void Boss::StartAttack(BossAnimator::Attack attack, const std::string &sound)
{
	arena().BossAttacked(_type);
	bossAnimator->StartAttackMode(attack);
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play(sound);
}

void Boss::Reset()
{
	isPlaying = false;
	_hitPoint = _totalHitPoint;
	_bossState = 0;
	actionTime = 0.f;
	actionCount = 0;
	bossAnimator->Reset();
}

std::string Boss::GetLocalizedName(BossType type)
{
	const char *term = TermOf(type);
	return term ? Localization::Get(term) : "";
}

std::string Boss::GetLocalizedInfo(BossType type)
{
	const char *term = TermOf(type);
	return term ? Localization::Get(std::string(term) + "_TEXT") : "";
}
