/*
 * Reads, writes and merges the slab measures by walking FIELDS, so a value listed there is handled
 * by all of these methods alike.
 */
#include "geometry/MeshCreatorSettings.h"

#include "core/Utils.h"

namespace {

constexpr float NOT_GIVEN = -1.f;

}

MeshCreatorSettings MeshCreatorSettings::FromXML(pugi::xml_node mesh)
{
	MeshCreatorSettings settings;
	// Unknown elements are skipped, and of repeated ones the last counts.
	for(pugi::xml_node child : mesh.children())
		for(const Field &field : FIELDS)
			if(field.tag == child.name())
				settings.*field.value = Utils::ParseFloat(child.text().get());
	return settings;
}

std::string MeshCreatorSettings::GetXMLString() const
{
	std::string values;
	for(const Field &field : FIELDS) {
		// Compared exactly, so 0 is a given value and gets written.
		if(this->*field.value == NOT_GIVEN)
			continue;
		const std::string tag(field.tag);
		values += "<" + tag + ">" + Utils::ConvertToString(this->*field.value) + "</" + tag + ">";
	}
	return values.empty() ? "" : "<mesh>" + values + "</mesh>";
}

std::string MeshCreatorSettings::ToString() const
{
	std::string text;
	for(const Field &field : FIELDS)
		text += (text.empty() ? "" : " ") + std::string(field.name) + ": " + Utils::ConvertToString(this->*field.value);
	return text;
}

void MeshCreatorSettings::Merge(const MeshCreatorSettings &source)
{
	// With 0.2 here and 0.5 in source, 0.2 stays; with -1 here it becomes 0.5.
	for(const Field &field : FIELDS)
		if(this->*field.value == NOT_GIVEN)
			this->*field.value = source.*field.value;
}

MeshCreatorSettings MeshCreatorSettings::Merge(MeshCreatorSettings target, const MeshCreatorSettings &source)
{
	target.Merge(source);
	return target;
}
