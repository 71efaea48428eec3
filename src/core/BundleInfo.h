#pragma once

// What this build of the game is.
namespace BundleInfo {

inline constexpr const char *productName = "Vorlik Wardens";
inline constexpr const char *version = "1.8.0";
inline constexpr int buildNumber = 241;

// The game data that come with it. A downloaded file is used only when it is newer.
inline constexpr int builtInLevelDataVersion = 73;
inline constexpr int builtInGameSettingsVersion = 78;
inline constexpr int builtInDailyChallengeVersion = 1;

}
