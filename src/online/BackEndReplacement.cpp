/*
 * Answers on the device what a server would answer: purchases, finished and lost levels, daily
 * challenges, store visits and the handshake. The purchase methods are const and change no balance
 * themselves; their replies carry new totals, not differences, for the caller to apply. What must
 * be remembered between calls lies in BackEndData, which is copied from the user, changed and set
 * back. A method that forgets the last step loses its change. Prices, limits and badge rules stand
 * in the constants at the top or directly in the methods.
 */
#include "online/BackEndReplacement.h"

#include <algorithm>
#include <limits>

#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "data/UserDailyChallengeData.h"
#include "data/rewards/StoreOfferManager.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "level/Level.h"
#include "services/BackEndData.h"

namespace {

// What things cost when the caller does not say. The game settings show the same prices.
const NameCounts BOOSTER_COSTS = {{"Bomb", 12}, {"Buddha", 12}, {"PowerSlash", 19}, {"Shield", 9}, {"Thunderbolt", 9},
	{"DragonBreath", 12}, {"ExtraSlash", 5}, {"ExtraBamboo", 5}};
constexpr int ENERGY_REFILL_COST = 9;
constexpr int SAVE_ME_COST = 9;
constexpr int SAVE_ME_SWORD_COST = 9;
constexpr int EXTRA_SLASH_COST = 5;
constexpr int ROADBLOCK_PASS_COST = 9;

// The hard coins that a pack costs and the soft coins that it brings: Pack1 turns 10 into 1000.
struct Exchange {
	int hCost = 0;
	int sGain = 0;
};
const NameTable<Exchange> EXCHANGES = {{"Pack1", {10, 1000}}, {"Pack2", {28, 3000}}, {"Pack3", {95, 10000}},
	{"Pack4", {279, 30000}}, {"Pack5", {449, 50000}}};

// An order above this limit is not cut down to it but replaced by the smaller number below.
constexpr int MOST_BOOSTERS_AT_ONCE = 10;
constexpr int BOOSTERS_INSTEAD_OF_MORE = 3;

// A reminder of boosters comes with every third level lost, from the sixth on.
constexpr int FAILS_BETWEEN_REMINDERS = 3;
// Counted since the last use of a booster, not per level.
constexpr int FAILS_BEFORE_REMINDER = 6;
constexpr int DAMAGE_TO_REMIND = 3;

constexpr int STORE_VISITS_BEFORE_OFFER = 5;
constexpr int MOST_SPECIAL_PACKS_SHOWN = 2;
// One day in seconds.
constexpr int64_t STARTER_PACK_DURATION = 86400;
const std::string STARTER_PACK = "StarterPack";

// A challenge that ends sooner can be replaced.
constexpr int64_t LEAST_CHALLENGE_TIME = 120;

constexpr int LEVEL_FOR_FAIL_ADS = 16;

// Ties the name of an offer to its field by a member pointer, so one table serves every
// BackEndData.
struct Tracker {
	const char *offer;
	BackEndData::SpecialOfferTracker BackEndData::*tracker;
};
constexpr Tracker TRACKERS[] = {
	{"StarterPack", &BackEndData::starterPackTracker},
	{"SpecialPack", &BackEndData::specialPackTracker},
	{"PremiumPack", &BackEndData::premiumPackTracker},
};

// The result points into the notes that were passed in, so it is valid only as long as they are,
// and a change reaches the user only when the notes are set back. Null means an offer that is not
// tracked.
BackEndData::SpecialOfferTracker *FindTracker(BackEndData &notes, const std::string &offer)
{
	for(const Tracker &tracker : TRACKERS)
		if(offer == tracker.offer)
			return &(notes.*tracker.tracker);
	return nullptr;
}

// Null for a mode that is neither Casual nor Ninja. Callers take that as a sign to leave the notes
// alone.
int *FailsInCurrentLevel(BackEndData &notes, const std::string &levelMode)
{
	if(levelMode == NameOf(LevelMode::Casual))
		return &notes.failsInCurrentCasualLevel;
	return levelMode == NameOf(LevelMode::Ninja) ? &notes.failsInCurrentNinjaLevel : nullptr;
}

}

