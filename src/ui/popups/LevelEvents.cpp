/*
 * Builds analytics event names for popups about a level and sends them on. LogLevelEvent drops
 * levels outside the main set, while LogBoosterEvent takes any set and writes its name into the
 * event.
 */
#include "ui/popups/LevelEvents.h"

#include <cstdio>

#include "level/Level.h"
#include "services/AnalyticsManager.h"

// Pads with zeros to four digits, so 12 becomes 0012.
static std::string FourDigits(int level)
{
	char digits[16];
	std::snprintf(digits, sizeof digits, "%04d", level);
	return digits;
}

void LogLevelEvent(
	const std::string &popup, const std::string &levelSetName, LevelMode levelMode, int level, const std::string &event)
{
	if(levelSetName == Level::mainLevelSetName)
		AnalyticsManager::LogEvent(
			"UI:" + popup + ":" + std::string(NameOf(levelMode)) + "_Level" + FourDigits(level) + ":" + event);
}

void LogBoosterEvent(
	const std::string &popup, const std::string &levelSetName, LevelMode levelMode, int level, const std::string &event)
{
	AnalyticsManager::LogEvent("UI:" + popup + ":" + levelSetName + "_" + std::string(NameOf(levelMode)) + ":Level" +
							   FourDigits(level) + ":" + event);
}
