#pragma once

#include "engine/scene/Describe.h"

// A shield that slams down between the player and what would have hurt him, and breaks. Its clip calls "Break" in the
// moment in which it does, and "Destroy" when the last splinter has faded.
class PowerUpShieldUseAnimation : public Component {
public:
	static void Describe(Description<PowerUpShieldUseAnimation> &d);

protected:
	void Enabled() override;

private:
	void Break();
	void DestroyObject() { Destroy(); }
};
