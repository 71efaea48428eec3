// Game data that come with the game, and newer ones that are downloaded.

#include <gmock/gmock.h>

#include "core/Crypto.h"
#include "core/EventManager.h"
#include "core/FileUtils.h"
#include "core/Keys.h"
#include "data/ContentCheck.h"
#include "level/Segmentation.h"
#include "level/authoring/GameDataPack.h"
#include "services/ServerData.h"
#include "support/GameFixture.h"
#include "support/Pack.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Changes the first place where from stands. If there is none the test fails and the text comes
// back unchanged, so a pattern that no longer fits the shipped data cannot pass unnoticed.
std::string Replaced(std::string text, const std::string &from, const std::string &to)
{
	const size_t at = text.find(from);
	EXPECT_NE(at, std::string::npos) << from;
	return at == std::string::npos ? text : text.replace(at, from.size(), to);
}

// Stands in for the network: it writes down each request as "url > path" and answers when the test
// calls finish. A later request replaces the stored answer, and failures are not played.
class FakeDownloads : public Downloads {
public:
	void DownloadFile(const std::string &url, const std::string &path, FileDone onSuccess, FileDone) override
	{
		asked.push_back(url + " > " + path);
		// The callback and the path are captured by value, because finish runs after DownloadFile
		// has returned.
		finish = [onSuccess, path] { onSuccess(path); };
	}
	bool IsAssetBundleCached(const std::string &, int) override { return false; }
	void DownloadAssetBundle(const std::string &, int, BundleDone, BundleDone) override {}
	std::shared_ptr<EventBundle> GetAssetBundle(const std::string &, int) override { return nullptr; }

	std::vector<std::string> asked;
	std::function<void()> finish;
};

struct GameData : testing::Test {
	GameFixture game;

	static std::string Shipped(const std::string &name)
	{
		return *FileUtils::LoadEncryptedResources("Data/" + name, Keys::GameData());
	}
	// As if it had been downloaded in the last run.
	void Receive(const std::string &name, const std::string &waitingKey, const std::string &archive)
	{
		const std::string blob = Crypto::Encrypt(archive, Keys::GameData());
		// A failed ASSERT leaves this helper but not the test that called it.
		ASSERT_TRUE(AtomicFile::Replace(Files::DataFolder() / "Data" / (name + "_Downloaded"), blob));
		// The same state that a finished download leaves behind: the file under its _Downloaded
		// name and its version waiting in the preferences. Both must be there before the restart.
		Preferences::Set(waitingKey, 80);
		game.Restart();
		game.data->CheckAndUpdateGameData();
	}
	void ReceiveLevels(const std::string &archive)
	{
		Receive("LevelData", "WaitingToPrepairLevelDataVersion", archive);
	}
	// The version has to be above the shipped 73, and is the same 80 that Receive announces.
	std::string NewLevels() { return Replaced(Shipped("LevelData"), "<version>73</version>", "<version>80</version>"); }
};

}

TEST_F(GameData, NewerLevelsAreUsedFromThenOn)
{
	const auto running = game.data->GetLevelData("Main", 1);
	ReceiveLevels(Pack({{"LevelData.xml", NewLevels()}}));
	EXPECT_EQ(game.data->levelDataVersion(), 80);
	EXPECT_FALSE(FileUtils::IsFileExists("Data/LevelData_Downloaded"));
	// The level was fetched before the change and must stay whole, as a player may be in the
	// middle of it when newer data arrive.
	EXPECT_FALSE(running->stages.empty());
	// This start has no download waiting, so version 80 can come just from the copy that was kept.
	game.Restart();
	EXPECT_EQ(game.data->levelDataVersion(), 80);

	// A copy that no longer opens is given up.
	ASSERT_TRUE(AtomicFile::Replace(game.folder / "Data/LevelData", "damaged"));
	game.Restart();
	EXPECT_EQ(game.data->levelDataVersion(), 73);
	// The remembered version goes with the copy; otherwise the game would still count on a version
	// 80 that it no longer has.
	EXPECT_EQ(Preferences::GetInt("LastDownladedLevelDataVersion"), -1);
}

