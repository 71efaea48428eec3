#pragma once

#include <array>
#include <map>
#include <vector>

#include "core/GameTypes.h"
#include "data/UserDataFile.h"

template<class Record>
class XmlFields;

// The player's daily challenges: the one of today, the levels that came up lately, and the challenges won. Operations
// with "save" write the file when asked and when something changed.
class UserDailyChallengeData : public UserDataFile {
public:
	explicit UserDailyChallengeData(const std::string &playerId);

	// The challenge of today: its id, its end in GMT seconds, a level id for each part, and its reward as XML text.
	int currentDCId() const { return current.id; }
	int64_t currentDCExpireTimeInSeconds() const { return current.expireTime; }
	const std::vector<int> &levelsInCurrentDC() const { return current.levels; }
	const std::string &rewardDataInXML() const { return current.reward; }
	void SetCurrentDCId(int id, bool save) { Set(current.id, id, save); }
	void SetDCExpireTimeInSeconds(int64_t time, bool save) { Set(current.expireTime, time, save); }
	// An empty list, or an empty text, changes nothing.
	void SetLevelsInCurrentDC(const std::vector<int> &ids, bool save);
	void SetRewardDataInXML(const std::string &xmlContent, bool save);

	// Whether the player has begun it in that mode.
	bool HasCurrentDCPlayed(LevelMode levelMode) const { return current.played[size_t(levelMode)]; }
	void SetHasCurrentDCPlayed(LevelMode levelMode, bool played, bool save);

	// Only ever rises.
	int64_t dailyChallengeProgressVersion() const { return current.progressVersion; }
	void SetDailyChallengeProgressVersion(int64_t version, bool save);

	// "C_12" for challenge 12 in the Casual mode, "N_12" in the Ninja mode.
	static std::string GetDailyChallengeStringId(int id, LevelMode levelMode);
	// True when that is new.
	bool DailyChallengeCompleted(int id, LevelMode levelMode, bool save);
	bool DailyChallengeCompleted(const std::string &stringId, bool save);
	bool IsDailyChallengeCompleted(int id, LevelMode levelMode) const;
	bool IsDailyChallengeCompleted(std::string_view stringId) const;

	// The levels that came up in a part of the challenge, 0 to 9, since it last ran out of fresh ones.
	const std::vector<int> &GetMarkedLevelIds(int stage) const;
	void MarkLevelAsUsed(int stage, int level, bool save);
	void UnmarkAllLevels(int stage, bool save);

protected:
	void OnXmlCreated() override;
	void OnXmlLoaded() override;

private:
	struct Current {
		int id = 0;
		int64_t expireTime = 0;
		std::vector<int> levels;
		std::string reward;
		std::vector<bool> played = {false, false};
		int64_t progressVersion = 0;
	};
	static const XmlFields<Current> &Places();
	template<class T>
	void Set(T &value, const T &newValue, bool save);
	void SetMarkedLevels(int stage, std::vector<int> levels, bool save);

	Current current;
	std::map<int, std::vector<int>> markedLevelIds;
	std::vector<std::string> completedDCs;
};
