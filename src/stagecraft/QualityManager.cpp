/*
 * Chooses a quality preset, turns it into settings for game, particles and materials, and tells
 * the rest of the game. A preset comes from the preferences, from the player, or from a guess by
 * system version that a frame rate measurement may then correct. All of these go through
 * SetQuality, which looks up the settings and stores the preset's name if asked to. The state is
 * shared by the whole program, and Update must be called regularly for a measurement to go on.
 */
#include "stagecraft/QualityManager.h"

#include <memory>

#include "core/AverageFPSChecker.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "core/Utils.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "engine/render/Graphics.h"

namespace {

constexpr const char *QUALITY_PRESET_KEY = "QualityPreset";
constexpr const char *BATTERY_SAVE_MODE_KEY = "BatterySaveMode";
// Older systems run on devices that are too slow for more than low quality.
constexpr int FIRST_FAST_SYSTEM = 23;
constexpr float GOOD_FPS = 45.f;

constexpr QualityLevel LOW = QualityLevel::Low, MEDIUM = QualityLevel::Medium, HIGH = QualityLevel::High;
// By preset: game, particles, materials.
constexpr QualityLevelSettings SETTINGS[] = {{LOW, LOW, LOW}, {LOW, LOW, LOW}, {MEDIUM, HIGH, MEDIUM}};

QualityPreset selected = QualityPreset::Low;
QualityLevelSettings settings;
bool savesBattery = false;
// Exists only while a measurement is wanted; Update does nothing without it.
std::unique_ptr<AverageFPSChecker> fpsChecker;

QualityPreset FindPreset(const std::string &name)
{
	const std::optional<QualityPreset> preset = ParseEnum<QualityPreset>(name);
	if(!preset)
		Log::Warning("Undefined Quality Presets: " + name + " - Message: there is no such preset");
	// An unknown name gives High, with a warning in the log, so callers always get a usable
	// preset.
	return preset.value_or(QualityPreset::High);
}

}

void QualityManager::Init()
{
	// Not saved, as the value has just come from the preferences.
	if(Preferences::Has(QUALITY_PRESET_KEY))
		SetQuality(FindPreset(Preferences::GetText(QUALITY_PRESET_KEY)), savesBattery, false);
}

void QualityManager::GameInittedToHomeScreen()
{
	// A stored preset is Init's business, and it also means that nothing needs measuring.
	if(Preferences::Has(QUALITY_PRESET_KEY))
		return;
	const bool isFast = Device::GetAndoridSDKLevel() >= FIRST_FAST_SYSTEM;
	if(isFast && !fpsChecker)
		fpsChecker = std::make_unique<AverageFPSChecker>(&OnFPSCheckComplete);
	// A guess isn't saved, so without a measurement or a choice it is made again at the next
	// start.
	SetQuality(isFast ? QualityPreset::High : QualityPreset::Low, savesBattery, false);
}

void QualityManager::Update(float realDelta)
{
	if(fpsChecker)
		fpsChecker->Update(realDelta);
}

void QualityManager::SetQuality(const std::string &presetName)
{
	// No measurement overrules the player.
	fpsChecker.reset();
	SetQuality(FindPreset(presetName), savesBattery, true);
}

void QualityManager::SetQuality(QualityPreset preset, bool batterySaveMode, bool save)
{
	Log::Info(" * Game Quality Preset: " + std::string(NameOf(preset)) +
			  " - Battery Save Mode: " + Utils::ConvertToString(batterySaveMode));
	selected = preset;
	// The preset's number picks the row of SETTINGS, so the rows must follow the enum's order. The
	// first two rows are equal, so changing between those two presets alters no setting.
	SetQualitySettings(SETTINGS[int(preset)]);
	if(save)
		Preferences::Set(QUALITY_PRESET_KEY, std::string(NameOf(preset)));
}

void QualityManager::SetBatterySaveMode(bool enabled, bool save)
{
	savesBattery = enabled;
	SetQuality(selected, savesBattery, true);
	if(save)
		Preferences::Set(BATTERY_SAVE_MODE_KEY, Utils::ConvertToShortString(enabled));
}

QualityPreset QualityManager::selectedQualityPreset()
{
	return selected;
}

const QualityLevelSettings &QualityManager::qualitySettings()
{
	// The reference goes on showing the current values, because later changes are written into the
	// same object.
	return settings;
}

bool QualityManager::batterySaveMode()
{
	return savesBattery;
}

void QualityManager::SetQualitySettings(const QualityLevelSettings &newSettings)
{
	// Stored before the event is sent, so listeners that ask for qualitySettings already get the
	// new ones.
	settings = newSettings;
	// Of the three rows only the last has a game quality above low, so only that one brings
	// shadows.
	Graphics::SetShadows(settings.gameQuality > LOW);
	EventManager::QualitySettingsChanged(settings);
}

void QualityManager::OnFPSCheckComplete(float averageFps)
{
	// Without a usable average the guess stays in force, nothing is saved and the checker is kept.
	if(averageFps <= 0.f)
		return;
	// An average of exactly 45 still gives High, 44.9 gives Low. Saving the result spares later
	// starts the measurement.
	SetQuality(averageFps >= GOOD_FPS ? QualityPreset::High : QualityPreset::Low, savesBattery, true);
	fpsChecker.reset();
}
