// The part of the saved game about items, goods and energy.

#include <algorithm>

#include "core/MainTimer.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "data/InGameItemTimer.h"
#include "data/UserData.h"
#include "data/XmlNodes.h"
#include "engine/base/Log.h"

namespace {

// One day. The count of these videos holds for this long from the first one counted, not from
// midnight.
constexpr int64_t SAVE_ME_VIDEO_SECONDS = 86400;

// Whether the stretch of time that began then is over. One that has yet to begin is: the clock was set back.
bool IsOver(int64_t start, int64_t length)
{
	// Both ends still belong to the stretch: with a start of 1000 and a length of 100 it runs up
	// to 1100 and is over at 1101. A start of 0 lies so far back that it counts as over.
	const int64_t now = Utils::GetGMTInSeconds();
	return start > now || start < now - length;
}

}

void UserData::ReadItemsAndGoods()
{
	for(pugi::xml_node node : Root().child("InGameItems").children()) {
		const std::string key = node.attribute("key").value();
		// The first item with a key wins. SetInGameItem also looks for the first element with that
		// key, so memory and document speak of the same one.
		if(key.empty() || _inGameItems.contains(key)) {
			Log::Warning("Passed over an item of the saved game: \"" + key + '"');
			continue;
		}
		// Items get their key, count and start time here. Their settings come later, in
		// UpdateInGameItems.
		_inGameItems.try_emplace(key, key, ValueText::ParseOr<int>(node.child_value("count"), key),
			ValueText::ParseOr<int64_t>(node.child_value("fillStartTime"), key));
	}
	for(pugi::xml_node node : Root().child("VGoods").children())
		_vGoods[node.name()] = ValueText::ParseOr<int>(node.child_value(), node.name());
}

int UserData::energyRefillVideoShowCount() const
{
	// The length is asked for anew each time, so changed settings apply to a stretch that has
	// already begun.
	const int64_t length = dataManager.energySettings()->refillVideoSecondsBetweenWatch;
	return IsOver(values.energyRefillVideoTrackTime, length) ? 0 : values.energyRefillVideoTrackCount;
}

void UserData::IncreaseEnergyRefillVideoShowCount(bool save)
{
	// Read the count before the start is moved. With 3 videos in a stretch that is over this gives
	// 0, and 1 is stored below; read afterwards, the new start would make the old 3 valid again
	// and 4 would be stored.
	const int count = energyRefillVideoShowCount();
	if(IsOver(values.energyRefillVideoTrackTime, dataManager.energySettings()->refillVideoSecondsBetweenWatch))
		Set(values.energyRefillVideoTrackTime, Utils::GetGMTInSeconds(), false);
	// Neither value saves by itself, so start and count reach the disk with one save.
	Set(values.energyRefillVideoTrackCount, count + 1, false);
	SaveIf(save);
}

int UserData::saveMeRewardVideoLastDayShowCount() const
{
	return IsOver(values.saveMeRewardVideoTrackTime, SAVE_ME_VIDEO_SECONDS) ? 0 : values.saveMeRewardVideoTrackCount;
}

void UserData::IncreaseSaveMeRewardVideoShowCount(bool save)
{
	// As with the energy videos, the count has to be taken while the old start still tells whether
	// it has lapsed.
	const int count = saveMeRewardVideoLastDayShowCount();
	if(IsOver(values.saveMeRewardVideoTrackTime, SAVE_ME_VIDEO_SECONDS))
		Set(values.saveMeRewardVideoTrackTime, Utils::GetGMTInSeconds(), false);
	Set(values.saveMeRewardVideoTrackCount, count + 1, false);
	SaveIf(save);
}

void UserData::SetInGameItem(InGameItem &item, int count, int64_t fillStartTime, bool silence, bool save)
{
	pugi::xml_node items = XmlNodes::Open(Root(), "InGameItems");
	// Items are told apart by an attribute, not by the element's name, so a key need not be a
	// valid XML name.
	pugi::xml_node node = items.find_child_by_attribute("key", item.key().c_str());
	if(!node) {
		node = items.append_child("Item");
		node.append_attribute("key") = item.key().c_str();
	}
	XmlNodes::ChangeNodeValue(node, "count", count);
	XmlNodes::ChangeNodeValue(node, "fillStartTime", std::max<int64_t>(fillStartTime, 0));
	// Whoever hears of the change may save, so the document is up to date before.
	item._Change(count, fillStartTime, silence);
	SaveIf(save);
}

void UserData::InitSettings(const std::vector<InGameItemSettings> &inGameItemSettings, bool rememberLastLevelMode)
{
	// Settings come first: InitEnergy reads the limits and the refill time of the energy item.
	UpdateInGameItems(inGameItemSettings);
	InitEnergy();
	if(!rememberLastLevelMode)
		values.currentLevelMode = LevelMode::Casual;
}

