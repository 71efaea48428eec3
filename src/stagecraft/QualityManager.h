#pragma once

#include <string>

#include "core/GameTypes.h"

NAMED_ENUM(QualityPreset, Low, Medium, High)

// How much the game asks of the device: the player's choice or, until there is one, what the first levels show that the
// device can do.
class QualityManager {
public:
	// Apply the stored choice. Once, at start-up.
	static void Init();
	// On every arrival at the home screen: without a stored choice, start with the best that the device should manage
	// and begin to measure.
	static void GameInittedToHomeScreen();
	// Called each frame with its length in seconds of real time.
	static void Update(float realDelta);

	// An unknown name means high quality.
	static void SetQuality(const std::string &presetName);
	static void SetQuality(QualityPreset preset, bool batterySaveMode, bool save);
	// Store the switch. It changes nothing else, and is off at the next start.
	static void SetBatterySaveMode(bool enabled, bool save);

	// Levels of one's own, until the next preset.
	static void SetQualitySettings(const QualityLevelSettings &settings);

	static QualityPreset selectedQualityPreset();
	static const QualityLevelSettings &qualitySettings();
	static bool batterySaveMode();

private:
	static void OnFPSCheckComplete(float averageFps);
};
