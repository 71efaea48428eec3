#pragma once

#include <filesystem>
#include <fstream>

// What a player would hear, as a wave file, with a label in a text file beside it for each sound that began.
class SoundTrack {
public:
	// Starts the game's sound. Throws std::runtime_error when the files cannot be written.
	explicit SoundTrack(const std::filesystem::path &wave);
	~SoundTrack();

	// Add the frame that the game has just played.
	void Frame();

private:
	void WriteHeader();

	std::ofstream wave, labels;
	uint32_t frames = 0;
};
