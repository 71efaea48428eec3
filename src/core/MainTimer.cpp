#include "core/MainTimer.h"

#include <algorithm>
#include <utility>

#include "core/Timer.h"
#include "core/Utils.h"

namespace {

MainTimer *instance = nullptr;

}

MainTimer *MainTimer::Instance()
{
	return instance;
}

MainTimer::MainTimer()
{
	if(!instance)
		instance = this;
}

MainTimer::~MainTimer()
{
	if(instance == this)
		instance = nullptr;
}

void MainTimer::Add(std::shared_ptr<Timer> timer)
{
	if(Utils::Contains(timers, timer))
		return;
	timer->StartTimer();
	timers.push_back(std::move(timer));
}

void MainTimer::Remove(const std::shared_ptr<Timer> &timer)
{
	if(!Utils::Contains(timers, timer))
		return;
	// Kept for the length of the call, since the caller may have named the list's own reference.
	const std::shared_ptr<Timer> removed = timer;
	removed->StopTimer();
	std::erase(timers, removed);
}

void MainTimer::RemoveAll()
{
	for(const std::shared_ptr<Timer> &timer : std::exchange(timers, {}))
		timer->StopTimer();
}

std::shared_ptr<Timer> MainTimer::GetTimer(std::string_view name) const
{
	const auto it = std::ranges::find(timers, name, [](const auto &timer) { return timer->name(); });
	return it != timers.end() ? *it : nullptr;
}

void MainTimer::Tick(double realTime)
{
	if(realTime < nextUpdate)
		return;
	nextUpdate = realTime + timerInterval();
	if(!timers.empty())
		UpdateTimers();
}

void MainTimer::UpdateTimers()
{
	const int64_t now = Utils::GetGMTInSeconds();
	// A timer that runs out can have others added or removed, so each step looks at the list as it is then.
	for(size_t i = 0; i < timers.size();) {
		const std::shared_ptr<Timer> timer = timers[i];
		if(timer->isTimeUp())
			Remove(timer);
		else
			timer->Update(now);
		if(i < timers.size() && timers[i] == timer)
			++i;
	}
}
