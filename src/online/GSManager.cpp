/*
 * Passes the game's purchases and reports to BackEndReplacement and takes its answers into the
 * player's data. Purchases for hard coins go through HardRequest, which locks the screen and
 * queues FinishHardRequest; reports whose answers change the saved game go through
 * IngestAtEndOfFrame. Both rest on one queue, filled by After and emptied by Update, so nothing
 * queued happens unless Update keeps being called. Purchases for coins and for real money share
 * isProcessingHardRequest, so that one keeps the other waiting. Init has to come before
 * DailyLevelDataHandShake, which gives no answer until the handshake is complete.
 */
#include "online/GSManager.h"

#include <nlohmann/json.hpp>

#include "core/BundleInfo.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/GSAnalyticsData.h"
#include "data/UserDailyChallengeData.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "level/Level.h"
#include "online/SessionDataManager.h"
#include "services/GSEventManager.h"

namespace {

// The least wait, not an exact one: a queued call runs in the first Update after its time has
// come.
constexpr double HARD_REQUEST_SECONDS = .15;
constexpr double DAILY_CHALLENGE_SECONDS = .05;

GSManager *gsManager = nullptr;

// Runs at the end of a scope, however that ends.
class AtEnd {
public:
	explicit AtEnd(std::function<void()> call) : call(std::move(call)) {}
	// Destructors are noexcept by default, so a call that throws here ends the program.
	~AtEnd() { call(); }
	// A copy would run the call a second time.
	AtEnd(const AtEnd &) = delete;
	AtEnd &operator=(const AtEnd &) = delete;

private:
	std::function<void()> call;
};

}

GSManager *GSManager::Instance()
{
	return gsManager;
}

GSManager::GSManager(DataManager &dataManager) : dataManager(dataManager), backEndReplacement(dataManager)
{
	// The first manager stays the one that Instance gives, while the data manager takes the latest
	// as its back end.
	if(!gsManager)
		gsManager = this;
	dataManager.backEnd = this;
}

GSManager::~GSManager()
{
	// The data manager is used here, so it has to outlive this object. Calls still queued are
	// dropped with the queue and do not run.
	dataManager.backEnd = nullptr;
	if(gsManager == this)
		gsManager = nullptr;
}

UserData &GSManager::userData() const
{
	return dataManager.userData();
}

bool GSManager::IsGSCompletelyReady() const
{
	return userData().handshakeComplete;
}

void GSManager::Init()
{
	// What is said to a new player is said once.
	const bool isNew = !userData().didRegisterUserName();
	// The handshake is answered within this call, so the flag is up only while the answer is made
	// and taken in.
	userData().attemptingHandShake = true;
	HandShakeResponseReceived(backEndReplacement.MakeHandShake(isNew));
	userData().attemptingHandShake = false;
	// This has to follow the reading of isNew, which would otherwise be false for a new player
	// too.
	userData().SetDidRegisterUserName(true);
}

// Parts that the answer lacks are skipped. The event goes out last, so that its listeners find the
// session, the player's data and the handshake data already taken in.
void GSManager::HandShakeResponseReceived(const BEResponse &response)
{
	if(response.sessionData)
		SessionDataManager::Instance().UpdateSessionData(*response.sessionData);
	userData().handshakeComplete = true;
	userData().needsToRecoverFromTimeOut = false;
	IngestServerData(response);
	if(response.handShakeData && response.handShakeData->valid)
		dataManager.IngestHandShakeData(*response.handShakeData);
	GSEventManager::HandShakeCompleted(true);
}

// An answer without server data, or with data not marked valid, changes nothing, so callers need
// not check first.
void GSManager::IngestServerData(const BEResponse &response)
{
	if(response.serverData && response.serverData->valid)
		userData().IngestServerData(*response.serverData);
}

void GSManager::After(double seconds, std::function<void()> call)
{
	delayedCalls.push_back({Clock::RealTime() + seconds, std::move(call)});
}

