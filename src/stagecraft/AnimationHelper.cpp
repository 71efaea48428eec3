/*
 * Gives an effect's clips actions to call by name: remove or hide a child, end the effect, or
 * report that it is over. A game reset ends the effect too, wherever its clip stands.
 */
#include "stagecraft/AnimationHelper.h"

#include "core/EventManager.h"
#include "engine/scene/Object.h"

void AnimationHelper::Describe(Description<AnimationHelper> &d)
{
	d.Field("animationName", &AnimationHelper::animationName);
	d.Field("namedChild", &AnimationHelper::namedChild);
	d.Optional("callbackReceiver", &AnimationHelper::callbackReceiver);
	d.Method("DestroyChildGameObject", &AnimationHelper::DestroyChildGameObject);
	d.Method("DisableChildGameObject", &AnimationHelper::DisableChildGameObject);
	// The name for clips differs from the method's here; the string is what they call.
	d.Method("Destroy", &AnimationHelper::DestroyObject);
	d.Method("CallFunction", &AnimationHelper::CallFunction);
	d.Method("DestroyAndCallFunction", &AnimationHelper::DestroyAndCallFunction);
}

void AnimationHelper::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}

void AnimationHelper::DestroyChildGameObject()
{
	// Looked up by name at each call; a child that is not found is passed over.
	if(Object *child = Owner().Find(namedChild))
		child->Destroy();
}

void AnimationHelper::DisableChildGameObject()
{
	if(Object *child = Owner().Find(namedChild))
		child->SetActive(false);
}

void AnimationHelper::CallFunction()
{
	if(callbackReceiver)
		callbackReceiver->Send("OnAnimationDidFinish", animationName);
}

void AnimationHelper::DestroyAndCallFunction()
{
	// The receiver is told first, while the effect has not yet been destroyed.
	CallFunction();
	Destroy();
}
