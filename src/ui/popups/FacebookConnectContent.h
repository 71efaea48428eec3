#pragma once

#include "engine/render/Label.h"
#include "ui/FacebookButton.h"
#include "ui/PopupContent.h"

// Tells what the social network is good for, and connects the game with it.
class FacebookConnectContent : public PopupContent {
public:
	static void Describe(Description<FacebookConnectContent> &d);

	// reasonInfo says what the player wanted that needs it.
	void Init(const std::string &reasonInfo);

	void OnCloseButtonPressed() override;

protected:
	void Enabled() override;

private:
	void UpdateButton();
	void OnFacebookStatusChange();
	void On_ButtonUp(Button *button);
	void Log(const std::string &event) const;

	bool isButtonPressed = false;
	std::string reasonInfo;
	// Shown when the reward for connecting was given.
	Ref<Object> collected;
	Ref<Label> labelRewardCount;
	Ref<FacebookButton> btnFacebook;
	Ref<StandardButton> btnConnected;
};