UserData &BackEndReplacement::User() const
{
	return dataManager.userData();
}

int BackEndReplacement::CountOf(const std::string &name) const
{
	// Boosters and the like are items; only the others are goods.
	const InGameItem *item = dataManager.GetInGameItem(name);
	return item ? item->count() : User().GetVGoodCount(name);
}

BEResponse BackEndReplacement::FreshReply() const
{
	return BEResponse::EmptySuccess(User().playerId());
}

// Checks the price and works out the balance that is left, without taking anything. A player with
// 50 coins who pays 12 gets a successful reply with 38. The other purchase methods add their goods
// to that reply, and only if it succeeded.
BEResponse BackEndReplacement::Pay(const std::string &name, int hCost, int usualCost) const
{
	const auto refuse = [this](BEErrorType error) {
		BEResponse reply = FreshReply();
		reply.isSuccess = false;
		reply.errorType = error;
		return reply;
	};
	// The caller's price goes first. Below 1 it counts as not given, and the usual price steps in.
	if(hCost < 1) {
		Log::Error("HCost is 0 for " + name);
		hCost = usualCost;
	}
	// Without any price the purchase is refused, so that nothing is given away for free.
	if(hCost < 1) {
		Log::Error("Missing HCost for " + name);
		return refuse(BEErrorType::MissingHCost);
	}
	// An exact balance is enough: 9 coins pay for something that costs 9 and leave 0.
	if(User().hardCoin() < hCost)
		return refuse(BEErrorType::NotEnoughHardCoins);
	BEResponse reply = FreshReply();
	reply.serverData->hardCoins = User().hardCoin() - hCost;
	return reply;
}

// The reply names the new total. With 2 in hand and 3 bought, it says 5, so applying it twice does
// no harm.
BEResponse BackEndReplacement::BuyGood(const std::string &name, int count, int hCost, int usualCost) const
{
	BEResponse reply = Pay(name, hCost, usualCost);
	if(reply.isSuccess)
		reply.serverData->vGoods = NameCounts{{name, CountOf(name) + count}};
	return reply;
}

BEResponse BackEndReplacement::BuyBoosterWithHardCoins(const std::string &boosterName, int numBoosters, int hCost) const
{
	// An unknown booster has a usual price of 0, so it can be bought only if the caller names a
	// price.
	const int *usualCost = BOOSTER_COSTS.Find(boosterName);
	// An order of 10 is filled as it is, while one of 11 yields 3.
	const int count = numBoosters <= MOST_BOOSTERS_AT_ONCE ? numBoosters : BOOSTERS_INSTEAD_OF_MORE;
	return BuyGood(boosterName, count, hCost, usualCost ? *usualCost : 0);
}

BEResponse BackEndReplacement::BuyEnergyRefillWithHardCoins(int hCost) const
{
	return BuyGood("EnergyRefill", 1, hCost, ENERGY_REFILL_COST);
}

BEResponse BackEndReplacement::BuyRoadBlockPassWithHardCoins(const std::string &roadBlockId, int hCost) const
{
	// A pass is no good to be counted: what the player gets is the id of the opened road block.
	BEResponse reply = Pay("RoadBlockPass", hCost, ROADBLOCK_PASS_COST);
	if(reply.isSuccess)
		reply.serverData->roadBlocksUnlocked = {roadBlockId};
	return reply;
}

BEResponse BackEndReplacement::BuySaveMeWithHardCoins(int hCost) const
{
	return BuyGood("SaveMe", 1, hCost, SAVE_ME_COST);
}

BEResponse BackEndReplacement::BuySaveMeSwordWithHardCoins(int hCost) const
{
	return BuyGood("SaveMeSword", 1, hCost, SAVE_ME_SWORD_COST);
}

