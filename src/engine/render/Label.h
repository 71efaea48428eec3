#pragma once

#include "engine/base/NamedEnum.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Describe.h"

NAMED_ENUM(TextAlign, Left, Center, Right)

// Shows text, crisp at any size. Lines break at "\n" and, with a width, between words. "<#ffd800>3</color>" gives a
// part a colour of its own.
class Label : public Renderer {
public:
	static void Describe(Description<Label> &d);

	using Align = TextAlign;

	const std::string &Text() const { return text; }
	// What is shown for a text, for a game that speaks several languages. None shows it as it is.
	inline static const std::string &(*translate)(const std::string &text) = nullptr;
	void SetText(std::string value);

	std::string font = "Quicksand";
	// The height of a line in units.
	float size = .4f;
	Align align = Align::Center;
	// Where the text stands on the object's place: 0 hangs below it, .5 is centred, 1 stands on it.
	float anchorY = .5f;
	// Lines are broken to stay within it; 0 never breaks.
	float wrapWidth = 0.f;
	// The whole is shrunk to stay within it; 0 never shrinks.
	float maxWidth = 0.f;
	float lineSpacing = 1.f;
	Color outlineColor{0.f};
	float outline = 0.f; // share of the size
	Color shadowColor{0.f};
	vec2 shadowOffset{0.f}; // share of the size
	// When it is set, the text runs from color at the top to this colour at the bottom.
	Color colorBelow{0.f};

	// The size of the text as shown, in the object's own units.
	vec2 TextSize() const;
	// How many characters the font (and its stand-ins) lack.
	int MissingCharacters() const;

	Bounds WorldBounds() const override;
	void Draw(DrawList &list) const override;

private:
	std::string text;
	struct Layout;
	mutable std::shared_ptr<const Layout> layout;
	const Layout &GetLayout() const;
	// All letters once: moved, grown (both as shares of the size), and coloured from top to bottom.
	void DrawLayer(DrawList &list, vec2 offset, float growth, Color above, Color below) const;
};
