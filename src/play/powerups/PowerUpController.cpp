/*
 * Starts, counts and ends the power-ups of a level. Bombs, ice and bamboo share ThrowAtStar, which
 * reserves a star, lets a picture fly and applies the effect on landing. The Buddha and the power
 * slash live as timers in the icon row, and their end callbacks reset the state here and tell the
 * GameController. Shields are a plain number that counts at once, while the icon follows when its
 * picture lands. Pictures that fly to icons share one PowerUpShowController, which is made on
 * demand and dropped when all have finished.
 */
#include "play/powerups/PowerUpController.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "data/DataManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "play/GameController.h"
#include "play/powerups/GameHudInfo.h"
#include "play/powerups/PowerUpThrow.h"

namespace {

// Their icons go by these names.
constexpr const char *BUDDHA = "BuddhaTimer", *POWER_SLASH = "PowerSlashTimer", *SHIELDS = "ShieldCounter";

// Seconds. The first Buddhas of a player last longer.
constexpr float BUDDHA_DURATION = 3.f, BUDDHA_EXTENDED_DURATION = 5.f;
constexpr float POWER_SLASH_DURATION = 60.f;
// A smaller cut wins no time back.
constexpr float LEAST_CUT = .002f;

// From a counter to the text that explains it.
constexpr vec2 INFO_OFFSET(.12f, -.62f);

}

void PowerUpController::Describe(Description<PowerUpController> &d)
{
	d.Field("gameController", &PowerUpController::gameController);
	d.Field("icons", &PowerUpController::icons);
	// ObstacleSelectPoint calls the method by this name.
	d.Method("OnIronEdgeTouched", &PowerUpController::OnIronEdgeTouched);
}

void PowerUpController::Enabled()
{
	Listen(EventManager::OnShapeSliced, &PowerUpController::OnShapeSliced);
	Listen(EventManager::OnGamePause, [this] { icons->Pause(); });
	Listen(EventManager::OnGameResume, [this] { icons->Resume(); });
	Listen(EventManager::OnStageStart, [this](auto &&...) { icons->Resume(); });
	Listen(EventManager::OnStageCompleted, [this](auto &&...) { OnStageCompleted(); });
	Listen(EventManager::OnLevelCompleted, [this](auto &&...) { Clear(); });
	Listen(EventManager::OnGameReset, &PowerUpController::OnGameReset);
}

void PowerUpController::FirstFrame()
{
	const UserData &user = DataManager::Instance()->userData();
	// The stored totals are read once and counted on here. They decide how long a Buddha lasts and
	// whether a shield is the player's first.
	buddhaUseCount = user.BonusUseCount(BonusType::Buddha);
	shieldUseCount = user.BonusUseCount(BonusType::Shield) + user.BoosterUseCount(BoosterType::Shield);
}

void PowerUpController::Clear()
{
	icons->RemoveAllHudIcons();
	// A shield picture still in flight finds 0 in OnShieldShown and then leaves the icon alone.
	_shieldCount = 0;
	EventManager::ShieldCountChanged(_shieldCount);
}

void PowerUpController::OnStageCompleted()
{
	EndBuddha();
	// What goes on in the next stage waits for it.
	icons->Pause();
}

void PowerUpController::OnGameReset()
{
	// PickStar passes over whatever is in this list, so nothing may stay in it from before the
	// reset.
	aimedStars.clear();
	CancelThunderboltPowerUp();
	if(!powerUpShowCtrl)
		return;
	// What was on its way to an icon is the player's all the same.
	std::exchange(powerUpShowCtrl, nullptr)->Destroy();
	// The landing that would have revealed these icons does not come any more, so they are
	// revealed here.
	OnPowerSlashShown();
	if(_shieldCount > 0) {
		ShieldCounter().Owner().SetActive(true);
		// The number on the icon lags behind by the shields that were still flying, so it is set
		// to the real count.
		ShieldCounter().SetCount(_shieldCount);
	}
}

