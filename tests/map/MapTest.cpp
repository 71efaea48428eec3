/*
 * Drives the real scenes with script commands, then checks both the player data and the objects on
 * the map. Tests reach the map mainly by ComeFrom, which finishes a level and loads the Menu scene
 * as after a win, or by Visit, which goes through the home screen. Land then finds the map that
 * stands in the scene. The waits let animations, popups and the clock run on, so their lengths and
 * order belong to what is checked. Tests that replace the clock, the news or the store's prices
 * put them back at the end.
 */
#include "map/Map.h"

#include <gmock/gmock.h>
#include <numeric>

#include "core/Crypto.h"
#include "core/EventManager.h"
#include "core/FileUtils.h"
#include "core/Keys.h"
#include "data/UserDailyChallengeData.h"
#include "data/rewards/DailyChallengeManager.h"
#include "data/rewards/RewardManager.h"
#include "engine/audio/Audio.h"
#include "engine/render/Camera.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/World.h"
#include "map/DailyChallengeButton.h"
#include "map/LevelModeButton.h"
#include "map/MapRoadblock.h"
#include "map/MapSpecialOfferButton.h"
#include "online/SessionDataManager.h"
#include "play/PlayedGame.h"
#include "services/GSEventManager.h"
#include "services/ServerData.h"
#include "services/SocialManager.h"
#include "services/StoreBiller.h"
#include "stagecraft/SceneController.h"
#include "support/HeldAdverts.h"
#include "support/ManyLevels.h"
#include "support/Pack.h"
#include "support/WebServer.h"
#include "ui/AchievementBanner.h"
#include "ui/PlayerAvatar.h"
#include "ui/PopupTitle.h"

namespace {

class MapTest : public PlayedGame {
protected:
	MapTest() { GoHome(); }

	// Whatever the last game asked for.
	static void GoHome() { SceneController::LoadSceneWithLoader("Menu", {}); }
	// Goes home after the restart, so a test continues from what the player data kept and not from
	// the map that was open.
	void Restart()
	{
		PlayedGame::Restart();
		GoHome();
	}
	// Come back from a level that was just won. The map may open the next one's popup.
	void ComeFrom(int level, int stars, bool opensLevel = true)
	{
		Do("until scene Menu\nfinish " + std::to_string(level) + " " + std::to_string(stars));
		Do("scene Menu show=map level_to_show=" + std::to_string(level + 1) +
			" open_new_level=" + std::to_string(opensLevel) + " show_reason=PlayerCompleteLevel");
		// The Menu scene may already be the current one, so waiting for Loader first makes sure
		// that the next Menu is the newly loaded one.
		Do("until scene Loader\nuntil scene Menu\nwait 0.1");
	}
	// Come from the home screen.
	void Visit()
	{
		GoHome();
		Do("until scene Loader\nuntil scene Menu\nwait 1\npress Play\nwait 4");
	}
	// Looks the map up at each call, so it can be used again after a scene change. The result of
	// the search is not checked, so a map must be in the scene.
	static Map &Land() { return *Object::FindInScene("map")->Get<Map>(); }
	static bool Exists(const char *name) { return Object::FindInScene(name); }
};

}

TEST_F(MapTest, ARewardThatWasCutShortStillWaits)
{
	ComeFrom(10, 3);
	// The chest has opened but its reward is not collected when the game restarts. The 150 coins
	// may then be neither paid already nor lost.
	Do("until popup Collect Reward");
	Restart();
	EXPECT_EQ(Data().userData().softCoin(), 0);
	Do("until scene Menu\nwait 1\npress Play\nwait 2\npress Chest - Level 10\nuntil popup Collect Reward\nwait 0.5\n"
	   "press Collect\nwait 3");
	EXPECT_EQ(Data().userData().softCoin(), 150);
	Do("press Chest - Level 10\nwait 1");
	EXPECT_FALSE(Exists("Popup - Collect Reward")) << "it is empty";
	EXPECT_EQ(Data().userData().softCoin(), 150);
}

TEST_F(MapTest, ABoughtGateOpensTheLevelBehindIt)
{
	ComeFrom(25, 1);
	// Nine is exactly the price of the gate: the balance is 0 after the purchase.
	Data().SetHardCoin(9, true);
	Do("until popup Roadblock\nwait 0.5\npress Purchase");
	int newLevel = 0;
	// Listens only from the purchase on, so the finished levels before it cannot set newLevel.
	const auto subscription = EventManager::OnNewLevelUnlocked.Subscribe(
		[&](const std::string &, LevelMode, int level) { newLevel = level; });
	Do("wait 8");
	EXPECT_EQ(Data().userData().hardCoin(), 0);
	EXPECT_TRUE(Data().userData().IsRoadblockUnlocked(LevelMode::Casual, "R1"));
	EXPECT_EQ(newLevel, 26);
	EXPECT_FALSE(Data().userData().IsCurrentLevelJustUnlocked("Main", LevelMode::Casual)) << "it opens once";
	ASSERT_TRUE(Land().FindMapPoint(26));
	EXPECT_TRUE(Land().FindMapPoint(26)->data().isCurrent);
	Do("press Level - 26\nuntil popup Level Start");
}

