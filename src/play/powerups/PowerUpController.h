#pragma once

#include "board/Star.h"
#include "play/powerups/ObstacleSelectPoint.h"
#include "play/powerups/PowerUpHudRow.h"
#include "play/powerups/PowerUpShowController.h"

class GameController;

// Puts every power-up into play, wherever it comes from: a bonus that the player caught, a booster of the bar, help
// from the start of a level. It picks their targets, shows what is at work, and tells the level when something begins
// and ends. An operation that answers false has done nothing, and its item must not be spent.
//
// The thunderbolt and its choice of a target stand in PowerUpControllerThunderbolt.cpp.
class PowerUpController : public Component {
public:
	static void Describe(Description<PowerUpController> &d);

	// One star is hit. The power-up flies to it from that place of the overlay.
	bool UseBombPowerUp(bool isBonus, vec3 from);
	bool UseIcePowerUp(vec3 from);
	bool UseBambooPowerUp(vec3 from);
	// Time slows down for a while. Slashes win time back; with enough of it the zen mode begins.
	void UseBuddhaPowerUp();
	void EndBuddha();
	// Each shield takes one hit.
	void AddShieldPowerUp(bool fastIntro);
	void UseShieldPowerUp();
	// The player chooses an obstacle, then confirms or cancels. Confirming is false when there is nothing left to hit.
	bool UseThunderboltPowerUp(bool selectBest);
	// Where the best target is marked, in the overlay.
	vec2 FirstObstaclePoint() const;
	bool ConfirmThunderboltPowerUpSelection();
	void CancelThunderboltPowerUp();
	// Slashes cut iron for a minute.
	bool UsePowerSlashPowerUp();
	// Show one of the boosters that change the level itself; onLanded does it.
	void ShowPowerUp(BoosterType type, vec3 target, std::function<void()> onLanded);

	// The stage is lost: what does not last the whole level ends.
	void StopImpermanentTimers() { icons->StopImpermanentTimers(); }
	// The level begins anew.
	void Clear();

	// Stars that something is on its way to.
	int aimedStarCount() const { return int(aimedStars.size()); }
	int shieldCount() const { return _shieldCount; }
	BonusType activeBonus() const { return _activeBonus; }
	BoosterType activeBooster() const { return _activeBooster; }
	bool isBuddhaZenModeActive() const { return _isBuddhaZenModeActive; }

protected:
	void Enabled() override;
	void FirstFrame() override;

private:
	// Hit one of those stars, chosen by chance. False when there is none.
	using Condition = std::function<bool(const Star &)>;
	bool ThrowAtStar(const std::string &sprite, vec3 from, Condition canBeHit, std::function<void(Star &)> hit);
	Star *PickStar(const Condition &canBeHit) const;

	void OnShapeSliced(float slicePercentage);
	void StartZenMode(PowerUpHudTimer &timer);
	void OnBuddhaEnd(bool ranOut);

	PowerUpHudCounter &ShieldCounter();
	void OnShieldShown();
	void OnPowerSlashShown();
	void OnGameReset();
	void OnStageCompleted();

	PowerUpShowController &CreatePowerUpShowController();

	// The thunderbolt
	void OnIronEdgeTouched(Button *point);
	void SelectObstacle(BaseObstacle *obstacle);
	void RemoveObstaclePoints();

	Ref<GameController> gameController;
	Ref<PowerUpHudRow> icons;
	Ref<PowerUpShowController> powerUpShowCtrl;

	int _shieldCount = 0;
	// Over all levels.
	int buddhaUseCount = 0;
	int shieldUseCount = 0;
	float totalRewinedTimeInBuddha = 0.f;
	bool _isBuddhaZenModeActive = false;
	BonusType _activeBonus = BonusType::None;
	BoosterType _activeBooster = BoosterType::None;

	// Something is on its way to them.
	std::vector<Ref<Star>> aimedStars;

	std::vector<Ref<ObstacleSelectPoint>> obstaclePoints;
	Ref<BaseObstacle> selectedObstacle;
};