TEST_F(GameData, WhatCannotBePlayedIsNotUsed)
{
	// Four ways to fail: bytes that are no archive, an entry that points out of its folder, data
	// without levels, and a first level with a value that cannot be read.
	for(const std::string &archive : {std::string("no archive"), Pack({{"../LevelData.xml", NewLevels()}}),
			Pack({{"LevelData.xml", "<data><version>80</version></data>"}}),
			Pack({{"LevelData.xml", Replaced(NewLevels(), "<lvl>", "<lvl><sid>x</sid>")}})}) {
		ReceiveLevels(archive);
		EXPECT_EQ(game.data->levelDataVersion(), 73);
		EXPECT_GE(game.data->GetTotalLevelCount("Main"), 30);
		EXPECT_FALSE(FileUtils::IsFileExists("Data/LevelData_Downloaded"));
		// A refused download is cleared away together with its waiting version, so the next start
		// does not try it again.
		EXPECT_EQ(Preferences::GetInt("WaitingToPrepairLevelDataVersion"), -1);
	}
}

TEST_F(GameData, DamagedOnesEndTheStart)
{
	const std::filesystem::path resources = Files::ResourceFolder();
	for(const char *damaged : {"LevelData", "GameSettings", "DailyChallengeData"}) {
		// The running game must be gone before the folders are exchanged beneath it.
		game.Stop();
		const TempFolder copy;
		std::filesystem::copy(resources / "Data", copy / "Data");
		// The key is copied along, so that the start fails because of the shortened file and not
		// for want of a key.
		std::filesystem::copy(resources / "game-data-key.xml", copy / "game-data-key.xml");
		std::filesystem::resize_file(copy / "Data" / damaged, 1000);
		// The damaged copy serves as the resources for this one start; both folders are put back
		// below.
		Files::SetResourceFolder(Files::DataFolder());
		EXPECT_THROW(game.data.emplace(game.timer.emplace()), FileError) << damaged;
		// The timer was made before the data manager threw, so it exists although the start failed
		// and has to be removed by hand.
		game.timer.reset();
		Files::SetResourceFolder(resources);
		Files::SetDataFolder(game.folder / "");
		// Comes after the data folder is back, so that the preferences are read from the game's
		// own folder.
		Preferences::Reload();
	}
}

TEST_F(GameData, SegmentsChooseTheSettings)
{
	// The inner call raises the version to 80, so that the file counts as newer. The outer one
	// wraps the reward in a segment: 25 by default, 40 for players whose IAP segment is "true".
	const std::string settings =
		Replaced(Replaced(Shipped("GameSettings"), "<settings>78</settings>", "<settings>80</settings>"),
			"<levelCompleteReward>25</levelCompleteReward>",
			"<Segment type=\"IAP\"><Default><levelCompleteReward>25</levelCompleteReward></Default>"
			"<true><levelCompleteReward>40</levelCompleteReward></true></Segment>");
	Receive("GameSettings", "WaitingToPrepairGameSettingsVersion", Pack({{"GameSettings.xml", settings}}));
	const auto before = game.data->basicSettings();
	EXPECT_EQ(before->levelCompleteReward, 25);
	ServerData server;
	server.playerId = "guest";
	server.segments = NameTable<std::string>{{"IAP", "true"}};
	game.User().IngestServerData(server);
	// The new segment takes effect when the game data are checked again.
	game.data->CheckAndUpdateGameData();
	EXPECT_EQ(game.data->basicSettings()->levelCompleteReward, 40);
	// Settings already handed out keep their values; the change makes new ones instead of writing
	// into those in use.
	EXPECT_EQ(before->levelCompleteReward, 25);
	// The energy item must still have settings to point to after the exchange.
	EXPECT_EQ(game.User().energyItem()->settings()->maxAmount, 5);
}

TEST_F(GameData, OnlyNewerFilesFromSafePlacesAreFetched)
{
	FakeDownloads downloads;
	game.Stop();
	// Done by hand instead of through Start, because the data manager has to be given the fake
	// downloads. The timer comes first, as the manager is built upon it.
	game.timer.emplace();
	game.data.emplace(*game.timer, &downloads);
	int ready = 0;
	const auto subscription = EventManager::OnNewLevelDataReady.Subscribe([&] { ++ready; });
	const auto offer = [&](const char *url, int version) {
		HandShakeData data;
		data.levels = {url, version};
		game.data->IngestHandShakeData(data);
	};
	// Three offers that must not be fetched: an address without https, a version no newer than the
	// shipped 73, and no address at all.
	offer("http://example.org/levels", 80);
	offer("https://example.org/levels", 73);
	offer("", 80);
	EXPECT_THAT(downloads.asked, IsEmpty());
	offer("https://example.org/levels", 80);
	// The first download has not finished yet, so an even newer offer does not start a second one.
	offer("https://example.org/levels", 81);
	EXPECT_THAT(downloads.asked, testing::ElementsAre("https://example.org/levels > Data/LevelData_Downloaded"));
	downloads.finish();
	EXPECT_EQ(ready, 1);
	EXPECT_EQ(Preferences::GetInt("WaitingToPrepairLevelDataVersion"), 80);
	// The data manager was given a pointer to downloads, which ends with this function, while the
	// fixture lives on. It must go first.
	game.data.reset();
}

