#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"

class Voice;

// The sound device. Without one everything works in silence, and sounds still take their time.
namespace Audio {

void Start();
void Stop();
bool IsRunning();
void SetPaused(bool paused);
// Let ended sounds go. Once a frame.
void Update();

// Play a clip once; many can sound together. None plays nothing.
void PlayOnce(const std::shared_ptr<AudioClip> &clip, float volume = 1.f, float pitch = 1.f);
// The same for who wants to change the sound while it plays. It ends with the clip or when it is let go.
std::shared_ptr<Voice> Play(const std::shared_ptr<AudioClip> &clip, float volume, float pitch, bool loops);

// The names of the clips started since the last call, for tests.
std::vector<std::string> TakePlayed();

}