TEST_F(MapTest, AGateThatStarsPaidForOpensOnce)
{
	// Three stars on 25 levels make 75, more than the 45 the gate asks for, so it is open before
	// the map appears. Its id waits in the player data until the map has shown the opening, and
	// the second restart proves that the cleared id was kept.
	ComeFrom(25, 3);
	const auto opened = [this] { return Data().userData().LastUnlockedRoadblockId("Main", LevelMode::Casual); };
	EXPECT_EQ(opened(), "R1");
	Do("wait 8");
	EXPECT_EQ(opened(), "");
	Restart();
	EXPECT_EQ(opened(), "");
}

TEST_F(MapTest, AGateOpensInItsOwnModeAlone)
{
	ComeFrom(25, 1);
	Do("until popup Roadblock\nwait 0.5\npress Close\nwait 1");
	// The label counts what is missing: 45 needed less 25 won leaves 20.
	EXPECT_EQ(Object::FindInScene("levelStarLabel")->Get<Label>()->Text(), "20") << "of 45 stars";
	// Ninja has to come first. The Casual gate on screen must ignore it and stay Current; once
	// Casual had opened the gate, the Ninja case would prove nothing.
	for(const LevelMode mode : {LevelMode::Ninja, LevelMode::Casual}) {
		Data().RoadblockUnlocked(mode, "R1", "PASS", true);
		Do("wait 4");
		EXPECT_EQ(Object::FindInScene("Roadblock - R1")->Get<MapRoadblock>()->status(),
			mode == LevelMode::Casual ? MapRoadblockStatus::Unlocked : MapRoadblockStatus::Current);
	}
}

TEST_F(MapTest, EachModeShowsItsOwnProgress)
{
	using enum LevelMode;
	std::vector<std::pair<LevelMode, int>> opened;
	const auto subscription = EventManager::OnNewLevelUnlocked.Subscribe(
		[&](const std::string &, LevelMode mode, int level) { opened.emplace_back(mode, level); });
	Do("until scene Menu\nwait 1");
	// Six Casual wins make level 7 the current one, and four Ninja wins make it level 5. The
	// differing lengths and stars reveal a value taken from the wrong mode.
	const std::map<LevelMode, std::vector<int>> stars = {{Casual, {3, 1, 2, 3, 1, 2}}, {Ninja, {1, 2, 1, 3}}};
	for(const auto &[mode, won] : stars)
		for(size_t i = 0; i < won.size(); ++i)
			Data().LevelComplete("Main", mode, int(i) + 1, 1000, won[i], 0);
	Data().userData().LevelSetUnlocked("Main", Ninja, true);
	Data().dailyChallengeManager().UnlockDailyChallege(true);
	// Completes the challenge in Casual alone, so that the button has a different status in each
	// mode.
	Data().dailyChallengeManager().DailyChallengeCompleted(Casual);
	Do("press Play\nwait 4");
	// Tells whether the badge on the Ninja tab is lit. It has to go out once that mode has been
	// visited, and stay out back in Casual.
	const auto isNinjaNew = [] {
		const Object &tab = Object::FindInScene("Tab Main Ninja")->GetAbove<LevelModeButton>()->Owner();
		return tab.GetBelow<TextBadge>()->Owner().IsActive();
	};
	EXPECT_TRUE(isNinjaNew());
	// Each mode is shown twice, so anything left over from the mode before would be seen. The map
	// starts in Casual, so the first round presses no tab.
	for(const LevelMode mode : {Casual, Ninja, Casual, Ninja}) {
		const std::string name(NameOf(mode));
		SCOPED_TRACE(name);
		if(Land().levelMode() != mode) {
			Do("press Tab Main " + name + "\nwait 5");
			EXPECT_FALSE(isNinjaNew());
		}
		EXPECT_EQ(Object::FindInScene("btnDailyChallenge")->Get<DailyChallengeButton>()->status(),
			mode == Casual ? DCStatus::Completed : DCStatus::Active);
		const std::vector<int> &won = stars.at(mode);
		const Object &tab = Object::FindInScene("Tab Main " + name)->GetAbove<LevelModeButton>()->Owner();
		// The character after the number is part of the match, so 6 is not mistaken for the start
		// of 60.
		EXPECT_THAT(tab.Find("infoLabel")->Get<Label>()->Text(), testing::StartsWith(std::to_string(won.size()) + '<'));
		for(int level = 1; level <= 8; ++level) {
			SCOPED_TRACE(level);
			const MapPointData &shown = Land().FindMapPoint(level)->data();
			EXPECT_EQ(shown.starCount, size_t(level) <= won.size() ? won[level - 1] : 0);
			// One level more than were won is active: with four Ninja wins, levels 1 to 5 are open
			// and 6 to 8 are closed.
			EXPECT_EQ(shown.isActive, size_t(level) <= won.size() + 1);
			// A single star hangs in the middle.
			const Object &point = Land().FindMapPoint(level)->Owner();
			// One star lights the middle, two leave the middle dark and light the left, three
			// light both.
			EXPECT_EQ(point.Find("left")->IsActive(), shown.starCount >= 2);
			EXPECT_EQ(point.Find("middle")->IsActive(), shown.starCount % 2 == 1);
			EXPECT_EQ(point.Find("Map Point Current") != nullptr, size_t(level) == won.size() + 1);
		}
		// The sums are 12 for Casual and 7 for Ninja.
		EXPECT_EQ(Object::FindInScene("starLabel")->Get<Label>()->Text(),
			std::to_string(std::accumulate(won.begin(), won.end(), 0)));
	}
	Visit();
	EXPECT_EQ(opened, (std::vector<std::pair<LevelMode, int>>{{Casual, 7}, {Ninja, 5}})) << "each level opens once";
	Do("press Level - 5\nuntil popup Level Start\nwait 0.5\npress Play\nuntil scene Game\nuntil playing");
	EXPECT_EQ(Level().levelMode(), Ninja);
}

