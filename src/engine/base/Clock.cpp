/*
 * Holds the time that the whole program reads. The values change in Advance alone, so they are the
 * same throughout a frame; GMT is the exception and is asked for anew at each call.
 */
#include "engine/base/Clock.h"

#include <algorithm>
#include <chrono>
#include <utility>

namespace {

constexpr double LONGEST_FRAME = 1. / 3.;

double realTime = 0.;
double scaledTime = 0.;
float realDelta = 0.f;
float scaledDelta = 0.f;
float timeScale = 1.f;
int64_t frameCount = 0;
std::function<int64_t()> gmtSource;

}

double Clock::RealTime()
{
	return realTime;
}

double Clock::Time()
{
	return scaledTime;
}

float Clock::RealDelta()
{
	return realDelta;
}

float Clock::Delta()
{
	return scaledDelta;
}

float Clock::Scale()
{
	return timeScale;
}

void Clock::SetScale(float scale)
{
	timeScale = std::max(scale, 0.f);
}

int64_t Clock::FrameCount()
{
	return frameCount;
}

int64_t Clock::GmtSeconds()
{
	return GmtMilliseconds() / 1000;
}

int64_t Clock::GmtMilliseconds()
{
	using namespace std::chrono;
	// The source counts whole seconds, so these milliseconds end in 000.
	if(gmtSource)
		return gmtSource() * 1000;
	return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

void Clock::SetGmtSource(std::function<int64_t()> source)
{
	gmtSource = std::move(source);
}

void Clock::Advance(double newRealDelta)
{
	realTime += newRealDelta;
	// After a stall of 2 s at scale .5, real time grows by 2, but realDelta is .333 and scaled
	// time grows by .167.
	realDelta = float(std::min(newRealDelta, LONGEST_FRAME));
	scaledDelta = realDelta * timeScale;
	scaledTime += scaledDelta;
	++frameCount;
}
