// The player's progress must survive the end of the program at any moment. One program plays; another one kills it and
// looks at what is left. VORLIK_KILLS sets how often (30 times otherwise).

#include <gtest/gtest.h>

#include <csignal>
#include <fcntl.h>
#include <fstream>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>

#include "core/Config.h"
#include "data/UserDataIO.h"
#include "engine/base/Random.h"
#include "services/ServerData.h"
#include "support/GameFixture.h"

extern char **environ;

namespace {

// The names of the environment variables through which the killing process tells the playing one
// its folder and first step.
constexpr const char *FOLDER = "VORLIK_CRASH_FOLDER";
constexpr const char *STEP = "VORLIK_CRASH_STEP";
constexpr int BOMB_COST = 12;

// What must always fit together, after a number of steps.
struct Progress {
	// The initial values are those of a new game, which already has two bombs.
	int hardCoins = 0;
	int bombs = 2;
	int finished = 0;
	int softCoins = 0;
	std::string player = UserData::guestPlayerName;

	static Progress Of(const DataManager &data)
	{
		return {data.userData().hardCoin(), data.GetInGameItem("Bomb")->count(),
			data.userData().LastFinishedLevel(Level::mainLevelSetName, LevelMode::Casual), data.userData().softCoin(),
			data.userData().playerId()};
	}
	// Repeats on paper what Play does to the real data. Both switches have to be changed together,
	// or the test compares different games.
	void Advance(int step)
	{
		switch(step % 4) {
		case 0:
			hardCoins += BOMB_COST;
			break;
		case 1:
			// At 99 bombs nothing is bought or paid. Below that a purchase adds 5 up to the limit,
			// so 97 becomes 99 at the full price.
			if(bombs < 99) {
				hardCoins -= BOMB_COST;
				bombs = std::min(bombs + 5, 99);
			}
			break;
		case 2:
			++finished;
			softCoins += 100;
			break;
		default:
			player = "Player7";
		}
	}
	bool operator==(const Progress &) const = default;
};

// Every fourth step is of the same kind, so the number of a step alone tells what it does, in this
// process and in the other.
void Play(DataManager &data, int step)
{
	ServerData server;
	switch(step % 4) {
	case 0:
		data.AddHardCoin(BOMB_COST, true);
		break;
	case 1:
		data.PurchaseInGameItem(*data.GetInGameItem("Bomb"), false);
		break;
	case 2:
		// Finishing the level after the last finished one moves the progress on by one each time,
		// as Advance expects.
		data.LevelComplete(Level::mainLevelSetName, LevelMode::Casual,
			data.userData().LastFinishedLevel(Level::mainLevelSetName, LevelMode::Casual) + 1, 9000, 3, 100);
		break;
	default:
		// The guest becomes a known player.
		server.playerId = "Player7";
		data.userData().IngestServerData(server);
	}
}

// Each entry is a letter and a step: b when the step begins, s when it is saved.
std::vector<std::pair<char, int>> ReadReport(const std::filesystem::path &file)
{
	std::ifstream report(file);
	std::vector<std::pair<char, int>> lines;
	char what;
	for(int step; report >> what >> step;)
		lines.emplace_back(what, step);
	return lines;
}

// A game that version 1.1.6 saved.
void WriteOldGame()
{
	UserDataIO::SaveFile(
		"<UserData><Player><PlayerId>guest</PlayerId><LastPlayedVersion>1.1.6</LastPlayedVersion>"
		"</Player><LevelsStatus><LastFinishedLevels>12,3</LastFinishedLevels></LevelsStatus></UserData>",
		"UserData_guest");
}

// Play in another process and kill that after a while: at any time from its start on, or once it has saved a step.
void PlayAndDie(const std::filesystem::path &folder, int step, bool hasToSave)
{
	// The new process gets environ, so what is set here reaches it.
	setenv(FOLDER, folder.c_str(), 1);
	setenv(STEP, std::to_string(step).c_str(), 1);
	// The player is a disabled test, so that normal runs leave it out; the filter picks it alone.
	const char *const command[] = {
		"player", "--gtest_also_run_disabled_tests", "--gtest_filter=Crash.DISABLED_Player", nullptr};
	posix_spawn_file_actions_t quiet;
	posix_spawn_file_actions_init(&quiet);
	posix_spawn_file_actions_addopen(&quiet, 1, "/dev/null", O_WRONLY, 0);
	posix_spawn_file_actions_addopen(&quiet, 2, "/dev/null", O_WRONLY, 0);
	pid_t process;
	// Starts this same program again by way of Linux's /proc.
	ASSERT_EQ(posix_spawn(&process, "/proc/self/exe", &quiet, nullptr, const_cast<char *const *>(command), environ), 0);
	posix_spawn_file_actions_destroy(&quiet);
	int status = 0;
	const auto hasSaved = [&] {
		return std::ranges::any_of(ReadReport(folder / "report"), [](const auto &line) { return line.first == 's'; });
	};
	// While waiting, waitpid gives 0 as long as the player lives. Without this check a player that
	// ended early would leave the loop running for ever.
	for(; hasToSave && !hasSaved(); std::this_thread::sleep_for(std::chrono::milliseconds(1)))
		ASSERT_EQ(waitpid(process, &status, WNOHANG), 0) << "it ended by itself";
	// The random wait lets the kill strike during loading, playing or writing.
	std::this_thread::sleep_for(std::chrono::microseconds(Random::Range(20'000, 300'000)));
	// SIGKILL cannot be caught, so the player gets no chance to save or tidy up.
	kill(process, SIGKILL);
	waitpid(process, &status, 0);
	ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "it ended by itself";
}

}

