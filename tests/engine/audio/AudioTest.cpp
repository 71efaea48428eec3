/*
 * Checks playback in three ways: by the clock alone without a device, through OpenAL writing to a
 * wave file, and by samples rendered on request. The fixture makes the tone files, moves clock,
 * world and audio on together, and demands at the end that no error is left in the log. The wave
 * file is judged by loudness per hundredth of a second, the rendered samples by the jump from one
 * to the next.
 */
#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <thread>
#include <utility>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Tones.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Plays real files: a steady tone of half a second, and one of twelve, which counts as music.
class AudioTest : public testing::Test {
protected:
	// Runs before the tones are destroyed, so their folder still exists while audio stops. A test
	// that provokes errors must take them from the log itself, or it fails here.
	~AudioTest() override
	{
		World::Clear();
		Audio::Stop();
		EXPECT_THAT(Log::TakeErrors(), IsEmpty());
	}

	// Moves the game's time without waiting. A frame of 1/64 is exact in binary, so half a second
	// is exactly 32 frames with no rounding left over.
	static void Seconds(double seconds)
	{
		for(double frame = 1. / 64.; seconds > 0.; seconds -= frame) {
			Clock::Advance(frame);
			World::Step();
			Audio::Update();
		}
	}
	// Really sleeps, because a device plays at its own pace and Update has to keep it fed
	// meanwhile. The world is not stepped.
	static void RealSeconds(double seconds)
	{
		for(; seconds > 0.; seconds -= .01) {
			std::this_thread::sleep_for(std::chrono::milliseconds(10));
			Clock::Advance(.01);
			Audio::Update();
		}
	}

	const Tones tones{{{"Short", .5f}, {"Long", 12.f}}};
};

// The loudest value of each hundredth of a second that the device put out, 0..1.
std::vector<float> LoudnessOf(const std::filesystem::path &wave)
{
	std::ifstream file(wave, std::ios::binary);
	file.seekg(68); // past the header that the device writes
	std::vector<float> loudness;
	// 44100 / 100 * 2 = 882 values: 441 moments of two channels each. A last stretch that is not
	// full ends the loop and is left out.
	std::vector<int16_t> stretch(Tones::RATE / 100 * 2);
	while(file.read(reinterpret_cast<char *>(stretch.data()), std::streamsize(stretch.size() * sizeof(int16_t)))) {
		const auto [least, most] = std::ranges::minmax(stretch);
		// The arithmetic is done in int, so a least value of -32768 can be negated without
		// overflow and gives exactly 1.
		loudness.push_back(float(std::max(-least, +most)) / 32768.f);
	}
	return loudness;
}

}

TEST_F(AudioTest, SoundsTakeTheirTimeInSilence)
{
	AudioSource &source = Object::Create("source").Add<AudioSource>();
	source.clip = AudioClip::Load("Short");
	source.Play();
	Seconds(.4);
	EXPECT_TRUE(source.IsPlaying());
	Seconds(.2);
	EXPECT_FALSE(source.IsPlaying());

	// At double pitch the half second is over after a quarter, well within the .3 that follow.
	source.SetPitch(2.f);
	source.Play();
	Seconds(.3);
	EXPECT_FALSE(source.IsPlaying());

	source.loop = true;
	source.Play();
	Seconds(5);
	EXPECT_TRUE(source.IsPlaying());
	source.Pause();
	EXPECT_FALSE(source.IsPlaying());
	source.Resume();
	EXPECT_TRUE(source.IsPlaying());
	source.Owner().SetActive(false);
	EXPECT_FALSE(source.IsPlaying());

	Audio::PlayOnce(nullptr);
	// One entry for each of the three calls of Play. Neither the rounds of the loop, nor the
	// resume, nor the null clip adds one.
	EXPECT_THAT(Audio::TakePlayed(), ElementsAre("Short", "Short", "Short"));
	EXPECT_EQ(AudioClip::Load("Noise"), nullptr);
	// Taking the expected error here keeps the destructor's check for an empty log from failing.
	EXPECT_THAT(Log::TakeErrors(), ElementsAre(HasSubstr("\"Noise\"")));
}

