// Damaged texts of every kind: the game must open them or say why not, and be sound afterwards. VORLIK_FUZZ sets how
// many (150 of each otherwise).

#include <gtest/gtest.h>

#include "core/Config.h"
#include "core/FileUtils.h"
#include "core/Keys.h"
#include "data/UserDailyChallengeData.h"
#include "data/UserDataIO.h"
#include "data/UserLevelData.h"
#include "data/UserSessionData.h"
#include "engine/base/Random.h"
#include "level/LevelXml.h"
#include "support/GameFixture.h"

namespace {

// atoi turns a text that is no number into 0. The loops then run no round, and ExpectReadOrRefused
// fails for want of a refusal.
int Rounds()
{
	const char *wish = getenv("VORLIK_FUZZ");
	return wish ? atoi(wish) : 150;
}

// A few small wounds: a byte, a missing or doubled piece, or an odd value where a value stood.
std::string Damage(std::string text)
{
	// Values that a reader of numbers stumbles over: negative, beyond 64 bits, empty, not a
	// number, a list with nothing in it, the largest int, a control character, and an element in
	// place of text.
	const char *const values[] = {"-1", "99999999999999999999", "", "x", "1e9", ",", "2147483647", "&#x1;", "<a/>"};
	// One to four wounds, as the upper end of Range is left out. A text worn down to two
	// characters is left alone, so that there is a position to pick.
	for(int wounds = Random::Range(1, 5); wounds > 0 && text.size() > 2; --wounds) {
		const int size = int(text.size());
		const int at = Random::Range(0, size), length = Random::Range(1, 40);
		switch(Random::Range(0, 5)) {
		case 0:
			text[at] = char(Random::Range(0, 256));
			break;
		case 1:
			text.erase(at, length);
			break;
		case 2:
			text.insert(at, text.substr(Random::Range(0, size), length));
			break;
		// Takes two of the five numbers, so odd values come twice as often as each other wound.
		default:
			// In <hp>76</hp> with at 0, from is 3 and to is 6, so the two characters from 4 on are
			// replaced. If no > follows, from is npos and the second search finds nothing either,
			// so one check covers both.
			const size_t from = text.find('>', at), to = text.find('<', from);
			if(to != std::string::npos)
				text.replace(from + 1, to - from - 1, values[Random::Range(0, int(std::size(values)))]);
		}
	}
	return text;
}

struct Damaged : testing::Test {
	// Seeding for each test gives it the same damage whichever tests ran before it.
	Damaged() { Random::Seed(7); }
	GameFixture game;

	// The shipped file in plain text.
	static std::string Shipped(const char *name)
	{
		return *FileUtils::LoadEncryptedResources(std::string("Data/") + name, Keys::GameData());
	}
	// Sends damaged copies of a shipped file through Parse and read. A FormatError is a proper
	// refusal if it has a message; another exception leaves the loop and fails the test. A round
	// in which Parse returns nothing counts as neither read nor refused.
	template<class Read>
	static void ExpectReadOrRefused(const char *name, Read read)
	{
		const std::string text = Shipped(name);
		int refused = 0;
		for(int round = 0; round < Rounds(); ++round)
			try {
				if(auto document = LevelXml::Parse(Damage(text)))
					read(*document);
			} catch(const FormatError &error) {
				EXPECT_STRNE(error.what(), "");
				++refused;
			}
		// Without a single refusal the damage would have missed what the reader checks, and the
		// test would prove little.
		EXPECT_GT(refused, 0);
	}
};

}

