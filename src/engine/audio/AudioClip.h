#pragma once

#include <filesystem>
#include <future>
#include <memory>
#include <string>

#include "engine/audio/VorbisFile.h"

// A sound of the game: an effect that is held in memory, or a long one that is read while it plays. Loaded once and
// shared by all who play it.
class AudioClip {
public:
	// The sound of that name in the resources' list, or none and an error in the log.
	static std::shared_ptr<AudioClip> Load(const std::string &name);

	const std::string &Name() const { return name; }
	float Seconds() const { return seconds; }

	// How loud it is played, as the list of sounds balances it against the others.
	float Volume() const { return volume; }
	const std::filesystem::path &File() const { return file; }

	// Music and the like are read while they play.
	bool IsLong() const { return seconds > 10.f; }
	// Unpack an effect beside the game, ahead of its first use.
	void Prepare();
	// The sound device's copy of an effect.
	unsigned Buffer();
	// Forget all clips and the device's copies.
	static void UnloadAll();

private:
	std::string name;
	std::filesystem::path file;
	float seconds = 0.f;
	float volume = 1.f;
	std::future<Samples> unpacked;
	unsigned buffer = 0;
};