void GSManager::Update()
{
	// A call may ask for others, which then wait for their own time.
	const double now = Clock::RealTime();
	std::vector<DelayedCall> due;
	// The queue is emptied first, and what is not yet due goes back into it. With calls due at 1.0
	// and 1.2 and now at 1.1, the first moves to the due list and the second returns. Due calls
	// run in the order they were asked for, not by their times.
	for(DelayedCall &delayed : std::exchange(delayedCalls, {}))
		(delayed.dueTime <= now ? due : delayedCalls).push_back(std::move(delayed));
	// The loop runs over a local list, because a call may reach After and grow delayedCalls, which
	// would invalidate iterators into it.
	for(const DelayedCall &delayed : due)
		delayed.call();
}

void GSManager::ScreenLockRetain()
{
	++screenLock;
	UpdateScreenLock();
}

void GSManager::ScreenLockRelease()
{
	--screenLock;
	UpdateScreenLock();
}

// An event goes out at each change of the count, not just when the state turns: a release from 2
// to 1 sends ScreenLock again, and the one that reaches 0 sends ScreenUnlock.
void GSManager::UpdateScreenLock() const
{
	if(IsScreenLocked())
		GSEventManager::ScreenLock();
	else
		GSEventManager::ScreenUnlock();
}

bool GSManager::HardRequest(
	std::function<BEResponse()> purchase, BERHardTransactionCB successCB, BERHardTransactionCB failCB)
{
	if(isProcessingHardRequest)
		return false;
	// Set now rather than when the purchase is made, so that a second request during the wait is
	// refused.
	isProcessingHardRequest = true;
	ScreenLockRetain();
	After(HARD_REQUEST_SECONDS, [this, purchase = std::move(purchase), successCB = std::move(successCB),
									failCB = std::move(failCB)] { FinishHardRequest(purchase, successCB, failCB); });
	return true;
}

void GSManager::FinishHardRequest(const std::function<BEResponse()> &purchase, const BERHardTransactionCB &successCB,
	const BERHardTransactionCB &failCB)
{
	// Declared first so that it runs last, after the callback and also when something throws. If
	// the callback starts the next purchase, the lock count goes from 1 to 2 and back to 1, and
	// the screen stays locked throughout.
	const AtEnd unlock([this] { ScreenLockRelease(); });
	// Whoever is told the answer may want to buy the next thing at once.
	isProcessingHardRequest = false;
	const BEResponse response = purchase();
	// Taken in before the callback, so that whoever is told finds the player's data up to date.
	if(response.isSuccess)
		IngestServerData(response);
	// Either callback may be empty; then nobody is told.
	if(const BERHardTransactionCB &callback = response.isSuccess ? successCB : failCB)
		callback(response);
}

bool GSManager::BuyBoosterWithHardCoins(const std::string &boosterName, int numBoosters, int hCost,
	BERHardTransactionCB successCB, BERHardTransactionCB failCB)
{
	// The arguments are captured by value, because the caller's references may be gone when the
	// purchase is made. The other purchases for coins do likewise.
	return HardRequest(
		[=, this] { return backEndReplacement.BuyBoosterWithHardCoins(boosterName, numBoosters, hCost); }, successCB,
		failCB);
}

bool GSManager::BuyEnergyRefillWithHardCoins(int hCost, BERHardTransactionCB successCB, BERHardTransactionCB failCB)
{
	return HardRequest([=, this] { return backEndReplacement.BuyEnergyRefillWithHardCoins(hCost); }, successCB, failCB);
}

bool GSManager::BuyRoadBlockPassWithHardCoins(
	const std::string &roadBlockId, int hCost, BERHardTransactionCB successCB, BERHardTransactionCB failCB)
{
	return HardRequest(
		[=, this] { return backEndReplacement.BuyRoadBlockPassWithHardCoins(roadBlockId, hCost); }, successCB, failCB);
}

bool GSManager::BuySaveMeWithHardCoins(int hCost, BERHardTransactionCB successCB, BERHardTransactionCB failCB)
{
	return HardRequest([=, this] { return backEndReplacement.BuySaveMeWithHardCoins(hCost); }, successCB, failCB);
}

