/*
 * Keeps the clips by name and decodes each at most once. The first Load reads the list and, with a
 * running device, starts a thread that unpacks the clips; whoever needs one earlier unpacks it
 * through the same once_flag. The thread only decodes, while device buffers are made by the caller
 * of Buffer.
 */
#include "engine/audio/AudioClip.h"

#include <AL/al.h>
#include <atomic>
#include <future>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <utility>

#include "engine/audio/Audio.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

constexpr float LONGEST_EFFECT = 10.f; // seconds

// All of the list that comes with the sounds.
std::map<std::string, std::shared_ptr<AudioClip>> clips;

std::future<void> unpacking;
std::atomic<bool> isUnloading = false;

}

AudioClip::AudioClip(const std::string &name, const std::filesystem::path &file, float volume, float section)
	: name(name), file(file), volume(volume), section(section)
{
}

std::shared_ptr<AudioClip> AudioClip::Load(const std::string &name)
{
	// If the list could not be read, the map is still empty and the next call tries again.
	if(clips.empty())
		LoadAll(Files::ResourceFolder() / "sound");
	if(const auto found = clips.find(name); found != clips.end())
		return found->second;
	Log::Error("There is no sound \"" + name + "\"");
	return nullptr;
}

void AudioClip::LoadAll(const std::filesystem::path &folder)
{
	const std::filesystem::path file = folder / "sounds.json";
	try {
		const nlohmann::json list = nlohmann::json::parse(Files::Read(file).content);
		for(const nlohmann::json &sound : list.at("sounds")) {
			const std::string name = sound.at("name");
			clips[name] = std::make_shared<AudioClip>(
				name, folder / (name + ".ogg"), sound.at("volume"), sound.value("section", 0.f));
		}
	} catch(const nlohmann::json::exception &error) {
		Log::Error("Sounds: " + file.string() + ": " + error.what());
	}
	if(!Audio::IsRunning())
		return;
	isUnloading = false;
	// The thread walks the map without a lock, so the map must not change until UnloadAll has
	// waited for it.
	unpacking = std::async(std::launch::async, [] {
		for(const auto &[name, clip] : clips)
			if(!isUnloading)
				clip->Unpack();
	});
}

void AudioClip::UnloadAll()
{
	// The thread then skips the remaining clips, and the wait lasts no longer than the one it is
	// unpacking.
	isUnloading = true;
	if(unpacking.valid())
		unpacking.get();
	for(const auto &[name, clip] : clips)
		if(const unsigned buffer = std::exchange(clip->buffer, 0))
			alDeleteBuffers(1, &buffer);
	clips.clear();
}

void AudioClip::Unpack()
{
	// An error is caught inside, so it counts as done: it is logged once and not tried again. The
	// device must run before a clip is first unpacked, or its samples stay empty for good.
	std::call_once(unpacked, [this] {
		try {
			VorbisFile sound(file);
			seconds = sound.Seconds();
			if(Audio::IsRunning() && seconds <= LONGEST_EFFECT)
				samples = sound.Read(seconds);
		} catch(const std::runtime_error &error) {
			Log::Error(error.what());
		}
	});
}

float AudioClip::Seconds()
{
	Unpack();
	return seconds;
}

bool AudioClip::IsLong()
{
	return Seconds() > LONGEST_EFFECT;
}

unsigned AudioClip::Buffer()
{
	Unpack();
	// The device has its own copy afterwards, so the decoded samples are freed. A long clip has
	// none and gives 0.
	if(!buffer && !samples.values.empty())
		buffer = std::exchange(samples, {}).ToBuffer();
	return buffer;
}
