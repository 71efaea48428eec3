#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A small table of values by name that keeps the order in which the names came in. Saved games and rewards have many.
template<class Value>
class NameTable {
public:
	using Entry = std::pair<std::string, Value>;

	NameTable() = default;
	NameTable(std::initializer_list<Entry> entries) : entries(entries) {}

	// The value of that name, or none.
	const Value *Find(std::string_view name) const
	{
		const auto it = std::ranges::find(entries, name, &Entry::first);
		return it != entries.end() ? &it->second : nullptr;
	}
	Value *Find(std::string_view name) { return const_cast<Value *>(std::as_const(*this).Find(name)); }
	// The value of that name, or a new one at the end.
	Value &operator[](std::string_view name)
	{
		Value *known = Find(name);
		return known ? *known : entries.emplace_back(std::string(name), Value()).second;
	}
	bool Contains(std::string_view name) const { return Find(name); }
	void Remove(std::string_view name)
	{
		std::erase_if(entries, [name](const Entry &entry) { return entry.first == name; });
	}
	void Clear() { entries.clear(); }

	size_t Size() const { return entries.size(); }
	bool IsEmpty() const { return entries.empty(); }
	auto begin() const { return entries.begin(); }
	auto end() const { return entries.end(); }
	bool operator==(const NameTable &) const = default;

private:
	std::vector<Entry> entries;
};

// How many of each.
using NameCounts = NameTable<int>;