void UserData::OnGameSettingsChanged()
{
	// The same steps as at the start, but the level mode is left alone, since the player may be in
	// the middle of a game.
	UpdateInGameItems(dataManager.inGameItemSettings());
	InitEnergy();
}

void UserData::UpdateInGameItems(const std::vector<InGameItemSettings> &inGameItemSettings)
{
	for(const InGameItemSettings &settings : inGameItemSettings) {
		// An item that is already there keeps its count. With a first amount of 3, a player who
		// saved 1 stays at 1, and one without the item gets 3.
		const auto [it, isNew] = _inGameItems.try_emplace(settings.key, settings.key, settings.firstStartAmount, 0);
		it->second._SetSettings(settings);
		// A new item is also put into the document, silently and without a save of its own.
		if(isNew)
			SetInGameItem(it->second, it->second.count(), 0, true, false);
	}
}

int UserData::GetVGoodCount(std::string_view name) const
{
	const int *count = _vGoods.Find(name);
	return count ? *count : 0;
}

bool UserData::SetVGood(const std::string &name, int count, bool save)
{
	const int *known = _vGoods.Find(name);
	// A good not known before is recorded even with a count of 0. The name becomes an element's
	// name, hence the check.
	if((known && *known == count) || !XmlNodes::CheckName(name))
		return false;
	_vGoods[name] = count;
	XmlNodes::ChangeNodeValue(XmlNodes::Open(Root(), "VGoods"), name, count);
	return SaveIf(save);
}

bool UserData::hasInfiniteEnergy() const
{
	return GetVGoodCount(Energy::INFINITE_ENERGY_KEY) > 0;
}

void UserData::InitEnergy()
{
	const auto it = _inGameItems.find(InGameItemKeys::GetEnergyKey());
	// Null when the game has no energy item; the energy methods below check for that.
	_energyItem = it != _inGameItems.end() ? &it->second : nullptr;
	if(!_energyItem || hasInfiniteEnergy())
		return;
	const auto slots = _inGameItems.find(InGameItemKeys::GetExtraEnergySlotKey());
	if(slots != _inGameItems.end())
		UpdateEnergyExtraSlotCount(slots->second.count(), true, true);
	// The timer comes after the slots because it compares with the maximum they raise. With 5
	// default and 2 extra slots, an energy of 5 is full before the change and needs a timer after
	// it.
	UpdateEnergyTimer();
}

void UserData::UpdateEnergyExtraSlotCount(int count, bool silence, bool save)
{
	if(count <= 0 || !_energyItem)
		return;
	// The player's energy has room for so much, refills up to there, and a purchase fills it up.
	const int total = count + dataManager.defaultEnergySlotCount();
	InGameItem &energy = *_energyItem;
	// Energy that was full has no refill running, which a start of 0 stands for. Now that there is
	// room the refill begins at this moment; counted from 0 it would have been due long ago.
	if(energy.settings()->timeCost.amount > 0 && energy.count() < total && energy.fillStartTime() == 0)
		SetInGameItem(energy, energy.count(), Utils::GetGMTInSeconds(), silence, save);
	energy._ChangeSettings(total, total, total, total, silence);
	if(energy.count() > total)
		energy._Change(total, 0, false);
}

void UserData::UpdateEnergyTimer()
{
	if(!_energyItem)
		return;
	const std::string name = InGameItemKeys::GetEnergyKey();
	const std::shared_ptr<Timer> timer = mainTimer.GetTimer(name);
	// Full energy needs no timer; otherwise one is made, or the running one is moved to the new
	// end.
	if(_energyItem->count() >= _energyItem->settings()->maxAmount) {
		mainTimer.Remove(timer);
	} else if(!timer) {
		mainTimer.Add(std::make_shared<InGameItemTimer>(name, *_energyItem));
	} else {
		// A start of 1000 and a cost of 600 seconds give an end of 1600. A timer whose time is up
		// is not started again here.
		timer->SetEndTime(_energyItem->fillStartTime() + _energyItem->settings()->timeCost.amount);
		if(!timer->isRunning() && !timer->isTimeUp())
			timer->StartTimer();
	}
}

void UserData::SetEnergyAsInfinite(bool save)
{
	if(!_energyItem)
		return;
	// Full energy has nothing to refill: the start goes to 0 and the timer is taken away.
	SetInGameItem(*_energyItem, _energyItem->settings()->maxAmount, 0, true, save);
	mainTimer.Remove(mainTimer.GetTimer(InGameItemKeys::GetEnergyKey()));
}

void UserData::OnInGameItemChanged(InGameItem &item)
{
	// More slots raise the limits of the energy item; a change of the energy itself only concerns
	// its timer.
	if(item.key() == InGameItemKeys::GetExtraEnergySlotKey())
		UpdateEnergyExtraSlotCount(item.count(), false, true);
	else if(item.key() == InGameItemKeys::GetEnergyKey())
		UpdateEnergyTimer();
}
