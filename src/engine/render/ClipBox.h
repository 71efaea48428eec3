#pragma once

#include "engine/base/Vectors.h"
#include "engine/scene/Describe.h"

// A window through which everything below its object is seen, such as a list that scrolls. What reaches outside is
// cut off.
class ClipBox : public Component {
public:
	static void Describe(Description<ClipBox> &d);

	vec2 size{1.f}; // about the object's place, in its units

	Bounds WorldBounds() const;
	static const std::vector<const ClipBox *> &All();

protected:
	void Enabled() override;
	void Disabled() override;
};
