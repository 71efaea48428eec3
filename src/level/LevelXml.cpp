/*
 * The text layer under the field tables: it parses documents, walks their nodes and converts
 * single values to text and back. A Read overload and a Text overload for the same type form a
 * pair and have to agree on the format. Lists are plain numbers separated by commas, which
 * NumberList takes one by one from a view, so the text must outlive it.
 */
#include "level/LevelXml.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/base/Log.h"

namespace LevelXml {

namespace {

// The node after this one in document order, below root; none at the end. Damaged files may nest very deeply, so
// nothing here calls itself.
pugi::xml_node Next(pugi::xml_node node, pugi::xml_node root)
{
	// Goes down first, then to the next sibling, climbing until a parent has one. Reaching root
	// ends the climb, so nothing beside root is ever visited.
	pugi::xml_node next = node.first_child();
	while(!next && node != root) {
		next = node.next_sibling();
		node = node.parent();
	}
	return next;
}

bool IsText(pugi::xml_node node)
{
	return node.type() == pugi::node_pcdata || node.type() == pugi::node_cdata;
}

}

InnerText::InnerText(pugi::xml_node element)
{
	const pugi::xml_node first = element.first_child();
	// With no child or a single text node there is nothing to join. Otherwise the pieces are
	// strung together, so "1", an element holding "2", and "3" give "123".
	if(!first.next_sibling() && (!first || IsText(first))) {
		text = first.value();
		return;
	}
	for(pugi::xml_node node = first; node; node = Next(node, element))
		if(IsText(node))
			joined += node.value();
	text = joined;
}

std::vector<pugi::xml_node> FindElements(pugi::xml_node root, std::string_view name)
{
	std::vector<pugi::xml_node> found;
	// The name must not be empty, as its first character is compared before the rest to pass over
	// most nodes cheaply. Root itself is never among the results.
	for(pugi::xml_node node = Next(root, root); node; node = Next(node, root))
		if(*node.name() == name[0] && name == node.name())
			found.push_back(node);
	return found;
}

std::optional<pugi::xml_document> Parse(std::string_view text)
{
	pugi::xml_document document;
	const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
	if(!result) {
		Log::Warning("XML Parse Error: " + std::string(result.description()));
		return std::nullopt;
	}
	return document;
}

// Takes one item and moves past its comma. From "1.5,2" it returns 1.5 and leaves "2".
template<class Number>
Number NumberList::Next(Number (*parse)(std::string_view))
{
	if(!more)
		throw FormatError("a number is missing at the end of the list");
	Number number{};
	const char *const begin = rest.data();
	const char *const end = begin + rest.size();
	auto [after, error] = std::from_chars(begin, end, number);
	// The quick result counts only if it is finite and fills the item up to the comma; anything
	// else goes to the slower parser as a whole item.
	if(error != std::errc() || (after != end && *after != ',') || !std::isfinite(number)) {
		after = std::find(begin, end, ',');
		number = parse(std::string_view(begin, after));
	}
	// A comma promises another item, even if nothing follows it. As a bool, this also adds the one
	// character to skip in the next line.
	more = after != end;
	rest = std::string_view(after + more, end);
	return number;
}

float NumberList::Float()
{
	return Next(Utils::ParseFloat);
}

int NumberList::Int()
{
	return Next(Utils::ParseInt);
}

std::string Element(std::string_view tag, std::string_view content)
{
	std::string element;
	// The 5 stands for the four angle brackets and the slash.
	element.reserve(2 * tag.size() + content.size() + 5);
	// The content goes in unescaped because it may consist of elements; plain strings have to pass
	// through Text first.
	element.append("<").append(tag).append(">").append(content).append("</").append(tag).append(">");
	return element;
}

void Read(int &value, std::string_view text)
{
	value = Utils::ParseInt(text);
}

void Read(float &value, std::string_view text)
{
	value = Utils::ParseFloat(text);
}

void Read(bool &value, std::string_view text)
{
	// Any text other than exactly "1" counts as false.
	value = text == "1";
}

void Read(std::string &value, std::string_view text)
{
	value = text;
}

void Read(vec2 &value, std::string_view text)
{
	value = Utils::ParseVector2(text);
}

// Appends without clearing, so a caller that wants to replace the points empties the list first.
void Read(std::vector<vec3> &value, std::string_view text)
{
	for(NumberList numbers(text); numbers.HasMore();) {
		const float x = numbers.Float();
		value.emplace_back(x, numbers.Float(), 0.f);
	}
}

std::string Text(int value)
{
	return std::to_string(value);
}

std::string Text(float value)
{
	return Utils::ConvertToString(value);
}

std::string Text(bool value)
{
	return value ? "1" : "0";
}

std::string Text(const std::string &value)
{
	std::string text;
	// Goes over the original characters once, so ampersands brought in by a replacement are not
	// escaped again. Quotes stay, which suits element content but not attribute values.
	for(char c : value) {
		if(c == '&')
			text += "&amp;";
		else if(c == '<')
			text += "&lt;";
		else if(c == '>')
			text += "&gt;";
		else
			text += c;
	}
	return text;
}

std::string Text(vec2 value)
{
	return Text(value.x) + "," + Text(value.y);
}

std::string Text(const std::vector<vec3> &value)
{
	std::string text;
	for(const vec3 &point : value)
		text.append(text.empty() ? "" : ",").append(Text(vec2(point)));
	return text;
}

}
