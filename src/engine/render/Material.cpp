#include "engine/render/Material.h"

#include <pugixml.hpp>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/scene/FieldText.h"

namespace {

using Table = std::map<std::string, std::shared_ptr<Material>, std::less<>>;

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
		texture = Texture::Load(value);
		return Texture::Exists(value);
	}
	if(name.ends_with("Rect"))
		return text.Read(material.vectors[name]);
	return text.Read(material.floats[name]);
}

Table ReadAll()
{
	const std::string file = Files::ResourceFolder() / "templates/materials.xml";
	pugi::xml_document document;
	const pugi::xml_parse_result parsed = document.load_file(file.c_str());
	if(!parsed)
		Log::Error(file + ": " + parsed.description());
	Table table;
	for(const pugi::xml_node &node : document.child("materials").children("material")) {
		const std::string name = node.attribute("name").value(), like = node.attribute("like").value();
		auto material = std::make_shared<Material>();
		if(const auto model = table.find(like); model != table.end())
			*material = *model->second;
		else if(!like.empty())
			Log::Error(file + ": material \"" + name + "\" is like \"" + like + "\", which does not stand above it");
		for(const pugi::xml_attribute &attribute : node.attributes()) {
			const std::string property = attribute.name();
			if(property != "name" && property != "like" && !Read(*material, property, attribute.value()))
				Log::Error(
					file + ": material \"" + name + "\" cannot have " + property + "=\"" + attribute.value() + "\"");
		}
		table[name] = material;
	}
	return table;
}

const Table &All()
{
	static const Table all = ReadAll();
	return all;
}

}

bool Material::Exists(const std::string &name)
{
	return All().contains(name);
}

std::shared_ptr<Material> Material::Load(const std::string &name)
{
	if(const auto it = All().find(name); it != All().end())
		return it->second;
	Log::Error("There is no material \"" + name + "\"");
	return std::make_shared<Material>();
}
