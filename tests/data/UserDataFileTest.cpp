// The player's files on the disk: what others can read, what is damaged, and what the disk refuses.

#include <gmock/gmock.h>

#include <fstream>
#include <sys/mount.h>
#include <sys/stat.h>

#include "core/Crypto.h"
#include "core/EventManager.h"
#include "core/FileUtils.h"
#include "core/Keys.h"
#include "data/GSAnalyticsData.h"
#include "data/UserDailyChallengeData.h"
#include "data/UserDataIO.h"
#include "data/UserLevelData.h"
#include "services/ServerData.h"
#include "support/FullDisk.h"
#include "support/GameFixture.h"

using testing::HasSubstr;
using testing::Not;
namespace fs = std::filesystem;

namespace {

// Gives the deciphered text, or an empty one if nothing could be loaded, so that a missing file
// fails the comparison that follows.
std::string GuestFile()
{
	return UserDataIO::LoadFile("UserData_guest").value_or("");
}

// Takes plain XML and lets the game's own code encipher it. Tests that need exact bytes on the
// disk use AtomicFile::Replace instead. A failed ASSERT leaves only this function, not the test
// that called it.
void WriteGuestFile(const std::string &text)
{
	ASSERT_TRUE(UserDataIO::SaveFile(text, "UserData_guest"));
}

// Counts what the game hears of saves.
struct SaveResults {
	// The counters stand before the subscriptions, since members are set up in this order and the
	// callbacks write to them. Counting begins when the object is made, so make it after the saves
	// that should not count.
	int saved = 0, failed = 0;
	Subscription onSaved = EventManager::OnUserDataSaved.Subscribe([this] { ++saved; });
	Subscription onFailed = EventManager::OnUserDataSaveFailed.Subscribe([this] { ++failed; });
};

}

TEST(SavedGame, CanBeReadAndWrittenByOthers)
{
	GameFixture game;
	game.data->SetSoftCoin(4711, true);
	// The script works on the files themselves, so the game has to be stopped before they are
	// read.
	game.Stop();
	const std::string script = "python3 '" SOURCE_DIR "/tests/data/saved_game.py' ";
	const std::string files =
		" '" + (game.folder / "key.xml").string() + "' '" + (game.folder / "UserData_guest").string() + "'";
	const std::string text = (game.folder / "text").string();
	ASSERT_EQ(std::system((script + "decipher" + files + " > '" + text + "'").c_str()), 0);
	const std::string before = Files::Read(text).content;
	EXPECT_THAT(before, HasSubstr("<SoftCoin>4711</SoftCoin>"));
	// The angle brackets keep the replacement to an element whose whole value is 4711. The exit
	// code of a pipe is that of its last command, here the script that enciphers the text into the
	// player's file.
	ASSERT_EQ(std::system(("sed 's/>4711</>1234</' '" + text + "' | " + script + "encipher" + files).c_str()), 0);
	game.Start();
	EXPECT_EQ(game.User().softCoin(), 1234);
}

// Whatever happens to the file, the game goes on from the save before, and nothing is destroyed.
TEST(SavedGame, DamagedFileGivesWayToThePreviousOne)
{
	GameFixture game;
	game.Stop();
	const auto encipher = [](const char *text) { return Crypto::Encrypt(text, Keys::UserFiles()); };
	// The damaged content and the ending of the name under which it must be found afterwards.
	struct Case {
		std::string content;
		const char *keptAs;
	};
	int coins = 0;
	// Two ways to fail at deciphering, no cipher text and an empty file, then two that decipher
	// well but hold no game: XML that breaks off, and XML with the wrong root. The second failure
	// of a kind is kept under its own name, so it does not take the place of the first.
	for(const Case &c : {Case{"half a file", "_Cyrpto_Error"}, {"", "_Cyrpto_Error_Last"},
			{encipher("<UserData><Resources>"), "_Parse_Error"}, {encipher("<DCs/>"), "_Parse_Error_Last"}}) {
		game.Start();
		// Three saves in a row. The last one, with 0 hard coins, is the file that gets damaged, so
		// the 99 expected below can only come from the save just before it. The growing number of
		// soft coins tells the rounds apart.
		game.data->SetSoftCoin(++coins, true);
		game.data->SetHardCoin(99, true);
		game.data->SetHardCoin(0, true);
		game.Stop();
		ASSERT_TRUE(AtomicFile::Replace(game.folder / "UserData_guest", c.content));
		game.Start();
		EXPECT_EQ(game.User().softCoin(), coins);
		EXPECT_EQ(game.User().hardCoin(), 99);
		EXPECT_EQ(Files::Read(game.folder / (std::string("UserData_guest") + c.keptAs)).content, c.content);
		game.Stop();
	}

	// With no version left, a new game begins.
	for(const char *name : {"UserData_guest", "UserData_guest.previous"})
		ASSERT_TRUE(AtomicFile::Replace(game.folder / name, "nothing"));
	// Neither file can be deciphered now, and the start must still succeed.
	game.Start();
	EXPECT_EQ(game.User().softCoin(), 0);
}

