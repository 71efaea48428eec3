/*
 * Turns a template's text into typed values. Single numbers go through ParseNumber; vectors and
 * comma-written colours go through ReadNumbers, which splits the text with Items and parses each
 * part. A value is assigned only once the whole text has parsed, so a failed read leaves the old
 * one.
 */
#include "engine/scene/FieldText.h"

#include <charconv>

namespace {

std::string_view Trim(std::string_view text)
{
	const size_t first = text.find_first_not_of(" \t\n\r");
	if(first == std::string_view::npos)
		return {};
	return text.substr(first, text.find_last_not_of(" \t\n\r") + 1 - first);
}

template<class Number>
bool ParseNumber(std::string_view text, Number &value)
{
	text = Trim(text);
	Number number{};
	const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
	// from_chars stops at the first character that does not fit, so without the second test "12px"
	// would pass as 12.
	if(error != std::errc() || end != text.data() + text.size())
		return false;
	value = number;
	return true;
}

}

bool FieldText::Read(bool &value) const
{
	if(text != "0" && text != "1")
		return false;
	value = text == "1";
	return true;
}

bool FieldText::Read(int &value) const
{
	return ParseNumber(text, value);
}

bool FieldText::Read(float &value) const
{
	return ParseNumber(text, value);
}

bool FieldText::Read(std::string &value) const
{
	value = text;
	return true;
}

bool FieldText::Read(vec2 &value) const
{
	return ReadNumbers(&value.x, 2);
}

bool FieldText::Read(vec3 &value) const
{
	return ReadNumbers(&value.x, 3);
}

bool FieldText::Read(Color &value) const
{
	if(!text.starts_with('#'))
		return ReadNumbers(&value.x, 4);
	uint32_t number = 0;
	const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), number, 16);
	// Without the length test "#fff" would pass as the number 0xfff. The 7 and 9 count the '#'.
	if(error != std::errc() || end != text.data() + text.size() || (text.size() != 7 && text.size() != 9))
		return false;
	// Six digits mean opaque: "#ff8000" becomes 0xff8000ff.
	if(text.size() == 7)
		number = number << 8 | 0xff;
	value = Color(number >> 24, number >> 16 & 0xff, number >> 8 & 0xff, number & 0xff) / 255.f;
	return true;
}

bool FieldText::Read(Ref<Object> &value) const
{
	Object *object = node ? node(text) : nullptr;
	if(!object)
		return false;
	value = Ref<Object>(object);
	return true;
}

bool FieldText::ReadNumbers(float *values, size_t count) const
{
	const std::vector<std::string> items = Items();
	if(items.size() != count)
		return false;
	std::vector<float> numbers(count);
	for(size_t i = 0; i < count; ++i)
		if(!ParseNumber(items[i], numbers[i]))
			return false;
	std::copy(numbers.begin(), numbers.end(), values);
	return true;
}

std::vector<std::string> FieldText::Items() const
{
	std::vector<std::string> items;
	// An empty text is a list of nothing, not of one empty item.
	if(text.empty())
		return items;
	// Empty parts are kept: "1,,2" gives three items and "1," gives two. At the last part comma is
	// npos, so substr takes what is left and the loop ends.
	for(size_t begin = 0, comma = 0; comma != std::string::npos; begin = comma + 1) {
		comma = text.find(',', begin);
		items.emplace_back(Trim(std::string_view(text).substr(begin, comma - begin)));
	}
	return items;
}
