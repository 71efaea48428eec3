#pragma once

#include <memory>

#include "engine/audio/AudioClip.h"

// One clip as it sounds now. How far it is follows the game's clock, with a sound device or without, so that a silent
// game and a stepped one go the same way.
class Voice {
public:
	Voice(std::shared_ptr<AudioClip> clip, float volume, float pitch, bool loops, float start = 0.f);
	~Voice();
	Voice(const Voice &) = delete;
	Voice &operator=(const Voice &) = delete;

	void SetVolume(float value);
	void SetPitch(float value);
	// Let it wait, or end it, without the click of a sound that is cut off.
	void SetPaused(bool value);
	void LetGo();

	// Seconds into the clip.
	float Position() const { return position; }
	// It has reached its end or was let go.
	bool IsOver() const { return isOver; }
	// Nothing of it can be heard any more.
	bool IsSilent() const;
	// Once a frame.
	void Update();

private:
	void FadeOut();
	void Stream();
	void FreePlayedBuffers();

	std::shared_ptr<AudioClip> clip;
	float volume, pitch;
	bool loops;
	bool isPaused = false;
	bool isOver = false;
	float position;
	float fadeLeft = 0.f;
	unsigned source = 0;
	// A long clip, read bit by bit.
	std::unique_ptr<VorbisFile> stream;
};
