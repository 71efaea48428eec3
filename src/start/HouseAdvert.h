#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"
#include "online/AdManager.h"
#include "ui/Button.h"

// A full-screen advert for the game itself. It covers everything, and takes all touches and the back key until it is
// gone. One between two screens can be closed after a moment. A video closes by itself when its bar is full and has
// earned its reward.
class HouseAdvert : public Component {
public:
	static void Describe(Description<HouseAdvert> &d);

	// This device's adverts: always at hand, and seldom between two screens. In a test they do not hold back.
	static AdManager::Service Network(bool isTest);
	// The one on the screen, or none.
	static HouseAdvert *Current();

	// Close it, if the player may by now.
	void Skip();

protected:
	void Created() override;
	void Update() override;
	void Destroyed() override { Tell(); }

private:
	static void Show(bool isVideo, AdManager::Service::Closed onClosed);
	void Layout();
	void Close();
	void Tell();
	void On_ButtonUp(Button *) { Skip(); }

	// The templates of the pictures, which take turns.
	std::vector<std::string> pictures;
	Ref<Object> sheet, picture, frame, tag;
	Ref<Button> closeButton;
	Ref<Label> closeLabel, rewardLabel;
	Ref<Object> bar;
	Ref<SpriteRenderer> barFill;

	AdManager::Service::Closed onClosed;
	AdManager::RewardedVideoStatus status = AdManager::RewardedVideoStatus::Skipped;
	bool isVideo = false, isClosing = false;
	float seconds = 0.f; // on the screen
	float barLength = 0.f;
	vec2 screen{0.f}; // for which it is laid out
};
