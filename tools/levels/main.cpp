// The level makers' tool. Without further arguments it works on the levels in resources/data.

#include <cstdio>
#include <cstring>

#include <spawn.h>
#include <sys/wait.h>

#include "core/Utils.h"
#include "engine/base/Files.h"
#include "level/LevelEditorFileHelper.h"
#include "level/authoring/LevelSheet.h"
#include "level/authoring/LevelSource.h"
#include "level/authoring/StageCheck.h"

extern char **environ;

namespace {

const char *const usage = R"(levels list [FILE]        what a level file holds
levels check [FILE]       what would make its stages unfair, ugly or impossible
levels convert OLD NEW    bring a level file of any age up to date
levels --sheet FILE.png   draw all stages (also FILE.svg)
)";

// A picture of the levels, made into a PNG by librsvg.
bool DrawSheet(const LevelSource &source, const std::vector<LevelData> &levels, const std::string &file)
{
	const std::string picture = LevelSheet::Draw(levels, source.References());
	if(file.ends_with(".svg"))
		return AtomicFile::Replace(file, picture);
	const std::string drawing = file + ".svg";
	if(!AtomicFile::Replace(drawing, picture))
		return false;
	const char *const command[] = {"rsvg-convert", "-o", file.c_str(), drawing.c_str(), nullptr};
	pid_t process;
	int status = 1;
	const bool isStarted =
		posix_spawnp(&process, command[0], nullptr, nullptr, const_cast<char *const *>(command), environ) == 0;
	if(isStarted)
		waitpid(process, &status, 0);
	std::remove(drawing.c_str());
	return isStarted && status == 0;
}

}

int main(int argc, char **argv)
{
	const std::vector<std::string> arguments(argv + 1, argv + argc);
	LevelSource source(SOURCE_DIR "/resources/data");
	std::vector<LevelData> levels = source.ReadLevels("Levels.xml");
	source.References().Resolve(levels);
	for(const LevelData &level : levels)
		for(const auto &stage : level.stages)
			for(const auto &p : StageCheck::FindProblems(stage))
				std::printf("%s: %s\n", level.name.c_str(), p.c_str());
	return DrawSheet(source, levels, arguments[0]) ? 0 : 1;
}