bool GSManager::BuySaveMeSwordWithHardCoins(int hCost, BERHardTransactionCB successCB, BERHardTransactionCB failCB)
{
	return HardRequest([=, this] { return backEndReplacement.BuySaveMeSwordWithHardCoins(hCost); }, successCB, failCB);
}

bool GSManager::BuyExtraSlashWithHardCoins(int hCost, BERHardTransactionCB successCB, BERHardTransactionCB failCB)
{
	return HardRequest([=, this] { return backEndReplacement.BuyExtraSlashWithHardCoins(hCost); }, successCB, failCB);
}

bool GSManager::BuySoftCoinsWithHardCoins(int hCost, int sGain, const std::string &exchangePackageName,
	BERHardTransactionCB successCB, BERHardTransactionCB failCB)
{
	return HardRequest(
		[=, this] { return backEndReplacement.BuySoftCoinsWithHardCoins(hCost, sGain, exchangePackageName); },
		successCB, failCB);
}

bool GSManager::BuyWithMoney(const std::string &productId, StoreBiller::Answer callback)
{
	const auto product = backEndReplacement.FindProduct(productId);
	if(isProcessingHardRequest || !product || !StoreBiller::GetPurchasableItemById(productId))
		return false;
	// The screen is not locked: the shop may ask the player on it.
	isProcessingHardRequest = true;
	// The product is copied into the callback, as the local one ends with this function; the
	// manager itself must still live when the answer comes. What was paid for is taken in before
	// the caller's callback, which must not be empty.
	return StoreBiller::Purchase(productId, [this, product, callback = std::move(callback)](Payment payment) {
		isProcessingHardRequest = false;
		if(payment == Payment::Paid)
			IngestServerData(backEndReplacement.ProductPaid(*product));
		callback(payment);
	});
}

// The answer is already worked out here; only taking it in waits for the next Update. It is
// copied, since callers pass a temporary. No answer, or one without server data, queues nothing.
void GSManager::IngestAtEndOfFrame(const std::optional<BEResponse> &response)
{
	if(response && response->serverData)
		After(0., [this, response = *response] { IngestServerData(response); });
}

void GSManager::StoreOpened(const std::string & /*reason*/)
{
	IngestAtEndOfFrame(backEndReplacement.StoreOpened());
}

// The reported amounts are not handed on, so they have no influence on the answer.
void GSManager::ProcessGift(const std::string & /*giftPrefix*/, int64_t /*giftParameter*/, int64_t /*hGain*/,
	int64_t /*sGain*/, const NameCounts & /*vGoods*/)
{
	IngestAtEndOfFrame(backEndReplacement.ProcessGift());
}

void GSManager::DailyLevelComplete(
	const std::string &dailyLevelId, int64_t /*hGain*/, int64_t /*sGain*/, const NameCounts & /*vGoods*/)
{
	IngestAtEndOfFrame(backEndReplacement.DailyLevelComplete(dailyLevelId));
}

void GSManager::LevelComplete(const std::string &levelSetName, LevelMode levelMode, int64_t levelNumber,
	int64_t /*stars*/, int64_t /*score*/, int64_t /*SGain*/, int64_t /*numFailsBeforeWin*/)
{
	IngestAtEndOfFrame(backEndReplacement.LevelComplete(levelSetName, levelMode, levelNumber));
}

void GSManager::ExtraSlashUsed()
{
	IngestAtEndOfFrame(backEndReplacement.TempVGoodUsed("ExtraSlash"));
}

void GSManager::EnergyRefillUsed()
{
	IngestAtEndOfFrame(backEndReplacement.TempVGoodUsed("EnergyRefill"));
}

void GSManager::SaveMeSwordUsed()
{
	IngestAtEndOfFrame(backEndReplacement.TempVGoodUsed("SaveMeSword"));
}

// The callback runs before this returns, and an empty one is allowed.
void GSManager::ReportLevelComplete(
	const std::string &levelMode, int levelNumber, const Statistics & /*levelStatistics*/, const LevelStartCB &callback)
{
	const LevelStartParameters parameters = backEndReplacement.ReportLevelComplete(levelMode, levelNumber);
	if(callback)
		callback(parameters);
}

