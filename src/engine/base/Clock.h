#pragma once

#include <cstdint>
#include <functional>

// The program's one clock. The frame loop advances it; everything else only reads it.
namespace Clock {

// Seconds since the program started, at the begin of this frame: real time, and time as scaled by the game's speed.
double RealTime();
double Time();

// The length of this frame in seconds: real (at most 1/3 s, so that a stalled program does not jump), and scaled.
float RealDelta();
float Delta();

// The game's speed: 1 is normal, 0 stops scaled time.
float Scale();
void SetScale(float scale);

// Frames since the program started.
int64_t FrameCount();

// Seconds and milliseconds since 1970-01-01 GMT, by the system's clock unless a test or the driver replaced it.
int64_t GmtSeconds();
int64_t GmtMilliseconds();
// The source gives seconds; without one the system's clock counts again.
void SetGmtSource(std::function<int64_t()> source);

// Begin a new frame that is realDelta seconds after the last one. Called by the frame loop alone.
void Advance(double realDelta);

}
