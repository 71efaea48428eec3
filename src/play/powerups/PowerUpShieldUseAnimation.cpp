/*
 * Gives the breaking shield its sound and its heavy impact, and removes it early when the game is
 * reset.
 */
#include "play/powerups/PowerUpShieldUseAnimation.h"

#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "engine/scene/Object.h"
#include "play/GameController.h"
#include "stagecraft/SoundManager.h"

void PowerUpShieldUseAnimation::Describe(Description<PowerUpShieldUseAnimation> &d)
{
	d.Method("Break", &PowerUpShieldUseAnimation::Break);
	d.Method("Destroy", &PowerUpShieldUseAnimation::DestroyObject);
}

void PowerUpShieldUseAnimation::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}

void PowerUpShieldUseAnimation::Break()
{
	// Without a sound manager the break is silent but can still be felt.
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("Booster Shield Break");
	HapticFeedback::Impact(HapticFeedback::ImpactType::Heavy);
}
