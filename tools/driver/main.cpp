/*
 * Runs the game without a window, from a script file or standard input, and turns the outcome into
 * an exit code. main reads the options, chooses the folder for the player's files and lets Play
 * start the application, run the script and stop the application again. The folder must be set
 * before Play, and a temporary one belongs to main so that it outlasts the game. Errors that the
 * game logged are gathered afterwards and count as failure unless they are allowed.
 */
#include <csignal>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <optional>

#include "Script.h"
#include "SoundTrack.h"
#include "engine/base/Clock.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/platform/Application.h"
#include "start/StartGame.h"

namespace {

constexpr const char *USAGE = R"(Plays the game from a script, without a screen and faster than the clock.

usage: driver [--size 640x1136] [--home DIR] [--seed N] [--sound FILE.wav] [--allow-errors] [--go-on] [--renew]
              [SCRIPT]

Without SCRIPT, commands come from standard input. --home names the folder of the player's files; without it the
player is new, and forgotten afterwards. --sound writes what he would hear, and in FILE.labels.txt, for a sound editor,
when each sound began. With --go-on, a line that fails does not end the script. --renew stores what "compare" and
"note" find changed, and tells where to see old and new pictures side by side. Commands, one a line, '#' begins a
comment:
    scene NAME [KEY=VALUE ...]     change the scene; without it the game starts as for a player
    wait SECONDS                   of game time, in frames of 1/60 s
    until STATE [NAME] [SECONDS]   wait for playing, popup NAME, scene NAME, achieved NAME, level-complete, level-failed
                                  or ended
    finish LEVEL [STARS [MODE]]    as if the player had won all levels up to that one
    skip-tutorials                 as if the player had learned everything
    slash X Y X Y [SECONDS]        draw the finger over the board, in board units
    strike THING                   slash through that, wherever it is on the board: "Star Fast", "Death Ring"
    win [SECONDS]                  play the level with sensible slashes until it is won
    pass [SECONDS]                 the same until the next stage
    lose [SECONDS]                 slash at stars until the level is lost or a popup offers help
    down X Y / move X Y [SECONDS] / up      in overlay units: 0 0 is the middle, 5.68 the upper edge
    debug On|Off                   make the player a tester, with the aids of his settings on or off
    own ITEM COUNT                 boosters, hardCoins, softCoins and the like
    bonus KIND                     throw one up in the running level
    press NAME                     touch the visible button of that name
    back [SECONDS]                 hold the back key
    close                          the window
    lose-focus                     look at another window and come back
    resize WIDTHxHEIGHT            the picture, in pixels
    deliver FILE.xml               events and news, as if a back end sent them; see Delivery.h
    shot FILE.png                  what the player would see; relative names are below shots/, beside the driver
    compare FILE.png               the same, which must look like the small picture of that name beside the script
    note MOMENT                    what the game has said, played and given since the last moment, which must be as in
                                  stories/, beside the script
    state                          one line of JSON
)";

// Empty names have a meaning: a new player in a temporary folder, commands from standard input, no
// recording.
struct Options {
	ivec2 size{640, 1136};
	std::string home, script, sound;
	uint64_t seed = 1;
	bool allowErrors = false;
	bool goesOn = false;
	bool renews = false;
};

// Gives nothing for words it cannot use, upon which main prints the usage. Flags and the script's
// name take one word and go on to the next; the other options take two.
std::optional<Options> ReadOptions(int count, char **words)
{
	Options options;
	for(int i = 1; i < count; ++i) {
		const std::string word = words[i];
		// A missing value becomes an empty one, so that "--home" as the last word matches none of
		// the branches below and is refused.
		const char *value = i + 1 < count ? words[i + 1] : "";
		if(word == "--allow-errors") {
			options.allowErrors = true;
			continue;
		}
		if(word == "--go-on") {
			options.goesOn = true;
			continue;
		}
		if(word == "--renew") {
			options.renews = true;
			continue;
		}
		// The first word without a dash is the script; a second one matches no option below and is
		// refused.
		if(!word.starts_with('-') && options.script.empty()) {
			options.script = word;
			continue;
		}
		if(word == "--home" && *value)
			options.home = value;
		else if(word == "--sound" && *value)
			options.sound = value;
		else if(word == "--seed" && *value)
			options.seed = std::strtoull(value, nullptr, 10);
		else if(word == "--size")
			options.size = Script::ReadSize(value);
		else
			return std::nullopt;
		// Skips the value, which would otherwise be read as a word of its own, perhaps as the
		// script's name.
		++i;
	}
	if(options.size.x < 1 || options.size.y < 1)
		return std::nullopt;
	return options;
}

