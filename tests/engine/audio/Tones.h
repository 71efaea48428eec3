#pragma once

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <string>
#include <unistd.h>

#include "engine/audio/Audio.h"
#include "engine/base/Files.h"

namespace Audio {

inline void PrintTo(const Played &sound, std::ostream *out)
{
	*out << sound.name;
}

}

// Makes steady tones the sounds of the game, for as long as this lives.
class Tones {
public:
	static constexpr int RATE = 44100;

	// Seconds by name. The volume is 1 up to ten seconds and a half above. Each second is a section.
	explicit Tones(const std::map<std::string, float> &sounds)
	{
		std::filesystem::create_directories(folder / "sound");
		std::string list;
		for(const auto &[name, seconds] : sounds) {
			const std::string command = "sox -n -r " + std::to_string(RATE) + " -c 1 '" +
										(folder / "sound" / name).string() + ".ogg' synth " + std::to_string(seconds) +
										" sine 441 vol 0.5";
			EXPECT_EQ(std::system(command.c_str()), 0);
			list += (list.empty() ? "" : ", ") + std::string(R"({"name": ")") + name +
					R"(", "section": 1, "volume": )" + (seconds > 10.f ? "0.5}" : "1}");
		}
		std::ofstream(folder / "sound/sounds.json") << R"({"sounds": [)" << list << "]}";
		Files::SetResourceFolder(folder);
	}
	~Tones()
	{
		AudioClip::UnloadAll();
		std::filesystem::remove_all(folder);
	}

	const std::filesystem::path folder =
		std::filesystem::temp_directory_path() / ("vorlik-sounds-" + std::to_string(getpid()));
};
