/*
 * Renders the game's sound frame by frame into a stereo 16-bit wave file and notes in a text file
 * beside it when sounds began. The header is written twice: first to take up its 44 bytes, then
 * over them by the destructor, once the number of frames is known. Until then it gives a length of
 * zero.
 */
#include "SoundTrack.h"

#include <stdexcept>

#include "Script.h"
#include "engine/audio/Audio.h"
#include "engine/base/Log.h"

namespace {

constexpr int SAMPLES = Audio::RATE / Script::FRAME_RATE;

}

SoundTrack::SoundTrack(const std::filesystem::path &path)
	: wave(path, std::ios::binary), labels(std::filesystem::path(path).replace_extension(".labels.txt"))
{
	if(!wave || !labels)
		throw std::runtime_error(path.string() + " cannot be written");
	WriteHeader();
	Audio::StartRecording();
}

SoundTrack::~SoundTrack()
{
	wave.seekp(0);
	WriteHeader();
	if(!wave.flush() || !labels.flush())
		Log::Error("The sound cannot be written");
}

void SoundTrack::Frame()
{
	// The count rises at the end of the call, so a label gets the time at which its frame begins:
	// with 60 frames a second, the 91st call writes 1.5.
	const double now = double(frames) / Script::FRAME_RATE;
	for(const Audio::Played &sound : Audio::TakePlayed())
		labels << now << '\t' << now << '\t' << sound.name << " (volume " << sound.volume << ", pitch " << sound.pitch
			   << ")\n";
	const std::vector<int16_t> samples = Audio::Render(SAMPLES);
	wave.write(reinterpret_cast<const char *>(samples.data()), std::streamsize(samples.size() * sizeof(int16_t)));
	++frames;
}

void SoundTrack::WriteHeader()
{
	const auto number = [this](uint32_t value, int bytes) {
		for(; bytes > 0; --bytes, value >>= 8)
			wave.put(char(value & 0xff));
	};
	const uint32_t size = frames * SAMPLES * 4;
	wave << "RIFF";
	number(36 + size, 4);
	wave << "WAVEfmt ";
	number(16, 4);
	number(1, 2); // plain samples
	number(2, 2); // left and right
	number(Audio::RATE, 4);
	number(Audio::RATE * 4, 4);
	number(4, 2);
	number(16, 2);
	wave << "data";
	number(size, 4);
}
