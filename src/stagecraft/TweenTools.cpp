/*
 * Builds a sequence that waits, then calls the method, in real time unless game time is asked for.
 */
#include "stagecraft/TweenTools.h"

Sequence TweenTools::Invoke(Component *owner, std::function<void()> method, float time, UpdateType updateType)
{
	Sequence call = Sequence(owner).Wait(time).Then(std::move(method));
	return updateType == UpdateType::GameTime ? call.GameTime() : call;
}
