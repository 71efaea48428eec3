/*
 * Builds one row for each player from the top down, in the order given, and remembers the player's
 * own. LateUpdate then moves that row as the list scrolls.
 */
#include "ninjaplus/LeaderboardPopUpContentNP.h"

#include "engine/scene/Template.h"

constexpr float LEADER_ROW_HEIGHT = .86f;

void LeaderboardPopUpContentNP::Describe(Description<LeaderboardPopUpContentNP> &d)
{
	d.Base<PopupContent>();
	d.Field("scroller", &LeaderboardPopUpContentNP::scroller);
	d.Field("content", &LeaderboardPopUpContentNP::content);
}

void LeaderboardPopUpContentNP::Init(const std::vector<LeaderboardPlayer> &players)
{
	// Rows are placed by their middle: the first at -.43, the second at -1.29.
	float y = -LEADER_ROW_HEIGHT / 2.f;
	for(const LeaderboardPlayer &player : players) {
		LeaderboardRow &row = *Template::Instantiate("Leaderboard Row", content.Get())->Get<LeaderboardRow>();
		row.Owner().SetPosition({0.f, y, player.isUser ? -.2f : 0.f});
		row.size = LEADER_ROW_HEIGHT;
		row.Load(player);
		if(player.isUser) {
			userRow = row.Owner();
			userRowPlace = y;
		}
		y -= LEADER_ROW_HEIGHT;
	}
	scroller->SetContentSize(LEADER_ROW_HEIGHT * float(players.size()));
	scroller->SetScroll(scroller->scrollPos());
	LateUpdate();
}

void LeaderboardPopUpContentNP::LateUpdate()
{
	if(!userRow)
		return;
	// The lowest place in full view, measured in the content. With a mask 8.6 high and the content
	// at 0 it is -3.87, so a row that belongs at -10 waits there.
	const float lowest = (LEADER_ROW_HEIGHT - scroller->maskSize().y) / 2.f - content->Position().y;
	userRow->SetPosition({0.f, std::max(userRowPlace, lowest), userRow->Position().z});
}
