/*
 * Plays the life of a special event from the server's announcement to its end, with a false
 * network that holds back its answer until the test calls it. The server's data make the event
 * known, the loaded URLs start a download, and only the finished bundle makes the event active and
 * brings its levels. The same game is then started again with an empty and with a filled cache.
 */
#include <gmock/gmock.h>

#include "core/Crypto.h"
#include "core/EventManager.h"
#include "core/FileUtils.h"
#include "core/Keys.h"
#include "services/GSEventManager.h"
#include "services/ServerData.h"
#include "support/GameFixture.h"

namespace {

// The event's levels are those of the main map.
struct Bundle : EventBundle {
	// Only "MapPoints" gets the small map of one point; any other name gets the level data of the
	// main game. Both are enciphered with the key of the game data, as the game expects to
	// decipher them.
	std::optional<std::string> LoadText(const std::string &assetName) override
	{
		const std::string map = "<map><point><type>0</type><level>1</level><pos>1,2</pos></point></map>";
		return Crypto::Encrypt(
			assetName == "MapPoints" ? map : *FileUtils::LoadEncryptedResources("Data/LevelData", Keys::GameData()),
			Keys::GameData());
	}
	void Unload() override {}
};

// Answers when the test wants it.
struct Network : Downloads {
	void DownloadFile(const std::string &, const std::string &, FileDone, FileDone) override {}
	bool IsAssetBundleCached(const std::string &, int version) override { return version == cachedVersion; }
	void DownloadAssetBundle(const std::string &url, int version, BundleDone onSuccess, BundleDone) override
	{
		// Copies the address, the version and the callback, because the arguments are gone by the
		// time the test calls the answer.
		answer = [=] { onSuccess(url, version); };
	}
	std::shared_ptr<EventBundle> GetAssetBundle(const std::string &, int) override
	{
		return std::make_shared<Bundle>();
	}

	int cachedVersion = 0;
	std::function<void()> answer;
};

}

TEST(SpecialEvents, ComeWithTheirOwnLevels)
{
	GameFixture game;
	Network network;
	// The timer must exist before the data, which are built upon it and the network.
	const auto start = [&] {
		game.Stop();
		game.timer.emplace();
		game.data.emplace(*game.timer, &network);
	};
	start();
	int changes = 0;
	const auto subscription = EventManager::OnSpecialEventsChanged.Subscribe([&] { ++changes; });

	ServerData server;
	server.playerId = "guest";
	server.specialEvents.emplace();
	(*server.specialEvents)["a"] = {"Harvest", game.now - 10, game.now + 1000, 3, "", 0, 0};
	(*server.specialEvents)["b"] = {"Casual Days", {}, {}, 1, "", 0, 0};
	game.User().IngestServerData(server);
	EXPECT_EQ(changes, 1);
	// "Casual Days" has neither start nor end and is not taken in; "Harvest" began 10 seconds ago
	// and is.
	ASSERT_EQ(game.data->specialEvents().size(), 1u);
	EXPECT_FALSE(game.data->GetSpecialEvent("Harvest")->IsActive());

	GSEventManager::EventURLsLoaded(GSEventManager::AssetURLs{{"Harvest", {"Harvest", "https://example.org/h", 3}}});
	network.answer();
	EXPECT_TRUE(game.data->GetSpecialEvent("Harvest")->IsActive());
	EXPECT_GE(game.data->GetTotalLevelCount("Harvest"), 30);
	EXPECT_TRUE(game.User().IsLevelSetUnlocked("Harvest", LevelMode::Casual));

	// Lost from the cache, it comes again as soon as there is a network.
	start();
	EXPECT_FALSE(game.data->HasLevelSet("Harvest"));
	GSEventManager::HandShakeCompleted(true);
	network.answer();
	EXPECT_GE(game.data->GetTotalLevelCount("Harvest"), 30);

	// It is there again after a start, without the network.
	network.cachedVersion = 3;
	start();
	network.answer();
	EXPECT_TRUE(game.data->IsLevelModeAvailable("Harvest", LevelMode::Casual));
	EXPECT_GE(game.data->GetTotalLevelCount("Harvest"), 30);

	// The list is still there but empty, which ends the event.
	server.specialEvents->Clear();
	game.User().IngestServerData(server);
	EXPECT_FALSE(game.data->GetSpecialEvent("Harvest")->IsActive());
	// The network was declared after the game and is destroyed first, so the game has to stop
	// while it still exists.
	game.Stop();
}
