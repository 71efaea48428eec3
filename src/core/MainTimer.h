#pragma once

#include <memory>
#include <string_view>
#include <vector>

class Timer;

// The clock behind all countdowns. Once a second of real time, paused game or not, it updates every timer on its list;
// a timer that has run out leaves the list a second later.
class MainTimer {
public:
	// The one that lived first among those alive; it is made before the player's saved game.
	static MainTimer *Instance();

	MainTimer();
	~MainTimer();
	MainTimer(const MainTimer &) = delete;
	MainTimer &operator=(const MainTimer &) = delete;

	// Seconds between two updates.
	float timerInterval() const { return 1.f; }

	// Start the timer and keep it updated. A timer that is on the list already just goes on.
	void Add(std::shared_ptr<Timer> timer);
	// Stop the timer and forget it.
	void Remove(const std::shared_ptr<Timer> &timer);
	void RemoveAll();
	// The first timer of that name, or none.
	std::shared_ptr<Timer> GetTimer(std::string_view name) const;

	// Called each frame with the time since the program started. The first call updates at once.
	void Tick(double realTime);

private:
	void UpdateTimers();

	std::vector<std::shared_ptr<Timer>> timers;
	double nextUpdate = 0.;
};
