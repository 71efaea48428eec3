#pragma once

#include "engine/base/NamedEnum.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Describe.h"

NAMED_ENUM(SpriteFill, Stretch, Repeat)

// Shows a sprite, at its own size or stretched to another. Borders of the sprite keep their width when it stretches.
class SpriteRenderer : public Renderer {
public:
	static void Describe(Description<SpriteRenderer> &d);

	using Fill = SpriteFill;

	const std::shared_ptr<const Sprite> &GetSprite() const { return sprite; }
	void SetSprite(std::shared_ptr<const Sprite> value) { sprite = std::move(value); }
	// By name; an empty name shows nothing. False when there is no such sprite.
	bool SetSprite(const std::string &name);

	// In units; (0, 0) is the sprite's own size.
	vec2 size{0.f};
	Fill fill = Fill::Stretch;
	bool flipX = false, flipY = false;
	// The part that is shown, 0..1 from the left and from the bottom: bars fill with it.
	vec2 shownMin{0.f}, shownMax{1.f};

	vec2 ShownSize() const;
	Bounds WorldBounds() const override;
	void Draw(DrawList &list) const override;

private:
	// Leave out what is empty.
	void DrawOutlined(DrawList &list, vec2 shown) const;

	std::shared_ptr<const Sprite> sprite;
};
