#pragma once

#include "core/NameTable.h"
#include "data/UserDataFile.h"

// A few texts by name that the back end wants to find again after a restart. The file is a log: the last text of a name
// counts.
class GSAnalyticsData : public UserDataFile {
public:
	explicit GSAnalyticsData(const std::string &playerId) : UserDataFile("misc", "Misc") { Init(playerId, "Data"); }

	// None when there is no such name.
	const std::string *GetString(std::string_view key) const { return strings.Find(key); }
	void SaveString(const std::string &key, const std::string &value, bool save);

protected:
	void OnXmlLoaded() override;

private:
	NameTable<std::string> strings;
};
