/*
 * Checks what the player sees of friends: the list to choose from, their pictures, messages and
 * the strip of scores. Profiles, scores and the outcome of sending are put into SocialManager and
 * GSEventManager by hand, in place of answers from the network. Seconds then lets the popups react
 * before the tests look at the scene.
 */
#include "engine/render/ImageFile.h"
#include "services/SocialManager.h"
#include "ui/PlayerAvatar.h"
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
	// From here the list takes no presses until an answer comes. A failure frees it, so the next
	// SelectNone works; a success closes it.
	Press(list, "Send");
	Press(list, "SelectNone"); // too late
	EXPECT_EQ(checked(), 2);
	GSEventManager::MessageSendFail();
	Press(list, "SelectNone");
	EXPECT_EQ(checked(), 0);
	GSEventManager::MessageSendSuccess();
	Seconds(.7f);
	EXPECT_THAT(Names(), IsEmpty());
	// The manager is reached through a shared instance, so the friends are taken out again.
	SocialManager::Instance().SetFriendProfiles({});
}

TEST_F(FriendsTest, TheirPicturesAreRenewedAfterThreeDays)
{
	const auto picture = [](int side) {
		// A white square whose side tells the old picture, 10 pixels, from the new one, 20.
		return ImageFile::EncodePng({ivec2(side), PixelBytes(size_t(side * side * 4), 255)});
	};
	std::vector<std::string> asked;
	std::function<void(const std::string &)> answer;
	PlayerAvatar::DownloadFromFacebook = [&](const std::string &address, auto callback) {
		asked.push_back(address);
		answer = callback;
	};
	std::vector<Object *> avatars;
	const auto widthOf = [&](size_t avatar) {
		// Turns the shown size from units back into pixels, at 100 to the unit.
		return std::lround(avatars[avatar]->GetBelow<SpriteRenderer>()->ShownSize().x * 100.f);
	};
	const auto show = [&] {
		avatars.push_back(Template::Instantiate("Player Avatar", &controller.Owner()));
		avatars.back()->Get<PlayerAvatar>()->Init("7", 57, 57);
		return widthOf(avatars.size() - 1);
	};
	const std::filesystem::path file = PlayerAvatar::CachePath("7", 57, 57);
	AtomicFile::Replace(file, picture(10));
	const auto written = std::filesystem::last_write_time(file);
	// The limit is 72 hours. At 71 the stored picture is used and nobody is asked; at 73 it is
	// still shown at once, but a new one is requested.
	std::filesystem::last_write_time(file, written - std::chrono::hours(71));
	EXPECT_EQ(show(), 10);
	EXPECT_THAT(asked, IsEmpty());

	std::filesystem::last_write_time(file, written - std::chrono::hours(73));
	EXPECT_EQ(show(), 10);
	EXPECT_EQ(show(), 10);
	EXPECT_THAT(asked, testing::Each("/7/picture?g&width=57&height=57&redirect=false"));
	avatars[2]->Get<PlayerAvatar>()->Clear();
	const auto nobody = widthOf(2);
	// This is the callback of avatar 2, the last to ask, which has been cleared since. Bytes that
	// are no picture change nothing, and the good picture must not appear on it either. It is
	// stored all the same, so the next avatar shows 20 without a third request.
	answer("no picture");
	answer(picture(20));
	EXPECT_EQ(widthOf(2), nobody);
	EXPECT_EQ(show(), 20);
	EXPECT_EQ(asked.size(), 2u);
	// The hook refers to local variables of this test and must not outlive them.
	PlayerAvatar::DownloadFromFacebook = nullptr;
}

TEST_F(FriendsTest, EveryKindOfMessageHasItsTexts)
{
	using enum VWMessages::MessageType;
	for(const auto type : {LifeRequest, LifeSent, RoadBlockRequest, RoadBlockSent, AppInvite}) {
		VWMessages::Message message;
		message.type = type;
		// A slash would give away a bare term, such as SETTINGS/MUSIC_1, in place of its text.
		for(const std::string &text : {message.PromptTitle(), message.MessageText()})
			EXPECT_TRUE(!text.empty() && text.find('/') == text.npos) << text;
	}
	EXPECT_EQ(VWMessages::Message().MessageText(), "");
}

TEST_F(FriendsTest, TheStripShowsTheScoresOfItsLevelAlone)
{
	Object &strip = *Template::Instantiate("Leaderboard", &controller.Owner());
	strip.Get<LeaderboardPopup>()->Init("Main", LevelMode::Casual, 7);
	const auto rows = [&strip] { return strip.GetAllBelow<LeaderboardItem>().size(); };
	SocialManager &social = SocialManager::Instance();
	// Scores of level 8, while the strip stands for level 7: no row may appear.
	social.SetLeaderboard("Casual", {8, {{"a", "Hana", "a", 900, 1}}});
	EXPECT_EQ(rows(), 0u);
	social.SetLeaderboard("Casual", {7, {{"a", "Hana", "a", 900, 1}, {"b", "Ling", "b", 800, 2}}});
	EXPECT_EQ(rows(), 2u);
	// Without any scores it goes.
	const Ref<Object> left = strip;
	social.SetLeaderboard("Casual", {7, {}});
	// After this only left may be asked, since strip is a plain reference to an object that is
	// gone.
	Seconds(1.f);
	EXPECT_FALSE(left);
}

TEST_F(FriendsTest, TheStripGoesWhenItsScoresDoNotCome)
{
	const Ref<Object> strip = Template::Instantiate("Leaderboard", &controller.Owner());
	strip->Get<LeaderboardPopup>()->Init("Main", LevelMode::Casual, 7);
	strip->Get<LeaderboardPopup>()->ShowLoader();
	const Object &star = *strip->Find("loader/star");
	Seconds(.5f);
	EXPECT_EQ(star.Scale().x, 1.f);
	// A failure for another level must not touch this strip. The one for level 7 first shrinks the
	// star to nothing, then removes the strip within a second.
	GSEventManager::LeaderboardUpdateFailed("Casual", 8);
	Seconds(1.f);
	// The test has to stop here if the strip is gone, because star lies inside it.
	ASSERT_TRUE(strip);
	GSEventManager::LeaderboardUpdateFailed("Casual", 7);
	Seconds(.3f);
	EXPECT_EQ(star.Scale().x, 0.f);
	Seconds(.7f);
	EXPECT_FALSE(strip);
}

TEST_F(FriendsTest, BelongToOnePlayer)
{
	SocialManager &social = SocialManager::Instance();
	social.StartForPlayer("1");
	social.SetFriendProfiles({{"a", "a", "Hana", false, {}}});
	social.SetMessages({{}});
	social.SetLeaderboard("Casual", {7, {{"a", "Hana", "a", 900, 1}}});
	// Starting again for the same player logs one error and keeps the data; a different id empties
	// it.
	social.StartForPlayer("1");
	EXPECT_EQ(Log::TakeErrors().size(), 1u);
	EXPECT_EQ(social.friendProfiles().size(), 1u);
	EXPECT_EQ(social.profilesByGSId().at("a").displayName, "Hana");
	social.StartForPlayer("2");
	EXPECT_TRUE(social.friendProfiles().empty() && social.messages().empty());
	EXPECT_TRUE(social.profilesByGSId().empty() && social.profilesByFacebookId().empty());
	EXPECT_EQ(social.messagesLastUpdateTime(), 0);
	EXPECT_FALSE(social.LevelLeaderBoardForKeyAndLevel("Casual", 7));
}