TEST_F(MapTest, NinjasHaveTheirOwnChestsAndGates)
{
	// The last number of the finish command picks the mode, here Ninja. Nine hard coins pay for
	// the gate, and ExtraSlash starts at 0 so that the chest's reward can be counted.
	Do("until scene Menu\nfinish 25 1 1\nown hardCoins 9\nown ExtraSlash 0");
	UserData &user = Data().userData();
	user.LevelSetUnlocked("Main", LevelMode::Ninja, true);
	// Set before Play is pressed, so that the map opens in Ninja mode at once.
	user.SetCurrentLevelMode(LevelMode::Ninja);
	Do("press Play\nwait 6\npress Roadblock - R1\nuntil popup Roadblock\nwait 0.5\npress Purchase\nwait 8");
	EXPECT_TRUE(user.IsRoadblockUnlocked(LevelMode::Ninja, "R1"));
	Do("scene Menu show=map level_to_show=10 open_new_level=0 show_reason=PlayerQuitLevel");
	Do("until scene Loader\nuntil scene Menu\nwait 2\npress Chest - Level 10\nuntil popup Collect Reward\nwait 0.5\n"
	   "press Collect\nwait 1");
	// The Casual chest of level 10 pays 150 soft coins; the Ninja one gives an item instead.
	EXPECT_EQ(Data().GetInGameItem("ExtraSlash")->count(), 1);
}

TEST_F(MapTest, FriendsStandAtTheirLevels)
{
	Do("until scene Menu\nfinish 5 2\nwait 1\npress Play\nwait 2");
	// All six get Casual level 3 first, then two are replaced: one stands at Casual level 7, and
	// one has Ninja progress alone and does not appear on this map. That leaves four at level 3.
	std::vector<FriendProfile> friends(6);
	for(FriendProfile &profile : friends)
		profile.hcl = {{"Casual", 3}};
	friends[0].hcl = {{"Casual", 7}, {"Ninja", 2}};
	friends[1].hcl = {{"Ninja", 2}};
	SocialManager::Instance().SetFriendProfiles(friends);
	const auto count = [] { return Object::FindInScene("content")->GetAllBelow<PlayerAvatar>().size(); };
	Do("wait 0.1");
	// One in front, and three of the four who are at the same level.
	EXPECT_EQ(count(), 4u);
	SocialManager::Instance().SetFriendProfiles({});
	Do("wait 0.1");
	EXPECT_EQ(count(), 0u);
}

