#pragma once

#include <optional>
#include <string>

#include "core/GameTypes.h"
#include "core/NameTable.h"
#include "services/BEResponse.h"
#include "services/DailyLevelData.h"
#include "services/LevelStartParameters.h"

class DataManager;
class UserData;
struct BackEndData;

// The back end, played by the device: it looks at the player's saved game and answers what a server would. Except for
// its own notes (BackEndData) it changes nothing; whoever asked takes the answer in.
class BackEndReplacement {
public:
	explicit BackEndReplacement(DataManager &dataManager) : dataManager(dataManager) {}

	// Purchases. A cost below 1 stands for the usual one.
	BEResponse BuyBoosterWithHardCoins(const std::string &boosterName, int numBoosters, int hCost) const;
	BEResponse BuyEnergyRefillWithHardCoins(int hCost) const;
	BEResponse BuyRoadBlockPassWithHardCoins(const std::string &roadBlockId, int hCost) const;
	BEResponse BuySaveMeWithHardCoins(int hCost) const;
	BEResponse BuySaveMeSwordWithHardCoins(int hCost) const;
	BEResponse BuyExtraSlashWithHardCoins(int hCost) const;
	BEResponse BuySoftCoinsWithHardCoins(int hCost, int sGain, const std::string &exchangePackageName) const;

	// What stands behind a product of the shop that takes real money: coins, and how many of which goods.
	struct Product {
		int hardCoins = 0;
		NameCounts vGoods;
		// Empty for a mere pack of coins.
		std::string offerId;
	};
	// None for an unknown id.
	std::optional<Product> FindProduct(const std::string &productId) const;
	// The player has paid for it.
	BEResponse ProductPaid(const Product &product);

	// A good that was bought for one use. None when the player has no such good.
	std::optional<BEResponse> TempVGoodUsed(const std::string &tempVGoodName) const;
	void BoosterUsed();
	LevelStartParameters ReportLevelComplete(const std::string &levelMode, int levelNumber);
	LevelStartParameters ReportCurrentStateAndGetAdjustments(
		ReportLevelEventType eventType, const std::string &levelMode, int levelNumber);

	// None when something is missing.
	std::optional<DailyLevelData> DailyLevelDataHandShake(const std::string &levelId,
		const std::string &levelDescription, const std::string &reward, int64_t utcExpireTime) const;
	BEResponse DailyLevelComplete(const std::string &dailyLevelId) const;
	BEResponse ProcessGift() const;
	// The starter pack is offered to those who often visit the store and never paid.
	BEResponse StoreOpened();
	void SpecialOfferEnd(const std::string &name, const std::string &result);
	BEResponse LevelComplete(const std::string &levelSetName, LevelMode levelMode, int64_t levelNumber) const;
	// The start of the game. A new player gets the first segments.
	BEResponse MakeHandShake(bool initPlayer);

private:
	UserData &User() const;
	int CountOf(const std::string &name) const;
	BEResponse FreshReply() const;
	// Take the coins. The caller adds what they buy to a successful answer.
	BEResponse Pay(const std::string &name, int hCost, int usualCost) const;
	BEResponse BuyGood(const std::string &name, int count, int hCost, int usualCost) const;
	bool CanOfferStarterPack(const BackEndData &notes) const;
	void OfferStarterPack(BackEndData &notes, ServerData &reply) const;

	DataManager &dataManager;
};