// One number that cannot be read, wherever it stands: the save before is better. Without that, all the rest stays.
TEST(SavedGame, GarbledNumberGivesWayToThePreviousGame)
{
	GameFixture game;
	// This and the next calls fill the file with the elements that the loop garbles: progress and
	// coins from the level, the times from the gift and the offer.
	game.data->LevelComplete("Main", LevelMode::Casual, 1, 900, 3, 50);
	game.User().AddTimedRewardStatus("gift_Casual_15", TimedRewardStatus::Running, game.now, false);
	game.User().AddSpecialOfferStatus({"StarterPack", 1, 60, 0, SpecialOfferStatus::NotSetted, false}, false);
	game.data->SetHardCoin(7, true);
	game.Stop();
	const std::string good = GuestFile();
	const fs::path file = game.folder / "UserData_guest";
	for(const std::string number : {"<stars>", "<score>", "<SoftCoin>", "<LastFinishedLevels><Casual>", "<count>",
			"<fillStartTime>", "<startTime>", "<duration>"}) {
		SCOPED_TRACE(number);
		std::string garbled = good;
		// Without this check an element that was renamed would go untested, or the insertion would
		// fail with a less helpful error.
		ASSERT_NE(good.find(number), good.npos);
		// The first byte opens a two-byte character in UTF-8 that "q" cannot complete. It goes
		// right behind the opening tag, so the stars read as these two bytes followed by 3.
		garbled.insert(good.find(number) + number.size(), "\xc3q");
		// One that is no better is only older.
		std::string older = garbled;
		// The text replaced is 11 characters long, ten for the tag and one for the 7. With 6 hard
		// coins in the older game, the 7 expected below shows which of the two was opened.
		older.replace(older.find("<HardCoin>7"), 11, "<HardCoin>6");
		// Three cases: a sound previous game, one garbled in the same place, and none at all. Only
		// the first may win over the newer file.
		for(const std::string &previous : {good, older, std::string()}) {
			// An empty text stands for no previous file, so the one from the round before has to
			// go first.
			fs::remove(Files::PreviousOf(file));
			if(!previous.empty()) {
				ASSERT_TRUE(AtomicFile::Replace(Files::PreviousOf(file), Crypto::Encrypt(previous, Keys::UserFiles())));
			}
			WriteGuestFile(garbled);
			game.Start();
			EXPECT_EQ(game.User().hardCoin(), 7);
			if(previous == good) {
				// Only with the sound previous game do all values have to be there; in the other
				// cases the garbled one is lost.
				EXPECT_EQ(game.User().LevelProgress("Main", LevelMode::Casual, 1).stars, 3);
				EXPECT_EQ(game.User().softCoin(), 50);
			}
			game.Stop();
		}
	}
}

TEST(SavedGame, GarbledChallengeGivesWayToThePreviousOne)
{
	GameFixture game;
	game.User().dailyChallengeData().SetCurrentDCId(42, true);
	game.Stop();
	std::string text = UserDataIO::LoadFile("UserDCData_guest").value();
	const fs::path file = game.folder / "UserDCData_guest";
	// The previous file is put there by hand and still holds 42, while the current one gets "x42",
	// which is no number.
	ASSERT_TRUE(AtomicFile::Replace(Files::PreviousOf(file), Crypto::Encrypt(text, Keys::UserFiles())));
	text.insert(text.find("42"), "x");
	ASSERT_TRUE(UserDataIO::SaveFile(text, "UserDCData_guest"));
	game.Start();
	EXPECT_EQ(game.User().dailyChallengeData().currentDCId(), 42);
}

