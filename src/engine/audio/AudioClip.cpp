#include "engine/audio/AudioClip.h"

#include <AL/al.h>
#include <deque>
#include <functional>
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

std::map<std::string, std::shared_ptr<AudioClip>> clips;
// From the list that comes with the sounds.
std::map<std::string, float> volumes;

// Clips that wait to be unpacked, and the thread that does it for as long as there are any.
std::mutex mutex;
std::deque<std::function<void()>> waiting;
std::future<void> worker;
bool isWorking = false;

void WorkThrough()
{
	while(true) {
		std::unique_lock lock(mutex);
		if(waiting.empty()) {
			isWorking = false;
			return;
		}
		const std::function<void()> next = std::move(waiting.front());
		waiting.pop_front();
		lock.unlock();
		next();
	}
}

void DoBesideTheGame(std::function<void()> work)
{
	std::lock_guard lock(mutex);
	waiting.push_back(std::move(work));
	if(!std::exchange(isWorking, true))
		worker = std::async(std::launch::async, WorkThrough);
}

void ReadList(const std::filesystem::path &file)
{
	try {
		const nlohmann::json list = nlohmann::json::parse(Files::Read(file).content);
		for(const nlohmann::json &sound : list.at("sounds"))
			volumes[sound.at("name")] = sound.at("volume");
	} catch(const nlohmann::json::exception &error) {
		Log::Error("Sounds: " + file.string() + ": " + error.what());
	}
}

}

std::shared_ptr<AudioClip> AudioClip::Load(const std::string &name)
{
	if(const auto known = clips.find(name); known != clips.end())
		return known->second;
	const std::filesystem::path folder = Files::ResourceFolder() / "sound";
	if(volumes.empty())
		ReadList(folder / "sounds.json");
	const auto volume = volumes.find(name);
	if(volume == volumes.end()) {
		Log::Error("There is no sound \"" + name + "\"");
		return nullptr;
	}
	auto clip = std::make_shared<AudioClip>();
	clip->name = name;
	clip->volume = volume->second;
	clip->file = folder / (name + ".ogg");
	clips[name] = clip;
	DoBesideTheGame([clip] { clip->Unpack(); });
	return clip;
}

void AudioClip::UnloadAll()
{
	{
		std::lock_guard lock(mutex);
		waiting.clear();
	}
	if(worker.valid())
		worker.get();
	for(const auto &[name, clip] : clips)
		if(const unsigned buffer = std::exchange(clip->buffer, 0))
			alDeleteBuffers(1, &buffer);
	clips.clear();
	volumes.clear();
}

void AudioClip::Unpack()
{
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
	if(!buffer && !samples.values.empty())
		buffer = std::exchange(samples, {}).ToBuffer();
	return buffer;
}
