/*
 * Decodes Ogg Vorbis through libvorbisfile into 16-bit samples and copies such samples into OpenAL
 * buffers. The file keeps its place between calls, so successive Reads give successive stretches.
 */
#include "engine/audio/VorbisFile.h"

#include <AL/al.h>
#include <stdexcept>

unsigned Samples::ToBuffer() const
{
	ALuint buffer = 0;
	alGenBuffers(1, &buffer);
	alBufferData(buffer, channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, values.data(),
		ALsizei(values.size() * sizeof(int16_t)), rate);
	return buffer;
}

VorbisFile::VorbisFile(const std::filesystem::path &path)
{
	if(ov_fopen(path.c_str(), &file) != 0)
		throw std::runtime_error(path.string() + " is no sound");
}

VorbisFile::~VorbisFile()
{
	ov_clear(&file);
}

float VorbisFile::Seconds()
{
	return float(ov_time_total(&file, -1));
}

void VorbisFile::Seek(float seconds)
{
	ov_time_seek(&file, seconds);
}

Samples VorbisFile::Read(float seconds, bool loops)
{
	const vorbis_info &info = *ov_info(&file, -1);
	Samples samples{{}, info.channels, int(info.rate)};
	// Cut to whole frames before the channels are counted: .125 s at 44100 Hz in stereo is 5512
	// frames, 11024 values.
	samples.values.resize(size_t(seconds * float(info.rate)) * info.channels);
	size_t filled = 0;
	bool hasRewound = false;
	while(filled < samples.values.size()) {
		// ov_read may give less than was asked for, so the loop goes on until the stretch is full.
		const long bytes = ov_read(&file, reinterpret_cast<char *>(&samples.values[filled]),
			int((samples.values.size() - filled) * sizeof(int16_t)), 0, sizeof(int16_t), 1, nullptr);
		if(bytes > 0) {
			filled += size_t(bytes) / sizeof(int16_t);
			hasRewound = false;
		} else if(bytes == OV_HOLE)
			continue;
		else if(!loops || hasRewound || ov_pcm_seek(&file, 0) != 0)
			break;
		else
			hasRewound = true;
	}
	samples.values.resize(filled);
	return samples;
}
