/*
 * Turns what happens in the game into events of four kinds and hands them to one shared service.
 * The public functions build the texts, partly through helpers that give levels and stages a fixed
 * form, and all of them end in Send. Init has to come first: an event sent before it is dropped,
 * not kept for later.
 */
#include "services/AnalyticsManager.h"

#include "core/Config.h"
#include "engine/base/Log.h"
#include "level/Level.h"

namespace AnalyticsManager {

namespace {

// Empty until Init fills it, and empty again after Init with nullptr.
Service service;

void Send(EventKind kind, const std::vector<std::string> &texts, std::optional<float> value = std::nullopt)
{
	// Calling an empty std::function throws, so the service is tested along with the switch in the
	// configuration.
	if(Config::SEND_ANALYTICS_DATA && service)
		service(kind, texts, value);
}

// With zeros in front.
std::string Digits(int number, size_t count)
{
	// 12 with a count of 4 becomes "0012". A longer number such as 12345 stays whole: the min
	// keeps the unsigned subtraction from wrapping round to a huge count of zeros.
	const std::string text = std::to_string(number);
	return std::string(count - std::min(count, text.size()), '0') + text;
}

void SendProgression(const char *status, const std::string &levelSetName, LevelMode levelMode, int level,
	std::optional<float> score = std::nullopt)
{
	Send(EventKind::Progression, {status, Level::GetLevelSetId(levelSetName, levelMode), "Level " + Digits(level, 4)},
		score);
}

std::string LevelEvent(const char *what, const std::string &levelSetName, LevelMode levelMode, int level)
{
	// Level 7 ends in ":Level_0007"; SendStage then adds the stage, such as ":Stage_02" for 2.
	return std::string("Gameplay:") + what + ':' + Level::GetLevelSetId(levelSetName, levelMode) + ":Level_" +
		   Digits(level, 4);
}

void SendStage(const char *what, const std::string &levelSetName, LevelMode levelMode, int level, int stage)
{
	LogEvent(LevelEvent(what, levelSetName, levelMode, level) + ":Stage_" + Digits(stage, 2));
}

void SendResource(
	const char *flow, ResourceCurrency currency, int amount, ResourceItemType itemType, const std::string &itemId)
{
	// The amount goes out with the sign it came with; the direction is told by the flow text
	// alone.
	Send(EventKind::Resource, {flow, std::string(NameOf(currency)), std::string(NameOf(itemType)), itemId},
		float(amount));
}

void SendError(const char *severity, const std::string &message)
{
	// Logged before Send decides anything, so the message is in the log even when no event goes
	// out.
	Log::Warning(message);
	Send(EventKind::Error, {severity, message});
}

}

void Init(Service newService)
{
	service = std::move(newService);
}

void LogEvent(const std::string &eventName)
{
	Send(EventKind::Design, {eventName});
}

void LogEvent(const std::string &eventName, float eventValue)
{
	Send(EventKind::Design, {eventName}, eventValue);
}

void GainResource(ResourceCurrency currency, int amount, ResourceItemType itemType, const std::string &itemId)
{
	SendResource("source", currency, amount, itemType, itemId);
}

void LoseResource(ResourceCurrency currency, int amount, ResourceItemType itemType, const std::string &itemId)
{
	SendResource("sink", currency, amount, itemType, itemId);
}

void LevelStarted(const std::string &levelSetName, LevelMode levelMode, int level)
{
	SendProgression("start", levelSetName, levelMode, level);
}

void LevelCompleted(const std::string &levelSetName, LevelMode levelMode, int level, int score)
{
	// Only a completed level carries a score; start and fail leave the value empty.
	SendProgression("complete", levelSetName, levelMode, level, float(score));
}

void LevelFailed(const std::string &levelSetName, LevelMode levelMode, int level)
{
	SendProgression("fail", levelSetName, levelMode, level);
}

void LevelStageStarted(const std::string &levelSetName, LevelMode levelMode, int level, int stage)
{
	SendStage("LevelStageStarted", levelSetName, levelMode, level, stage);
}

void LevelStageCompleted(const std::string &levelSetName, LevelMode levelMode, int level, int stage)
{
	SendStage("LevelStageCompleted", levelSetName, levelMode, level, stage);
}

void LevelStageFailed(const std::string &levelSetName, LevelMode levelMode, int level, int stage)
{
	SendStage("LevelStageFailed", levelSetName, levelMode, level, stage);
}

void LevelFailCountBeforeComplete(const std::string &levelSetName, LevelMode levelMode, int level, int failCount)
{
	LogEvent(LevelEvent("LevelFailCountBeforeFinish", levelSetName, levelMode, level), float(failCount));
}

void LogWarning(const std::string &message)
{
	SendError("warning", message);
}

void LogError(const std::string &message)
{
	SendError("error", message);
}

void LogCriticalError(const std::string &message)
{
	SendError("critical", message);
}

}
