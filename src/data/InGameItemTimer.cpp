#include "data/InGameItemTimer.h"

#include "core/EventManager.h"

static int64_t NextRefill(const InGameItem &item)
{
	return item.fillStartTime() + item.settings()->timeCost.amount;
}

InGameItemTimer::InGameItemTimer(const std::string &name, InGameItem &inGameItem)
	: Timer(name, NextRefill(inGameItem)), _item(inGameItem)
{
}

void InGameItemTimer::Update(int64_t gmtInSeconds)
{
	// Whoever sets the clock back must not wait until it has caught up: the refill starts anew.
	if(isRunning() && _item.fillStartTime() > gmtInSeconds)
		OnTimeIsUp();
	else
		Timer::Update(gmtInSeconds);
}

void InGameItemTimer::OnTimeIsUp()
{
	_isTimeUp = true;
	// Whoever hears this refills the item, so look at it only afterwards.
	EventManager::TimerIsUp(this);
	const InGameItemSettings &settings = *_item.settings();
	if(settings.timeCost.autoFillEnabled() && _item.count() < settings.maxAmount) {
		SetEndTime(NextRefill(_item));
		StartTimer();
	} else {
		StopTimer();
	}
}