TEST_F(MapTest, AnEventHasItsOwnLand)
{
	// The level data and the points are encrypted with the game data key before they are packed,
	// while the picture goes in as it is.
	const auto file = [](const std::string &text) { return Crypto::Encrypt(text, Keys::GameData()); };
	WebServer server({{"/harvest",
		WebServer::Page(Pack({
			{"LevelData_New", file(*FileUtils::LoadEncryptedResources("Data/LevelData", Keys::GameData()))},
			{"MapPoints", file("<map><point><level>1</level><pos>1,2</pos></point>"
							   "<point><level>2</level><pos>-1,3</pos></point></map>")},
			{"map_piece_1", Files::Read(Files::ResourceFolder() / "art/Map/Tea Gardens 1.png").content},
		}))}});
	Do("until scene Menu\nfinish 2 3\nwait 1");
	ServerData news;
	news.playerId = Data().userData().playerId();
	news.specialEvents.emplace();
	(*news.specialEvents)["a"] = {"Harvest", {}, {}, 1, "", 0, 0};
	// The event has to be known from the server data before the address of its pack is announced.
	Data().userData().IngestServerData(news);
	GSEventManager::EventURLsLoaded(GSEventManager::AssetURLs{{"Harvest", {"Harvest", server.Url("/harvest"), 1}}});
	// The wait moves the game on, and the sleep gives the download real time. The loop gives up
	// after 3000 rounds, at least 30 seconds, and then the checks below fail instead of hanging.
	for(int i = 0; i < 3000 && !Data().GetSpecialEvent("Harvest")->IsActive(); ++i) {
		Do("wait 0.1");
		std::this_thread::sleep_for(std::chrono::milliseconds(10));
	}
	Do("press Play\nwait 6\npress Tab Harvest Casual\nwait 3");
	EXPECT_EQ(Land().levelSetName(), "Harvest");
	ASSERT_TRUE(Land().FindMapPoint(2));
	EXPECT_FALSE(Land().FindMapPoint(3));
	const vec3 way = Land().FindMapPoint(2)->Owner().WorldPosition() - Land().FindMapPoint(1)->Owner().WorldPosition();
	// From (1, 2) to (-1, 3) the way is (-2, 1). Checking the ratio of -2 leaves the scale of the
	// map open.
	EXPECT_NEAR(way.x / way.y, -2.f, .01f);
	Do("press Level - 1\nuntil popup Level Start");

	// It ends while the player is in one of its levels.
	news.specialEvents->Clear();
	// Taking in the same news again without events is what ends Harvest.
	Data().userData().IngestServerData(news);
	Do("finish 24 1");
	// A level that had just opened would be shown whatever was asked for. With the flag cleared,
	// the map has to find level 25 by itself, although level 1 of the ended event was asked for.
	Data().ClearCurrentLevelJustUnlockFlag("Main", LevelMode::Casual);
	Do("scene Menu show=map level_to_show=1 open_new_level=0 show_reason=PlayerQuitLevel\nuntil scene Loader\n"
	   "until scene Menu\nwait 1");
	EXPECT_EQ(Land().levelSetName(), "Main");
	EXPECT_TRUE(Land().FindMapPoint(25)) << "the map stands where the player is";
}

// It appears when level 11 is won, and waits at level 15 for a day.
TEST_F(MapTest, AGiftRunsFromItsFirstMomentToItsEnd)
{
	ComeFrom(11, 3);
	Do("wait 12");
	// Returns a copy of the status as it is at the call, so each check below reads it anew.
	const auto gift = [this] { return *Data().rewardManager().GetTimedRewardStatus("gift_Casual_15"); };
	const int64_t start = gift().startTime;
	EXPECT_NEAR(double(start), double(Clock::GmtSeconds()), 15.);
	EXPECT_EQ(gift().status, TimedRewardStatus::Running);
	// Leaves 20 seconds of the day. The next win and its wait of 8 seconds still fall inside it,
	// and the wait of 30 seconds passes the end.
	Script::StepDate(start + 86400 - 20);
	ComeFrom(12, 3);
	Do("wait 8");
	EXPECT_EQ(gift().status, TimedRewardStatus::Running);
	// Another win before level 15 must not start the day again.
	EXPECT_EQ(gift().startTime, start);
	Do("wait 30");
	EXPECT_EQ(gift().status, TimedRewardStatus::Expired);
	EXPECT_FALSE(Data().rewardManager().IsTimedRewardAvailableForCollect("gift_Casual_15"));
}

TEST_F(MapTest, ADragIsNoTap)
{
	Do("until scene Menu\nfinish 12 1\nwait 1\npress Play\nwait 2");
	const vec3 place = Land().FindMapPoint(12)->Owner().WorldPosition();
	const std::string x = std::to_string(place.x), y = std::to_string(place.y);
	// The finger goes down right on level 12 and moves 1.5 down within 0.1 seconds. The map has to
	// follow it, and letting go must not count as a press on the level.
	Do("down " + x + " " + y + "\nmove " + x + " " + std::to_string(place.y - 1.5f) + " 0.1\nup\nwait 2");
	EXPECT_LT(Land().FindMapPoint(12)->Owner().WorldPosition().y, place.y - 1.f);
	EXPECT_EQ(Object::FindInScene("Popup - Level Start"), nullptr);
}

TEST_F(MapTest, TheBarTellsWhatThePlayerHas)
{
	Visit();
	const auto text = [](const char *part) { return Object::FindInScene(part)->GetBelow<Label>()->Text(); };
	// Three of five lives leave room for the timer to run.
	Data().ChangeInGameItemCount(*Data().userData().energyItem(), 3, true);
	Data().SetSoftCoin(70, true);
	Data().SetHardCoin(12, true);
	Do("wait 2");
	EXPECT_EQ(text("energyCell"), "3/5");
	EXPECT_EQ(text("softCoinCell"), "70");
	EXPECT_EQ(text("hardCoinCell"), "12");
	// A life takes 30 minutes. About two seconds after the count changed the timer shows 29:58,
	// and the last digit is left out because it depends on the moment.
	EXPECT_EQ(text("energyTimer").substr(0, 4), "29:5");
	// 1800 seconds are one whole life, so 3 becomes 4.
	Script::StepDate(Clock::GmtSeconds() + 1800);
	Do("wait 2");
	EXPECT_EQ(text("energyCell"), "4/5");
}

