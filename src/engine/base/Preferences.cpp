/*
 * Keeps the settings as one JSON object in memory, read from the file at first use and again after
 * Reload. Setters change the memory and mark it changed; Save hands the whole text to FileWriter,
 * whose result comes back when FileWriter::Update runs.
 */
#include "engine/base/Preferences.h"

#include <nlohmann/json.hpp>
#include <optional>

#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

using Json = nlohmann::json;

struct Store {
	Json values = Json::object();
	bool changed = false;
	// The file on the disk could be neither read nor set aside, so writing would destroy it.
	bool locked = false;
};
std::optional<Store> loaded;

std::filesystem::path File()
{
	return Files::DataFolder() / "preferences.json";
}

Store Load()
{
	Store store;
	// A write still waiting in line would otherwise be missed.
	FileWriter::Finish();
	const ReadResult file = Files::Read(File());
	if(file.status == ReadStatus::Missing)
		return store;
	store.values = Json::parse(file.content, nullptr, false);
	if(!store.values.is_object()) {
		store.values = Json::object();
		if(const auto kept = Files::SetAside(File())) {
			Log::Warning("The preferences were damaged; they are kept as " + kept->string());
			// With the damaged file out of the way, Read puts the previous version in its place.
			// If that is damaged too, it is set aside in turn, and the third pass finds nothing
			// and starts empty.
			return Load();
		}
		store.locked = true;
	}
	return store;
}

Store &Current()
{
	if(!loaded)
		loaded = Load();
	return *loaded;
}

template<class T>
void SetValue(const std::string &key, const T &value)
{
	Json &current = Current().values[key];
	Json next = value;
	// The types are compared too, because the library holds 5 and 5.0 equal while GetInt takes
	// only whole numbers. A new key starts as null, so it counts as a change.
	if(current.type() == next.type() && current == next)
		return;
	current = std::move(next);
	Current().changed = true;
}

// The value if it is there and of a kind that converts to what is asked for.
const Json *Find(const std::string &key, bool (Json::*isKind)() const noexcept)
{
	const Json &values = Current().values;
	const auto it = values.find(key);
	return it != values.end() && ((*it).*isKind)() ? &*it : nullptr;
}

}

Event<> Preferences::OnSaveFailed;

bool Preferences::Has(const std::string &key)
{
	return Current().values.contains(key);
}

std::string Preferences::GetText(const std::string &key, const std::string &fallback)
{
	const Json *value = Find(key, &Json::is_string);
	return value ? value->get<std::string>() : fallback;
}

int Preferences::GetInt(const std::string &key, int fallback)
{
	const Json *value = Find(key, &Json::is_number_integer);
	return value ? value->get<int>() : fallback;
}

void Preferences::Set(const std::string &key, const std::string &value)
{
	SetValue(key, value);
}

void Preferences::Set(const std::string &key, const char *value)
{
	SetValue(key, value);
}

void Preferences::Set(const std::string &key, int value)
{
	SetValue(key, value);
}

void Preferences::Remove(const std::string &key)
{
	if(Current().values.erase(key))
		Current().changed = true;
}

void Preferences::RemoveAll()
{
	Current().values = Json::object();
	Current().changed = true;
}

void Preferences::Save()
{
	Store &store = Current();
	if(!store.changed || store.locked)
		return;
	// Cleared when the text is handed over, not when it is written, so that a change made
	// meanwhile marks it again.
	store.changed = false;
	// Texts that are not proper UTF-8 are repaired rather than refused.
	FileWriter::Replace(
		File(), store.values.dump(1, '\t', false, Json::error_handler_t::replace) + '\n', [](bool written) {
			if(written)
				return;
			// Reload may have dropped the store before the result came.
			if(loaded)
				loaded->changed = true;
			OnSaveFailed.Raise();
		});
}

bool Preferences::Flush()
{
	Save();
	FileWriter::Finish();
	FileWriter::Update();
	// A failed write sets the mark again in its callback, so Update has to run before this.
	// Changes in a locked store also give false.
	return !Current().changed;
}

void Preferences::Reload()
{
	loaded.reset();
}