void GSManager::ReportCurrentStateAndGetAdjustments(ReportLevelEventType eventType, const std::string &levelMode,
	int levelNumber, const Statistics & /*levelStatistics*/, const LevelStartCB &callback)
{
	const LevelStartParameters parameters =
		backEndReplacement.ReportCurrentStateAndGetAdjustments(eventType, levelMode, levelNumber);
	if(callback)
		callback(parameters);
}

void GSManager::BoosterUsed(const std::string & /*bName*/, int64_t /*numBoosters*/)
{
	backEndReplacement.BoosterUsed();
}

void GSManager::SpecialOfferEnded(const std::string &name, const std::string &result)
{
	backEndReplacement.SpecialOfferEnd(name, result);
}

void GSManager::DidStartLevel(const std::string &levelSetName, LevelMode levelMode, int64_t levelNumber)
{
	GSAnalyticsData &notes = userData().gsAnalyticsData();
	const std::string key = Level::GetLevelSetId(levelSetName, levelMode) + "_start";
	// Lower than level 0, so that a first start at level 0 is saved too. Text that cannot be
	// parsed leaves this value, and the note is then written anew.
	int64_t highest = -1;
	if(const std::string *text = notes.GetString(key))
		try {
			highest = Utils::ParseInt64(*text);
		} catch(const FormatError &error) {
			Log::Error(std::string("DidStartLevel - Parse exception: ") + error.what());
		}
	// The note only rises: with "12" saved, starting level 9 writes nothing and level 13 writes
	// "13".
	if(highest < levelNumber)
		notes.SaveString(key, std::to_string(levelNumber), true);
}

void GSManager::DailyLevelDataHandShake(const std::string &levelId, const std::string &levelDescription,
	const std::string &reward, int64_t utcExpireTime,
	std::function<void(const std::optional<DailyLevelData> &)> callback)
{
	// The callback is not called at all in this case.
	if(!userData().handshakeComplete)
		return;
	// The answer is made now, while the lambda is built, and only its delivery waits. The callback
	// is called unchecked, so it must not be empty.
	After(DAILY_CHALLENGE_SECONDS,
		[callback = std::move(callback), answer = backEndReplacement.DailyLevelDataHandShake(
											 levelId, levelDescription, reward, utcExpireTime)] { callback(answer); });
}

bool GSManager::IsOfferAlreadyBought(const std::string &offerId) const
{
	return userData().GetVGoodCount(offerId) > 0;
}

int64_t GSManager::GetDailyLevelsProgressVersion() const
{
	return userData().dailyChallengeData().dailyChallengeProgressVersion();
}

int64_t GSManager::GetDailyLevelsVersion() const
{
	return dataManager.dailyChallengeDataVersion();
}

int GSManager::GetDataVersionInt() const
{
	return dataManager.priceDataVersion();
}

std::string GSManager::GetDataVersion() const
{
	return "V" + std::to_string(GetDataVersionInt());
}

int GSManager::GetLevelsVersionInt() const
{
	return dataManager.levelDataVersion();
}

std::string GSManager::GetLevelsVersion() const
{
	return "V" + std::to_string(GetLevelsVersionInt());
}

int GSManager::GetSettingsVersion() const
{
	return dataManager.settingsVersion();
}

std::string GSManager::GetAppVersion()
{
	return BundleInfo::version;
}

int GSManager::GetBuildNumber()
{
	return BundleInfo::buildNumber;
}

const std::string &GSManager::GetLanguageCode()
{
	return Localization::LanguageCode();
}

void GSManager::DelayNextUpdate(float delayTime)
{
	// This only moves the time later: a delay of 30 at second 100 gives 130, and a delay of 5 at
	// second 110 leaves it there. ResetUpdateMinTime is the way back.
	_nextUpdateMinTime = std::max(_nextUpdateMinTime, Clock::RealTime() + delayTime);
}
