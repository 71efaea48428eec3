#pragma once

#include <filesystem>
#include <memory>
#include <mutex>
#include <string>

#include "engine/audio/VorbisFile.h"

// A sound of the game: an effect that is held in memory, or a long one that is read while it plays. Shared by all who
// play it.
class AudioClip {
public:
	// The sound of that name in the resources' list, or none and an error in the log. The first call starts to unpack
	// all effects beside the game, so that none has to be waited for.
	static std::shared_ptr<AudioClip> Load(const std::string &name);
	// Forget all clips and the device's copies.
	static void UnloadAll();

	AudioClip(const std::string &name, const std::filesystem::path &file, float volume, float section);

	const std::string &Name() const { return name; }
	float Seconds();
	// How loud it is played, as the list of sounds balances it against the others.
	float Volume() const { return volume; }
	// Music can be entered every so many seconds; 0 when only its begin makes sense.
	float Section() const { return section; }
	const std::filesystem::path &File() const { return file; }

	// Music and the like are read while they play.
	bool IsLong();
	// The sound device's copy of an effect.
	unsigned Buffer();

private:
	static void LoadAll(const std::filesystem::path &folder);
	void Unpack();

	std::string name;
	std::filesystem::path file;
	float volume, section;

	// Whoever needs the sound first unpacks it: the game or the thread beside it.
	std::once_flag unpacked;
	float seconds = 0.f;
	Samples samples;
	unsigned buffer = 0;
};
