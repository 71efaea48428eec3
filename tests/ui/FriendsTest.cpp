#include "services/SocialManager.h"
#include "ui/PopupFixture.h"
#include "ui/popups/FriendListContent.h"
#include "ui/popups/LeaderboardPopup.h"

using FriendsTest = PopupFixture;

TEST_F(FriendsTest, AreChosenAndTheListWaitsForTheNetwork)
{
	SocialManager::Instance().SetFriendProfiles({{"a", "a", "Hana", false, {}}, {"b", "b", "Ling", false, {}}});
	const Popup &list = Shown(PopupManager::CreateFriendList(FriendListAction::RequestEnergy, "Test"));
	const auto checked = [&list] {
		int count = 0;
		for(const FriendListContentItem *item : list.Owner().GetAllBelow<FriendListContentItem>())
			count += item->isChecked();
		return count;
	};
	Press(list, "Send"); // to nobody
	Press(list, "SelectAll");
	EXPECT_EQ(checked(), 2);
	Press(list, "Send");
	Press(list, "SelectNone"); // too late
	EXPECT_EQ(checked(), 2);
	GSEventManager::MessageSendFail();
	Press(list, "SelectNone");
	EXPECT_EQ(checked(), 0);
	GSEventManager::MessageSendSuccess();
	Seconds(.7f);
	EXPECT_THAT(Names(), IsEmpty());
	SocialManager::Instance().SetFriendProfiles({});
}

TEST_F(FriendsTest, TheStripShowsTheScoresOfItsLevelAlone)
{
	Object &strip = *Template::Instantiate("Leaderboard", &controller.Owner());
	strip.Get<LeaderboardPopup>()->Init("Main", LevelMode::Casual, 7);
	const auto rows = [&strip] { return strip.GetAllBelow<LeaderboardItem>().size(); };
	SocialManager &social = SocialManager::Instance();
	social.SetLeaderboard("Casual", {8, {{"a", "Hana", "a", 900, 1}}});
	EXPECT_EQ(rows(), 0u);
	social.SetLeaderboard("Casual", {7, {{"a", "Hana", "a", 900, 1}, {"b", "Ling", "b", 800, 2}}});
	EXPECT_EQ(rows(), 2u);
	// Without any scores it goes.
	const Ref<Object> left = strip;
	social.SetLeaderboard("Casual", {7, {}});
	Seconds(1.f);
	EXPECT_FALSE(left);
}

TEST_F(FriendsTest, BelongToOnePlayer)
{
	SocialManager &social = SocialManager::Instance();
	social.StartForPlayer("1");
	social.SetFriendProfiles({{"a", "a", "Hana", false, {}}});
	social.SetMessages({{}});
	social.SetLeaderboard("Casual", {7, {{"a", "Hana", "a", 900, 1}}});
	social.StartForPlayer("1");
	EXPECT_EQ(Log::TakeErrors().size(), 1u);
	EXPECT_EQ(social.friendProfiles().size(), 1u);
	social.StartForPlayer("2");
	EXPECT_TRUE(social.friendProfiles().empty() && social.messages().empty());
	EXPECT_EQ(social.messagesLastUpdateTime(), 0);
	EXPECT_FALSE(social.LevelLeaderBoardForKeyAndLevel("Casual", 7));
}