TEST_F(MapTest, EachAchievementIsAnnouncedOnce)
{
	Visit();
	// The second is asked for while the first has had no time to be shown, so the banners have to
	// wait for each other and neither may be dropped.
	for(const Achievement achievement : {Achievement::SUPER_SLASH, Achievement::ASSASSIN})
		AchievementBanner::Show(achievement);
	int announced = 0;
	// Empties the list of played sounds, so that those of the visit are not counted.
	Audio::TakePlayed();
	Do("wait 8");
	for(const Audio::Played &sound : Audio::TakePlayed())
		announced += sound.name == "Reward Collect";
	EXPECT_EQ(announced, 2);
	EXPECT_FALSE(Exists("Achievement Banner"));
}

TEST_F(MapTest, AMapBelowAPopupStandsStill)
{
	ComeFrom(10, 3);
	Do("until popup Collect Reward\nwait 1");
	const float y = Land().FindMapPoint(10)->Owner().WorldPosition().y;
	// An upward drag that would carry the map along if the popup let it through. The height is
	// compared exactly, since not even a small movement is allowed.
	Do("down 0 -3.5\nmove 0 0 0.1\nup\nwait 1");
	EXPECT_EQ(Land().FindMapPoint(10)->Owner().WorldPosition().y, y);
}

TEST_F(MapTest, NothingHappensBehindAnAdvert)
{
	// Keeps an advert up until Close is called, so the test decides how long the map has to wait.
	HeldAdverts adverts;
	const auto showAdvert = [] { AdManager::ShowRewardedVideo(AdManager::RewardedVideoLocation::SaveMe, [](auto) {}); };
	const auto isOpen = [](int level) { return Land().FindMapPoint(level)->data().isActive; };
	const auto place = [] { return Land().FindMapPoint(6)->Owner().WorldPosition().y; };

	// It came up with the map.
	showAdvert();
	// The advert is already up when the map loads, so level 6 must not open until it is closed,
	// even after 4 seconds.
	ComeFrom(5, 3);
	Do("wait 4");
	EXPECT_FALSE(isOpen(6));
	adverts.Close();
	Do("until popup Level Start\nwait 0.5\npress Close\nwait 1");
	EXPECT_TRUE(isOpen(6));

	// News come meanwhile.
	const float before = place();
	showAdvert();
	Do("finish 8 3");
	// The levels were finished behind the map's back, so the event tells it that there is progress
	// to show.
	EventManager::UserLevelStatusChanged("Main", LevelMode::Casual, &Data().userData());
	Do("wait 4");
	EXPECT_EQ(place(), before);
	adverts.Close();
	Do("wait 4");
	// Level 9 is the current one now. The map moves up to it, which takes level 6 further down the
	// screen.
	EXPECT_LT(place(), before);
}

TEST_F(MapTest, EachScreenFitsTheWindowWheneverItChanges)
{
	const std::string map = "press Play\nwait 4\n";
	const std::string ways[] = {"wait 1", map, map + "press Store\nuntil popup Store\nwait 1",
		map + "press Settings\nuntil popup Settings\nwait 1", "press Ninja Plus\nuntil scene MapNP\nwait 4"};
	// Collects where the buttons stand, by object and button name. Those inside a Scroller are
	// left out, as their places depend on how far it is scrolled.
	const auto placesOfButtons = [] {
		Places places;
		for(const Component *component : Lifecycle::Live())
			if(const auto *button = dynamic_cast<const Button *>(component);
				button && !button->Owner().GetAbove<Scroller>())
				places[button->Owner().Name() + ' ' + button->buttonName()] = button->Owner().WorldPosition();
		return places;
	};
	for(const std::string &way : ways) {
		SCOPED_TRACE(way);
		// Starts from home each time, so the helper can reach the same screen again without
		// anything left from the last arrival.
		const auto goThere = [&] {
			GoHome();
			Do("until scene Loader\nuntil scene Menu\nwait 1\n" + way);
		};
		ExpectToFitTheWindow(goThere, placesOfButtons);
	}
}

TEST_F(MapTest, OnlyWhatIsNearExists)
{
	UseManyLevels();
	// The restart comes after the change of levels, and the count of 430 is asserted because the
	// rest means nothing with a short map.
	Restart();
	Do("until scene Menu");
	ASSERT_EQ(Data().GetTotalLevelCount("Main"), 430);
	Do("wait 1\npress Play\nwait 1");
	EXPECT_TRUE(Land().FindMapPoint(1));
	EXPECT_FALSE(Land().FindMapPoint(40));
	// The same limit holds at both ends of the map, so the number of objects does not grow with
	// the number of levels.
	EXPECT_LT(World::CountObjects(), 1500);
	ComeFrom(429, 3);
	Do("wait 12");
	EXPECT_FALSE(Land().FindMapPoint(1));
	// Stops here if the last level is not built, since the next line reads its data.
	ASSERT_TRUE(Land().FindMapPoint(430));
	EXPECT_TRUE(Land().FindMapPoint(430)->data().isActive);
	EXPECT_TRUE(Exists("Map End Cloud"));
	EXPECT_LT(World::CountObjects(), 1500);
}

