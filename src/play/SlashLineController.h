#pragma once

#include <vector>

#include "engine/render/LineRenderer.h"
#include "play/SlashRay.h"

// Marks on the board what a slash did: a flash along a cut, or a blinking dashed line where the cut was refused. Marks
// that are over are used again.
class SlashLineController : public Component {
public:
	// Begin on a new board, with its parent for effects and the depth of its face.
	void Init(Object &fxContainer, float z);

	void ShowSlashRay(SlashType type, vec2 point1, vec2 point2);
	void ShowWarningLine(vec2 point1, vec2 point2);

private:
	Ref<Object> fxContainer;
	float rayZ = 0.f;
	std::vector<Ref<SlashRay>> rays;
	std::vector<Ref<LineRenderer>> dashlines;
};
