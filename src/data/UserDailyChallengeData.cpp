/*
 * Keeps the state of the daily challenges in memory and mirrors its changes into an XML tree. The
 * values of the current challenge are tied to their places by a table, while marked levels and
 * completed challenges are handled by hand under "ml" and "cdc". Loading fills the members from
 * the tree; after that the setters change member and tree together, and write the file only when
 * asked.
 */
#include "data/UserDailyChallengeData.h"

#include <algorithm>
#include <limits>

#include "core/Utils.h"
#include "data/XmlFields.h"

const XmlFields<UserDailyChallengeData::Current> &UserDailyChallengeData::Places()
{
	static const XmlFields<Current> places = {
		{"cur/id", &Current::id},
		{"cur/exp", &Current::expireTime},
		{"cur/lvls", &Current::levels},
		{"cur/reward", &Current::reward},
		{"cur/played", &Current::played},
		{"cur/dcPrgVer", &Current::progressVersion},
	};
	return places;
}

UserDailyChallengeData::UserDailyChallengeData(const std::string &playerId)
	: UserDataFile("UserDCData", "User Daily Challenge Data")
{
	// Runs in this body and not in the base's constructor, where a virtual call would not yet
	// reach the overrides below.
	Init(playerId, "DCs");
}

void UserDailyChallengeData::OnXmlCreated()
{
	for(const char *section : {"cur", "ml", "cdc"})
		XmlNodes::Open(Root(), section);
}

void UserDailyChallengeData::OnXmlLoaded()
{
	Places().ReadWhatFits(current, Root());
	// The flags are indexed by LevelMode, so there has to be one for each mode. A shorter list
	// from the file is filled up with false.
	current.played.resize(EnumValues<LevelMode>.size());
	// Whatever the file says, there is room to count on from these, and a time can be subtracted from.
	current.id = std::clamp(current.id, 0, std::numeric_limits<int>::max() / 2);
	current.progressVersion = std::clamp<int64_t>(current.progressVersion, 0, std::numeric_limits<int64_t>::max() / 2);
	current.expireTime = std::max<int64_t>(current.expireTime, 0);
	for(pugi::xml_node node : Root().child("ml").children()) {
		// "s" and one digit.
		const std::string_view name = node.name();
		// A node without text gets no entry and so reads as an empty list. Subtracting '0' turns
		// "s3" into stage 3.
		if(name.size() > 1 && name[0] == 's' && std::isdigit(name[1]) && *node.child_value())
			markedLevelIds[name[1] - '0'] = ValueText::ParseOr<std::vector<int>>(node.child_value(), name);
	}
	// The element's name is itself the id, such as C_12.
	for(pugi::xml_node node : Root().child("cdc").children())
		completedDCs.emplace_back(node.name());
}

template<class T>
void UserDailyChallengeData::Set(T &value, const T &newValue, bool save)
{
	// An equal value touches neither tree nor file, even when save is true.
	if(value == newValue)
		return;
	value = newValue;
	// value has to refer to a member of current, not to a copy, or the record would keep its old
	// value.
	Places().Write(current, value, Root());
	if(save)
		Save();
}

// The header's inline setters call Set for these two types from other translation units, which do
// not see the template's body and link against these instances.
template void UserDailyChallengeData::Set(int &, const int &, bool);
template void UserDailyChallengeData::Set(int64_t &, const int64_t &, bool);

void UserDailyChallengeData::SetLevelsInCurrentDC(const std::vector<int> &ids, bool save)
{
	if(!ids.empty())
		Set(current.levels, ids, save);
}

void UserDailyChallengeData::SetRewardDataInXML(const std::string &xmlContent, bool save)
{
	if(!xmlContent.empty())
		Set(current.reward, xmlContent, save);
}

void UserDailyChallengeData::SetHasCurrentDCPlayed(LevelMode levelMode, bool played, bool save)
{
	// Elements of a vector<bool> are proxies that cannot bind to a bool &, so one flag is changed
	// in a copy and Set compares and stores the whole list.
	std::vector<bool> flags = current.played;
	flags[size_t(levelMode)] = played;
	Set(current.played, flags, save);
}

void UserDailyChallengeData::SetDailyChallengeProgressVersion(int64_t version, bool save)
{
	// After version 7, a 7 or a 5 changes nothing.
	if(version > current.progressVersion)
		Set(current.progressVersion, version, save);
}

std::string UserDailyChallengeData::GetDailyChallengeStringId(int id, LevelMode levelMode)
{
	return (levelMode == LevelMode::Casual ? "C_" : "N_") + std::to_string(id);
}

bool UserDailyChallengeData::DailyChallengeCompleted(int id, LevelMode levelMode, bool save)
{
	return DailyChallengeCompleted(GetDailyChallengeStringId(id, levelMode), save);
}

bool UserDailyChallengeData::DailyChallengeCompleted(const std::string &stringId, bool save)
{
	// The id becomes an element's name, so one that CheckName refuses is not stored. It gives
	// false, just like one that was completed before.
	if(IsDailyChallengeCompleted(stringId) || !XmlNodes::CheckName(stringId))
		return false;
	completedDCs.push_back(stringId);
	XmlNodes::Append(XmlNodes::Open(Root(), "cdc"), stringId);
	if(save)
		Save();
	return true;
}

bool UserDailyChallengeData::IsDailyChallengeCompleted(int id, LevelMode levelMode) const
{
	return IsDailyChallengeCompleted(GetDailyChallengeStringId(id, levelMode));
}

bool UserDailyChallengeData::IsDailyChallengeCompleted(std::string_view stringId) const
{
	return Utils::Contains(completedDCs, stringId);
}

const std::vector<int> &UserDailyChallengeData::GetMarkedLevelIds(int stage) const
{
	// The result is a reference, so the empty list has to outlive the call.
	static const std::vector<int> none;
	const auto it = markedLevelIds.find(stage);
	return it != markedLevelIds.end() ? it->second : none;
}

void UserDailyChallengeData::MarkLevelAsUsed(int stage, int level, bool save)
{
	std::vector<int> levels = GetMarkedLevelIds(stage);
	if(Utils::Contains(levels, level))
		return;
	levels.push_back(level);
	SetMarkedLevels(stage, std::move(levels), save);
}

void UserDailyChallengeData::UnmarkAllLevels(int stage, bool save)
{
	// A stage without an entry is left alone, so no empty node is made for it and nothing is
	// saved.
	if(markedLevelIds.contains(stage))
		SetMarkedLevels(stage, {}, save);
}

void UserDailyChallengeData::SetMarkedLevels(int stage, std::vector<int> levels, bool save)
{
	// The tree has to come first: after the move below, levels no longer holds the list to write.
	XmlNodes::ChangeNodeValue(Root(), "ml/s" + std::to_string(stage), levels);
	markedLevelIds[stage] = std::move(levels);
	if(save)
		Save();
}
