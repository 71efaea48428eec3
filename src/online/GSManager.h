#pragma once

#include <functional>
#include <string>
#include <vector>

#include <nlohmann/json_fwd.hpp>

#include "core/GameTypes.h"
#include "core/NameTable.h"
#include "engine/base/Event.h"
#include "online/BackEndReplacement.h"
#include "services/BackEndReports.h"
#include "services/StoreBiller.h"

class DataManager;
class UserData;

// The game's way to its back end, which on this device is BackEndReplacement. Answers are taken in a little later, as
// if they came from afar: purchases after a moment in which the screen is locked, everything else at the end of the
// frame.
class GSManager : public BackEndReports {
public:
	using BERHardTransactionCB = std::function<void(const BEResponse &)>;
	using Statistics = nlohmann::ordered_json;

	// Valid from the game's start to its end.
	static GSManager *Instance();

	explicit GSManager(DataManager &dataManager);
	~GSManager();
	GSManager(const GSManager &) = delete;
	GSManager &operator=(const GSManager &) = delete;

	// Greet the back end. Called once, when everything that listens to its news is there.
	void Init();
	// Take in what is due. Called at the end of each frame.
	void Update();

	UserData &userData() const;
	bool IsGSAvailable() const { return true; }
	bool IsGSAuthenticated() const { return true; }
	bool IsGSCompletelyReady() const;

	// Buttons rest while the screen is locked. Each hold needs its release.
	bool IsScreenLocked() const { return screenLock > 0; }
	void ScreenLockRetain();
	void ScreenLockRelease();
	// Tell everybody how it is.
	void UpdateScreenLock() const;

	// Purchases for hard coins. A cost below 1 stands for the usual one. They are false, and nothing more happens,
	// while another one is under way. Otherwise one of the callbacks is told the answer; the coins have changed hands
	// then.

	bool CanMakeHardRequests() const { return !isProcessingHardRequest; }
	bool BuyBoosterWithHardCoins(const std::string &boosterName, int numBoosters, int hCost,
		BERHardTransactionCB successCB, BERHardTransactionCB failCB);
	bool BuyEnergyRefillWithHardCoins(int hCost, BERHardTransactionCB successCB, BERHardTransactionCB failCB);
	// The id has the prefix of its mode.
	bool BuyRoadBlockPassWithHardCoins(
		const std::string &roadBlockId, int hCost, BERHardTransactionCB successCB, BERHardTransactionCB failCB);
	bool BuySaveMeWithHardCoins(int hCost, BERHardTransactionCB successCB, BERHardTransactionCB failCB);
	bool BuySaveMeSwordWithHardCoins(int hCost, BERHardTransactionCB successCB, BERHardTransactionCB failCB);
	bool BuyExtraSlashWithHardCoins(int hCost, BERHardTransactionCB successCB, BERHardTransactionCB failCB);
	bool BuySoftCoinsWithHardCoins(int hCost, int sGain, const std::string &exchangePackageName,
		BERHardTransactionCB successCB, BERHardTransactionCB failCB);

	// Buy a product of the shop that takes real money. False, and nothing more happens, when it cannot be sold now.
	// Otherwise the callback is told how it went; the player has what he paid for by then.
	bool BuyWithMoney(const std::string &productId, StoreBiller::Answer callback);

	// Reports that the back end answers with changes of the saved game

	void StoreOpened(const std::string &reason);
	void ProcessGift(const std::string &giftPrefix, int64_t giftParameter, int64_t hGain, int64_t sGain,
		const NameCounts &vGoods) override;
	void DailyLevelComplete(
		const std::string &dailyLevelId, int64_t hGain, int64_t sGain, const NameCounts &vGoods) override;
	void LevelComplete(const std::string &levelSetName, LevelMode levelMode, int64_t levelNumber, int64_t stars,
		int64_t score, int64_t SGain, int64_t numFailsBeforeWin) override;
	void ExtraSlashUsed();
	void EnergyRefillUsed();
	void SaveMeSwordUsed();

	// Reports that are answered at once

	using LevelStartCB = std::function<void(const LevelStartParameters &)>;
	void ReportLevelComplete(
		const std::string &levelMode, int levelNumber, const Statistics &levelStatistics, const LevelStartCB &callback);
	void ReportCurrentStateAndGetAdjustments(ReportLevelEventType eventType, const std::string &levelMode,
		int levelNumber, const Statistics &levelStatistics, const LevelStartCB &callback);
	void BoosterUsed(const std::string &bName, int64_t numBoosters);
	void SpecialOfferEnded(const std::string &name, const std::string &result) override;
	// Remember the highest level that the player has started.
	void DidStartLevel(const std::string &levelSetName, LevelMode levelMode, int64_t levelNumber);