// As when the program was killed while it set a damaged file aside.
TEST(SavedGame, MissingFileGivesWayToThePreviousOne)
{
	GameFixture game;
	game.data->SetSoftCoin(10, true);
	// In the first round 11 is saved over 10, and 10 comes back from the previous file. The line
	// at the end of the loop saves 11 again, so that in the second round 12 is lost and 11 comes
	// back.
	for(const int coins : {11, 12}) {
		game.data->SetSoftCoin(coins, true);
		game.Stop();
		// The preferences and the key file go too, so the previous save has to be found and
		// deciphered without them.
		for(const char *name : {"UserData_guest", "preferences.json", "key.xml"})
			fs::remove(game.folder / name);
		// Preferences are also held in memory; without this the deleted ones would still be in
		// use.
		Preferences::Reload();
		game.Start();
		EXPECT_EQ(game.User().softCoin(), coins - 1);
		// The launches are still counted on, although the preferences are gone: this is not taken
		// for a first start.
		EXPECT_GT(game.data->gameLaunchCount(), 1);
		game.data->SetSoftCoin(coins, true);
	}
}

TEST(SavedGame, OutlivesTheFolderItWasIn)
{
	GameFixture game;
	// Empties the folder under the running game, the key file included. The next save has to leave
	// behind everything needed to read it.
	for(const fs::path &entry : fs::directory_iterator(Files::DataFolder()))
		fs::remove_all(entry);
	game.data->SetSoftCoin(10, true);
	GameFixture::FlushFiles();
	const fs::path folder = Files::DataFolder();
	// The key in memory counts for one folder only.
	Files::SetDataFolder(folder / "elsewhere");
	// Asking for the key in another folder drops the one in memory. The reading below then depends
	// on the key that lies beside the saved game.
	Keys::UserFiles();
	Files::SetDataFolder(folder);
	EXPECT_THAT(GuestFile(), HasSubstr("<SoftCoin>10</SoftCoin>"));
}

TEST(SavedGame, UnreadableFileStopsTheStart)
{
	GameFixture game;
	game.Stop();
	fs::remove(game.folder / "UserData_guest");
	// A folder in place of the file exists but cannot be read. That differs from a missing file:
	// to begin a new game here could cost the player his old one, so the start has to throw.
	fs::create_directory(game.folder / "UserData_guest");
	EXPECT_THROW(game.data.emplace(game.timer.emplace()), FileError);
	EXPECT_TRUE(fs::is_directory(game.folder / "UserData_guest"));
	// The data were never built, but the timer was, and it has to be taken down by itself.
	game.timer.reset();
}

// A new player begins a game of his own. The guest, or whoever played before, finds his as he left it.
TEST(SavedGame, PlayersComeAndGo)
{
	GameFixture game;
	game.data->SetSoftCoin(10, true);
	// The server's data carry nothing but the id, so any coins found after the switch come from
	// that player's own file.
	const auto switchTo = [&game](const std::string &id) {
		ServerData server;
		server.playerId = id;
		game.data->SwitchPlayer(id, server);
		game.Restart();
		EXPECT_EQ(game.data->currentPlayerId(), id);
	};
	switchTo("A");
	EXPECT_EQ(game.User().softCoin(), 0);
	game.data->SetSoftCoin(20, true);
	switchTo("guest");
	EXPECT_EQ(game.User().softCoin(), 10);
	switchTo("A");
	EXPECT_EQ(game.User().softCoin(), 20);
}

// A program may hold what later versions write, and what nobody should have written.
TEST(SavedGame, OpensWhateverItHolds)
{
	GameFixture game;
	game.Stop();
	// With a previous save at hand the unreadable numbers below would make the game fall back on
	// it. Here it has to open this very file.
	fs::remove(game.folder / "UserData_guest.previous");
	// Mixes unknown elements with values out of range or unreadable. As the checks show, "many"
	// coins, a count of -3 and a last level of -1 all become 0, and mode 9 becomes Casual, while
	// the sound values beside them, 7 hard coins and level 4, are kept.
	WriteGuestFile("<UserData><Player><PlayerId>../guest</PlayerId><LastPlayedVersion>new</LastPlayedVersion></Player>"
				   "<Resources><HardCoin>7</HardCoin><SoftCoin>many</SoftCoin><Gems>3</Gems></Resources>"
				   "<InGameItems><Item><count>1</count></Item><Item key='Bomb'><count>-3</count></Item></InGameItems>"
				   "<LevelsStatus><CurrentLevelMode>9</CurrentLevelMode><LastFinishedLevels><Casual>x</Casual>"
				   "<Ninja>4</Ninja><Harvest>-1</Harvest></LastFinishedLevels></LevelsStatus><Future "
				   "a='1'><b/></Future></UserData>");
	game.Start();
	EXPECT_EQ(game.User().hardCoin(), 7);
	EXPECT_EQ(game.User().softCoin(), 0);
	EXPECT_EQ(game.data->GetInGameItem("Bomb")->count(), 0);
	EXPECT_EQ(game.User().currentLevelMode(), LevelMode::Casual);
	EXPECT_EQ(game.User().LastFinishedLevel("Main", LevelMode::Ninja), 4);
	EXPECT_EQ(game.User().LastFinishedLevel("Harvest"), 0);
	game.data->SetSoftCoin(5, true);
	game.Stop();
	// What the game does not know passes through loading and saving. The quotes change from single
	// to double because the XML is written anew, so compare the content and not the original text.
	EXPECT_THAT(GuestFile(), HasSubstr("<Future a=\"1\"><b/></Future>"));
	EXPECT_THAT(GuestFile(), HasSubstr("<Gems>3</Gems>"));
	EXPECT_THAT(GuestFile(), HasSubstr("<SoftCoin>5</SoftCoin>"));
}

