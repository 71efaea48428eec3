#pragma once

#include <functional>

#include "engine/scene/Describe.h"
#include "engine/scene/Sequence.h"

// Lives that friends gave fly to the dashboard one by one, and count from the moment when the first arrives. It ends by
// itself.
class CollectedEnergyUse : public Component {
public:
	// From there to there, in the world.
	void Init(vec3 start, vec3 end, std::function<void()> onFinished);

private:
	void Launch(int number, int total, vec3 end);
	void Arrive(bool isFirst, bool isLast);

	std::function<void()> onAnimDidFinish;
};
