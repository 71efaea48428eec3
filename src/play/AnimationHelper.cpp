/*
 * Destroys itself when a clip calls for it or when the game is reset.
 */
#include "play/AnimationHelper.h"

#include "core/EventManager.h"

void AnimationHelper::Describe(Description<AnimationHelper> &d)
{
	d.Method("Destroy", &AnimationHelper::DestroyObject);
}

void AnimationHelper::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}
