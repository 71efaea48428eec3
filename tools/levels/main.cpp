// The level makers' tool; see usage below. It reads the sources in resources/data unless a file is named.

#include <algorithm>
#include <cstdio>
#include <functional>
#include <map>
#include <ranges>

#include <spawn.h>
#include <sys/wait.h>

#include "core/Crypto.h"
#include "core/Utils.h"
#include "data/ContentCheck.h"
#include "engine/base/Files.h"
#include "level/FileVersionHelper.h"
#include "level/LevelEditorFileHelper.h"
#include "level/LevelXml.h"
#include "level/SpecialEventData.h"
#include "level/authoring/GameDataPack.h"
#include "level/authoring/LevelComposer.h"
#include "level/authoring/LevelSheet.h"
#include "level/authoring/LevelSource.h"
#include "level/authoring/StageCheck.h"
#include "level/authoring/TrialPlayer.h"

// Handed to posix_spawnp in Sheet, so that rsvg-convert runs with this program's environment.
extern char **environ;

namespace {

const char *const USAGE = R"(levels list [FILE]         what a level file or an event's map points hold
levels check [FILE]        what would make stages unfair, ugly or impossible
levels try [GAMES [FROM [TO]]]  how often a hasty player wins each level
levels compose FROM [TO]   make the campaign's levels that have a seed; "compose daily" makes those of the daily
                           challenge
levels balance FROM [TO]   set anew how much of them must remain
levels decorate            lay out their decals anew
levels convert OLD NEW     bring a level file of any age up to date
levels pack KEY FOLDER     check all game data and encipher it for the game
levels --sheet FILE.png [FROM TO]   draw all stages (also FILE.svg); --daily draws the daily challenge, --shapes
                           the outlines
)";

// SOURCE_DIR must be a string literal that the build defines, since it is joined to the text
// beside it at compile time.
const std::string SOURCES = SOURCE_DIR "/resources/data";

// The levels of a file, or of the main map's source.
std::vector<LevelData> Load(const std::string &file)
{
	// No name means the main map. A named file that cannot be loaded gives an empty list instead
	// of an error, which List and Check turn into a failed exit code.
	if(file.empty())
		return LevelSource(SOURCES).ReadMainLevels().levels;
	const auto loaded = LevelEditorFileHelper::LoadLevelsFromXML(file);
	return loaded ? loaded->levels : std::vector<LevelData>();
}

// Looks for an event's map points first and, if there are some, lists nothing else. Otherwise the
// file is read as levels, and finding none counts as failure.
bool List(const std::string &file)
{
	if(!file.empty()) {
		const auto document = LevelXml::Parse(Files::Read(file).content);
		const auto points = document ? LevelXml::FindElements(*document, "point") : std::vector<pugi::xml_node>();
		for(pugi::xml_node element : points) {
			const SpecialEventData::MapPoint point(element);
			std::printf("%-4s %s\n", point.Label().c_str(), point.Name().c_str());
		}
		if(!points.empty())
			return true;
	}
	const std::vector<LevelData> levels = Load(file);
	// Here -1 means that there is no version to print, which is also the choice for the main map's
	// source.
	if(const int version = file.empty() ? -1 : FileVersionHelper::GetLevelDataVersion(file); version != -1)
		std::printf("version %d\n", version);
	for(size_t i = 0; i < levels.size(); ++i)
		std::printf("%3zu  %-28s set %d, stages: %zu%s\n", i + 1, levels[i].name.c_str(), levels[i].setId,
			levels[i].stages.size(), levels[i].isDisabled ? ", disabled" : "");
	return !levels.empty();
}

bool Check(const std::string &file)
{
	const std::vector<LevelData> levels = Load(file);
	const auto problems = StageCheck::FindProblems(levels);
	for(const std::string &problem : problems)
		std::printf("%s\n", problem.c_str());
	// An empty list has no problems, so it is ruled out separately; otherwise a file that failed
	// to load would pass the check.
	return problems.empty() && !levels.empty();
}

// The levels count from 1 and both ends belong to the range: 3 and 5 give the indexes 2, 3 and 4.
// The first must be at least 1, which main sees to, since 0 - 1 would wrap round to a huge size_t
// and no level would be played. A last one beyond the end is cut to the number of levels.
bool Try(int games, size_t first, size_t last)
{
	const std::vector<LevelData> levels = Load("");
	std::printf(
		"level                            Casual: won, lost swords, slashes, seconds; Ninja: won, lost swords\n");
	for(size_t i = first - 1; i < std::min(levels.size(), last); ++i) {
		const auto casual = TrialPlayer::Play(levels[i].stages, LevelMode::Casual, games);
		const auto ninja = TrialPlayer::Play(levels[i].stages, LevelMode::Ninja, games);
		std::printf("%3zu %-28s %11.0f%% %9.1f %9.1f %9.1f %13.0f%% %9.1f\n", i + 1, levels[i].name.c_str(),
			100.f * casual.wins, casual.lostSwords, casual.slashes, casual.seconds, 100.f * ninja.wins,
			ninja.lostSwords);
	}
	return true;
}

bool Convert(const std::string &from, const std::string &to)
{
	const auto file = LevelEditorFileHelper::LoadLevelsFromXML(from);
	// When the old file cannot be loaded, && stops before saving, so the new one is not touched.
	return file && LevelEditorFileHelper::SaveLevelsIntoXML(to, *file, true);
}

