// Makes a finished sound of what the orchestra played.
//
//   mixdown LOUDNESS SECONDS once|loop <PLAYED >FINISHED
//
// PLAYED holds 32-bit float samples, FINISHED 16-bit ones, both stereo. The loudest SECONDS of the result have the
// given LOUDNESS (LUFS). A loop gets its last six seconds, the hall's echo, laid over its start.

#include "Recording.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <iostream>

using namespace std;

namespace {

const float ECHO_SECONDS = 6.f;
// Packing can lift peaks a little; this leaves it the room.
const float CEILING = FromDecibels(-2.f);
// More than this taken off the peaks can be heard as dullness.
const float MOST_LIMITED = 6.f;
const float SILENCE = FromDecibels(-62.f);

Recording Read(FILE *file)
{
	Recording recording;
	float block[4096];
	while(size_t count = fread(block, sizeof(float), size(block), file))
		recording.samples.insert(recording.samples.end(), block, block + count);
	return recording;
}

bool Write(FILE *file, const Recording &recording)
{
	vector<int16_t> samples;
	samples.reserve(recording.samples.size());
	for(float sample : recording.samples)
		samples.push_back(lround(clamp(sample, -1.f, 1.f) * 32767.f));
	return fwrite(samples.data(), sizeof(int16_t), samples.size(), file) == samples.size() && fflush(file) == 0;
}

// Take out what is too low to hear and only costs room.
void CutRumble(Recording &recording)
{
	const float keep = exp(-2. * M_PI * 22. / Recording::RATE);
	float last[2] = {}, out[2] = {};
	for(size_t i = 0; i < recording.samples.size(); ++i) {
		float in = recording.samples[i];
		out[i % 2] = keep * (out[i % 2] + in - last[i % 2]);
		last[i % 2] = in;
		recording.samples[i] = out[i % 2];
	}
}

void LayEchoOverStart(Recording &recording)
{
	const size_t echo = size_t(ECHO_SECONDS * Recording::RATE) * 2;
	const size_t length = recording.samples.size() - echo;
	for(size_t i = 0; i < echo; ++i)
		recording.samples[i % length] += recording.samples[length + i];
	recording.samples.resize(length);
}

// End where nothing can be heard any more.
void Trim(Recording &recording)
{
	auto &samples = recording.samples;
	const float threshold = SILENCE * FromDecibels(recording.Peak());
	while(samples.size() > 2 && abs(samples.back()) < threshold)
		samples.pop_back();
	samples.resize(samples.size() / 2 * 2);
	const size_t fade = min<size_t>(recording.Frames(), Recording::RATE / 25);
	for(size_t i = 0; i < fade * 2; ++i)
		samples[samples.size() - 1 - i] *= float(i / 2) / fade;
}

// Press peaks under the ceiling, with a gain that moves too slowly to be heard. The end leads into the start.
void Limit(Recording &recording)
{
	const size_t frames = recording.Frames(), reach = min<size_t>(frames, Recording::RATE / 250);
	vector<float> gain(frames, 1.f);
	for(size_t i = 0; i < frames; ++i) {
		float peak = max(abs(recording.samples[2 * i]), abs(recording.samples[2 * i + 1]));
		if(peak <= CEILING)
			continue;
		for(size_t j = 0; j <= 2 * reach; ++j) {
			float &near = gain[(i + frames + j - reach) % frames];
			near = min(near, CEILING / peak);
		}
	}
	// The mean over the same reach never rises above what a peak needs.
	double sum = 0.;
	for(size_t j = 0; j <= 2 * reach; ++j)
		sum += gain[(frames + j - reach) % frames];
	for(size_t i = 0; i < frames; ++i) {
		recording.samples[2 * i] *= sum / (2 * reach + 1);
		recording.samples[2 * i + 1] *= sum / (2 * reach + 1);
		sum += gain[(i + reach + 1) % frames] - gain[(i + frames - reach) % frames];
	}
}

void SetLoudness(Recording &recording, float loudness, float seconds)
{
	const float gain = FromDecibels(loudness - recording.Loudness(seconds));
	for(float &sample : recording.samples)
		sample *= gain;
}

}

int main(int argc, char **argv)
{
	if(argc != 4) {
		cerr << "usage: mixdown LOUDNESS SECONDS once|loop <PLAYED >FINISHED\n";
		return 1;
	}
	const float loudness = stof(argv[1]), seconds = stof(argv[2]);
	const bool isLoop = argv[3] == string("loop");

	Recording recording = Read(stdin);
	if(recording.Peak() < -60.f || (isLoop && recording.Seconds() <= ECHO_SECONDS)) {
		cerr << "Nothing was played.\n";
		return 1;
	}
	CutRumble(recording);
	if(isLoop)
		LayEchoOverStart(recording);
	else
		Trim(recording);

	SetLoudness(recording, loudness, seconds);
	const float over = recording.Peak() - ToDecibels(CEILING);
	if(over > MOST_LIMITED)
		cerr << "A sound loses " << over << " dB of its peaks: it needs a softer attack or a lower loudness.\n";
	// What the first pass takes off the peaks is missing in the loudness; the second pass has little left to do.
	Limit(recording);
	SetLoudness(recording, loudness, seconds);
	Limit(recording);

	if(!Write(stdout, recording)) {
		cerr << "The finished sound cannot be written.\n";
		return 1;
	}
	return 0;
}
