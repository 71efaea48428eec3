#pragma once

#include "engine/scene/Describe.h"

// What the clips of an effect can do besides moving it, each by its name. Effects of a level end with their stage.
class AnimationHelper : public Component {
public:
	static void Describe(Description<AnimationHelper> &d);

protected:
	void Enabled() override;

private:
	void DestroyChildGameObject();
	void DisableChildGameObject();
	void DestroyObject() { Destroy(); }
	// Tell the receiver that the animation of that name is over; it need not listen.
	void CallFunction();
	void DestroyAndCallFunction();

	std::string animationName, namedChild;
	Ref<Object> callbackReceiver;
};
