/*
 * Turns cuts into bonuses and bonuses into power-ups. SetBonuses and SetBonusModifiers prepare the
 * choice, ThrowBonus draws a type, and GenerateBonus throws it after a delay, in a routine that a
 * reset or EndBonuses can stop. Each bonus reports back through onCaught or onMissed. Both change
 * the miss count, which decides whether later bonuses come with a hand or the lesson is given
 * again.
 */
#include "play/powerups/BonusController.h"

#include <algorithm>

#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/Tutorial.h"
#include "engine/base/Random.h"
#include "engine/base/WeightedDraw.h"
#include "engine/scene/Template.h"
#include "level/Level.h"
#include "online/AchievementManager.h"
#include "play/GameController.h"
#include "play/powerups/PowerUpThrow.h"
#include "services/AnalyticsManager.h"

namespace {

// Game seconds from the cut to the throw, when the player has seen the piece fall.
constexpr float BONUS_DELAY = .45f;
constexpr float START_Z = -.5f;
// Real seconds in which a bonus that a lesson is about comes to rest in the air.
constexpr float TIME_TO_STOP = 1.3f;
// Units a second. A bonus from a low cut flies higher, so that each stays on the screen for about as long.
constexpr vec3 SLOWEST(.5f, 5.2f, -.1f), FASTEST(1.f, 8.6f, -.4f);

}

void BonusController::Describe(Description<BonusController> &d)
{
	d.Field("gameController", &BonusController::gameController);
	d.Field("powerUpController", &BonusController::powerUpController);
	d.Field("bonusContainer", &BonusController::bonusContainer);
}

void BonusController::Enabled()
{
	Listen(EventManager::OnGameReset, &BonusController::StopNewGeneratedBonuses);
	Listen(EventManager::OnTutorialComplete, &BonusController::OnTutorialComplete);
}

void BonusController::FirstFrame()
{
	const DataManager &data = *DataManager::Instance();
	const int limit = data.powerUpSettings()->bonusTouchReminderLevelLimit;
	// A limit of 0 or less gives the help to everyone. With a limit of 10, level 11 must have been
	// finished. This has to be settled before the next line, since SetBonusMissCount does nothing
	// while the help is off.
	bonusTouchHelperEnabled = limit <= 0 || limit < data.highestLastFinishedLevelInAllModes(Level::mainLevelSetName);
	SetBonusMissCount(data.userData().bonusMissCountForReminder());
}

void BonusController::Destroyed()
{
	if(DataManager *data = DataManager::Instance())
		data->userData().SetBonusMissCountForReminder(bonusMissCount, false);
}

void BonusController::SetBonuses(int level, const std::vector<LevelBonusData> &stageBonuses, bool unlock)
{
	DataManager &data = *DataManager::Instance();
	bonuses.clear();
	bool hasUnlocked = false;
	for(const LevelBonusData &bonus : stageBonuses) {
		// A locked type is left out unless it may be unlocked here and its level is reached. What
		// is unlocked is saved once, after the loop.
		if(!data.userData().IsBonusUnlocked(bonus.type)) {
			if(!unlock || level < data.GetBonusUnlockLevel(bonus.type))
				continue;
			data.BonusUnlocked(bonus.type, false);
			hasUnlocked = true;
		}
		bonuses.push_back(bonus);
	}
	if(hasUnlocked)
		data.userData().Save();
}

void BonusController::SetBonusModifiers(const UserLevelDifficultyData::BonusModifiers *newModifiers)
{
	// A copy is kept, because ThrowBonus counts the caps down and erases entries.
	modifiers = newModifiers ? *newModifiers : UserLevelDifficultyData::BonusModifiers();
}

void BonusController::EndBonuses()
{
	StopNewGeneratedBonuses();
	for(Bonus *bonus : bonusContainer->GetAllBelow<Bonus>())
		bonus->Vanish();
}

void BonusController::SetInteractionEnabled(bool enabled)
{
	// Kept for bonuses still to come, which GenerateBonus sets up with it; the loop sees to those
	// already in the air.
	interactionEnable = enabled;
	for(Bonus *bonus : bonusContainer->GetAllBelow<Bonus>())
		bonus->isActive = enabled;
}

