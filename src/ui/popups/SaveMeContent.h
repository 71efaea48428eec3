#pragma once

#include "data/SaveMeSettings.h"
#include "ui/popups/GameHelperContent.h"

// Offers to forgive the hit that would cost the stage, for coins or for a video.
class SaveMeContent : public GameHelperContent {
public:
	static void Describe(Description<SaveMeContent> &d);

	void Init(PlayedLevel &level, SaveMeOfferReason reason);

private:
	void On_ButtonUp(Button *button) override;
	static bool IsFree();
	static bool ShouldShowRewardVideoButton(float leftPercent, int saveMeCount);
	void ShowRewardedVideo();
	void OnRewardedVideoDidFinish();
	// Tell the back end of the offer, and later what came of it.
	void Report(const std::string &result) const;

	bool Request(const InGameItemCost &cost, Answer success, Answer failure) override;
	void OnItemSuccesfulyPurchased() override;
	void OnItemPurchaseDismissed() override;

	SaveMeOfferReason offerReason{};
	bool isRewardedVideoActive = false;
	Ref<StandardButton> rewardVideoButton;
	Ref<SpriteRenderer> imageRenderer;
};
