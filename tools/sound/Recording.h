#pragma once

#include <cstddef>
#include <string>
#include <vector>

// A stretch of stereo sound, left and right in turn, with what an ear would say about it. Full scale is 1.
struct Recording {
	static constexpr int RATE = 44100;

	std::vector<float> samples;

	size_t Frames() const { return samples.size() / 2; }
	float Seconds() const { return float(Frames()) / RATE; }

	// The highest sample, in dB below full scale.
	float Peak() const;
	// The loudness of the loudest stretch of that many seconds, as broadcasters measure it (LUFS): low rumble counts
	// less than the middle, and the treble a little more.
	float Loudness(float seconds) const;
	// How far the middle of the wave is from zero, the worse of both channels.
	float Offset() const;
};

// The ratio of two levels in dB as a factor, and back.
float FromDecibels(float decibels);
float ToDecibels(float factor);