bool BonusController::IsOfUse(BonusType type) const
{
	if(type == BonusType::Buddha)
		return !powerUpController->isBuddhaZenModeActive();
	std::vector<const Star *> stars;
	for(const Ref<Star> &star : gameController->stars())
		if(star->coreStatus() == StarStatus::Normal)
			stars.push_back(star.Get());
	// The last star is left to the player's sword.
	switch(type) {
	case BonusType::Bamboo:
		return stars.size() > 1 && std::ranges::any_of(stars, &Star::changableToBamboo);
	case BonusType::Bomb:
		return stars.size() > 1 && std::ranges::any_of(stars, &Star::explodable);
	case BonusType::Ice:
		return std::ranges::any_of(stars, &Star::freezable);
	// For the other types any star will do, whatever its status.
	default:
		return !gameController->stars().empty();
	}
}

void BonusController::ThrowBonus(
	float share, const IntersectionPoint &point1, const IntersectionPoint &point2, vec3 push)
{
	std::vector<std::pair<BonusType, float>> candidates;
	for(const LevelBonusData &bonus : bonuses) {
		// A percentage of .2 with a thresholdMultiplier of .5 lets a share of .1 suffice. The
		// weight matters only in the draw among those that pass.
		float threshold = bonus.percentage, weight = 1.f;
		if(const auto modifier = modifiers.find(bonus.type); modifier != modifiers.end()) {
			threshold *= modifier->second.thresholdMultiplier;
			weight *= modifier->second.weightMultiplier;
		}
		if(share >= threshold && IsOfUse(bonus.type))
			candidates.emplace_back(bonus.type, weight);
	}
	// With no candidates the draw can only give the end, and the cut brings no bonus.
	const auto drawn = Random::Draw(candidates, &std::pair<BonusType, float>::second);
	if(drawn == candidates.end())
		return;
	// The cap counts draws, not catches. With a cap of 3, the third draw erases the modifier, and
	// the next cut meets the threshold and weight of the stage.
	const BonusType type = drawn->first;
	// One that has come so often is as the stage has it again.
	if(const auto modifier = modifiers.find(type); modifier != modifiers.end() && --modifier->second.cap == 0)
		modifiers.erase(modifier);
	GenerateBonus(type, point1, point2, push);
}

void BonusController::GenerateBonus(
	BonusType type, const IntersectionPoint &point1, const IntersectionPoint &point2, vec3 push, int extraMoves)
{
	const vec2 middle = (point1.ToVector2() + point2.ToVector2()) * .5f;
	const float height = Device::orthoScreenHeight() / Device::contentScale();
	// 0 at the upper edge of the screen and 1 at the lower. A cut a quarter of the height above
	// the middle gives .25, and so an upward speed of 5.2 + .25 * 3.4 = 6.05.
	const float depth = std::clamp(.5f - middle.y / height, 0.f, 1.f);
	// The sideways part of the push's direction, from -1 to 1: a push of (3, 4, 0) gives .6. A
	// push of almost no length has no direction and would divide by zero.
	const float side = glm::length(push) > 1e-5f ? push.x / glm::length(push) : 0.f;
	// FASTEST.z comes first because it is the lower bound: -.4 to -.1.
	const vec3 velocity(side * Random::Range(SLOWEST.x, FASTEST.x), glm::mix(SLOWEST.y, FASTEST.y, depth),
		Random::Range(FASTEST.z, SLOWEST.z));
	// Place and speed are worked out now and copied in, since the points are references that need
	// not outlive the call. Whether it can be caught or is taught is asked only after the delay.
	Run(
		[this, type, place = vec3(middle, START_Z), velocity, extraMoves]() -> Routine {
			co_await Wait::Seconds(BONUS_DELAY);
			Bonus &bonus = *Template::Instantiate("Bonus", bonusContainer.Get())->Get<Bonus>();
			bonus.Init(type, extraMoves);
			bonus.Owner().SetLayerBelow(bonusContainer->Layer());
			bonus.isActive = interactionEnable;
			// Both callbacks must be there before the throw, since Bonus::Update rests until
			// onMissed is set.
			bonus.onCaught = [this](Bonus &caught) { OnBonusCought(caught); };
			bonus.onMissed = [this](Bonus &missed) { OnBonusMissed(missed); };
			// The lesson starts before any hand is added: a bonus that hears OnTutorialStart
			// destroys its hand.
			if(CanTeach())
				gameController->StartTutorial(Tutorial::TUTORIAL_BONUS_TOUCH);
			// One that comes while another is being taught only joins it.
			const TutorialManager &lessons = gameController->tutorialManager();
			const bool isTaught = lessons.IsAbout(type) && !lessons.isWatchingBonus();
			if(isTaught || (IsTouchReminded() && !gameController->isTutorialEnabled()))
				bonus.RemindBonusTouch();
			bonus.Throw(place, velocity);
			gameController->levelStats().BonusThrowed(gameController->stage(), type);
			EventManager::BonusThrowed(&bonus);
			// Comes last, when the bonus has its place and speed and can slow down with the rest
			// of the game.
			if(isTaught)
				gameController->StopTimeForLesson(TIME_TO_STOP);
		},
		THROW);
}