BEResponse BackEndReplacement::BuyExtraSlashWithHardCoins(int hCost) const
{
	return BuyGood("ExtraSlash", 1, hCost, EXTRA_SLASH_COST);
}

BEResponse BackEndReplacement::BuySoftCoinsWithHardCoins(
	int hCost, int sGain, const std::string &exchangePackageName) const
{
	const Exchange *usual = EXCHANGES.Find(exchangePackageName);
	// Price and gain belong together, so if one is missing both are replaced. Pack2 with a price
	// of 0 becomes 28 for 3000, whatever gain was passed.
	if((hCost <= 0 || sGain <= 0) && usual) {
		hCost = usual->hCost;
		sGain = usual->sGain;
	}
	// Still missing here means that the pack is not in the table either.
	if(hCost <= 0 || sGain <= 0) {
		Log::Error("Missing HCost or SGain for BuySoftCoinsWithHardCoins");
		BEResponse reply = FreshReply();
		reply.isSuccess = false;
		reply.errorType = BEErrorType::MissingHCost;
		return reply;
	}
	// No usual price is needed, as the cost is at least 1 at this point.
	BEResponse reply = Pay(exchangePackageName, hCost, 0);
	// The balance is widened before the addition, so a large sum does not overflow an int.
	if(reply.isSuccess)
		reply.serverData->softCoins = int64_t(User().softCoin()) + sGain;
	return reply;
}

// Looks among the hard coin packs first, then among the offers. An offer is found by its full or
// its discount key and leads to the same content either way. Empty when nothing matches.
std::optional<BackEndReplacement::Product> BackEndReplacement::FindProduct(const std::string &productId) const
{
	for(const StoreCoinPack &pack : *dataManager.coinPacks())
		if(pack.coinType == CoinType::Hard && pack.id == productId)
			return Product{pack.amount, {}, {}};
	for(const StoreOfferPack &pack : *dataManager.storeOfferManager().offerPacks()) {
		// An offer without a key holds an empty string, which an empty product id would match.
		if(productId.empty() || (pack.iapKey != productId && pack.iapKeyForDiscount != productId))
			continue;
		Product product{pack.hardCoinCount, {}, pack.id};
		// Added up rather than set, so a booster listed twice counts in full.
		for(const auto &[type, count] : pack.boosters)
			product.vGoods[InGameItemKeys::GetBoosterKey(type)] += count;
		using enum StoreOfferPack::VGoodType;
		// These may add entries of 0; ProductPaid leaves them out.
		product.vGoods[Energy::INFINITE_ENERGY_KEY] += pack.GetVGood(INFINITE_ENERGY).count;
		product.vGoods[NO_ADS_KEY] += pack.GetVGood(NO_ADS).count;
		// Owning the pack itself keeps it from being sold twice.
		product.vGoods[pack.id] = 1;
		return product;
	}
	return std::nullopt;
}

// For a product that has been paid for with real money, so no balance is checked. It closes the
// offer, then replies with the new totals and marks the player as one who has paid.
BEResponse BackEndReplacement::ProductPaid(const Product &product)
{
	if(!product.offerId.empty())
		SpecialOfferEnd(product.offerId, "Bought");
	BEResponse reply = FreshReply();
	ServerData &now = *reply.serverData;
	now.hardCoins = int64_t(User().hardCoin()) + product.hardCoins;
	now.vGoods.emplace();
	// Entries without a count or a name would only write back what the player already has or
	// create a nameless good.
	for(const auto &[name, count] : product.vGoods)
		if(count > 0 && !name.empty())
			(*now.vGoods)[name] = CountOf(name) + count;
	// The reply holds the whole table of segments, so the others are copied along.
	// CanOfferStarterPack later reads this mark and offers no starter pack to someone who has
	// paid.
	now.segments = User().segments();
	(*now.segments)["IAP"] = "true";
	return reply;
}

