#pragma once

#include <optional>
#include <string>
#include <string_view>

#include <pugixml.hpp>

#include "data/ValueText.h"

// Looking into XML documents, and editing them in place. A path names an element inside the element inside the node:
// "general/caps/dismiss"; with "@" at its end it names an attribute: "boss@type".
namespace XmlNodes {

// The text at the path, or none. Of several elements of one name the first one counts.
std::optional<std::string_view> Text(pugi::xml_node node, std::string_view path);

// Whether an element can have that name. Names that come from outside are not to be trusted with it: one that is none
// would make the whole document unreadable.
bool IsName(std::string_view name);
// The same, and a refusal is logged.
bool CheckName(std::string_view name);

// Add an element. Gives no node, and logs that, when the name cannot be one.
pugi::xml_node Append(pugi::xml_node parent, const std::string &name);
// The element at the path. What is missing is added.
pugi::xml_node Open(pugi::xml_node node, std::string_view path);

template<class T>
void AppendValueToParent(pugi::xml_node parent, const std::string &name, const T &value)
{
	Append(parent, name).text().set(ValueText::Write(value).c_str());
}

// Set the text at the path, whether the element is there already or not.
template<class T>
void ChangeNodeValue(pugi::xml_node node, std::string_view path, const T &value)
{
	Open(node, path).text().set(ValueText::Write(value).c_str());
}

}