TEST_F(Damaged, SavedGame)
{
	// The save gets something of many kinds, from progress and fails to rewards, an offer and a
	// booster, so that the wounds fall on many different readers.
	game.data->LevelComplete("Main", LevelMode::Casual, 12, 9000, 3, 300);
	game.data->LevelFail("Main", LevelMode::Ninja, 2);
	game.User().CollectReward("chest_Casual_10", true, false);
	game.User().AddTimedRewardStatus("gift_Casual_15", TimedRewardStatus::Running, game.now, false);
	game.User().AddSpecialOfferStatus({"StarterPack", 1, 60, 0, SpecialOfferStatus::NotSetted, false}, false);
	game.User().SetVGood("EnergyRefill", 1, false);
	game.backEnd->BoosterUsed("Bomb", 1);
	GameFixture::FlushFiles();
	const std::string text = *UserDataIO::LoadFile("UserData_guest");

	for(int round = 0; round < Rounds(); ++round) {
		// Without this a copy from an earlier round could stand in for the damaged text, which
		// would then go untested.
		std::filesystem::remove(game.folder / "UserData_guest.previous");
		ASSERT_TRUE(UserDataIO::SaveFile(Damage(text), "UserData_guest"));
		int soft = 0, finished = 0;
		// The first start makes what it can of the damaged text and saves it; the second must read
		// the same coins and level from that save. A repair that is not stable shows up here.
		for(int start = 0; start < 2; ++start) {
			UserData user("guest", *game.data, *game.timer);
			user.InitSettings(game.data->inGameItemSettings(), true);
			EXPECT_GE(user.softCoin(), 0);
			EXPECT_GE(user.energyItem()->count(), 0);
			// A mode has a name just when it is a known one, so this catches a damaged number that
			// became a mode.
			EXPECT_FALSE(NameOf(user.currentLevelMode()).empty());
			if(start > 0) {
				EXPECT_EQ(user.softCoin(), soft);
				EXPECT_EQ(user.LastFinishedLevel("Casual"), finished);
			}
			user.SetLastSeenLevelCount("Main", LevelMode::Casual, 2, false);
			// Noted after the last change and before Save, as these are the values the next start
			// has to find.
			soft = user.softCoin();
			finished = user.LastFinishedLevel("Casual");
			user.Save();
			GameFixture::FlushFiles();
		}
	}
}

TEST_F(Damaged, FilesBesideIt)
{
	const std::string challenge =
		"<DCs><cur><id>4</id><exp>1700000000</exp><lvls>1,2,3</lvls><played>1,0</played></cur>"
		"<ml><s0>1,4</s0></ml><cdc><C_1/></cdc></DCs>";
	const std::string sessions =
		"<SessionData><SessionStats><s><id>0_1</id><st>1</st><uvg>Bomb,2</uvg></s></SessionStats>"
		"<LevelDiffs><Casual><lsn>Main</lsn><lm>0</lm><spd>1</spd></Casual></LevelDiffs>"
		"</SessionData>";
	const std::string levels =
		"<LevelData><LevelStats><Casual><lvl><pc>1</pc><dcbf>2</dcbf><iap>a.b,2</iap></lvl></Casual>"
		"</LevelStats></LevelData>";
	for(int round = 0; round < Rounds(); ++round) {
		UserDataIO::SaveFile(Damage(challenge), "UserDCData_x");
		UserDataIO::SaveFile(Damage(sessions), "UserSessionData_x");
		UserDataIO::SaveFile(Damage(levels), "UserLevelData_x");
		UserDailyChallengeData dailyData("x");
		// Opening is not enough: the objects made from damaged files must also take changes and
		// write themselves again.
		dailyData.MarkLevelAsUsed(0, 9, true);
		dailyData.SetHasCurrentDCPlayed(LevelMode::Ninja, true, true);
		UserSessionData sessionData("x");
		sessionData.SetSessionLength(sessionData.CreateNewSession(false).id, 5, true);
		UserLevelData levelData("x");
		levelData.SetLevelPlayCount("Main", LevelMode::Casual, 2, 3, true);
		// Whatever the damaged file said about levels, a value set now must be the one read back.
		EXPECT_EQ(levelData.GetLevelStats("Main", LevelMode::Casual, 2).playCount, 3);
		GameFixture::FlushFiles();
	}
}

TEST_F(Damaged, Settings)
{
	// A new GameSettings for each round, so that nothing read from an earlier text hides what is
	// missing in this one.
	ExpectReadOrRefused("GameSettings", [](pugi::xml_document &document) { GameSettings().Read(document); });
}

TEST_F(Damaged, Levels)
{
	ExpectReadOrRefused("LevelData", [this](pugi::xml_document &document) {
		LevelContent content(document, Config::totalLevel);
		// Levels name things that the settings define. Resolving them against the running game's
		// settings tests damaged names too, not just the form of the text.
		game.data->gameSettings()->references.Resolve(content.levels);
	});
}

TEST_F(Damaged, Blobs)
{
	// The game is stopped first, so that the file read next is complete and has no running game
	// behind it.
	game.Stop();
	const std::string good = Files::Read(game.folder / "UserData_guest").content;
	for(int round = 0; round < Rounds(); ++round) {
		// Here the wounds go into the file as stored, not into its plain text, so opening the blob
		// is what gets tested.
		const std::string blob = Damage(good);
		AtomicFile::Replace(game.folder / "UserData_x", blob);
		const auto text = UserDataIO::LoadFile("UserData_x");
		// Either the text opens and its file stays, or it does not and the file is gone. A file
		// left behind without a text would fail the same way at the next start.
		EXPECT_EQ(FileUtils::IsFileExists("UserData_x"), text.has_value());
	}
}