// Empty when the player has none to use, so the total in a reply is never below 0.
std::optional<BEResponse> BackEndReplacement::TempVGoodUsed(const std::string &tempVGoodName) const
{
	const int count = User().GetVGoodCount(tempVGoodName);
	if(count <= 0)
		return std::nullopt;
	BEResponse reply = FreshReply();
	reply.serverData->vGoods = NameCounts{{tempVGoodName, count - 1}};
	return reply;
}

void BackEndReplacement::BoosterUsed()
{
	BackEndData notes = User().GetBackEndData();
	// The way to the next reminder starts again from zero.
	notes.failsSinceLastBoosterUse = 0;
	User().SetBackEndData(notes, true);
}

LevelStartParameters BackEndReplacement::ReportLevelComplete(const std::string &levelMode, int levelNumber)
{
	BackEndData notes = User().GetBackEndData();
	// A win ends the row of failures in this mode only. The counts that drive booster reminders go
	// on.
	if(int *fails = FailsInCurrentLevel(notes, levelMode)) {
		*fails = 0;
		User().SetBackEndData(notes, true);
	}
	return {levelMode, levelNumber};
}

// Counts a lost level and decides whether the next start should remind the player of a booster.
// The returned parameters name the level and, if a reminder is due, the booster and the damage at
// which it is shown.
LevelStartParameters BackEndReplacement::ReportCurrentStateAndGetAdjustments(
	ReportLevelEventType eventType, const std::string &levelMode, int levelNumber)
{
	LevelStartParameters parameters{levelMode, levelNumber};
	BackEndData notes = User().GetBackEndData();
	int *fails = FailsInCurrentLevel(notes, levelMode);
	if(!fails)
		return parameters;
	// Giving up counts as losing. Other events change no counts but can still find a reminder due.
	const bool isLost = eventType == ReportLevelEventType::Fail || eventType == ReportLevelEventType::Quit;
	if(isLost) {
		++*fails;
		++notes.failSinceLastBoosterReminder;
		++notes.failsSinceLastBoosterUse;
	}
	// Without a booster, the sixth, ninth and twelfth losses bring a reminder. The first condition
	// stops a repeat: after the sixth, the reminder count is 1, so another event without a loss
	// finds the count of 6 unchanged but stays silent.
	const bool isReminderDue = notes.failSinceLastBoosterReminder >= 2 &&
							   notes.failsSinceLastBoosterUse >= FAILS_BEFORE_REMINDER &&
							   notes.failsSinceLastBoosterUse % FAILS_BETWEEN_REMINDERS == 0;
	if(isReminderDue) {
		// Set to 1 and not 0, so that a single further loss lifts the first condition again.
		notes.failSinceLastBoosterReminder = 1;
		parameters.damageToRemindPowerUp = DAMAGE_TO_REMIND;
		// These are for a player who has neither a Bomb nor a Shield; then chance decides.
		const char *const boosters[] = {"Bomb", "Shield", "DragonBreath", "PowerSlash", "Thunderbolt"};
		// One that the player has is best.
		parameters.powerUpToRemind = CountOf("Bomb") > 0     ? "Bomb"
									 : CountOf("Shield") > 0 ? "Shield"
															 : boosters[Random::Range(0, int(std::size(boosters)))];
	}
	// Notes that did not change need no writing.
	if(isLost || isReminderDue)
		User().SetBackEndData(notes, true);
	return parameters;
}

// Decides whether an offered daily challenge replaces the running one. A reply with accepted unset
// means that the old one goes on, with the seconds it has left; an empty one means that the offer
// is incomplete.
std::optional<DailyLevelData> BackEndReplacement::DailyLevelDataHandShake(const std::string &levelId,
	const std::string &levelDescription, const std::string &reward, int64_t utcExpireTime) const
{
	DailyLevelData answer{levelId, levelDescription, reward, utcExpireTime};
	const int64_t now = Utils::GetGMTInSeconds();
	const int64_t runningUntil = User().dailyChallengeData().currentDCExpireTimeInSeconds();
	// If the current one runs until 1000, it stays until 880: at 800 the answer is no, with 200
	// seconds left, and at 900 a new one can come in.
	if(now < runningUntil - LEAST_CHALLENGE_TIME) {
		answer.secondsLeft = runningUntil - now;
		return answer;
	}
	if(levelId.empty() || levelDescription.empty() || reward.empty())
		return std::nullopt;
	answer.accepted = true;
	answer.secondsLeft = utcExpireTime - now;
	return answer;
}

