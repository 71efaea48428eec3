/*
 * Opens the mouse if it can shake, otherwise the first haptic device, and returns a function that
 * plays a rumble on it.
 */
#include "engine/platform/Haptics.h"

#include <SDL.h>

Haptics::Pulse Haptics::Open()
{
	if(!SDL_WasInit(SDL_INIT_VIDEO) || SDL_InitSubSystem(SDL_INIT_HAPTIC) != 0)
		return nullptr;
	// Quitting closes it.
	SDL_Haptic *const device = SDL_MouseIsHaptic() ? SDL_HapticOpenFromMouse() : SDL_HapticOpen(0);
	if(!device || SDL_HapticRumbleInit(device) != 0)
		return nullptr;
	return
		[device](float strength, float seconds) { SDL_HapticRumblePlay(device, strength, Uint32(seconds * 1000.f)); };
}
