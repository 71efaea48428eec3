#pragma once

#include <functional>
#include <vector>

#include "engine/base/Vectors.h"
#include "engine/scene/Component.h"

// Clouds that draw together before the player's eyes, and part again over another view. What lies below it is a cloud
// each, and comes from the side on which it rests.
class CloudCurtain : public Component {
public:
	// Change the view when the clouds hide it. They take all touches until then, and are gone at the end.
	void Change(std::function<void()> view);

protected:
	void Created() override;

private:
	// 0 is closed, 1 is out of sight.
	void Open(float amount);

	std::vector<vec3> places; // of the closed clouds
};
