#pragma once

#include "Expression.h"

#include <filesystem>
#include <pugixml.hpp>

// The shapes, gradients and colours that many drawings share. Each file of the folder is one part: the attributes of
// its root element are the part's settings with their usual values, its children are what gets drawn.
// "palette.svg" is special: its attributes are names that every drawing knows.
class Parts {
public:
	explicit Parts(const std::filesystem::path &folder);

	const pugi::xml_node Find(const std::string &name) const;
	const Names &Palette() const { return palette; }

private:
	std::map<std::string, pugi::xml_document> parts;
	Names palette;
};

// One SVG picture as its author wrote it. Beyond plain SVG it may hold
//   <part name="button" width="250" colour="{jade}"/>   a shared part, drawn in this place with these settings;
//                                                       inside it {id} is different for every use
//   <let name="x" value="{random(0, 9)}"/>              a name for the elements that follow
//   <let name="wave" count="9" value=" {i},{sin(i)}"/>  the same, of many values one after the other
//   <repeat count="20" as="i" seed="3"> ... </repeat>   the same again, with {i} counting from 0
//   <path when="{is(mood, 2)}" .../>                    any element that is left out where this gives 0
// and sums in braces in any attribute.
class Drawing {
public:
	Drawing(const std::filesystem::path &file, const Parts &parts);

	// Plain SVG that any program can draw.
	const std::string &Svg() const { return svg; }
	float Width() const { return width; }
	float Height() const { return height; }
	// The numbers in an attribute of the picture's root element, or the usual ones if it has none.
	std::vector<float> Numbers(const char *attribute, std::vector<float> usual) const;

private:
	void Expand(const pugi::xml_node &from, pugi::xml_node to, Names &names);
	void ExpandAttributes(const pugi::xml_node &from, pugi::xml_node to, const Names &names);

	const Parts &parts;
	pugi::xml_document plain;
	std::mt19937 chance;
	int uses = 0;
	std::string svg;
	float width = 0.f;
	float height = 0.f;
};
