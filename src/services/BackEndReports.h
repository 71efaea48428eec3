#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "core/GameTypes.h"
#include "core/NameTable.h"
#include "services/DailyLevelData.h"

// What the player's data tell the back end, and ask it. The data come up before the back end and do not know more of
// it than this.
class BackEndReports {
public:
	virtual void LevelComplete(const std::string &levelSetName, LevelMode levelMode, int64_t levelNumber, int64_t stars,
		int64_t score, int64_t SGain, int64_t numFailsBeforeWin) = 0;
	virtual void ProcessGift(const std::string &giftPrefix, int64_t giftParameter, int64_t hGain, int64_t sGain,
		const NameCounts &vGoods) = 0;
	virtual void DailyLevelComplete(
		const std::string &dailyLevelId, int64_t hGain, int64_t sGain, const NameCounts &vGoods) = 0;
	virtual void SpecialOfferEnded(const std::string &name, const std::string &result) = 0;

	// Propose a daily challenge. The answer, if there is any, comes a moment later; before the back end was greeted
	// there is none.
	virtual void DailyLevelDataHandShake(const std::string &levelId, const std::string &levelDescription,
		const std::string &reward, int64_t utcExpireTime,
		std::function<void(const std::optional<DailyLevelData> &)> callback) = 0;

	virtual bool IsFacebookLoggedIn() const = 0;

	// Reports for the statistics of a server. Nobody on this device needs them.

	static void LevelFailed(const std::string & /*levelSetName*/, LevelMode, int64_t /*level*/, int64_t /*fails*/) {}
	static void SpecialOfferStarted(const std::string & /*name*/, int64_t /*endTS*/) {}
	static void ProcessTimedGiftStatus(const std::string & /*giftPrefix*/, int64_t /*giftParameter*/,
		const std::string & /*status*/, int64_t /*expireTimeStamp*/)
	{
	}
	static void BonusesUnlocked(const std::string & /*bonusName*/) {}
	static void BoosterUnlocked(const std::string & /*name*/, int64_t /*boostersToAward*/) {}
	static void RoadBlockUnlocked(const std::string & /*roadBlockID*/, const std::string & /*unlockReason*/) {}

protected:
	~BackEndReports() = default;
};
