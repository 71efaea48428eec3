/*
 * Reads the two switches from the preferences; only 1, also the default, means on.
 */
#include "stagecraft/AudioSettings.h"

#include "engine/base/Preferences.h"

bool AudioSettings::IsSoundEnabled()
{
	return Preferences::GetInt("SoundEnabled", 1) == 1;
}

bool AudioSettings::IsMusicEnabled()
{
	return Preferences::GetInt("MusicEnabled", 1) == 1;
}
