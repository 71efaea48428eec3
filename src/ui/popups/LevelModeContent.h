#pragma once

#include "engine/render/Label.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/popups/DailyChallengeImage.h"

// What a popup tells of the Ninja mode, the daily challenge or a special event: how many stars are missing to get in,
// that it is open now, or when its next levels come.
NAMED_ENUM(LevelModeNews, Required, Unlocked, Wait)

// Tells the player about a level set that he cannot play yet, or can play from now on.
class LevelModeContent : public PopupContent {
public:
	static void Describe(Description<LevelModeContent> &d);

	// expireTime, in GMT seconds, ends the wait.
	void Init(LevelModeNews news, const std::string &levelSetName, int64_t expireTime = 0);

	void OnEnterScreen() override;

private:
	Routine CountDown(std::string format, int64_t endTime);

	bool opensNinjaMode = false;
	Ref<Label> textLabel;
	Ref<SpriteRenderer> image;
	// Written on the picture of the daily challenge.
	Ref<DailyChallengeImage> challenge;
	Ref<StandardButton> buttonOk;
};
