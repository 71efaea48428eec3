#include "ui/popups/LevelEvents.h"

#include <cstdio>

#include "level/Level.h"
#include "online/AnalyticsManager.h"

void LogLevelEvent(
	const std::string &popup, const std::string &levelSetName, LevelMode levelMode, int level, const std::string &event)
{
	if(levelSetName != Level::mainLevelSetName)
		return;
	char number[16];
	std::snprintf(number, sizeof number, "%04d", level);
	AnalyticsManager::LogEvent("UI:" + popup + ":" + std::string(NameOf(levelMode)) + "_Level" + number + ":" + event);
}
