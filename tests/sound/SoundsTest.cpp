/*
 * Decodes the game's sound files and measures whether they suit their use, then checks the
 * loudness meter itself with pure tones. The list sounds.json names the sounds with their kinds,
 * and a kind sets the loudness to reach and the seconds to measure it over. Samples of the two
 * channels alternate, so index i belongs to frame i / 2, which the helpers rely on.
 */
#include "sound/Recording.h"

#include <cmath>
#include <fstream>
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>
#include <utility>
#include <vorbis/vorbisfile.h>

using namespace std;
using namespace testing;

namespace {

const string FOLDER = BUILD_DIR "/resources/sound/";

Recording Load(const string &name)
{
	Recording recording;
	OggVorbis_File file;
	// A file that cannot be opened gives an empty recording, which the caller must check for
	// before measuring.
	if(ov_fopen((FOLDER + name + ".ogg").c_str(), &file) != 0)
		return recording;
	EXPECT_EQ(ov_info(&file, -1)->channels, 2);
	EXPECT_EQ(ov_info(&file, -1)->rate, Recording::RATE);
	float **channels;
	// Zero means the end of the file and a negative count an error; otherwise it is the number of
	// frames, for both channels alike.
	while(long count = ov_read_float(&file, &channels, 4096, nullptr)) {
		if(count < 0) {
			ADD_FAILURE() << "damaged";
			break;
		}
		for(long i = 0; i < count; ++i) {
			recording.samples.push_back(channels[0][i]);
			recording.samples.push_back(channels[1][i]);
		}
	}
	ov_clear(&file);
	return recording;
}

// How far each sample lies off the line through the two before it; the start follows the end. A click stands out.
float Bend(const Recording &recording, size_t frame, int channel)
{
	const size_t frames = recording.Frames();
	auto at = [&](size_t i) { return recording.samples[i % frames * 2 + channel]; };
	// Adding the number of frames first keeps the unsigned index from going below zero: frame 0
	// looks at the last two frames. Values such as 1, 2, 3 lie on a line and give 0.
	return abs(at(frame + frames) - 2.f * at(frame + frames - 1) + at(frame + frames - 2));
}

// Compares the bend across the seam with the greatest one within a twentieth of a second on both
// sides, so a sound that is rough by nature may be rough there too.
bool HasClickAtSeam(const Recording &recording)
{
	const size_t near = Recording::RATE / 20;
	for(int channel = 0; channel < 2; ++channel) {
		// Packing leaves its own noise on both sides of the seam, hidden under the sound.
		float usual = 5e-3f;
		// Starts at 2, because frames 0 and 1 are measured across the seam and must not raise
		// their own limit.
		for(size_t i = 2; i < near; ++i)
			usual = max({usual, Bend(recording, i, channel), Bend(recording, recording.Frames() - i, channel)});
		if(max(Bend(recording, 0, channel), Bend(recording, 1, channel)) > 1.5f * usual)
			return true;
	}
	return false;
}

// What a phone's speaker gives of it: nothing below 400 Hz.
Recording FromPhone(Recording recording)
{
	// The coefficients of a second-order Butterworth high-pass. Running it twice makes the slope
	// steeper, 24 dB per octave.
	const double k = tan(M_PI * 400. / Recording::RATE), scale = 1. + M_SQRT2 * k + k * k;
	for(int pass = 0; pass < 2; ++pass)
		for(int channel = 0; channel < 2; ++channel) {
			// The filter's memory starts empty for each channel and pass. It keeps the unfiltered
			// inputs, since the samples are overwritten on the way.
			double x1 = 0., x2 = 0., y1 = 0., y2 = 0.;
			for(size_t i = channel; i < recording.samples.size(); i += 2) {
				const double x = recording.samples[i];
				const double y = (x - 2. * x1 + x2 - 2. * (k * k - 1.) * y1 - (1. - M_SQRT2 * k + k * k) * y2) / scale;
				x2 = exchange(x1, x);
				y2 = exchange(y1, y);
				recording.samples[i] = float(y);
			}
		}
	return recording;
}

// Seconds until the sound has come within 12 dB of its highest peak.
float Delay(const Recording &recording)
{
	const float loud = FromDecibels(recording.Peak() - 12.f);
	size_t i = 0;
	while(abs(recording.samples[i]) < loud)
		++i;
	// Whole division turns the sample's index into its frame.
	return float(i / 2) / Recording::RATE;
}

}

TEST(Sounds, AreFitForTheGame)
{
	const auto list = nlohmann::json::parse(ifstream(FOLDER + "sounds.json"));
	for(const auto &sound : list["sounds"]) {
		const string name = sound["name"], kind = sound["kind"];
		SCOPED_TRACE(name);
		const Recording recording = Load(name);
		ASSERT_FALSE(recording.samples.empty());

		EXPECT_LT(recording.Peak(), -1.f);
		EXPECT_LT(recording.Offset(), .001f);
		const auto &level = list["kinds"][kind];
		EXPECT_NEAR(recording.Loudness(level["seconds"]), float(level["loudness"]), 1.f);

		// Music and loops are exempt; the other kinds may lose at most about 6 dB on a phone.
		if(kind != "music" && kind != "loops") {
			EXPECT_GT(FromPhone(recording).Loudness(level["seconds"]), float(level["loudness"]) - 6.f)
				<< "is hardly heard from a phone";
		}

		if(sound["loop"]) {
			EXPECT_FALSE(HasClickAtSeam(recording));
		} else {
			// A sound that is played once must begin and end near silence, whereas a loop has to
			// join its own start.
			EXPECT_LT(abs(recording.samples.front()), .02f) << "starts with a click";
			EXPECT_LT(abs(recording.samples.back()), .002f) << "is cut off";
		}
		if(kind == "taps" || name.starts_with("Slash ")) {
			EXPECT_LT(Delay(recording), .03f) << "comes late after the finger";
		}
	}
}

TEST(Recording, MeasuresLoudnessAsTheStandardSays)
{
	// A full sine of 997 Hz on both sides is 0 LUFS by definition; low tones count less.
	auto sine = [](float hertz) {
		Recording recording;
		// One second of sound, with every value inserted twice, for left and right.
		for(int i = 0; i < Recording::RATE; ++i)
			recording.samples.insert(recording.samples.end(), 2, sin(2. * M_PI * hertz * i / Recording::RATE));
		return recording;
	};
	EXPECT_NEAR(sine(997.f).Loudness(.4f), 0.f, .05f);
	EXPECT_NEAR(sine(40.f).Loudness(.4f), -6.f, 1.f);
	EXPECT_NEAR(sine(8000.f).Loudness(.4f), 3.3f, .3f);
}