TEST_F(GameData, TooOldAVersionMustBeUpdated)
{
	HandShakeData news;
	news.minWarnVersion = "1.9.0";
	game.data->IngestHandShakeData(news);
	// A version below minWarnVersion gets advice and can go on playing. Being below
	// minForceVersion as well is what makes the update a duty.
	EXPECT_TRUE(game.data->appUpdateRecommended());
	EXPECT_FALSE(game.data->appUpdateRequried());
	news.minForceVersion = "1.8.0.1";
	game.data->IngestHandShakeData(news);
	EXPECT_TRUE(game.data->appUpdateRequried());
}

// First the game's own files must give no problem, or the cases below would prove nothing. Each
// case then breaks one place and expects a problem that contains the given words.
TEST(ContentCheck, FindsWhatWouldGoWrong)
{
	const auto files = GameDataPack::Make(SOURCE_DIR "/resources/data");
	EXPECT_THAT(ContentCheck::FindProblems(files), IsEmpty());
	struct Case {
		const char *file, *from, *to, *problem;
	};
	for(const Case &c : {
			// The pattern goes on to the next <, so that it matches the whole value 5 and not the
			// beginning of 50.
			Case{"GameSettings", "<maxAutoFillAmount>5<", "<maxAutoFillAmount>4<", "energy must refill"},
			{"GameSettings", "key=\"Bomb\"", "key=\"Bombe\"", "Bomb cannot be bought"},
			{"GameSettings", "<hp>76<", "<hp>much<", "not a number"},
			{"GameSettings", "<colorSet>2<", "<colorSet>3<", "colour of the StarterPack"},
			{"GameSettings", "<settings>78<", "<settings>79<", "version"},
			{"LevelData", "id=\"chest_Casual_10\"", "id=\"c10\"", "nobody could take"},
			{"LevelData", "id=\"R3\"", "id=\"X3\"", "no roadblock X3"},
			{"LevelData", "<softCoin>150</softCoin>", "<softCoin>150</softCoin><hardCoin>1</hardCoin>",
				"one kind of thing"},
			{"LevelData", "triggerLevel=\"27\"", "triggerLevel=\"24\"", "behind a closed barrier"},
			{"DailyChallengeData", "<dcpid>1<", "<dcpid>x<", "not a number"},
		}) {
		// A copy for each case keeps the damages from adding up.
		auto damaged = files;
		damaged[c.file] = Replaced(damaged[c.file], c.from, c.to);
		// One broken place may cause several problems, so it is enough that the expected one is
		// among them.
		EXPECT_THAT(ContentCheck::FindProblems(damaged), Contains(HasSubstr(c.problem)));
	}
}

// What the player sees and what the back end takes when nobody names a price.
TEST(Prices, AreTheSameEverywhere)
{
	GameFixture game;
	for(const auto &type : EnumValues<BoosterType>) {
		const InGameItem *item = game.data->GetInGameItem(std::string(type.name));
		if(!item || type.value == BoosterType::ExtraSword)
			continue;
		// The balance is set anew for each type, so what is missing from 100 afterwards is the
		// price of this one.
		game.data->SetHardCoin(100, false);
		game.backEnd->BuyBoosterWithHardCoins(std::string(type.name), 1, 0, nullptr, nullptr);
		// The purchase is not settled within the call; a moment has to pass before the coins are
		// counted.
		game.Pass(.2);
		EXPECT_EQ(100 - game.User().hardCoin(), item->settings()->cost.cost) << type.name;
	}
	for(const StoreCoinPack &pack : *game.data->coinPacks()) {
		// These packs give hard coins, so they are not among the things paid for with them.
		if(pack.coinType == CoinType::Hard)
			continue;
		game.data->SetHardCoin(1000, false);
		game.data->SetSoftCoin(70, false);
		game.backEnd->BuySoftCoinsWithHardCoins(0, 0, pack.id, nullptr, nullptr);
		game.Pass(.2);
		EXPECT_EQ(1000 - game.User().hardCoin(), pack.cost) << pack.id;
		// Starting from 70 and not from 0 shows that the pack is added to the balance and does not
		// replace it.
		EXPECT_EQ(game.User().softCoin(), 70 + pack.amount) << pack.id;
	}
}
