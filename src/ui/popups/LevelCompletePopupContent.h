#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/render/Label.h"
#include "engine/render/ParticleEmitter.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/popups/PlayedLevel.h"

// Celebrates a won level: counts up the score line by line while the stars fly in, then the coins. All of it is the
// player's already, so leaving early loses nothing. Any button first shows everything at once.
class LevelCompletePopupContent : public PopupContent {
public:
	static void Describe(Description<LevelCompletePopupContent> &d);

	virtual void Init(PlayedLevel &level);

	void OnEnterScreen() override;
	void OnWillExitScreen() override;
	void OnCloseButtonPressed() override
	{
		Leave("Close", [this] { gameController->GoBackToMap(); });
	}
	void OnPhysicalBackButtonPressed() override { OnCloseButtonPressed(); }

protected:
	struct ScoreLine {
		std::string title;
		int score;
	};
	// What is counted up, one after the other.
	std::vector<ScoreLine> lines;

private:
	void On_ButtonUp(Button *button);
	void Restart();
	void Next();
	// Do it after a moment in which the player sees all results. Only the first choice counts.
	void Leave(const std::string &event, std::function<void()> go);

	Routine ShowScore();
	Routine ShowStars();
	void ShowTitle(const std::string &title, bool withAnimation);
	void FlyIn(int star);
	void Land(int star);
	void LetStarsBreathe();
	void SetCoins(int count);
	void FlashCoin();
	// True when that cut something short.
	bool FinishAnimations();

	Ref<PlayedLevel> gameController;
	LevelResult result;
	bool isRunning = false; // the celebration
	bool hasChosen = false;

	std::vector<Ref<SpriteRenderer>> stars;
	std::vector<Ref<Object>> starBgs;
	std::vector<Ref<ParticleEmitter>> starParticles;
	std::vector<std::shared_ptr<AudioClip>> soundStars;
	Ref<SpriteRenderer> masterSpriteRenderer, coinRewardIcon, coinRewardIconClone;
	// Words for whoever has won the last level of the campaign.
	Ref<Object> finale;
	Ref<Label> scoreTitleLabel, scoreLabel, coinRewardLabel;
	Ref<StandardButton> btnNext;
	std::vector<Sequence> running;
};
