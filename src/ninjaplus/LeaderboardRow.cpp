/*
 * Fills the labels and sprites of one row from a ranked player.
 */
#include "ninjaplus/LeaderboardRow.h"

void LeaderboardRow::Describe(Description<LeaderboardRow> &d)
{
	d.Field("row", &LeaderboardRow::row);
	d.Field("rankLabel", &LeaderboardRow::rankLabel);
	d.Field("userNameLabel", &LeaderboardRow::userNameLabel);
	d.Field("trophiesLabel", &LeaderboardRow::trophiesLabel);
	d.Field("bgRenderer", &LeaderboardRow::bgRenderer);
	d.Field("medalRenderer", &LeaderboardRow::medalRenderer);
	d.Field("rewardIconRenderer", &LeaderboardRow::rewardIconRenderer);
}

void LeaderboardRow::Load(const LeaderboardPlayer &player)
{
	// Kept for OnInvisible, which leaves the player's own row active.
	isUser = player.isUser;
	bgRenderer->SetSprite(isUser ? "Rank Row Own" : "Rank Row");
	const std::string rank = std::to_string(player.rank);
	// Ranks 1 to 3 swap the number for a medal, while 4 shows "4." and no medal. Ranks must be set
	// before, as 0 would count as a medal too.
	const bool hasMedal = player.rank <= 3;
	medalRenderer->SetSprite(hasMedal ? "Rank " + rank : "");
	rankLabel->SetText(hasMedal ? "" : rank + ".");
	userNameLabel->SetText(player.userName);
	trophiesLabel->SetText(std::to_string(player.trophies));
	rewardIconRenderer->Owner().SetActive(player.rank == 1);
}