// Bombs, ice and bamboo

Star *PowerUpController::PickStar(const Condition &canBeHit) const
{
	std::vector<Star *> candidates;
	for(const Ref<Star> &star : gameController->stars())
		if(canBeHit(*star) && std::ranges::find(aimedStars, star) == aimedStars.end())
			candidates.push_back(star.Get());
	// All candidates have the same chance. The upper end is excluded, so three candidates give an
	// index from 0 to 2.
	return candidates.empty() ? nullptr : candidates[size_t(Random::Range(0, int(candidates.size())))];
}

bool PowerUpController::ThrowAtStar(
	const std::string &sprite, vec3 from, Condition canBeHit, std::function<void(Star &)> hit)
{
	const Ref<Star> star = PickStar(canBeHit);
	if(!star)
		return false;
	// Reserving the star keeps a second throw from choosing it while the first is in flight.
	aimedStars.push_back(star);
	Template::Instantiate("PowerUp Throw")
		->Get<PowerUpThrow>()
		->Throw(sprite, from, *star, [this, star, canBeHit, hit] {
			// Released whether it is hit or not, or no later throw could aim at it.
			std::erase(aimedStars, star);
			// The star may have left the board meanwhile; then another one is hit.
			const bool isThere = star && !star->isDetached() && canBeHit(*star);
			if(Star *target = isThere ? star.Get() : PickStar(canBeHit))
				hit(*target);
		});
	// True means that the throw has begun. If no star fits on landing, nothing is hit, but the
	// item still counts as used.
	return true;
}

bool PowerUpController::UseBombPowerUp(bool isBonus, vec3 from)
{
	return ThrowAtStar(
		"Booster Bomb", from, [](const Star &star) { return star.explodable(); },
		[this, isBonus](Star &star) { gameController->ExplodeStarByPowerUp(star, isBonus); });
}

bool PowerUpController::UseIcePowerUp(vec3 from)
{
	return ThrowAtStar(
		"Bonus Ice", from, [](const Star &star) { return star.freezable() && star.coreStatus() == StarStatus::Normal; },
		[this](Star &star) { gameController->FreezeStarByPowerUp(star); });
}

bool PowerUpController::UseBambooPowerUp(vec3 from)
{
	// Tested at the throw and again on landing, so a star that has become bamboo in between is not
	// changed twice.
	const auto canChange = [](const Star &star) {
		return star.changableToBamboo() && star.coreStatus() == StarStatus::Normal && star.type() != StarType::Bamboo;
	};
	return ThrowAtStar(
		"Bonus Bamboo", from, canChange, [this](Star &star) { gameController->ChageStarToBambooByPowerUp(star); });
}

// The Buddha

void PowerUpController::UseBuddhaPowerUp()
{
	// The zen mode can't be prolonged: another Buddha has no effect then and is not counted.
	if(_isBuddhaZenModeActive)
		return;
	if(PowerUpHudTimer *timer = icons->FindTimer(BUDDHA)) {
		// The timer holds the time that has passed, so 0 gives the full duration again. The time
		// won so far towards the zen mode is kept.
		timer->RewindTimer(0.f);
		gameController->OnBuddhaPowerUpTimerRewinded();
	} else {
		const int limit = DataManager::Instance()->powerUpSettings()->buddhaBonusExtendedDurationMaxUseCount;
		// The share of the way from the long duration to the short one. With a limit of 4 and one
		// use so far it is .25, which gives 4.5 seconds. A limit below 1 would divide by zero or
		// less, so it means the short duration at once.
		const float habit = limit < 1 ? 1.f : std::clamp(float(buddhaUseCount) / float(limit), 0.f, 1.f);
		icons->AddTimer(BUDDHA, "Buddha Timer Icon")
			.Init(glm::mix(BUDDHA_EXTENDED_DURATION, BUDDHA_DURATION, habit), "Buddha Timer",
				[this](bool ranOut) { OnBuddhaEnd(ranOut); });
		totalRewinedTimeInBuddha = 0.f;
		gameController->OnBuddhaPowerUpStart();
	}
	_activeBonus = BonusType::Buddha;
	++buddhaUseCount;
}

