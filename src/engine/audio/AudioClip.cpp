#include "engine/audio/AudioClip.h"

#include <AL/al.h>
#include <map>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/audio/Audio.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

std::map<std::string, std::shared_ptr<AudioClip>> clips;
// From the list that comes with the sounds.
std::map<std::string, float> volumes;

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
	try {
		clip->seconds = VorbisFile(clip->file).Seconds();
	} catch(const std::runtime_error &error) {
		Log::Error(error.what());
		return nullptr;
	}
	clip->Prepare();
	return clips[name] = clip;
}

void AudioClip::Prepare()
{
	if(Audio::IsRunning() && !IsLong() && !buffer && !unpacked.valid())
		unpacked =
			std::async(std::launch::async, [file = file, seconds = seconds] { return VorbisFile(file).Read(seconds); });
}

unsigned AudioClip::Buffer()
{
	Prepare();
	if(unpacked.valid())
		buffer = unpacked.get().ToBuffer();
	return buffer;
}

void AudioClip::UnloadAll()
{
	for(const auto &[name, clip] : clips)
		if(const unsigned buffer = std::exchange(clip->buffer, 0))
			alDeleteBuffers(1, &buffer);
	clips.clear();
	volumes.clear();
}
