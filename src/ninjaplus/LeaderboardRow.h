#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "ninjaplus/LeaderboardDataNP.h"
#include "ui/Scroller.h"

// One ninja on the leaderboard: his rank, his name and his trophies. The best three wear medals, and the first a crown.
class LeaderboardRow : public ScrollerItem {
public:
	static void Describe(Description<LeaderboardRow> &d);

	void Load(const LeaderboardPlayer &player);

protected:
	// Rows that nobody sees need not be drawn. The player's own may be shown elsewhere.
	void OnVisible() override { row->SetActive(true); }
	void OnInvisible() override { row->SetActive(isUser); }

private:
	bool isUser = false;
	Ref<Object> row;
	Ref<Label> rankLabel, userNameLabel, trophiesLabel;
	Ref<SpriteRenderer> bgRenderer, medalRenderer, rewardIconRenderer;
};