// Names from outside become names of elements; one that is none would make the game unreadable.
TEST(SavedGame, RefusesNamesThatWouldBreakIt)
{
	GameFixture game;
	// Neither a blank nor "<" may stand in the name of an XML element. The cases below add a name
	// that begins with a digit and an empty one.
	const char *const bad = "a b<";
	EXPECT_FALSE(game.User().SetVGood(bad, 1, true));
	EXPECT_FALSE(game.User().CollectReward(bad, true, true));
	EXPECT_FALSE(game.User().TutorialCompleted("1st", true));
	EXPECT_FALSE(game.User().LevelSetUnlocked(bad, LevelMode::Casual, true));
	EXPECT_FALSE(game.data->RoadblockUnlocked(LevelMode::Casual, "", "PASS", true));
	// A real save and a restart show that none of the refused names has reached the file.
	game.data->SetSoftCoin(3, true);
	game.Restart();
	EXPECT_EQ(game.User().softCoin(), 3);
}

TEST(SavedGame, OldGamesAreBroughtUpToDate)
{
	GameFixture game;
	game.Stop();
	// In this old form one element holds the values of both modes, Casual first: "12,3" means
	// level 12 there and level 3 for the ninja.
	WriteGuestFile("<UserData><Player><PlayerId>guest</PlayerId><LastPlayedVersion>1.1.6</LastPlayedVersion></Player>"
				   "<PlayerStatus><IsNinjaLevelsTutorialShowed>1</IsNinjaLevelsTutorialShowed></PlayerStatus>"
				   "<LevelsStatus><LastFinishedLevels>12,3</LastFinishedLevels><IsCurrentLevelJustUnlocked>0,1"
				   "</IsCurrentLevelJustUnlocked></LevelsStatus><LevelsProgress><Casual><Level><stars>60</stars>"
				   "<score>1</score></Level></Casual></LevelsProgress></UserData>");
	// The second round opens what the first has saved, so the conversion must leave an already
	// converted game as it is.
	for(int start = 0; start < 2; ++start) {
		game.Start();
		EXPECT_EQ(game.User().LastFinishedLevel("Main", LevelMode::Casual), 12);
		EXPECT_EQ(game.User().LastFinishedLevel("Main", LevelMode::Ninja), 3);
		EXPECT_TRUE(game.User().IsCurrentLevelJustUnlocked("Main", LevelMode::Ninja));
		EXPECT_TRUE(game.User().IsLevelSetUnlocked("Main", LevelMode::Ninja));
		// The stars have long paid for the first roadblock.
		EXPECT_TRUE(game.User().IsRoadblockUnlocked(LevelMode::Casual, "R1"));
		EXPECT_EQ(game.User().lastPlayedGameVersion(), "1.8.0");
		game.Stop();
	}
}