BEResponse BackEndReplacement::DailyLevelComplete(const std::string &dailyLevelId) const
{
	BEResponse reply = FreshReply();
	// Only the level just finished is listed, along with a progress version one higher than the
	// player's, which marks the reply as newer.
	reply.serverData->completedDailyLevels = ServerData::Flags{{dailyLevelId, true}};
	reply.serverData->dailyLevelsProgressVersion = User().dailyChallengeData().dailyChallengeProgressVersion() + 1;
	return reply;
}

BEResponse BackEndReplacement::ProcessGift() const
{
	// No goods or coins are added here; the reply only confirms.
	return FreshReply();
}

// All must hold: enough visits since the last offer, few special packs shown, no payment so far,
// and no starter pack running. StoreOpened counts the visit first, so more than 5 means that the
// sixth one can bring the offer.
bool BackEndReplacement::CanOfferStarterPack(const BackEndData &notes) const
{
	const std::string *paid = User().segments().Find("IAP");
	const SpecialOfferData *offer = User().GetSpecialOfferStatus(STARTER_PACK);
	return notes.numStoreOpens > STORE_VISITS_BEFORE_OFFER &&
		   notes.specialPackTracker.numShown <= MOST_SPECIAL_PACKS_SHOWN && !(paid && *paid == "true") &&
		   !(offer && offer->status == SpecialOfferStatus::Running);
}

void BackEndReplacement::OfferStarterPack(BackEndData &notes, ServerData &reply) const
{
	// The reply lists the offers that the player already has next to the new one, so none of them
	// is missing from the table.
	NameTable<ServerData::SpecialOffer> &offers = reply.specialOffers.emplace();
	int64_t shown = notes.starterPackTracker.numShown;
	for(const SpecialOfferData &offer : User().specialOffers()) {
		offers[offer.id] = {offer.id, offer.number, offer.duration, offer.endTime};
		// The number must go up for the offer to differ from earlier ones. With 1 in the tracker
		// and 2 on the player's last starter pack, the new one gets 3.
		if(offer.id == STARTER_PACK)
			shown = std::max(shown, offer.number);
	}
	// Takes the place of an old starter pack copied in the loop. It has a duration but no end time
	// yet.
	offers[STARTER_PACK] = {STARTER_PACK, shown + 1, STARTER_PACK_DURATION, std::nullopt};
	++notes.starterPackTracker.numShown;
	// The next offer needs another six visits.
	notes.numStoreOpens = 0;
}

BEResponse BackEndReplacement::StoreOpened()
{
	BEResponse reply = FreshReply();
	BackEndData notes = User().GetBackEndData();
	++notes.numStoreOpens;
	for(const SpecialOfferData &offer : User().specialOffers())
		if(BackEndData::SpecialOfferTracker *tracker = FindTracker(notes, offer.id)) {
			// Seen and bought are yes or no, so they can lift a count from 0 to 1 but never lower
			// a higher one.
			tracker->numShown = std::max(tracker->numShown, int(offer.hasSeen));
			tracker->numBought = std::max(tracker->numBought, int(offer.status == SpecialOfferStatus::Bought));
		}
	if(CanOfferStarterPack(notes))
		OfferStarterPack(notes, *reply.serverData);
	// Set back even without an offer, because the visit itself was counted.
	User().SetBackEndData(notes, true);
	return reply;
}