TEST_F(MapTest, AWonChallengeIsPaidBeforeItIsShown)
{
	Do("until scene Menu\nfinish 17 3\nwait 1");
	DailyChallengeManager &challenge = Data().dailyChallengeManager();
	ASSERT_EQ(challenge.GetStatus(LevelMode::Casual), DCStatus::Active);
	// Parts count from 0, so 2 is the last of three, and completing it wins the whole challenge.
	challenge.SetCurrentPart(2, LevelMode::Casual);
	// Adds both sorts of coins, so the check holds whichever of them the reward contains.
	const int before = Data().userData().softCoin() + Data().userData().hardCoin();
	challenge.CurrentPartCompleted(LevelMode::Casual);
	const int paid = Data().userData().softCoin() + Data().userData().hardCoin();
	EXPECT_GT(paid, before);
	const auto shown = [] {
		int coins = 0;
		for(const char *cell : {"softCoinCell", "hardCoinCell"})
			coins += std::stoi(Object::FindInScene(cell)->GetBelow<Label>()->Text());
		return coins;
	};
	Do("press Play\nuntil popup Daily Challenge\nwait 4");
	// The coins are in the player data already, but the bar holds them back until the reward is
	// collected. Closing the game in between would therefore cost the player nothing.
	EXPECT_EQ(shown(), before) << "until he collects the reward";
	Do("press OK\nwait 4");
	EXPECT_EQ(shown(), paid);
	Do("press OK\nwait 1");
	// Collecting must not pay a second time.
	EXPECT_EQ(Data().userData().softCoin() + Data().userData().hardCoin(), paid);
	EXPECT_FALSE(Exists("Popup - Daily Challenge"));
	EXPECT_EQ(challenge.GetStatus(LevelMode::Casual), DCStatus::Completed);
}

// All parts are played with the same swords, and whoever leaves pays once.
TEST_F(MapTest, AChallengeIsOneAttempt)
{
	Do("until scene Menu\nfinish 12 3\nwait 1");
	Data().dailyChallengeManager().UnlockDailyChallege(true);
	const auto lives = [this] { return Data().userData().energyItem()->count(); };
	// Starts the next part from the challenge popup and returns the swords the player begins it
	// with.
	const auto play = [this] {
		Do("press OK\nuntil popup PreBoosters\nwait 0.5\npress Play\nuntil playing\nwait 3");
		return Level().swordCount();
	};
	Do("press Play\nwait 2\npress DailyChallenge\nuntil popup Daily Challenge\nwait 1");
	EXPECT_EQ(play(), 3);
	// Each hit costs one sword: 3 becomes 2, then 1.
	for(const int left : {2, 1}) {
		Hit();
		Do("wait 1\nuntil playing");
		EXPECT_EQ(Level().swordCount(), left);
	}
	while(Level().status() != GameStatus::LevelCompleted) {
		Do("until playing");
		WinStage();
	}
	Do("until popup Daily Challenge\nwait 4");
	// The first part ended with 1 sword, and one is given back for the second.
	EXPECT_EQ(play(), 2) << "one came back";
	// A restart begins the part with the same 2 swords. It neither brings back another one nor
	// costs a life.
	Do("back\nuntil popup Pause\nwait 0.5\npress Restart\nuntil popup PreBoosters\nwait 0.5\npress Play\n"
	   "until playing\nwait 3");
	EXPECT_EQ(Level().swordCount(), 2) << "and no more";
	EXPECT_EQ(lives(), 5);
	Do("back\nuntil popup Pause\nwait 0.5\npress End Game\nuntil popup Daily Challenge\nwait 5");
	// Leaving ends the attempt and takes the one life, 5 to 4.
	EXPECT_EQ(lives(), 4);
	// The icon is drawn in plain white while the reward can be won and is tinted once it is lost.
	const auto reward = [] {
		return Object::FindInScene("Daily Challenge Reward")->Find("iconRenderer")->Get<SpriteRenderer>()->color;
	};
	EXPECT_NE(reward(), Color(1.f)) << "it is lost";
	EXPECT_TRUE(Land().FindMapPoint(13)) << "the map stands where the player is";

	Do("press OK\nwait 1");
	EXPECT_EQ(reward(), Color(1.f)) << "it can be won again";
	EXPECT_EQ(Data().dailyChallengeManager().GetCurrentPart(LevelMode::Casual), 0);
	EXPECT_EQ(play(), 3);
	// Starting again takes no life by itself.
	EXPECT_EQ(lives(), 4);
}