TEST(SavedGame, GuestBecomesAKnownPlayer)
{
	GameFixture game;
	game.data->SetSoftCoin(10, true);
	game.User().levelData().SetLevelPlayCount("Main", LevelMode::Casual, 3, 8, true);
	GameFixture::FlushFiles();
	// A file of this name is in the way when the guest becomes A; it must be set aside and not
	// overwritten.
	ASSERT_TRUE(AtomicFile::Replace(game.folder / "UserData_A", "of old"));
	ServerData server;
	// An empty id and one that leads out of the folder must not be taken on. Only the last makes
	// the guest a known player.
	for(const char *id : {"", "../A", "A"}) {
		server.playerId = id;
		game.User().IngestServerData(server);
	}
	game.Restart();
	EXPECT_EQ(game.data->currentPlayerId(), "A");
	EXPECT_EQ(game.User().softCoin(), 10);
	EXPECT_EQ(game.User().levelData().GetLevelStats("Main", LevelMode::Casual, 3).playCount, 8);
	EXPECT_FALSE(FileUtils::IsFileExists("UserData_guest")) << "a deleted file came back";
	EXPECT_EQ(Files::Read(game.folder / "UserData_A_Replaced").content, "of old");

	// News for somebody else are none.
	server.playerId = "B";
	// The coins are meant for B while A is playing, so they must not arrive.
	server.hardCoins = 99;
	game.User().IngestServerData(server);
	EXPECT_EQ(game.User().hardCoin(), 0);
}

TEST(SavedGame, GuestStaysWhenHisNewIdCannotBeNoted)
{
	GameFixture game;
	game.data->SetSoftCoin(10, true);
	GameFixture::FlushFiles();
	fs::remove(game.folder / "preferences.json");
	// A folder of that name keeps the preferences from being written, even for root, whom file
	// permissions would not stop.
	fs::create_directory(game.folder / "preferences.json");
	ServerData server;
	server.playerId = "A";
	game.User().IngestServerData(server);
	game.Stop();
	// Clears the way for the next start. The guest must still have his file under the old name,
	// since the new id was never noted.
	fs::remove(game.folder / "preferences.json");
	Preferences::Reload();
	game.Start();
	EXPECT_EQ(game.data->currentPlayerId(), "guest");
	EXPECT_EQ(game.User().softCoin(), 10);
}

TEST(SavedGame, FullDiskLeavesTheOldFile)
{
	GameFixture game;
	game.data->SetSoftCoin(10, true);
	GameFixture::FlushFiles();
	// Made only after the first save is on the disk, so that one is not counted.
	const SaveResults results;
	{
		const FullDisk disk;
		game.data->SetSoftCoin(11, true);
		// A second kind of data is changed on the full disk as well, and it too has to be there
		// after the restart.
		game.User().gsAnalyticsData().SaveString("a", "b", true);
		GameFixture::FlushFiles();
	}
	// Two things could not be written, but the game hears of one failure.
	EXPECT_EQ(results.failed, 1);
	EXPECT_THAT(GuestFile(), HasSubstr("<SoftCoin>10</SoftCoin>"));

	// Nothing has changed since the failure, so the game must have remembered by itself that a
	// save is still due.
	game.data->userData().SaveAgainIfFailed();
	GameFixture::FlushFiles();
	EXPECT_EQ(results.saved, 1);
	game.Restart();
	EXPECT_EQ(game.User().softCoin(), 11);
	EXPECT_EQ(*game.User().gsAnalyticsData().GetString("a"), "b");
}

TEST(SavedGame, ReadOnlyFolderLeavesTheOldFile)
{
	GameFixture game;
	game.data->SetSoftCoin(10, true);
	GameFixture::FlushFiles();
	const fs::path folder = Files::DataFolder();
	// Root may write everywhere, except where the system is mounted so.
	if(geteuid() == 0 && (mount("tmpfs", folder.c_str(), "tmpfs", 0, "size=64k") != 0 ||
							 mount(nullptr, folder.c_str(), nullptr, MS_REMOUNT | MS_RDONLY, nullptr) != 0))
		GTEST_SKIP() << "cannot make a read-only folder here";
	// This is enough for an ordinary user. For root an empty file system has been mounted over the
	// folder above and then made read-only.
	chmod(folder.c_str(), 0500);
	const SaveResults results;
	game.data->SetSoftCoin(11, true);
	GameFixture::FlushFiles();
	EXPECT_EQ(results.failed, 1);
	// The mounted file system hides the real folder, so it must go before the old file can be
	// looked at.
	chmod(folder.c_str(), 0700);
	umount(folder.c_str());
	EXPECT_THAT(GuestFile(), HasSubstr("<SoftCoin>10</SoftCoin>"));
	// The coins were set while the folder was closed; this save has to bring them to the disk
	// without another change.
	game.User().Save();
	GameFixture::FlushFiles();
	EXPECT_EQ(results.saved, 1);
	EXPECT_THAT(GuestFile(), HasSubstr("<SoftCoin>11</SoftCoin>"));
}
