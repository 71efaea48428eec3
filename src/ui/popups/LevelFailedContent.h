#pragma once

#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/popups/BrokenHeartAnimation.h"
#include "ui/popups/PlayedLevel.h"

// Ends a lost level and takes the life that it costs: when the heart is sliced or, if the player is faster, when the
// popup goes.
class LevelFailedContent : public PopupContent {
public:
	static void Describe(Description<LevelFailedContent> &d);

	virtual void Init(PlayedLevel &level);

	void OnWillEnterScreen() override;
	void OnEnterScreen() override;
	void OnWillExitScreen() override;
	void OnExitScreen() override;

protected:
	void Destroyed() override;

	virtual void Cancel();
	virtual void Log(const std::string &event) const;

private:
	void On_ButtonUp(Button *button);
	void Restart();
	void ChangeEnergyCount();

	Ref<PlayedLevel> gameController;
	std::string levelSetName;
	LevelMode levelMode = LevelMode::Casual;
	int level = 0;
	bool energyCountWillChange = false;
	bool hasChosen = false;

	Ref<StandardButton> buttonRestart;
	Ref<SpriteRenderer> imageRenderer;
	Ref<BrokenHeartAnimation> brokenHeartAnim;
	// Tells of the loss, with the music softer beneath it.
	std::shared_ptr<AudioClip> soundFailed;
};
