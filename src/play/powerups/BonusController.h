#pragma once

#include "core/IntersectionPoint.h"
#include "data/UserLevelDifficultyData.h"
#include "level/LevelBonusData.h"
#include "play/powerups/Bonus.h"
#include "play/powerups/PowerUpController.h"

// Decides after each cut whether the board throws up a bonus, and which. It gives what the player catches, and helps
// players who let them pass.
class BonusController : public Component {
public:
	static void Describe(Description<BonusController> &d);

	// The bonuses of a stage. On the way through the game, those whose level is reached are unlocked now.
	void SetBonuses(int level, const std::vector<LevelBonusData> &stageBonuses, bool unlock);

	// Make some of them rarer or more frequent. None: all are as the stage has them.
	void SetBonusModifiers(const UserLevelDifficultyData::BonusModifiers *newModifiers);

	// A cut took that much, as a share of what it left. The removed piece flies off with this push.
	void ThrowBonus(float share, const IntersectionPoint &point1, const IntersectionPoint &point2, vec3 push);
	// Throw up that one, a moment after the cut. extraMoves is what one of the type ExtraMoves is worth.
	void GenerateBonus(BonusType type, const IntersectionPoint &point1, const IntersectionPoint &point2, vec3 push,
		int extraMoves = 0);
	void StopNewGeneratedBonuses() { StopRoutine(THROW); }
	// The player has no more time for any: those in the air vanish, and are not missed.
	void EndBonuses();
	// Whether the player can catch any.
	void SetInteractionEnabled(bool enabled);

protected:
	void Enabled() override;
	void FirstFrame() override;
	void Destroyed() override;

private:
	static constexpr const char *THROW = "GenerateBonus";

	// Whether it would do anything now.
	bool IsOfUse(BonusType type) const;
	// The player has never caught any: time stops while the next one hangs in the air.
	bool CanTeach() const;
	void OnTutorialComplete(const std::string &name);
	void OnBonusCought(Bonus &bonus);
	void OnBonusMissed(Bonus &bonus);
	void SetBonusMissCount(int count);
	// Bonuses come with a hand that points at them.
	bool IsTouchReminded() const;

	Ref<GameController> gameController;
	Ref<PowerUpController> powerUpController;
	Ref<Object> bonusContainer;

	std::vector<LevelBonusData> bonuses;
	UserLevelDifficultyData::BonusModifiers modifiers;
	bool interactionEnable = false;
	// Players who have come far enough are reminded to touch the bonuses after missing some. The misses count since the
	// last catch, in all levels.
	bool bonusTouchHelperEnabled = false;
	int bonusMissCount = 0;
};