	void DailyLevelDataHandShake(const std::string &levelId, const std::string &levelDescription,
		const std::string &reward, int64_t utcExpireTime,
		std::function<void(const std::optional<DailyLevelData> &)> callback) override;

	// The social network, which this device does not have

	bool IsFacebookLoginPossible() const { return false; }
	bool IsFacebookLogoutPossible() const { return false; }
	bool IsFacebookLoggedIn() const override { return false; }
	void UserPressedFacebookLogInButton() {}
	void UserPressedFacebookLogOutButton() {}

	// Whether the player owns the good of that name.
	bool IsOfferAlreadyBought(const std::string &offerId) const;

	// What runs here, as servers ask for it. A content's text form is "V" and its number.

	int64_t GetDailyLevelsProgressVersion() const;
	int64_t GetDailyLevelsVersion() const;
	// The prices.
	int GetDataVersionInt() const;
	std::string GetDataVersion() const;
	int GetLevelsVersionInt() const;
	std::string GetLevelsVersion() const;
	int GetSettingsVersion() const;
	static std::string GetAppVersion();
	static int GetBuildNumber();
	static const std::string &GetLanguageCode();
	static std::string RegionString() { return "WW"; }
	static std::string PlatformString() { return "Android"; }

	// When the back end wants to be asked for news again: not before that second of real time; -1 for whenever.
	double nextUpdateMinTime() const { return _nextUpdateMinTime; }
	// So many seconds from now at least.
	void DelayNextUpdate(float delayTime);
	void ResetUpdateMinTime() { _nextUpdateMinTime = -1.; }

	// Reports for the statistics of a server. Nobody on this device needs them.

	static void ReportLevelStart(const std::string & /*levelMode*/, int /*levelNumber*/, const Statistics &) {}
	static void ReportAppMightQuit(const std::string & /*levelMode*/, int /*levelNumber*/,
		const Statistics & /*levelStatistics*/, const std::string & /*sessionId*/,
		const Statistics & /*sessionStatistics*/, const Statistics & /*other*/, bool /*onApplicationQuit*/)
	{
	}
	static void ReportCompletedSessionData(const std::string & /*sessionId*/, const Statistics &) {}
	static void StoreClosed(const NameCounts & /*transactionButtons*/, const NameCounts & /*transactionsCompleted*/,
		int64_t /*durationInSeconds*/, const std::string & /*openReason*/)
	{
	}
	static void UserNowHasEnergy() {}
	static void UserHasNoEnergy() {}
	static void SaveMeOfferShow(const std::string & /*offerReason*/, float /*percentageLeft*/, bool /*hasEnoughCoin*/,
		int64_t /*hCost*/, bool /*adOption*/, int64_t /*numFails*/, float /*playTime*/,
		const std::string & /*levelMode*/, int64_t /*levelNumber*/)
	{
	}
	static void SaveMeOfferResult(const std::string & /*offerReason*/, float /*percentageLeft*/, bool /*hasEnoughCoin*/,
		int64_t /*hCost*/, bool /*adOption*/, int64_t /*numFails*/, float /*playTime*/,
		const std::string & /*levelMode*/, int64_t /*levelNumber*/, const std::string & /*result*/)
	{
	}
	static void SaveMeUsed() {}
	static void ChangeLanguageCode(const std::string & /*languageCode*/) {}
	static void BoughtBoosterWithSoftCoins(const std::string & /*name*/, int /*numBoosters*/, int /*sCost*/) {}
	static void BoughtBossHelpWithSoftCoins(const std::string & /*helpLevel*/, int /*sCost*/) {}

private:
	struct DelayedCall {
		// In seconds of real time.
		double dueTime;
		std::function<void()> call;
	};

	// The purchase is made when its time has come, so that it counts the coins that the player has then.
	bool HardRequest(std::function<BEResponse()> purchase, BERHardTransactionCB successCB, BERHardTransactionCB failCB);
	void FinishHardRequest(const std::function<BEResponse()> &purchase, const BERHardTransactionCB &successCB,
		const BERHardTransactionCB &failCB);
	void IngestAtEndOfFrame(const std::optional<BEResponse> &response);
	void IngestServerData(const BEResponse &response);
	void HandShakeResponseReceived(const BEResponse &response);
	void After(double seconds, std::function<void()> call);

	DataManager &dataManager;
	BackEndReplacement backEndReplacement;
	int screenLock = 0;
	bool isProcessingHardRequest = false;
	double _nextUpdateMinTime = -1.;
	std::vector<DelayedCall> delayedCalls;
};