// The other process: it plays on until it is killed, and notes what it begins and what is safe.
TEST(Crash, DISABLED_Player)
{
	const char *folder = getenv(FOLDER);
	// Someone may run the disabled tests by hand. Without a folder from the killer it must not
	// play.
	if(!folder)
		GTEST_SKIP();
	Files::SetDataFolder(folder);
	Files::SetResourceFolder(BUILD_DIR "/resources");
	std::ofstream report(std::filesystem::path(folder) / "report");
	MainTimer timer;
	DataManager data(timer);
	for(int step = atoi(getenv(STEP));; ++step) {
		// Noted before the step is played, and endl hands it to the system at once, so the line
		// outlasts the kill.
		report << "b " << step << std::endl;
		Play(data, step);
		if(Random::Range(0, 2) == 0) {
			// The s may be written only after Finish. Steps without it leave writes pending for
			// the kill to interrupt.
			FileWriter::Finish();
			report << "s " << step << std::endl;
		}
		FileWriter::Update();
	}
}

TEST(Crash, KeepsEveryStepThatWasSaved)
{
	const char *wish = getenv("VORLIK_KILLS");
	const int kills = wish ? atoi(wish) : 30;
	constexpr int KILLS_A_LIFE = 10;
	Random::Seed(getpid());
	int steps = 0;
	for(int life = 0; life * KILLS_A_LIFE < kills; ++life) {
		GameFixture game;
		// The other process plays in this folder, so the game here has to be stopped while it
		// does.
		game.Stop();
		Progress progress;
		// Every second life begins with a game saved in the old format, whose first number, 12, is
		// the last level finished in Casual mode.
		if(life % 2) {
			WriteOldGame();
			progress.finished = 12;
		}
		int step = 0;
		for(int i = 0; i < KILLS_A_LIFE; ++i) {
			// Even kills may come during the start, before anything is saved. Odd ones wait for a
			// saved step, so each of them moves step on by at least one.
			PlayAndDie(Files::DataFolder(), step, i % 2);
			int safe = step, begun = step;
			// Both are one past the last step noted. After b 4, s 4, b 5 the value of safe is 5
			// and that of begun 6: step 4 must be there, step 5 may be.
			for(const auto &[what, number] : ReadReport(game.folder / "report"))
				(what == 's' ? safe : begun) = number + 1;
			std::filesystem::remove(game.folder / "report");

			// The other process has written the preferences meanwhile, so those in memory are out
			// of date.
			Preferences::Reload();
			game.Start();
			const Progress found = Progress::Of(*game.data);
			for(; step < safe; ++step)
				progress.Advance(step);
			// A step that was begun but not noted as saved may be there in full or not at all. The
			// first state that fits is taken, and the next player goes on from that step; half a
			// step fits none.
			for(; step < begun && !(found == progress); ++step)
				progress.Advance(step);
			ASSERT_EQ(found, progress) << "life " << life << ", kill " << i << ", safe " << safe << ", begun " << begun
									   << ": " << found.hardCoins << ' ' << found.bombs << ' ' << found.finished << ' '
									   << found.softCoins << ' ' << found.player;
			game.Stop();
		}
		// Five of the ten kills waited for a saved step, which makes at least five steps.
		EXPECT_GE(step, KILLS_A_LIFE / 2);
		steps += step;
	}
	std::printf("%d kills in %d steps\n", kills, steps);
}
