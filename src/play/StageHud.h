#pragma once

#include "board/bosses/Boss.h"
#include "engine/render/Label.h"
#include "play/BambooBar.h"
#include "play/Combo.h"
#include "play/GameBoard.h"
#include "play/SlashCounter.h"
#include "play/StageBar.h"
#include "play/StarBar.h"
#include "play/powerups/PowerUpHudRow.h"

class GameController;

// What lies over the board while a level is played. Some of it is there for the whole level, and each stage has the
// parts that it needs: the bar that grows shorter with the board or with the boss's life, the panel from which he looks
// out, and the counter of slashes. All of it follows the edges of the screen. Bars, panel and counter leave while the
// dashboard takes their place.
class StageHud : public Component {
public:
	static void Describe(Description<StageHud> &d);

	// Show what the whole level needs.
	void Init();
	// Have the parts for the level's new stage, all but its boss. LayOut puts them in their places.
	void Build(bool hasSlashCounter);
	// Have a boss look out of his panel.
	Boss &AddBoss(const std::string &prefab);
	virtual void LayOut(bool withAnimation);
	// Between stages of different modes, their parts come from above the screen and leave for there.
	void SlideIn();
	void SlideOut();

	// That of the board, or of the boss.
	SliceBar &bar() const { return bossBar ? *bossBar : *_bambooBar; }
	// It is whole again.
	void ResetBar();
	// None in the fight with a boss.
	BambooBar *bambooBar() const { return _bambooBar.Get(); }
	// None where the player has any number of slashes.
	SlashCounter *slashCounter() const { return _slashCounter.Get(); }
	StarBar &starBar() const { return *_starBar; }
	// For those who try levels out; none for players.
	Label *debugLabel() const { return _debugLabel.Get(); }

protected:
	void Enabled() override;
	void Update() override;

	// The template of the slash counter.
	virtual const char *SlashCounterName() const { return bossBar ? "Boss Slash Counter" : "Slash Counter"; }

	// Of the scene
	Ref<GameController> gameController;
	Ref<GameBoard> gameBoard;
	Ref<StageBar> stageBar;
	Ref<StarBar> _starBar;
	Ref<Combo> combo;
	Ref<PowerUpHudRow> icons;

	// Made for the level or a stage
	Ref<BambooBar> _bambooBar;
	Ref<SliceBar> bossBar;
	Ref<SpriteRenderer> bossPanel;
	Ref<Boss> boss;
	Ref<SlashCounter> _slashCounter;
	Ref<Label> _debugLabel;

private:
	void OnScreenChanged();
	std::vector<Component *> StageParts() const;
};