// librsvg makes the PNG.
bool Sheet(const std::string &file, const std::string &first, const std::string &last,
	const std::function<LevelFile(LevelSource &)> &read)
{
	LevelSource source(SOURCES);
	// Empty words stand for the whole range, from 1 to INT_MAX. The function passed as read
	// decides which levels are drawn, so the same steps serve --sheet, --daily and --shapes.
	const std::string picture = LevelSheet::Draw(read(source).levels, source.References(),
		first.empty() ? 1 : Utils::ParseInt(first), last.empty() ? INT_MAX : Utils::ParseInt(last));
	if(file.ends_with(".svg"))
		return AtomicFile::Replace(file, picture);
	// The drawing lies beside the picture under a name of its own, "a.png.svg" for "a.png", and is
	// deleted once the converter has ended, even if that failed.
	const std::string drawing = file + ".svg";
	if(!AtomicFile::Replace(drawing, picture))
		return false;
	// The list must end with a null pointer. A program name without a slash is looked up in PATH.
	const char *const command[] = {"rsvg-convert", "-o", file.c_str(), drawing.c_str(), nullptr};
	pid_t process;
	// Starting from 1 makes a waitpid that fails count as failure. It becomes 0 when the converter
	// exits with 0; another exit code or a signal gives something else.
	int status = 1;
	const bool isStarted =
		posix_spawnp(&process, command[0], nullptr, nullptr, const_cast<char *const *>(command), environ) == 0;
	if(isStarted)
		waitpid(process, &status, 0);
	std::remove(drawing.c_str());
	return isStarted && status == 0;
}

// Everything is checked before anything is written: with a problem in one file, all problems are
// printed and the folder stays as it was. Writing then goes file by file, so a failure at the
// third leaves the first two replaced.
bool Pack(const std::string &keyFile, const std::string &folder)
{
	const ReadResult key = Files::Read(keyFile);
	if(!key)
		throw FormatError(keyFile + " cannot be read");
	const auto files = GameDataPack::Make(SOURCES);
	const std::vector<std::string> problems = ContentCheck::FindProblems(files);
	for(const std::string &problem : problems)
		std::fprintf(stderr, "%s\n", problem.c_str());
	if(!problems.empty())
		return false;
	for(const auto &[name, text] : files)
		if(!AtomicFile::Replace(folder + "/" + name, Crypto::Encrypt(text, key.content)))
			return false;
	return true;
}

}

int main(int argc, char **argv)
{
	// Words that were not given are empty.
	std::vector<std::string> words(argv + 1, argv + argc);
	// Makes words[0] to words[3] valid however few were typed; words beyond the fourth are
	// dropped.
	words.resize(4);
	// The functions hold references to the words and run after the lookup below, so building this
	// table reads no files and parses no numbers.
	const std::map<std::string, std::function<bool()>> commands = {
		{"list", [&] { return List(words[1]); }},
		{"check", [&] { return Check(words[1]); }},
		{"try",
			[&] {
				const auto number = [&](int place, int otherwise) {
					return words[place].empty() ? otherwise : Utils::ParseInt(words[place]);
				};
				const int first = std::max(number(2, 1), 1);
				// What is played depends on how many words there are: "try 500" takes all levels,
				// "try 500 7" just level 7, and "try 500 7 9" levels 7 to 9. Without any, it is
				// 300 games for all levels.
				return Try(number(1, 300), first, number(3, words[2].empty() ? INT_MAX : first));
			}},
		{"compose",
			[&] {
				// As an index the bool counts 0 or 1 and moves the numbers one word on: "compose
				// daily 3 5" has them in words 2 and 3, "compose 3 5" in words 1 and 2.
				const bool isDaily = words[1] == "daily";
				const int from = Utils::ParseInt(words[1 + isDaily]);
				const int to = words[2 + isDaily].empty() ? from : Utils::ParseInt(words[2 + isDaily]);
				LevelComposer composer(SOURCES);
				return isDaily ? composer.ComposeDaily(from, to) : composer.Compose(from, to);
			}},
		{"balance",
			[&] {
				const int from = Utils::ParseInt(words[1]);
				// Without TO, the range is the one level named by FROM.
				return LevelComposer(SOURCES).Balance(from, words[2].empty() ? from : Utils::ParseInt(words[2]));
			}},
		{"decorate", [] { return LevelComposer(SOURCES).Decorate(); }},
		{"convert", [&] { return Convert(words[1], words[2]); }},
		{"pack", [&] { return Pack(words[1], words[2]); }},
		{"--sheet",
			[&] { return Sheet(words[1], words[2], words[3], [](auto &source) { return source.ReadMainLevels(); }); }},
		{"--daily",
			[&] { return Sheet(words[1], words[2], words[3], [](auto &source) { return source.ReadDailyLevels(); }); }},
		{"--shapes",
			[&] { return Sheet(words[1], words[2], words[3], [](auto &source) { return source.ReadShapes(); }); }},
	};
	// A dash may begin the first word, where --sheet is a command, but no later one. So a mistyped
	// option brings up the usage instead of being taken for a file's name. With no words at all,
	// the empty first word matches no command and has the same result.
	const auto isOption = [](const std::string &word) { return word.starts_with('-'); };
	const auto command = commands.find(words[0]);
	if(command == commands.end() || std::ranges::any_of(words | std::views::drop(1), isOption)) {
		std::fputs(USAGE, stderr);
		return 1;
	}
	try {
		return command->second() ? 0 : 1;
	} catch(const std::exception &error) {
		std::fprintf(stderr, "%s\n", error.what());
		return 1;
	}
}