// Only a purchase is recorded. An offer that ended in another way leaves the notes as they are.
void BackEndReplacement::SpecialOfferEnd(const std::string &name, const std::string &result)
{
	if(result != "Bought")
		return;
	BackEndData notes = User().GetBackEndData();
	if(BackEndData::SpecialOfferTracker *tracker = FindTracker(notes, name))
		++tracker->numBought;
	User().SetBackEndData(notes, true);
}

BEResponse BackEndReplacement::LevelComplete(
	const std::string &levelSetName, LevelMode levelMode, int64_t levelNumber) const
{
	// These two were once too hard for most players; whoever masters one need not stay there.
	const bool isOneOfThem = levelNumber == 353 || levelNumber == 354;
	// Replaying one of them after getting further brings nothing, so nobody is sent back. In that
	// case the reply is a default one without server data.
	if(!isOneOfThem || levelNumber < User().LastFinishedLevel(levelSetName, levelMode))
		return {};
	BEResponse reply = FreshReply();
	// The player moves on to 355 in the mode he played, from either of the two levels.
	reply.serverData->hcls = NameTable<int64_t>{{std::string(NameOf(levelMode)), 355}};
	return reply;
}

// Builds the session's rules for adverts and the badges of the store. With initPlayer set, it also
// fills in the player's first segments and sends them along.
BEResponse BackEndReplacement::MakeHandShake(bool initPlayer)
{
	const int finished = User().LastFinishedLevel(Level::mainLevelSetName, LevelMode::Casual);
	BEResponse reply;
	reply.isSuccess = true;
	reply.handShakeData.emplace();
	BESessionData &session = reply.sessionData.emplace();
	// Adverts after a lost level are switched on only for players who have finished level 16 in
	// Casual mode.
	session.adLocations = {
		{"LevelQuit", {1, 1, 40}},
		{"LevelComplete", {1, 1, 90}},
		{"LevelFail", {finished >= LEVEL_FOR_FAIL_ADS, 1, 120}},
	};
	session.minLevelForAds = 10;
	session.minSecondsBetweenAds = 120;

	// Takes the usual 0 to 255 and scales it to 0 to 1. Alpha is given as 255 so that the division
	// leaves it at 1.
	const auto color = [](float r, float g, float b) { return Color(r, g, b, 255.f) / 255.f; };
	const Color white(1.f);
	// By what they hold: the smallest pack first.
	std::vector<StoreCoinPack> packs;
	// Copied, so that sorting does not disturb the order in the data manager.
	for(const StoreCoinPack &pack : *dataManager.coinPacks())
		if(pack.coinType == CoinType::Hard)
			packs.push_back(pack);
	std::ranges::sort(packs, {}, &StoreCoinPack::amount);
	// With three packs or more, the badges fall on three different ones. Of five, the last is the
	// best value, the first the most popular, and the fourth carries the discount. With two, the
	// discount would land on the first as well.
	if(packs.size() >= 3) {
		session.infoBadges = {{packs.back().id, "STORE/BADGES/BEST_VALUE", .9f, color(254, 38, 128), white},
			{packs.front().id, "STORE/BADGES/MOST_POPULAR", .9f, color(242, 255, 122), color(85, 92, 30)}};
		session.discountBadges = {{packs[packs.size() - 2].id, "35", std::nullopt, white, white}};
	}
	// Up to here the reply has no server data, so a caller that does not set up a player gets
	// session rules only.
	if(!initPlayer)
		return reply;

	// Defaults fill gaps only: a player whose IAP segment already says true keeps it.
	const NameTable<std::string> first = {
		{"IAP", "false"}, {"VWG_SaveMe_Enabled", "Default"}, {"VWG_DIFF_ADJUSTMENT", "Normal"}};
	for(const auto &[key, value] : first)
		if(!User().segments().Contains(key))
			User().AddSegmentForThisRun(key, value);
	// Only the server data is taken over, since a whole fresh reply would wipe out the session
	// built above. The segments are read after the defaults went in, so they are included.
	reply.serverData = FreshReply().serverData;
	reply.serverData->segments = User().segments();
	return reply;
}
