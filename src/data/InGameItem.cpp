/*
 * Changes what the player holds of an item and then announces it, with all new values in place
 * before listeners hear of it.
 */
#include "data/InGameItem.h"

#include <algorithm>

#include "core/EventManager.h"

InGameItem::InGameItem(std::string key, int count, int64_t fillStartTime)
	: _count(std::max(count, 0)), _fillStartTime(fillStartTime)
{
	// Everything but the key has its default until _SetSettings is called.
	_settings.key = std::move(key);
}

void InGameItem::_Change(int count, int64_t fillStartTime, bool silence)
{
	_count = count;
	_fillStartTime = std::max<int64_t>(fillStartTime, 0);
	if(!silence)
		EventManager::InGameItemChanged(this);
}

void InGameItem::_ChangeSettings(
	int maxAmount, int maxAutoFillCount, int costItemCount, int specialCostItemCount, bool silence)
{
	// It can lower a value too: 5 becomes 3 for a 3, but stays 5 for 0.
	const auto raise = [](int &value, int newValue) { value = newValue > 0 ? newValue : value; };
	_settings.maxAmount = std::max(maxAmount, 0);
	raise(_settings.cost.itemCount, costItemCount);
	raise(_settings.specialCost.itemCount, specialCostItemCount);
	raise(_settings.timeCost.maxAutoFillCount, maxAutoFillCount);
	if(!silence)
		EventManager::InGameItemChanged(this);
}
