/*
 * Gives typed setters for the statistics of single levels, all built on a few private functions.
 * Two macros produce the public setters; each passes a pointer to the member it stands for, so the
 * shared code needs no knowledge of single fields. Set or SetEntry changes the record that
 * GetStats finds, and Write then carries the field over to the document. Without the save argument
 * a change stays in memory, in the record and the document alike.
 */
#pragma once

#include <map>
#include <vector>

#include "core/GameTypes.h"
#include "data/UserDataFile.h"
#include "data/UserLevelStatsData.h"

// The player's statistics, level by level. Levels count from 1.
class UserLevelData : public UserDataFile {
public:
	explicit UserLevelData(const std::string &playerId);

	// Not const, because a level without a record gets one on request. The reference can become
	// invalid when a later call reaches a higher level of the same set.
	const UserLevelStatsData &GetLevelStats(const std::string &levelSetName, LevelMode levelMode, int level);

	// Set one value:
	//     SetLevelPlayCount("Main", LevelMode::Ninja, 12, 3, false);
	// or one entry of a table:
	//     SetUsedVGoodCount("Main", LevelMode::Ninja, 12, "Bomb", 2, false);
	// The last argument says whether to write the file.
#define VALUE(Operation, value)                                                                                        \
	void Operation(const std::string &levelSetName, LevelMode levelMode, int level, int64_t newValue, bool save)       \
	{                                                                                                                  \
		Set(&UserLevelStatsData::value, levelSetName, levelMode, level, newValue, save);                               \
	}
// The count given is the new total for the name, not an increase.
#define ENTRY(Operation, table)                                                                                        \
	void Operation(const std::string &levelSetName, LevelMode levelMode, int level, const std::string &name,           \
		int count, bool save)                                                                                          \
	{                                                                                                                  \
		SetEntry(&UserLevelStatsData::table, levelSetName, levelMode, level, name, count, save);                       \
	}
	VALUE(SetLevelPlayCount, playCount)
	VALUE(SetLevelCompleteCount, completeCount)
	VALUE(SetLevelQuitCount, quitCount)
	VALUE(SetLevelTotalDamageCount, totalDamageCount)
	VALUE(SetLevelDamageCountBeforeFinishLevel, damageCountBeforeFinishLevel)
	VALUE(SetLevelDamageCountBeforeVGoodUse, damageCountBeforeVGoodUse)
	VALUE(SetLevelDamageCountBeforeHardCoinPurchase, damageCountBeforeHardCoinPurchase)
	VALUE(SetLevelDamageCountBeforeIAP, damageCountBeforeIAP)
	VALUE(SetTotalTotalFailCount, totalFailCount)
	VALUE(SetLevelFailCountBeforeFinishLevel, failCountBeforeFinishLevel)
	VALUE(SetLevelFailCountBeforeVGoodUse, failCountBeforeVGoodUse)
	VALUE(SetLevelFailCountBeforeHardCoinPurchase, failCountBeforeHardCoinPurchase)
	VALUE(SetLevelFailCountBeforeIAP, failCountBeforeIAP)
	VALUE(SetLevelMinCompleteTime, minCompleteTime)
	VALUE(SetFirstCompleteTime, firstCompleteTime)
	VALUE(SetLevelTotalPlayTime, totalPlayTime)
	VALUE(SetLevelTotalPlayTimeBeforeFinish, totalPlayTimeBeforeFinishLevel)
	VALUE(SetLevelTotalPlayTimeBeforeVGoodUse, totalPlayTimeBeforeVGoodUse)
	VALUE(SetLevelTotalPlayTimeBeforeHardCoinPurchase, totalPlayTimeBeforeHardCoinPurchase)
	VALUE(SetLevelTotalPlayTimeBeforeIAP, totalPlayTimeBeforeIAP)
	VALUE(SetLastDifficulty, lastDifficulty)
	ENTRY(SetIAPCount, iaps)
	ENTRY(SetSoftPurchasedVGoodCount, softPurchasedVGoods)
	ENTRY(SetHardPurchasedVGoodCount, hardPurchasedVGoods)
	ENTRY(SetUsedVGoodCount, usedVGoods)
#undef VALUE
#undef ENTRY

protected:
	void OnXmlCreated() override;
	void OnXmlLoaded() override;

private:
	// All plain values arrive as int64_t and are converted to the field's own type here, so a
	// number for an int field has to fit an int. For an optional field the conversion always
	// yields a known value: passing 0 stores a known 0, and no setter can make the field empty
	// again.
	template<class T>
	void Set(T UserLevelStatsData::*member, const std::string &levelSetName, LevelMode levelMode, int level,
		int64_t value, bool save)
	{
		// The assignment yields the field itself, not a copy, so Write receives a reference into
		// the record as it requires. Its own call of GetStats finds the record already there and
		// doesn't move it.
		Write(GetStats(levelSetName, levelMode, level).*member = T(value), levelSetName, levelMode, level, save);
	}
	void SetEntry(NameCounts UserLevelStatsData::*table, const std::string &levelSetName, LevelMode levelMode,
		int level, const std::string &name, int count, bool save);
	UserLevelStatsData &GetStats(const std::string &levelSetName, LevelMode levelMode, int level);
	// Bring the document up to the value, which is part of the level's record.
	template<class T>
	void Write(const T &value, const std::string &levelSetName, LevelMode levelMode, int level, bool save);

	// By level-set id.
	std::map<std::string, std::vector<UserLevelStatsData>> statsBySet;
};
