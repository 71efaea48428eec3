#pragma once

#include <string>

#include "engine/scene/Describe.h"

// Tells another object when this one's picture comes into view or leaves it.
class RendererHelper : public Component {
public:
	static void Describe(Description<RendererHelper> &d);

	Ref<Object> targetGameObject;
	// Methods of the target's components; an empty name calls none.
	std::string onBecameVisibleMethod = "OnRendererBecameVisible";
	std::string onBecameInvisibleMethod = "OnRendererBecameInvisible";

protected:
	void BecameVisible() override;
	void BecameInvisible() override;
};