// Has OpenAL write what a player would hear to a file. Stands first among those with a device: OpenAL reads its
// settings only once.
TEST_F(AudioTest, PlaysThroughTheDevice)
{
	const std::filesystem::path wave = tones.folder / "heard.wav";
	std::ofstream(tones.folder / "openal.conf") << "[general]\ndrivers = wave\nfrequency = " << Tones::RATE
												<< "\nchannels = stereo\nsample-type = int16\nstereo-mode = speakers\n"
												<< "[wave]\nfile = " << wave.string() << "\n";
	// Must be set before the device starts, as the settings are read then.
	setenv("ALSOFT_CONF", (tones.folder / "openal.conf").c_str(), 1);
	Audio::Start();
	ASSERT_TRUE(Audio::IsRunning());
	AudioSource &music = Object::Create("music").Add<AudioSource>();
	music.clip = AudioClip::Load("Long");
	const auto effect = AudioClip::Load("Short");
	music.Play();
	RealSeconds(1.5);
	music.Stop();
	RealSeconds(.5);
	Audio::PlayOnce(effect);
	RealSeconds(1.);
	// The device is stopped before the file is read, so that it no longer writes to it.
	Audio::Stop();

	std::vector<float> loudness = LoudnessOf(wave);
	const auto isLoud = [](float value) { return value > .05f; };
	const auto count = [&](auto begin, auto end) { return std::count_if(begin, end, isLoud); };
	// Each search starts where the one before ended, which gives the four edges in order: music
	// on, music off, effect on, effect off. The half second of silence between the sounds keeps
	// them apart.
	const auto musicBegin = std::ranges::find_if(loudness, isLoud);
	const auto musicEnd = std::find_if_not(musicBegin, loudness.end(), isLoud);
	const auto effectBegin = std::find_if(musicEnd, loudness.end(), isLoud);
	const auto effectEnd = std::find_if_not(effectBegin, loudness.end(), isLoud);
	// The music has no gaps, and the clip's volume halves it.
	EXPECT_GT(musicEnd - musicBegin, 120);
	// Half a second is 50 stretches; the edges may fall within a stretch.
	EXPECT_NEAR(effectEnd - effectBegin, 50, 3);
	EXPECT_NEAR(*std::max_element(musicBegin, musicEnd) * 2.f, *std::max_element(effectBegin, effectEnd), .05f);
	EXPECT_EQ(count(effectEnd, loudness.end()), 0);
}

TEST_F(AudioTest, NothingIsCutOff)
{
	Audio::StartRecording();
	AudioSource &source = Object::Create("source").Add<AudioSource>();
	source.clip = AudioClip::Load("Short");
	source.loop = true;
	int last = 0;
	const auto expectSmooth = [&](const char *when, bool isHeard) {
		int step = 0, most = 0;
		for(int frame = 0; frame < 10; ++frame) {
			Seconds(1. / 64.);
			// 44100 / 64 gives 689 moments a frame. The samples alternate between two channels,
			// and the loop looks at the first.
			const std::vector<int16_t> samples = Audio::Render(Tones::RATE / 64);
			for(size_t i = 0; i < samples.size(); i += 2) {
				// The previous sample is swapped out of a variable that outlives the call, so a
				// click between two frames or between two phases is caught too. A 441 Hz tone at
				// half of full scale climbs at most 2π * 441 / 44100 * 16384, about 1029, per
				// sample.
				step = std::max(step, std::abs(samples[i] - std::exchange(last, samples[i])));
				// The first five frames do not count towards being heard, which leaves time for a
				// fade to finish.
				most = frame < 5 ? 0 : std::max<int>(most, samples[i]);
			}
		}
		// The tone itself rises by a thousand.
		EXPECT_LT(step, 1500) << when;
		EXPECT_EQ(most > 1000, isHeard) << when;
	};
	source.Play();
	expectSmooth("start", true);
	source.Pause();
	expectSmooth("pause", false);
	source.SetVolume(.9f);
	expectSmooth("a new volume in a pause", false);
	source.Resume();
	expectSmooth("end of the pause", true);
	// No frame passes between the two calls, so the resume meets a pause that has not yet been
	// rendered.
	source.Pause();
	source.Resume();
	expectSmooth("a pause of no time", true);
	source.Stop();
	expectSmooth("stop", false);
}
