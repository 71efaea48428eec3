#pragma once

#include <memory>
#include <string>
#include <vector>

#include "data/TutorialData.h"
#include "play/tutorial/TutorialAsset.h"
#include "play/tutorial/TutorialHand.h"
#include "play/tutorial/TutorialMask.h"

class Bonus;
class GameController;

// Teaches the game while it is played: leads the player through a tutorial, step by step, with a hand that shows what
// to do, darkness around what matters, and a few words. Whoever does not need it is not held up: a touch ends an
// explanation, and who cuts on by himself has understood. What was learned is not taught again.
class TutorialManager : public Component {
public:
	// Choose what the level has to teach, if anything. The first stage is there, and begins with it.
	void Init(GameController &controller);
	// Choose a tutorial by its name. False when there is no such tutorial, or it needs a booster that is not at hand.
	bool SetTutorial(const std::string &name);
	// Begin the chosen tutorial with its first step. False when none is chosen.
	bool StartTutorial();

	bool hasActiveTutorial() const { return !_currentTutorialName.empty(); }
	const std::string &currentTutorialName() const { return _currentTutorialName; }
	// None between two steps.
	TutorialAction *currentAction() const { return _currentAction.get(); }
	// Whether the tutorial fits the running level, is new to the player, and disturbs no other.
	bool CanTeach(const std::string &name) const;
	// Whether the running step waits for such a bonus: it is to hang in the air until the player has caught it.
	bool IsAbout(BonusType type) const;
	// Such a one has been thrown.
	bool isWatchingBonus() const { return bool(_watchingBonus); }

	// Steps that wait for others to place them are started and completed by these.
	void StartCurrentAction();
	void CurrentActionCompleted(bool autoStartNextAction);
	// The player has touched what the step of that name is about.
	void UserTouched(const std::string &actionName);

	// Whether the player can use his sword now.
	bool AllowsSlashes() const;
	// Whether he may cut the board there. A tutorial that shows another cut refuses, but gives way to who insists.
	bool AllowsSlice(vec2 from, vec2 to);
	// The player has touched the board. False when something hid it from him: that touch is no slash.
	bool OnTouchStart();

protected:
	void Enabled() override;
	void Disabled() override;

private:
	void OnScreenChanged();
	const TutorialData *FindForLevel() const;
	const TutorialData *Find(const std::string &name) const;
	bool TutorialSuitableForThisLevel(const std::string &name) const;
	bool IsForMode(const TutorialData &tutorial) const;
	bool IsAt(TutorialActionType type) const;
	bool CanBeDone(const TutorialAction &action) const;
	void SetReady(size_t index);
	// A hand, and darkness around what it points at.
	void ShowPointers();
	// Darken all but the place, and let a finger point at it. At angle 0 it points up.
	void PointAt(vec2 place, float holeSize, float darkness, float angle);
	void ShowMask(vec2 place, float holeSize, float darkness);
	// How far in front of their usual places hand and mask are drawn.
	float Depth() const;
	TutorialHand &ShowHand(const std::string &prefab);
	void HidePointers();
	void EndAction();
	// Praise the player for his cut, and begin the next step when he has seen what it did and has not gone on by
	// himself.
	void GoOn();
	void Complete();
	void Clear();
	void Log(const std::string &event) const;
	void LogAction(const std::string &event) const;

	Ref<GameController> gameController;
	std::string _currentTutorialName, _assetName;
	// Begun, and not yet over.
	bool isRunning = false;
	// It belongs to the level and runs again when the stage does.
	bool isTutorialStartAtBeginingOfLevel = false;
	std::vector<std::shared_ptr<TutorialAction>> _actions;
	std::shared_ptr<TutorialAction> _currentAction;
	size_t _actionIndex = 0;
	int refusedSlices = 0;

	Ref<TutorialHand> hand;
	Ref<TutorialMask> mask;
	// What the running step is about, once it has been thrown.
	Ref<Bonus> _watchingBonus;
	// Words and pictures for the whole tutorial, and for the running step.
	Ref<TutorialAsset> _tutorialAsset, _actionAsset;
};