void PowerUpController::EndBuddha()
{
	if(PowerUpHudTimer *timer = icons->FindTimer(BUDDHA))
		timer->StopTimer();
}

void PowerUpController::OnShapeSliced(float slicePercentage)
{
	// Cuts win time only while a Buddha runs and before its zen mode.
	PowerUpHudTimer *timer = icons->FindTimer(BUDDHA);
	if(!timer || _isBuddhaZenModeActive)
		return;
	const auto settings = DataManager::Instance()->powerUpSettings();
	// The gain grows with the cut up to a cap. If the factor were 10 and the cap 1.5, a cut of .1
	// would win 1 second and a cut of .3 would win 1.5.
	const float gained = slicePercentage > LEAST_CUT
							 ? std::min(settings->buddhaBonusShapeSlicePercentFactor * slicePercentage,
								   settings->buddhaBonusMaxGainedTimeWhenSlice)
							 : 0.f;
	totalRewinedTimeInBuddha += gained;
	// The sum covers all cuts since this Buddha began. Reaching the threshold exactly is enough
	// for the zen mode.
	if(totalRewinedTimeInBuddha < settings->buddhaBonusGainTimeToStartZenMode) {
		timer->RewindTimer(timer->time() - gained);
		gameController->OnBuddhaPowerUpTimerRewinded();
	} else {
		StartZenMode(*timer);
	}
	gameController->soundManager().Play("Buddha Bonus Rewind Gong", .5f);
}

void PowerUpController::StartZenMode(PowerUpHudTimer &timer)
{
	timer.SetIcon("Buddha Zen Timer");
	timer.Owner().Get<Animator>()->Play("Appear");
	// The same timer runs on with another duration, so OnBuddhaEnd serves both phases.
	timer.StartTimerWithNewDuration(DataManager::Instance()->powerUpSettings()->buddhaBonusZenModeDuration);
	_isBuddhaZenModeActive = true;
	gameController->OnBuddhaPowerUpZenModeStart();
}

void PowerUpController::OnBuddhaEnd(bool ranOut)
{
	_activeBonus = BonusType::None;
	// The flag is cleared before the GameController hears of it, and the end of the zen mode is
	// told before the end of the Buddha itself.
	if(std::exchange(_isBuddhaZenModeActive, false))
		gameController->OnBuddhaPowerUpZenModeDidFinish();
	if(ranOut)
		gameController->OnBuddhaPowerUpDidFinish();
	else
		gameController->OnBuddhaPowerUpInterrupted();
}

// Shields

PowerUpHudCounter &PowerUpController::ShieldCounter()
{
	if(PowerUpHudCounter *counter = icons->GetCounter(SHIELDS))
		return *counter;
	// It waits for the picture that flies to it.
	PowerUpHudCounter &counter = icons->AddCounter(SHIELDS, "Shield Counter Icon");
	counter.Owner().SetActive(false);
	return counter;
}

void PowerUpController::AddShieldPowerUp(bool fastIntro)
{
	// The shield protects from now on, even while its picture is still flying.
	++_shieldCount;
	CreatePowerUpShowController().PlayAnimation({.type = BoosterType::Shield,
		.target = ShieldCounter().Owner().WorldPosition(),
		.fastIntro = fastIntro,
		.slowFinal = shieldUseCount == 0,
		.onLanded = [this] { OnShieldShown(); }});
	EventManager::ShieldCountChanged(_shieldCount);
}

