#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <string_view>

// Declares an enumeration whose values can be written and read by name:
//     NAMED_ENUM(Fruit, Apple, Pear, Plum = 10)
//     NameOf(Fruit::Pear) == "Pear", ParseEnum<Fruit>("Plum") == Fruit::Plum, EnumValues<Fruit>.size() == 3
// It belongs outside of classes; a class that wants it as its own can add "using Fruit = ::Fruit".
#define NAMED_ENUM(Type, ...)                                                                                          \
	enum class Type : int32_t { __VA_ARGS__ };                                                                         \
	constexpr std::string_view DeclarationOf(Type)                                                                     \
	{                                                                                                                  \
		return #__VA_ARGS__;                                                                                           \
	}

// One value of an enumeration with its name.
template<class E>
struct EnumEntry {
	E value;
	std::string_view name;
};

template<class E>
constexpr auto ReadEnumDeclaration()
{
	constexpr std::string_view text = DeclarationOf(E());
	constexpr size_t count = 1 + std::count(text.begin(), text.end(), ',');
	std::array<EnumEntry<E>, count> entries{};
	int32_t value = 0;
	size_t at = 0;
	for(EnumEntry<E> &entry : entries) {
		const size_t end = text.find_first_of(" ,", at);
		entry.name = text.substr(at, end - at);
		const size_t comma = text.find(',', at);
		if(const size_t equals = text.find('=', at); equals < comma) {
			value = 0;
			for(char c : text.substr(equals + 2, comma - equals - 2))
				value = value * 10 + (c - '0');
		}
		entry.value = E(value++);
		at = comma + 2;
	}
	return entries;
}

// All values with their names, in the order of their declaration.
template<class E>
inline constexpr auto EnumValues = ReadEnumDeclaration<E>();

// The value's name, or an empty text for a number that is no value.
template<class E>
constexpr std::string_view NameOf(E value)
{
	for(const EnumEntry<E> &entry : EnumValues<E>)
		if(entry.value == value)
			return entry.name;
	return {};
}

// The value of exactly that name.
template<class E>
constexpr std::optional<E> ParseEnum(std::string_view name)
{
	for(const EnumEntry<E> &entry : EnumValues<E>)
		if(entry.name == name)
			return entry.value;
	return std::nullopt;
}