TEST_F(MapTest, ANewChallengeComesAtMidnight)
{
	Do("until scene Menu\nfinish 12 3\nwait 1");
	DailyChallengeManager &challenge = Data().dailyChallengeManager();
	challenge.UnlockDailyChallege(true);
	// Four seconds before the challenge ends, so midnight passes while the popup is being opened
	// and watched.
	int64_t start = challenge.currentDCExpireTimeInSeconds() - 4;
	const int yesterday = challenge.currentDCId();
	// An attempt that began in time is still open.
	challenge.SetCurrentPart(1, LevelMode::Casual);
	Script::StepDate(start);
	Do("press Play\nwait 2\npress DailyChallenge\nuntil popup Daily Challenge\nwait 4");
	EXPECT_EQ(challenge.currentDCId(), yesterday + 1);
	EXPECT_EQ(challenge.GetCurrentPart(LevelMode::Casual), 0) << "what was won yesterday does not count";
	Do("press Close\nwait 1");

	// Nobody may begin in the last minutes.
	challenge.ClearCurrentPartData(LevelMode::Casual);
	Script::StepDate(challenge.currentDCExpireTimeInSeconds() - 3);
	// The attempt was cleared directly in the data, so the map has to be told.
	EventManager::DailyChallengeChanged();
	Do("press DailyChallenge\nuntil popup Level Mode\nwait 3\npress Ok\nwait 0.7\npress DailyChallenge\n"
	   "until popup Daily Challenge");
	EXPECT_EQ(challenge.currentDCId(), yesterday + 2);
}

// Midnight comes when he has won, while a part is ticked off, and before he tries again.
TEST_F(MapTest, AChallengeNeverMixesTwoDays)
{
	using enum LevelMode;
	Do("until scene Menu\nfinish 12 3\nwait 1");
	DailyChallengeManager &challenge = Data().dailyChallengeManager();
	challenge.UnlockDailyChallege(true);
	// A known reward makes it visible which day the popup speaks of.
	Data().userData().dailyChallengeData().SetRewardDataInXML("<reward><softCoin>123</softCoin></reward>", true);
	const auto title = [] {
		return Object::FindInScene("Popup - Daily Challenge")
			->GetBelow<PopupTitle>()
			->Owner()
			.GetBelow<Label>()
			->Text();
	};
	const auto reward = [] { return Object::FindInScene("Daily Challenge Reward")->GetBelow<Label>()->Text(); };
	const auto arrive = [this] {
		GoHome();
		Do("until scene Loader\nuntil scene Menu\nwait 1\npress Play\nuntil popup Daily Challenge");
	};
	// Reads the expiry time at each call, so it ends whichever day is current then.
	const auto endDay = [&] { Script::StepDate(challenge.currentDCExpireTimeInSeconds()); };

	challenge.SetCurrentPart(2, Casual);
	challenge.CurrentPartCompleted(Casual);
	// The challenge was won before midnight, so Tuesday's popup and its x123 have to be shown a
	// day later. The new challenge follows after they are collected.
	endDay();
	arrive();
	Do("wait 4");
	EXPECT_THAT(title(), testing::HasSubstr("Tuesday"));
	EXPECT_EQ(reward(), "x123");
	Do("press OK\nwait 4\npress OK\nwait 1");
	EXPECT_EQ(challenge.GetStatus(Casual), DCStatus::Active) << "the next one is there";

	challenge.SetCurrentPart(0, Casual);
	challenge.CurrentPartCompleted(Casual);
	arrive();
	EXPECT_THAT(title(), testing::HasSubstr("Wednesday"));
	// Midnight comes while the popup still ticks off the first part. Wednesday's progress is
	// dropped, and Thursday begins at part 0.
	endDay();
	Do("wait 5");
	EXPECT_THAT(title(), testing::HasSubstr("Thursday"));
	EXPECT_EQ(challenge.GetCurrentPart(Casual), 0);

	challenge.CurrentPartFailed(Casual);
	arrive();
	Do("wait 4");
	// The failure is already on screen when the day ends, so it stays until OK is pressed, and
	// Friday's challenge comes after it.
	endDay();
	Do("wait 2");
	EXPECT_THAT(title(), testing::HasSubstr("Thursday")) << "so he failed";
	Do("press OK\nwait 1");
	EXPECT_THAT(title(), testing::HasSubstr("Friday"));
	EXPECT_EQ(challenge.GetCurrentPart(Casual), 0);
}

TEST_F(MapTest, NinjasAreLedToTheirMap)
{
	Do("until scene Menu\nfinish 16 3\nwait 1\npress Play\nuntil popup Level Mode 20\nwait 0.5\npress Ok\nwait 3");
	// Nothing else can be touched.
	Do("back\nwait 1");
	// The back key must leave the tutorial standing; pressing the Ninja tab is what ends it.
	ASSERT_TRUE(Exists("Tutorial Ninja Mode"));
	Do("press Tab Main Ninja\nwait 4");
	EXPECT_FALSE(Exists("Tutorial Ninja Mode"));
	EXPECT_EQ(Land().levelMode(), LevelMode::Ninja);
	// The ramp of the land camera is nearly full on the Ninja map and has to be back at 0 on the
	// home screen.
	EXPECT_GT(Camera::Find("LandCamera")->rampAmount, .9f);
	Do("press Home\nwait 1");
	EXPECT_EQ(Camera::Find("LandCamera")->rampAmount, 0.f);
	// They find it again when they come back from a level, too.
	Do("scene Game level_set_name=Main level_mode=1 level=1\nwait 0.1\nuntil playing\nback\nuntil popup Pause\nwait 1\n"
	   "press End Game\nuntil popup Level Failed\nwait 2\npress Cancel\nuntil scene Menu\nwait 2");
	// The level was played in mode 1, which is Ninja, and the map has to come back in that mode.
	EXPECT_EQ(Land().levelMode(), LevelMode::Ninja);
}

