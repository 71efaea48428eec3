/*
 * Walks and extends an XML document along text paths. Both reading and opening a path cut it up
 * with TakeName, one name per step, until nothing is left.
 */
#include "data/XmlNodes.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace {

std::string_view TakeName(std::string_view &path, char separator)
{
	// Cuts the first name off the path: "a/b" gives "a" and leaves "b". Without a separator it
	// takes the rest and leaves an empty path, on which the loops below end.
	const size_t end = std::min(path.find(separator), path.size());
	const std::string_view name = path.substr(0, end);
	path.remove_prefix(std::min(end + 1, path.size()));
	return name;
}

// Without a copy of the name.
pugi::xml_node FindChild(pugi::xml_node node, std::string_view name)
{
	for(pugi::xml_node child : node.children())
		if(name == child.name())
			return child;
	return {};
}

}

std::optional<std::string_view> XmlNodes::Text(pugi::xml_node node, std::string_view path)
{
	std::string_view attribute = path;
	std::string_view elements = TakeName(attribute, '@');
	while(!elements.empty() && node)
		node = FindChild(node, TakeName(elements, '/'));
	if(!node)
		return std::nullopt;
	if(attribute.empty())
		return node.child_value();
	for(pugi::xml_attribute candidate : node.attributes())
		if(attribute == candidate.name())
			return candidate.value();
	return std::nullopt;
}

bool XmlNodes::IsName(std::string_view name)
{
	// Takes unsigned char because std::isalpha is undefined for negative values. Bytes from 0x80
	// up, the parts of non-ASCII characters in UTF-8, pass.
	const auto canStart = [](unsigned char c) { return std::isalpha(c) || c == '_' || c >= 0x80; };
	const auto canFollow = [&](unsigned char c) { return canStart(c) || std::isdigit(c) || c == '-' || c == '.'; };
	return !name.empty() && canStart(name[0]) && std::ranges::all_of(name, canFollow);
}

bool XmlNodes::CheckName(std::string_view name)
{
	const bool isName = IsName(name);
	if(!isName)
		Log::Error("The saved game has no place for \"" + std::string(name) + '"');
	return isName;
}

pugi::xml_node XmlNodes::Append(pugi::xml_node parent, const std::string &name)
{
	return CheckName(name) ? parent.append_child(name.c_str()) : pugi::xml_node();
}

pugi::xml_node XmlNodes::Open(pugi::xml_node node, std::string_view path)
{
	while(!path.empty()) {
		const std::string_view name = TakeName(path, '/');
		const pugi::xml_node child = FindChild(node, name);
		// A refused name gives no node, and the rest of the path then adds nothing either.
		node = child ? child : Append(node, std::string(name));
	}
	return node;
}
