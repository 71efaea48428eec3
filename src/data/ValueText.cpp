/*
 * Turns lists of names and tables of counts into comma-separated text and back; names must hold no
 * comma, as nothing escapes it.
 */
#include "data/ValueText.h"

#include "engine/base/Log.h"

std::vector<std::string> ValueText::ParseNames(std::string_view text)
{
	std::vector<std::string> names;
	// Empty items are dropped: "a,,b" gives two names.
	for(std::string_view item : Utils::Split(text))
		if(!item.empty())
			names.emplace_back(item);
	return names;
}

std::string ValueText::WriteNames(const std::vector<std::string> &names)
{
	std::string text;
	for(const std::string &name : names)
		text.append(text.empty() ? "" : ",").append(name);
	return text;
}

NameCounts ValueText::ParseCounts(std::string_view text)
{
	const std::vector<std::string_view> items = Utils::Split(text);
	NameCounts counts;
	// An odd number of items means a name without its count: "a,2,b" gives an empty table, not a
	// partial one.
	if(items.size() % 2 == 0)
		for(size_t i = 0; i < items.size(); i += 2)
			counts[items[i]] = Utils::ParseInt(items[i + 1]);
	return counts;
}

std::string ValueText::WriteCounts(const NameCounts &counts)
{
	std::string text;
	for(const auto &[name, count] : counts)
		text.append(text.empty() ? "" : ",").append(name).append(",").append(std::to_string(count));
	return text;
}

void ValueText::WarnOfNumber(std::string_view name, std::string_view text)
{
	std::string message = "INT-PARSE-ERROR - ";
	Log::Warning(message.append(name).append(" = '").append(text).append("'"));
}
