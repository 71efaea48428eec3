#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/GameTypes.h"

// Tells how the game is used, event by event. The events reach whoever was named with Init; without one, they end here.
// Names are joined by colons: "UI:LevelStart:Casual_Level12:Play:ByUser".
namespace AnalyticsManager {

NAMED_ENUM(ResourceCurrency, HardCoin, SoftCoin, Energy, RoadblockPass, SaveMe)
NAMED_ENUM(ResourceItemType, IAP, Continuity, Gift, Reward, Booster, PreBooster, BossBooster, Energy, RoadblockUnlock,
	SoftCoin)

// Their texts:
// - Design: name
// - Progression: "start", "complete" or "fail", level set, level
// - Resource: "source" or "sink", currency, item type, item
// - Error: "warning", "error" or "critical", message
NAMED_ENUM(EventKind, Design, Progression, Resource, Error)
using Service = std::function<void(EventKind kind, const std::vector<std::string> &texts, std::optional<float> value)>;

void Init(Service service = nullptr);

void LogEvent(const std::string &eventName);
void LogEvent(const std::string &eventName, float eventValue);
void GainResource(ResourceCurrency currency, int amount, ResourceItemType itemType, const std::string &itemId);
void LoseResource(ResourceCurrency currency, int amount, ResourceItemType itemType, const std::string &itemId);

void LevelStarted(const std::string &levelSetName, LevelMode levelMode, int level);
void LevelCompleted(const std::string &levelSetName, LevelMode levelMode, int level, int score);
void LevelFailed(const std::string &levelSetName, LevelMode levelMode, int level);
void LevelStageStarted(const std::string &levelSetName, LevelMode levelMode, int level, int stage);
void LevelStageCompleted(const std::string &levelSetName, LevelMode levelMode, int level, int stage);
void LevelStageFailed(const std::string &levelSetName, LevelMode levelMode, int level, int stage);
void LevelFailCountBeforeComplete(const std::string &levelSetName, LevelMode levelMode, int level, int failCount);

// These also go to the log.
void LogWarning(const std::string &message);
void LogError(const std::string &message);
void LogCriticalError(const std::string &message);

// Who the player is concerns nobody.
inline void SetPlayerId(const std::string &)
{
}
inline void SetPlayerGender(const std::string &)
{
}
inline void SetFacebookId(const std::string &)
{
}

}
