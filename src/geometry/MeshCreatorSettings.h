#pragma once

#include <array>
#include <string>
#include <string_view>

#include <pugixml.hpp>

// How thick a sliceable slab is and how its edges are rounded, in board units. A level set gives all values, a
// single board may give a few of its own; a value of -1 is taken from the level set.
struct MeshCreatorSettings {
	float upperHeight = -1.f; // of the wall, from the outline to the bevel
	float upperInset = -1.f;  // how far the wall leans inwards
	float bevelHeight = -1.f; // of the bevel between the wall and the top face
	float bevelInset = -1.f;
	float baseHeight = -1.f;  // of a step below the wall; building a slab sets it to 0
	float cornerBevel = -1.f; // length of the edge that replaces a pointed corner

	// One value, the element of a level file that holds it, and its name in the log.
	struct Field {
		std::string_view tag;
		std::string_view name;
		float MeshCreatorSettings::*value;
	};
	static const std::array<Field, 6> FIELDS;

	// Read the children of a "mesh" element. Throws FormatError on a number that is none.
	static MeshCreatorSettings FromXML(pugi::xml_node mesh);
	// The "mesh" element, or an empty text when no value is given.
	std::string GetXMLString() const;
	std::string ToString() const;

	// Take the values that are not given here from source.
	void Merge(const MeshCreatorSettings &source);
	static MeshCreatorSettings Merge(MeshCreatorSettings target, const MeshCreatorSettings &source);

	bool operator==(const MeshCreatorSettings &) const = default;
};

inline constexpr std::array<MeshCreatorSettings::Field, 6> MeshCreatorSettings::FIELDS{{
	{"uh", "upperHeight", &MeshCreatorSettings::upperHeight},
	{"ui", "upperInset", &MeshCreatorSettings::upperInset},
	{"bh", "bevelHeight", &MeshCreatorSettings::bevelHeight},
	{"bi", "bevelInset", &MeshCreatorSettings::bevelInset},
	{"bs", "baseHeight", &MeshCreatorSettings::baseHeight},
	{"cb", "cornerBevel", &MeshCreatorSettings::cornerBevel},
}};
