// The rules by which coins, items and energy change.

#include <algorithm>
#include <limits>

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "data/InGameItemTimer.h"
#include "services/AnalyticsManager.h"

// A sum that stays within the numbers there are.
static int Add(int a, int b)
{
	// The sum is made in 64 bits, so it cannot overflow before it is clamped: 5 and -8 give 0, and
	// the largest int plus 1 stays the largest int.
	const int64_t sum = int64_t(a) + b;
	return int(std::clamp<int64_t>(sum, 0, std::numeric_limits<int>::max()));
}

// A count that changes nothing returns early, with neither a save nor an event, even when save is
// true. Negative counts become 0 before the comparison, so they change nothing for a player
// without coins.
void DataManager::SetHardCoin(int count, bool save)
{
	count = std::max(count, 0);
	if(count == userData().hardCoin())
		return;
	userData().SetHardCoin(count, save);
	EventManager::HardCoinCountChanged();
}

void DataManager::SetSoftCoin(int count, bool save)
{
	count = std::max(count, 0);
	if(count == userData().softCoin())
		return;
	userData().SetSoftCoin(count, save);
	EventManager::SoftCoinCountChanged();
}

// A negative count takes coins away, and the balance stops at 0.
void DataManager::AddHardCoin(int count, bool save)
{
	SetHardCoin(Add(userData().hardCoin(), count), save);
}

void DataManager::AddSoftCoin(int count, bool save)
{
	SetSoftCoin(Add(userData().softCoin(), count), save);
}

// An item that the user holds but the settings do not list counts as absent. The pointer leads to
// the user's own entry, so changes through it reach the user data.
InGameItem *DataManager::GetInGameItem(const std::string &key) const
{
	const auto it = userData().inGameItems().find(key);
	return it != userData().inGameItems().end() && settings->FindItem(key) ? &it->second : nullptr;
}

InGameItem *DataManager::GetRoadblockItem(LevelMode levelMode) const
{
	return GetInGameItem(InGameItemKeys::GetRoadblockKey(levelMode));
}

// Takes the new total, not a difference, and returns the change that was really made. With a
// maximum of 5 and 4 held, asking for 7 stores 5 and returns 1. A maximum of 0 or less sets no
// upper limit.
int DataManager::ChangeInGameItemCount(InGameItem &item, int count, bool save)
{
	const InGameItemSettings &rules = *item.settings();
	count = std::max(count, 0);
	if(rules.maxAmount > 0)
		count = std::min(count, rules.maxAmount);
	const int change = count - item.count();
	if(change == 0)
		return 0;
	// A start time of 0 means that no refill is running. Reaching the refill limit stops the
	// clock, and dropping below it starts the clock now. A clock that already runs keeps its
	// start, so spending another item does not lose the time waited so far.
	int64_t start = item.fillStartTime();
	if(count >= rules.timeCost.maxAutoFillCount)
		start = 0;
	else if(start == 0)
		start = Utils::GetGMTInSeconds();
	userData().SetInGameItem(item, count, start, false, save);
	return change;
}

int DataManager::FillInGameItem(InGameItem &item, bool save)
{
	const InGameItemTimeCost &refill = item.settings()->timeCost;
	const int before = item.count();
	if(refill.amount <= 0 || before >= refill.maxAutoFillCount)
		return 0;
	const int64_t now = Utils::GetGMTInSeconds();
	// A start in the future, as after the device clock was set back, would hold up the refill
	// until that time came, so the wait begins again from now.
	if(item.fillStartTime() > now)
		userData().SetInGameItem(item, before, now, false, save);
	// Whole steps count, and the rest of the time is kept. With 300 seconds a step, a start at
	// 1000 and now at 1750, two steps are granted and the start moves to 1600, leaving 150 seconds
	// towards the next.
	const int64_t steps = (now - item.fillStartTime()) / refill.amount;
	if(steps <= 0)
		return 0;
	// Kept in 64 bits because a long absence can give a great many steps; it is narrowed to int
	// only once it is known to be below the limit.
	const int64_t count = before + steps * refill.itemCount;
	if(count < refill.maxAutoFillCount)
		userData().SetInGameItem(item, int(count), item.fillStartTime() + steps * refill.amount, false, save);
	else
		userData().SetInGameItem(item, refill.maxAutoFillCount, 0, false, save);
	return item.count() - before;
}

void DataManager::FillAllInGameItems()
{
	for(auto &[key, item] : userData().inGameItems())
		FillInGameItem(item, false);
	// One save covers all items, which is why each fill above is told not to save.
	userData().Save();
}

void DataManager::OnTimerIsUp(Timer *timer)
{
	if(const auto *itemTimer = dynamic_cast<InGameItemTimer *>(timer))
		FillInGameItem(itemTimer->item());
}

bool DataManager::PurchaseInGameItem(InGameItem &item, bool specialCost)
{
	const InGameItemSettings &rules = *item.settings();
	const InGameItemCost price = specialCost ? rules.specialCost : rules.cost;
	const bool isHard = price.coinType == CoinType::Hard;
	const int coins = isHard ? userData().hardCoin() : userData().softCoin();
	// A full item must be refused before any coins are taken: its count would not change, and
	// ChangeInGameItemCount would return without the save that the coin change relies on.
	const bool isFull = price.itemCount <= 0 || (rules.maxAmount > 0 && item.count() >= rules.maxAmount);
	if(price.cost <= 0 || coins < price.cost || isFull)
		return false;
	if(isHard)
		SetHardCoin(coins - price.cost, false);
	else
		SetSoftCoin(coins - price.cost, false);
	ChangeInGameItemCount(item, Add(item.count(), price.itemCount), true);
	return true;
}

bool DataManager::HasEnoughEnergyForStartLevel(const std::string &levelSetName, int level) const
{
	return userData().energyItem()->count() >= EnergyCountForStartLevel(levelSetName, level);
}

int DataManager::EnergyCountForStartLevel(const std::string & /*levelSetName*/, int /*level*/) const
{
	return userData().hasInfiniteEnergy() ? 0 : 1;
}

bool DataManager::GetLevelFailEnergyFromUser(const std::string & /*levelSetName*/, int /*level*/)
{
	ChangeInGameItemCount(*userData().energyItem(), userData().energyItem()->count() - 1, true);
	return true;
}

int DataManager::UseCollectedEnergy(int count)
{
	InGameItem &energy = *userData().energyItem();
	const int collected = userData().collectedEnergyCount();
	// A count of -1 asks for all collected energy. The free room limits it further: with 5
	// collected, 3 held and a maximum of 5, 2 are used and 3 stay collected.
	int used = count == -1 ? collected : std::min(count, collected);
	used = std::min(used, energy.settings()->maxAmount - energy.count());
	if(used <= 0)
		return used;
	const int gain = ChangeInGameItemCount(energy, energy.count() + used, false);
	// This also saves the energy.
	userData().SetCollectedEnergyCount(collected - used);
	AnalyticsManager::LogEvent("Social:Energy:GiftUsed", float(used));
	if(gain > 0)
		AnalyticsManager::GainResource(
			AnalyticsManager::ResourceCurrency::Energy, gain, AnalyticsManager::ResourceItemType::Gift, "Friend");
	return used;
}

void DataManager::EnergyReceivedFromFriend(int count)
{
	userData().SetCollectedEnergyCount(Add(userData().collectedEnergyCount(), count));
	EventManager::EnergyReceivedFromFriend(count);
}
