#pragma once

#include "data/rewards/RewardData.h"
#include "engine/render/Label.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"

// Hands the player a reward that lay on the map. It is his as soon as he presses Collect.
class CollectRewardContent : public PopupContent {
public:
	static void Describe(Description<CollectRewardContent> &d);

	void Init(const RewardData &reward);

private:
	// What the player reads and sees of a reward; the amount stands on its picture.
	struct Look {
		std::string text;
		std::string icon;
		int count = 0;
	};
	Look Describe() const;
	void On_ButtonUp(Button *button);
	void Log(const std::string &event) const;

	RewardData reward;
	Ref<Label> descLabel, countLabel;
	Ref<SpriteRenderer> rewardIcon;
	Ref<StandardButton> buttonCollect;
};