bool BonusController::CanTeach() const
{
	return gameController->MayPlayerAct() && gameController->tutorialManager().CanTeach(Tutorial::TUTORIAL_BONUS_TOUCH);
}

void BonusController::OnTutorialComplete(const std::string &name)
{
	if(name != Tutorial::TUTORIAL_BONUS_TOUCH)
		return;
	// The next new bonuses come with a hand.
	DataManager &data = *DataManager::Instance();
	const auto settings = data.powerUpSettings();
	const int reminders = data.userData().bonusTouchReminderStartCountForNewBonuses();
	// The hand is granted for new bonuses only so many times; the count is kept in the user data.
	if(reminders >= settings->bonusTouchReminderMaxStartCountForNewUnlockedBonus)
		return;
	// Raises the misses to where IsTouchReminded holds, without lowering a count that is already
	// higher. With 1 miss and a limit of 3, it becomes 3.
	SetBonusMissCount(std::max(bonusMissCount, settings->bonusMissCountForTouchReminder));
	data.userData().SetBonusTouchReminderStartCountForNewBonuses(reminders + 1, false);
}

void BonusController::OnBonusCought(Bonus &bonus)
{
	// Time goes on before the bonus changes it.
	if(gameController->tutorialManager().isWatchingBonus())
		gameController->SetGameSpeed(1.f, .3f);
	// Bomb, ice and bamboo start from where the bonus was caught, so its place is turned into one
	// of the overlay first.
	const vec3 place = PowerUpThrow::ToOverlay(bonus.Owner().WorldPosition());
	switch(bonus.type()) {
	case BonusType::Bomb:
		// The first argument tells a bonus from a booster; BoosterController passes false here and
		// for the shield.
		powerUpController->UseBombPowerUp(true, place);
		break;
	case BonusType::Buddha:
		powerUpController->UseBuddhaPowerUp();
		break;
	case BonusType::Shield:
		powerUpController->AddShieldPowerUp(true);
		if(gameController->CountsDeeds())
			AchievementManager::ShieldBonusUsed();
		break;
	case BonusType::Ice:
		powerUpController->UseIcePowerUp(place);
		break;
	case BonusType::Bamboo:
		powerUpController->UseBambooPowerUp(place);
		break;
	// Other types change nothing here, but they still count as used below, and listeners to
	// BonusUsed get the bonus with its extraMoves.
	default:
		break;
	}
	SetBonusMissCount(0);
	gameController->levelStats().BonusUsed(gameController->stage(), bonus.type());
	DataManager::Instance()->userData().BonusUsed(bonus.type());
	EventManager::BonusUsed(&bonus);
}

void BonusController::OnBonusMissed(Bonus &bonus)
{
	SetBonusMissCount(bonusMissCount + 1);
	gameController->levelStats().BonusMissed(gameController->stage(), bonus.type());
}

void BonusController::SetBonusMissCount(int count)
{
	if(!bonusTouchHelperEnabled)
		return;
	// Asked before the count changes, so that the reminder is logged only when the limit is
	// crossed: with a limit of 3, going from 2 to 3 logs it and from 3 to 4 does not.
	const bool wasReminded = IsTouchReminded();
	bonusMissCount = count;
	const int limit = DataManager::Instance()->powerUpSettings()->bonusMissCountForResetTouchTutorial;
	// After this many misses a hand has not been enough: the lesson becomes open again and the
	// count starts over. A limit of 0 or less switches this off.
	if(limit > 0 && count >= limit) {
		bonusMissCount = 0;
		DataManager::Instance()->userData().ResetTutorial(Tutorial::TUTORIAL_BONUS_TOUCH, false);
		AnalyticsManager::LogEvent("Tutorial:BonusTouch:Restart");
	} else if(!wasReminded && IsTouchReminded()) {
		AnalyticsManager::LogEvent("Tutorial:BonusTouch:Reminder");
	}
}

bool BonusController::IsTouchReminded() const
{
	const int limit = DataManager::Instance()->powerUpSettings()->bonusMissCountForTouchReminder;
	return bonusTouchHelperEnabled && limit > 0 && bonusMissCount >= limit;
}