TEST_F(MapTest, LateNewsAreToldOnceAndNeverAfterAnotherPopup)
{
	const auto arrive = [](int id) {
		NewsItem news;
		news.newsId = id;
		news.buttonText = "BUTTON/OK";
		SessionDataManager::Instance().SetNewsItems({news});
	};
	// The first round ends with the popup of level 3, which keeps the news away. The second opens
	// no level, so the news is told. In both, news that arrives after a popup was closed stays
	// untold.
	for(const bool opensLevel : {true, false}) {
		ComeFrom(opensLevel ? 2 : 3, 2, opensLevel);
		// The map still shows what opened.
		ASSERT_FALSE(Land().isMapReady());
		arrive(opensLevel ? 1 : 3);
		Do("wait 4");
		EXPECT_EQ(Exists("Popup - News"), !opensLevel);
		EXPECT_EQ(Exists("Popup - Level Start"), opensLevel);
		Do("press Close\nwait 1");
		// A new id, so it is not held back for having been told before.
		arrive(opensLevel ? 2 : 4);
		Do("wait 2");
		EXPECT_FALSE(Exists("Popup - News"));
	}
	SessionDataManager::Instance().SetNewsItems({});
}

TEST_F(MapTest, NewsAreToldAtOneVisit)
{
	NewsItem news;
	news.newsId = 1;
	SessionDataManager::Instance().SetNewsItems({news});
	// The same item stays set for both visits, so the second has to remember that id 1 was told.
	for(const bool isTold : {true, false}) {
		Visit();
		EXPECT_EQ(Exists("Popup - News"), isTold);
	}
	SessionDataManager::Instance().SetNewsItems({});
}

TEST_F(MapTest, OffersFollowEachOther)
{
	Do("until scene Menu\nwait 1");
	int64_t now = Clock::GmtSeconds();
	// The clock reads the local variable, so time moves only when the test changes it. It must be
	// reset before the variable is gone.
	Clock::SetGmtSource([&now] { return now; });
	Data().userData().AddSpecialOfferStatus({.id = "SpecialPack", .number = 1, .duration = 7200}, true);
	Data().userData().AddSpecialOfferStatus({.id = "StarterPack", .number = 1, .duration = 3600}, true);
	// What stands on the map, and whether it is told.
	std::vector<std::string> visits;
	for(int visit = 0; visit < 6; ++visit) {
		Visit();
		const auto &button = *Object::FindInScene("btnSpecialOffer")->Get<MapSpecialOfferButton>();
		const bool isTold = Exists("Popup - Special Offer");
		visits.push_back((button.Owner().IsActive() ? button.offerId() : "nothing") + (isTold ? " is told" : ""));
		// Adds an hour after each second visit. StarterPack runs out after the first hour and
		// SpecialPack after the second, so each offer gets two visits and is told at the first of
		// them.
		now += visit % 2 * 3600;
	}
	EXPECT_THAT(visits, testing::ElementsAre("StarterPack is told", "StarterPack", "SpecialPack is told", "SpecialPack",
							"nothing", "nothing"));
	Clock::SetGmtSource(nullptr);
}

TEST_F(MapTest, AnOfferIsToldOnceAndStaysUntilItsTimeIsOver)
{
	Do("until scene Menu\nwait 1\npress Play\nwait 2");
	int64_t now = Clock::GmtSeconds();
	Clock::SetGmtSource([&now] { return now; });
	StoreBiller::Open({.prices = {{"game.vorlik.wardens.starter.sale", {}}}, .sell = {}});
	Data().userData().AddSpecialOfferStatus({.id = "StarterPack", .number = 1, .duration = 3600}, true);
	// The offer was written straight into the player data, so the open map learns of it by this
	// event.
	EventManager::SpecialOffersChanged();
	Do("wait 2");
	EXPECT_TRUE(Exists("Popup - Special Offer"));
	// After the popup is closed, the button on the map opens it again, and closing it once more
	// must not remove the offer.
	Do("press Close\nwait 1\npress OfferPack\nwait 1\npress Close\nwait 1");
	Object &button = *Object::FindInScene("btnSpecialOffer");
	EXPECT_TRUE(button.IsActive());
	EXPECT_TRUE(button.Find("priceTag")->IsActive()) << "it is cheaper than usual";
	// Exactly the duration of 3600 seconds: the offer is over at that moment, not one second
	// later. The button is switched off but not destroyed, so the reference to it still holds.
	now += 3600;
	Do("wait 1");
	EXPECT_FALSE(button.IsActive());
	EXPECT_EQ(Data().userData().GetSpecialOfferStatus("StarterPack")->status, SpecialOfferStatus::Expired);
	Clock::SetGmtSource(nullptr);
	StoreBiller::Open({});
}
