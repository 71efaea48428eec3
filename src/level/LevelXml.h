#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include <pugixml.hpp>

#include "core/Utils.h"
#include "engine/base/Vectors.h"

// How the records of the level files are read and written. A record names its fields once, in the order in which
// they are written; that table drives both its reader and its writer. Unknown elements are passed over, a number
// that is none throws FormatError, and a field that occurs twice keeps the later value.
namespace LevelXml {

// All text inside an element, without a copy where it stands in one piece.
class InnerText {
public:
	explicit InnerText(pugi::xml_node element);
	InnerText(const InnerText &) = delete;
	InnerText &operator=(const InnerText &) = delete;
	operator std::string_view() const { return text; }

private:
	std::string joined;
	std::string_view text;
};

// The elements of that name anywhere below the node, in document order.
std::vector<pugi::xml_node> FindElements(pugi::xml_node root, std::string_view name);

// The document, or none, with a warning in the log, when the text is not XML.
std::optional<pugi::xml_document> Parse(std::string_view text);

// Goes through the numbers of a comma list. A number that is missing at the end throws FormatError.
class NumberList {
public:
	explicit NumberList(std::string_view text) : rest(text), more(!text.empty()) {}
	bool HasMore() const { return more; }
	float Float();
	int Int();

private:
	// Lists are most of a level file, so plain numbers take a short way; parse judges all others.
	template<class Number>
	Number Next(Number (*parse)(std::string_view));

	std::string_view rest;
	bool more;
};

// "<tag>content</tag>".
std::string Element(std::string_view tag, std::string_view content);

// How each kind of value stands in a file. A type of its own (a path, an action setting) is an element that its
// constructor, or its FromXML, reads and its GetXMLString writes.
void Read(int &value, std::string_view text);
void Read(float &value, std::string_view text);
void Read(bool &value, std::string_view text);
void Read(std::string &value, std::string_view text);
void Read(vec2 &value, std::string_view text);
// Adds the points "x,y,x,y,..." to the list.
void Read(std::vector<vec3> &value, std::string_view text);
template<class E>
requires std::is_enum_v<E>
void Read(E &value, std::string_view text)
{
	value = E(Utils::ParseInt(text));
}
template<class T>
void Read(std::optional<T> &value, std::string_view text)
{
	Read(value.emplace(), text);
}

std::string Text(int value);
std::string Text(float value);
std::string Text(bool value);
std::string Text(const std::string &value);
std::string Text(vec2 value);
std::string Text(const std::vector<vec3> &value);
template<class E>
requires std::is_enum_v<E> std::string Text(E value)
{
	return Text(int(value));
}
template<class T>
std::string Text(const std::optional<T> &value)
{
	return Text(*value);
}

// When a field is written; a table may also give a test of its own, made of the record and the value.
inline constexpr auto Always = [](const auto &, const auto &) { return true; };
inline constexpr auto IfPositive = [](const auto &, const auto &value) { return value > 0; };
inline constexpr auto IfNotZero = [](const auto &, const auto &value) {
	return value != std::remove_cvref_t<decltype(value)>();
};
inline constexpr auto IfSet = [](const auto &, const auto &value) { return bool(value); };

// One child element of a record of type R.
template<class R>
struct Field {
	std::string_view tag;
	std::function<void(R &, pugi::xml_node)> read;
	std::function<void(const R &, std::string &text, bool forLevelEditor)> write;

	Field(std::string_view tag, decltype(read) read, decltype(write) write)
		: tag(tag), read(std::move(read)), write(std::move(write))
	{
	}

	// The field holds the value that member (a member, or a function of the record) gives.
	template<class Member, class When = decltype(Always)>
	requires std::invocable<Member, R &> Field(std::string_view tag, Member member, When when = {}) : tag(tag)
	{
		using T = std::remove_cvref_t<std::invoke_result_t<Member, R &>>;
		read = [member](R &record, pugi::xml_node element) {
			if constexpr(requires { T::FromXML(element); })
				std::invoke(member, record) = T::FromXML(element);
			else if constexpr(requires(const T &value) { value.GetXMLString(true); })
				std::invoke(member, record) = T(element);
			else
				LevelXml::Read(std::invoke(member, record), InnerText(element));
		};
		write = [tag, member, when](const R &record, std::string &text, bool forLevelEditor) {
			const T &value = std::invoke(member, record);
			if(!when(record, value))
				return;
			if constexpr(requires { value.GetXMLString(forLevelEditor); })
				text += value.GetXMLString(forLevelEditor);
			else if constexpr(requires { value.GetXMLString(); })
				text += value.GetXMLString();
			else
				text += Element(tag, Text(value));
		};
	}
};

template<class R>
using Fields = std::vector<Field<R>>;

// A flag that is set by an empty element, whatever the element holds.
template<class R>
Field<R> Flag(std::string_view tag, bool R::*member)
{
	return {tag, [member](R &record, pugi::xml_node) { record.*member = true; },
		[tag, member](const R &record, std::string &text, bool) {
			if(record.*member)
				text.append("<").append(tag).append(" />");
		}};
}

// A list of records, one a child element; comments and white space between them are none. Each is named by its
// kind and its place in the element.
template<class R, class Member>
Field<R> List(std::string_view tag, Member member, std::string_view kind, bool append = false)
{
	return {tag,
		[member, kind, append](R &record, pugi::xml_node element) {
			auto &list = std::invoke(member, record);
			if(!append)
				list.clear();
			int number = 0;
			for(pugi::xml_node child : element.children())
				if(child.type() == pugi::node_element) {
					auto &item = list.emplace_back(child);
					++number;
					if constexpr(requires { item.position; })
						item.name = std::string(kind) + " " + std::to_string(number);
				}
		},
		[tag, member](const R &record, std::string &text, bool forLevelEditor) {
			const auto &list = std::invoke(member, record);
			if(list.empty())
				return;
			std::string items;
			for(const auto &item : list)
				items += item.GetXMLString(forLevelEditor);
			text += Element(tag, items);
		}};
}

template<class R>
void Read(R &record, const Fields<R> &fields, pugi::xml_node element)
{
	// Files mostly hold the fields in the order of the table, so look for each after the one before it.
	size_t next = 0;
	for(pugi::xml_node child : element.children()) {
		const std::string_view name = child.name();
		for(size_t i = 0; i < fields.size(); ++i) {
			const Field<R> &field = fields[(next + i) % fields.size()];
			if(field.tag != name)
				continue;
			next += i + 1;
			try {
				field.read(record, child);
			} catch(const FormatError &error) {
				throw FormatError(std::string(name) + ": " + error.what());
			}
			break;
		}
	}
}

template<class R>
std::string Write(const R &record, const Fields<R> &fields, bool forLevelEditor)
{
	std::string text;
	for(const Field<R> &field : fields)
		field.write(record, text, forLevelEditor);
	return text;
}

}
