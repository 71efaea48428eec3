#pragma once

#include <algorithm>
#include <string>

#include "engine/base/NamedEnum.h"

// The value of an enumeration, by its name or number, with white space around it at most. None for anything else.
template<class E>
E ReadKind(std::string_view text)
{
	constexpr std::string_view SPACE = " \t\r\n";
	text.remove_prefix(std::min(text.find_first_not_of(SPACE), text.size()));
	text = text.substr(0, text.find_last_not_of(SPACE) + 1);
	for(const EnumEntry<E> &kind : EnumValues<E>)
		if(text == kind.name || text == std::to_string(int(kind.value)))
			return kind.value;
	return E::None;
}
