#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/audio/AudioClip.h"

class Voice;

// The sound device. Without one everything works in silence, and sounds still take their time.
namespace Audio {

constexpr int RATE = 44100;

void Start();
void Stop();
// Start without a device: what would be heard comes out of Render, and nobody has to wait for it.
void StartRecording();
// The next frames, left and right in turn, RATE of them a second.
std::vector<int16_t> Render(int frames);
bool IsRunning();
void SetPaused(bool paused);
// Let ended sounds go. Once a frame.
void Update();

// Play a clip once; many can sound together. None plays nothing.
void PlayOnce(const std::shared_ptr<AudioClip> &clip, float volume = 1.f, float pitch = 1.f);
// The same for who wants to change the sound while it plays. It ends with the clip or when it is let go.
std::shared_ptr<Voice> Play(
	const std::shared_ptr<AudioClip> &clip, float volume, float pitch, bool loops, float start = 0.f);

// The sounds started since the last call, for tests and recordings.
struct Played {
	std::string name;
	float volume;
	float pitch;

	bool operator==(std::string_view other) const { return name == other; }
};
std::vector<Played> TakePlayed();

}