// The folder of a player who is forgotten when the program ends.
class PassingHome {
public:
	PassingHome()
	{
		// mkdtemp replaces the six X in this very string and makes the folder. If it fails, the
		// folder's name stays empty and the destructor removes nothing.
		std::string name = std::filesystem::temp_directory_path() / "vorlik-player-XXXXXX";
		if(mkdtemp(name.data()))
			folder = name;
	}
	~PassingHome()
	{
		// Writing must be finished first, or files could still appear in the folder while it is
		// being removed.
		FileWriter::Finish();
		std::error_code ignored;
		if(!folder.empty())
			std::filesystem::remove_all(folder, ignored);
	}
	std::filesystem::path folder;
};

// Standard input may yet ask for some.
bool AsksForPictures(const std::string &script)
{
	std::ifstream file(script);
	for(std::string line; std::getline(file, line);)
		if(line.starts_with("shot ") || line.starts_with("compare "))
			return true;
	return script.empty();
}

bool Play(const Options &options)
{
	// Declared before the script and so destroyed after it, because the script's onFrame refers to
	// it. Its destructor completes the wave file when Play ends, also when an exception ends it.
	std::optional<SoundTrack> soundTrack;
	if(!options.sound.empty())
		soundTrack.emplace(options.sound);
	// Seeding comes before the start of the game, so that what chance decides during the start
	// follows from the seed, too.
	Random::Seed(options.seed);
	if(options.home.empty()) // A new player is the same on every machine.
		setenv("LC_ALL", "en", true);
	Script::StepDate(options.home.empty() ? Script::Noon() : Clock::GmtSeconds());
	if(!Application::Start({.size = options.size, .window = false, .sound = false}))
		return false;
	const auto services = StartGame();
	// A board is painted when its stage begins, and only where something is drawn.
	if(AsksForPictures(options.script))
		Application::Draw();

	Script script;
	if(soundTrack)
		script.onFrame = [&] { soundTrack->Frame(); };
	script.goesOn = options.goesOn;
	script.renews = options.renews;
	std::ifstream file(options.script);
	const bool fromFile = !options.script.empty();
	if(fromFile && !file)
		std::cerr << options.script << ": " << std::strerror(errno) << std::endl;
	// A script that cannot be opened is not played, but the application is still stopped below and
	// the result is false.
	const bool done =
		(!fromFile || file) && script.Play(fromFile ? file : std::cin, fromFile ? options.script : "stdin");
	Application::Stop();
	return done;
}

}

int main(int count, char **words)
{
	const std::optional<Options> options = ReadOptions(count, words);
	if(!options) {
		std::cerr << USAGE;
		return 1;
	}
	// Whoever interrupts a script does not want to keep its player either.
	for(const int signal : {SIGINT, SIGTERM, SIGHUP})
		std::signal(signal, [](int) { Application::Quit(); });
	// Filled just when no --home is given. As a local of main it deletes its folder on return,
	// after Play has ended and the errors are printed.
	std::optional<PassingHome> passing;
	Files::SetDataFolder(options->home.empty() ? passing.emplace().folder : std::filesystem::path(options->home));

	bool done = false;
	// Catching the error here lets the stack unwind: the sound track gets its final header, and
	// main goes on to print the logged errors and remove the temporary folder.
	try {
		done = Play(*options);
	} catch(const std::runtime_error &error) {
		std::cerr << error.what() << std::endl;
	}
	const std::vector<std::string> errors = Log::TakeErrors();
	if(!errors.empty())
		std::cerr << "Errors that the game logged:" << std::endl;
	for(const std::string &error : errors)
		std::cerr << "    " << error << std::endl;
	// A script that ran to its end still gives 1 when the game logged an error, unless
	// --allow-errors is set. A script that failed gives 1 either way.
	return done && (errors.empty() || options->allowErrors) ? 0 : 1;
}
