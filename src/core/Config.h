#pragma once

// What is fixed when the game is built.
namespace Config {

enum class BuildType { InternalTest, ExternalTest, FinalRelease };

inline constexpr BuildType BUILD_TYPE = BuildType::FinalRelease;

// The map shows every level as open, whatever the player's progress.
inline constexpr bool ALL_LEVELS_IS_UNLOCKED = BUILD_TYPE == BuildType::InternalTest;
// The map asks for new game data before it opens.
inline constexpr bool LOAD_DATA_FROM_DOCUMENTS = BUILD_TYPE == BuildType::InternalTest;
inline constexpr bool TestBuild = BUILD_TYPE != BuildType::FinalRelease;
inline constexpr bool SEND_ANALYTICS_DATA = true;
// Adverts come as often as the back end's rules let them.
inline constexpr bool TEST_ADS = false;
inline constexpr bool FORCE_TO_USE_LOCAL_GAME_DATA = false;

// Players who come from an older version are told what is new in this one.
inline constexpr const char *BUILD_VERSION_FOR_PROMPT_UPDATE_DIALOG = "1.8";
// What the shops for programs know the game by.
inline constexpr const char *googlePlayId = "game.vorlik.wardens";
inline constexpr const char *appStoreId = "game.vorlik.wardens";

inline constexpr int maxScore = 25000;
inline constexpr int totalLevel = 430;
inline constexpr const char *rawDataPath = "Assets/_RawData/";
inline constexpr const char *levelDataFilename = "LevelData";
inline constexpr const char *gameSettingsFilename = "GameSettings";
inline constexpr const char *dailyChallengeDataFilename = "DailyChallengeData";
inline constexpr const char *profilePictureCachePath = "Cache/ProfilePics/";
inline constexpr int profilePictureExpireDays = 3;

// World units.
inline constexpr float pixelToPointRatio = .01f;
inline constexpr float decalDistanceFromShape = .0001f;
inline constexpr float uiContentMargin = .12f;
// Pixels, by the width of the screen: dashed slash guides and wind blades.
float dashlineThickness();

// Every tween of a running level carries this id, so that they pause, resume and stop together.
inline constexpr int tweenIdGame = 100;

inline constexpr const char *layerName3D = "3D";
inline constexpr const char *layerName3DFront = "3D Front";
inline constexpr const char *layerNameUI = "UI";
inline constexpr const char *sortinglayerNameGameGUI = "Game GUI";
inline constexpr const char *sortingLayerNameGUI = "GUI";
inline constexpr const char *sortingLayerNameBackground = "Background";

}
