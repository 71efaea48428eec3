#pragma once

#include <cstdint>
#include <string>

#include "core/Utils.h"

// A countdown to a point in time, in whole GMT seconds. It does not tick by itself: MainTimer updates it once a
// second and knows it by its name.
class Timer {
public:
	Timer(std::string name, int64_t endTime);
	virtual ~Timer() = default;
	Timer(const Timer &) = delete;
	Timer &operator=(const Timer &) = delete;

	const std::string &name() const { return _name; }
	bool isRunning() const { return _isRunning; }
	// The end was reached, and the timer was not started again.
	bool isTimeUp() const { return _isTimeUp; }
	int64_t endTime() const { return _endTime; }
	// Seconds left at the last update, never below 0.
	int64_t remainingTime() const { return _remainingTime; }

	// A running timer follows the new end from its next update on.
	void SetEndTime(int64_t time) { _endTime = time; }
	void StartTimer();
	void StopTimer();
	virtual void Update(int64_t gmtInSeconds);

	Utils::HoursMinutesSeconds GetTime() const { return Utils::GetTime(_remainingTime); }
	Utils::DaysHoursMinutes GetTimeWithDay() const { return Utils::GetTimeWithDay(_remainingTime); }

protected:
	// The end is reached: stop and tell the game.
	virtual void OnTimeIsUp();

	bool _isRunning = false;
	bool _isTimeUp = false;

private:
	std::string _name;
	int64_t _endTime;
	int64_t _remainingTime = 0;
};