void PowerUpController::OnShieldShown()
{
	// The level may have been won meanwhile.
	if(_shieldCount <= 0)
		return;
	PowerUpHudCounter &counter = ShieldCounter();
	// One is added for each landing rather than showing the whole count: with three shields, one
	// of them still in flight, the icon goes from 1 to 2.
	if(counter.Owner().IsActive())
		return counter.SetCount(counter.count() + 1);
	counter.Owner().SetActive(true);
	if(shieldUseCount == 0)
		Template::Instantiate("Shield Counter Info")
			->Get<GameHudInfo>()
			->Show([this] { return vec2(ShieldCounter().Owner().WorldPosition()) + INFO_OFFSET; },
				[this] { return _shieldCount > 0; });
}

void PowerUpController::UseShieldPowerUp()
{
	if(_shieldCount <= 0)
		return;
	--_shieldCount;
	PowerUpHudCounter &counter = ShieldCounter();
	// A shown icon loses one. If no picture has landed yet, one that is on its way is taken out
	// instead, so that it doesn't land for a shield already spent.
	if(counter.Owner().IsActive())
		counter.SetCount(counter.count() - 1);
	else if(powerUpShowCtrl)
		powerUpShowCtrl->RemoveAnimation(BoosterType::Shield);
	if(_shieldCount == 0)
		counter.Disappear();
	Template::Instantiate("Shield Use Animation");
	// Raised only on use, so each shield gained before the first use is still introduced as the
	// first.
	++shieldUseCount;
	EventManager::ShieldCountChanged(_shieldCount);
}

// The power slash, and the boosters that change the level itself

bool PowerUpController::UsePowerSlashPowerUp()
{
	// One power slash at a time. The booster stays set until the timer's end callback clears it.
	if(_activeBooster != BoosterType::None)
		return false;
	_activeBooster = BoosterType::PowerSlash;
	PowerUpHudTimer &timer = icons->AddTimer(POWER_SLASH, "PowerSlash Timer Icon");
	timer.liveWholeLevel = true;
	timer.Init(POWER_SLASH_DURATION, "", [this](bool) {
		_activeBooster = BoosterType::None;
		gameController->OnPowerSlashPowerUpDidFinished();
	});
	// The icon appears when the picture lands, though the slash itself works as soon as this
	// method returns.
	timer.Owner().SetActive(false);
	// Asked now and kept for the landing, because this use may have been counted by then.
	const bool isFirst = DataManager::Instance()->userData().BoosterUseCount(BoosterType::PowerSlash) == 0;
	ShowPowerUp(BoosterType::PowerSlash, timer.Owner().WorldPosition(), [this, isFirst] {
		OnPowerSlashShown();
		if(isFirst)
			Template::Instantiate("Power Slash Info")
				->Get<GameHudInfo>()
				->Show([] { return vec2(-.45f, 4.39f); },
					[this] { return gameController->slashType() == SlashType::PowerSlash; });
	});
	gameController->OnPowerSlashPowerUpStart();
	return true;
}

void PowerUpController::OnPowerSlashShown()
{
	// OnGameReset calls this too, when there may be no power slash at all.
	if(PowerUpHudTimer *timer = icons->FindTimer(POWER_SLASH))
		timer->Owner().SetActive(true);
}

void PowerUpController::ShowPowerUp(BoosterType type, vec3 target, std::function<void()> onLanded)
{
	CreatePowerUpShowController().PlayAnimation({.type = type, .target = target, .onLanded = std::move(onLanded)});
}

PowerUpShowController &PowerUpController::CreatePowerUpShowController()
{
	// Pictures started while others are flying join the same show, so its end is told once for all
	// of them.
	if(!powerUpShowCtrl) {
		powerUpShowCtrl = Template::Instantiate("PowerUp Show")->Get<PowerUpShowController>();
		powerUpShowCtrl->onAllFinished = [this] {
			// Cleared first, so that a show begun in answer to the end gets a new controller.
			powerUpShowCtrl = nullptr;
			gameController->OnPowerUpShowEnd();
		};
	}
	return *powerUpShowCtrl;
}
