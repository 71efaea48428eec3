/*
 * Chains the wait, the change and the leap into one sequence that belongs to the owner.
 */
#include "map/UnlockAnimation.h"

#include "engine/scene/Template.h"
#include "stagecraft/SoundManager.h"

void PlayUnlockAnimation(Component &owner, float delay, std::function<void()> unlock)
{
	Object &object = owner.Owner();
	// Every size is reckoned from this one, so the last step ends exactly where it began: from 1
	// to 1.25, then .9, then 1 again.
	const vec3 scale = object.Scale();
	Sequence(&owner)
		.Wait(delay)
		.Then([&object, unlock = std::move(unlock)] {
			unlock();
			Template::Instantiate("Level Mode Unlock Anim", &object);
			if(SoundManager *sounds = SoundManager::Instance())
				sounds->Play("Challenge Unlock");
		})
		.To(ScaleOf(object), scale + vec3(.25f, .25f, 0.f), .15f)
		.Wait(.75f)
		.To(ScaleOf(object), scale - vec3(.1f, .1f, 0.f), .15f)
		.To(ScaleOf(object), scale, .15f)
		.GameTime();
}
