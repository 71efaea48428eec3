/*
 * Hands its clip to the current SoundManager in the first frame, and stays silent without one.
 */
#include "stagecraft/SimpleSoundHelper.h"

#include "stagecraft/SoundManager.h"

void SimpleSoundHelper::Describe(Description<SimpleSoundHelper> &d)
{
	d.Field("sound", &SimpleSoundHelper::sound);
}

void SimpleSoundHelper::FirstFrame()
{
	if(SoundManager *manager = SoundManager::Instance())
		manager->Play(sound);
}
