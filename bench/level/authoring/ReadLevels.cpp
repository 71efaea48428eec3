// Reading a full game of 430 levels, beside what parsing the same text takes by itself.

#include <benchmark/benchmark.h>

#include "core/Config.h"
#include "level/LevelXml.h"
#include "level/authoring/LevelSource.h"

// The text is built by the first call and kept until the program ends, so both benchmarks read the
// same bytes and neither pays for them within its loop.
static const std::string &FullGame()
{
	static const std::string text = [] {
		LevelFile file = LevelSource(SOURCE_DIR "/resources/data").ReadLevels({"Levels.xml"});
		std::erase_if(file.levels, [](const LevelData &level) { return level.isDisabled; });
		// Copies from the front until there are enough, and goes on into the copies themselves: of
		// 100 levels, number 100 repeats number 0. At least one enabled level must be left to
		// copy.
		for(size_t i = 0; file.levels.size() < Config::totalLevel; ++i)
			file.levels.push_back(LevelData(file.levels[i]));
		return LevelEditorFileHelper::GetXMLString(file, false);
	}();
	return text;
}

static void ParseAlone(benchmark::State &state)
{
	const std::string &text = FullGame();
	for(auto _ : state) {
		pugi::xml_document document;
		benchmark::DoNotOptimize(document.load_buffer(text.data(), text.size()));
	}
	state.SetBytesProcessed(state.iterations() * text.size());
}
BENCHMARK(ParseAlone)->Unit(benchmark::kMillisecond);

static void ParseAndReadLevels(benchmark::State &state)
{
	const std::string &text = FullGame();
	// Parses afresh in each round as ParseAlone does, so the difference between the two is the
	// price of finding the elements and building the LevelData.
	for(auto _ : state) {
		pugi::xml_document document;
		document.load_buffer(text.data(), text.size());
		std::vector<LevelData> levels;
		for(pugi::xml_node element : LevelXml::FindElements(document, "lvl"))
			levels.emplace_back(element);
		benchmark::DoNotOptimize(levels);
	}
	state.SetBytesProcessed(state.iterations() * text.size());
}
BENCHMARK(ParseAndReadLevels)->Unit(benchmark::kMillisecond);
