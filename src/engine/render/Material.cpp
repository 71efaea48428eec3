/*
 * Reads a table of named materials from an XML file once, when it is first needed, and builds each
 * material when it is first asked for. The table keeps attributes as text; Make turns them into a
 * material, starting from a copy of the one it is like. Later requests get the same shared object.
 */
#include "engine/render/Material.h"

#include <sstream>

#include <pugixml.hpp>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/FieldText.h"

namespace {

// A material as the file has it. It is made, and its pictures are read, when somebody first asks for it.
struct Entry {
	std::string like;
	std::vector<std::pair<std::string, std::string>> properties;
	std::shared_ptr<Material> material;
};
using MaterialTable = std::map<std::string, Entry, std::less<>>;

// Give the material what an attribute says. What is not a property of all materials is a number, vector or picture of
// its own shading.
bool Read(Material &material, const std::string &name, const std::string &value)
{
	const FieldText text(value, {});
	if(name == "shading")
		return text.Read(material.shading);
	if(name == "color")
		return text.Read(material.color);
	if(name == "textureScale")
		return text.Read(material.textureScale);
	if(name == "textureOffset")
		return text.Read(material.textureOffset);
	if(name == "shininess")
		return text.Read(material.shininess);
	if(name == "relief")
		return text.Read(material.relief);
	if(name == "castsShadow")
		return text.Read(material.castsShadow);
	if(name == "texture" || name == "normalMap" || name.ends_with("Texture")) {
		std::shared_ptr<Texture> &texture = name == "texture"     ? material.texture
											: name == "normalMap" ? material.normalMap
																  : material.textures[name];
		// The slot is filled even when there is no such picture; the result only tells the caller
		// to log it.
		texture = Texture::Load(value);
		return Texture::Exists(value);
	}
	if(name.ends_with("Rect"))
		return text.Read(material.vectors[name]);
	// Any other name is taken as a number, so an unknown one is reported only when its value
	// cannot be read as one.
	return text.Read(material.floats[name]);
}

std::string Replace(std::string text, const std::string &star)
{
	// Without a star name the text stays as it is, stars included; with "Red", "card*" becomes
	// "cardRed".
	for(size_t at; !star.empty() && (at = text.find('*')) != std::string::npos;)
		text.replace(at, 1, star);
	return text;
}

// What stands in a family is there once for each of its names, which take the place of the stars.
void Add(MaterialTable &table, const pugi::xml_node &list, const std::string &star, const std::string &file)
{
	for(const pugi::xml_node &node : list.children()) {
		if(node.name() == std::string_view("family")) {
			std::istringstream names(node.attribute("names").value());
			// In a nested family the inner names replace the stars, not the outer ones. Names are
			// split at commas alone, so spaces around them stay.
			for(std::string name; std::getline(names, name, ',');)
				Add(table, node, name, file);
			continue;
		}
		const std::string name = Replace(node.attribute("name").value(), star);
		// A name that comes twice shares one entry: the later "like" counts, and the later
		// properties are applied last and so win.
		Entry &entry = table[name];
		entry.like = Replace(node.attribute("like").value(), star);
		if(!entry.like.empty() && !table.contains(entry.like))
			Log::Error(
				file + ": material \"" + name + "\" is like \"" + entry.like + "\", which does not stand above it");
		for(const pugi::xml_attribute &attribute : node.attributes())
			if(const std::string_view property = attribute.name(); property != "name" && property != "like")
				entry.properties.emplace_back(property, Replace(attribute.value(), star));
	}
}

MaterialTable ReadAll()
{
	const std::string file = Files::ResourceFolder() / "templates/materials.xml";
	pugi::xml_document document;
	const pugi::xml_parse_result parsed = document.load_file(file.c_str());
	if(!parsed)
		Log::Error(file + ": " + parsed.description());
	MaterialTable table;
	Add(table, document.child("materials"), "", file);
	return table;
}

MaterialTable &All()
{
	// No entry is added or removed after this, so references into the table stay good.
	static MaterialTable all = ReadAll();
	return all;
}

const std::shared_ptr<Material> &Make(const std::string &name, Entry &entry)
{
	if(entry.material)
		return entry.material;
	const auto model = All().find(entry.like);
	// The model is made first and copied, so own properties override its values, and later changes
	// to the model do not reach the copy. Pictures are shared, not copied.
	entry.material = model == All().end() ? std::make_shared<Material>()
										  : std::make_shared<Material>(*Make(model->first, model->second));
	for(const auto &[property, value] : entry.properties)
		if(!Read(*entry.material, property, value))
			Log::Error("Material \"" + name + "\" cannot have " + property + "=\"" + value + "\"");
	return entry.material;
}

}

bool Material::Exists(const std::string &name)
{
	return All().contains(name);
}

std::shared_ptr<Material> Material::Load(const std::string &name)
{
	if(const auto it = All().find(name); it != All().end())
		return Make(name, it->second);
	Log::Error("There is no material \"" + name + "\"");
	// Not kept in the table: each failed request gets a new one.
	return std::make_shared<Material>();
}
