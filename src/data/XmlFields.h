#pragma once

#include <algorithm>
#include <cassert>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "data/XmlNodes.h"

// Where the values of a record stand in an XML document: each value once, with its path (see XmlNodes). The settings
// are read by such tables; the player's files are also kept up to date by them.
template<class Record>
class XmlFields {
public:
	struct Field {
		std::string_view path;
		std::function<void *(Record &)> locate;
		std::function<void(void *value, std::string_view text)> parse;

		template<class T>
		Field(std::string_view path, T Record::*member)
			: path(path), locate([member](Record &record) -> void * { return &(record.*member); }),
			  parse([](void *value, std::string_view text) { *static_cast<T *>(value) = ValueText::Parse<T>(text); })
		{
		}
	};

	XmlFields(std::initializer_list<Field> fields) : fields(fields) {}

	// Take all values that are there. Throws FormatError, with the path, for one that does not fit.
	void Read(Record &record, pugi::xml_node node) const
	{
		ForEachText(record, node, [](const Field &field, std::string_view text, const FormatError &error) {
			throw FormatError(std::string(field.path) + ": " + error.what() + " " + std::string(text));
		});
	}

	// The same for the player's files: a value that does not fit is logged and stays as it was.
	void ReadWhatFits(Record &record, pugi::xml_node node) const
	{
		ForEachText(record, node, [](const Field &field, std::string_view text, const FormatError &) {
			std::string name(field.path.substr(field.path.rfind('/') + 1));
			name[0] = char(std::tolower(name[0]));
			if(!text.empty())
				ValueText::WarnOfNumber(name, text);
		});
	}

	// Write one value of the record into its place. It must be one of the fields.
	template<class T>
	void Write(Record &record, const T &value, pugi::xml_node node) const
	{
		const auto field =
			std::ranges::find_if(fields, [&](const Field &candidate) { return candidate.locate(record) == &value; });
		assert(field != fields.end());
		XmlNodes::ChangeNodeValue(node, field->path, value);
	}

private:
	template<class OnError>
	void ForEachText(Record &record, pugi::xml_node node, OnError onError) const
	{
		for(const Field &field : fields)
			if(const auto text = XmlNodes::Text(node, field.path))
				try {
					field.parse(field.locate(record), *text);
				} catch(const FormatError &error) {
					onError(field, *text, error);
				}
	}

	std::vector<Field> fields;
};
