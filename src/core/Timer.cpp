/*
 * Keeps the countdown's state and reports its changes through EventManager, after the flags are
 * set, so that listeners read the new state.
 */
#include "core/Timer.h"

#include <algorithm>
#include <utility>

#include "core/EventManager.h"

Timer::Timer(std::string name, int64_t endTime) : _name(std::move(name)), _endTime(endTime)
{
}

void Timer::StartTimer()
{
	_isRunning = true;
	_isTimeUp = false;
	// An end already past gives 0 here, yet the time is declared up only by the next Update.
	_remainingTime = std::max<int64_t>(_endTime - Utils::GetGMTInSeconds(), 0);
	EventManager::TimerStatusChanged(this, true);
}

void Timer::StopTimer()
{
	_isRunning = false;
	EventManager::TimerStatusChanged(this, false);
}

void Timer::Update(int64_t gmtInSeconds)
{
	if(!_isRunning)
		return;
	_remainingTime = std::max<int64_t>(_endTime - gmtInSeconds, 0);
	if(_remainingTime == 0)
		OnTimeIsUp();
}

void Timer::OnTimeIsUp()
{
	_isRunning = false;
	_isTimeUp = true;
	EventManager::TimerStatusChanged(this, false);
	EventManager::TimerIsUp(this);
}
