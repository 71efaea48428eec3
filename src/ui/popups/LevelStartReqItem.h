#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"

// One thing that a level asks for: its picture and a text.
class LevelStartReqItem : public Component {
public:
	static void Describe(Description<LevelStartReqItem> &d);

	void Init(const std::string &iconSprite, const std::string &text);
	// Of both together, in the world.
	vec2 GetSize() const;

private:
	Ref<SpriteRenderer> icon;
	Ref<Label> label;
};
