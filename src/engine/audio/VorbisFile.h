#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>
#include <vorbis/vorbisfile.h>

// Sound as the sound device takes it: 16-bit values, for stereo left and right in turn.
struct Samples {
	std::vector<int16_t> values;
	int channels = 1;
	int rate = 44100;

	// A copy in the sound device, which the caller deletes.
	unsigned ToBuffer() const;
};

// An Ogg Vorbis file that is read from begin to end, and over again.
class VorbisFile {
public:
	// Throws std::runtime_error when the file is none.
	explicit VorbisFile(const std::filesystem::path &path);
	~VorbisFile();
	VorbisFile(const VorbisFile &) = delete;
	VorbisFile &operator=(const VorbisFile &) = delete;

	float Seconds();
	// Go on reading there.
	void Seek(float seconds);
	// The next stretch of the sound; empty at its end. With loops, the begin follows the end without a gap.
	Samples Read(float seconds, bool loops = false);

private:
	OggVorbis_File file{};
};
