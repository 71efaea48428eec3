/*
 * Turns the settings document into the game's settings, one section at a time. A table ties the
 * name of each section to the function that reads it and to the message for an empty one.
 * GameSettings::Read walks the document in its own order and looks up each element there, so
 * unknown sections are passed over. Most readers build a whole new value before they assign it,
 * which keeps the old one when a value inside does not fit. The Find functions then search the
 * lists that were read.
 */
#include "data/GameSettings.h"

#include <algorithm>
#include <functional>

#include "data/XmlFields.h"
#include "engine/base/Log.h"

namespace {

const XmlFields<GameSettings> VERSION_FIELDS = {
	{"settings", &GameSettings::settingsVersion},
	{"price", &GameSettings::priceDataVersion},
};

const XmlFields<BossBoosterSettings> BOSS_BOOSTER_FIELDS = {
	{"@helperSnoozeCountAfterDismiss", &BossBoosterSettings::snoozeCountAfterDismiss}};

template<class Record>
std::vector<Record> ReadList(pugi::xml_node section)
{
	// Each record is built from its element by its own constructor. If one throws, the list that
	// the caller wants to replace has not been touched yet.
	std::vector<Record> list;
	for(pugi::xml_node child : section.children())
		list.emplace_back(child);
	return list;
}

template<class Type>
GameSettings::UnlockLevels<Type> ReadUnlockLevels(pugi::xml_node section)
{
	GameSettings::UnlockLevels<Type> levels;
	// Names that are no value of the enum are dropped, and so is None. The rest keep the file's
	// order, and a type that occurs twice is listed twice.
	for(pugi::xml_node child : section.children())
		if(const auto type = ParseEnum<Type>(child.name()); type && *type != Type::None)
			levels.emplace_back(*type, Utils::ParseInt(child.child_value()));
	return levels;
}

// Both lists must have something, or the old packs stay.
void ReadCoinPacks(GameSettings &settings, pugi::xml_node section)
{
	struct List {
		const char *name;
		CoinType type;
		const char *emptyMessage;
	};
	// Gathered on the side, so that the return below or a FormatError leaves the current packs
	// whole. Hard packs end up before soft ones.
	std::vector<StoreCoinPack> packs;
	for(const List &list : {List{"hardCoinPacks", CoinType::Hard, "Hard Coin XML is Empty"},
			List{"softCoinPacks", CoinType::Soft, "Soft Coin XML is Empty"}}) {
		const pugi::xml_node node = section.child(list.name);
		if(node && !node.first_child()) {
			Log::Error(list.emptyMessage);
			return;
		}
		for(pugi::xml_node pack : node.children())
			packs.emplace_back(list.type, pack);
	}
	settings.coinPacks = std::move(packs);
}

// One row of the table below. A null message means that an empty section is read like any other.
struct Section {
	const char *name;
	const char *emptyMessage;
	// A plain function pointer, so the lambdas in the table cannot capture anything and get the
	// settings as an argument.
	void (*read)(GameSettings &settings, pugi::xml_node section);
};

const Section SECTIONS[] = {
	{"versions", "Version XML is empty!", [](GameSettings &s, pugi::xml_node node) { VERSION_FIELDS.Read(s, node); }},
	{"basicSettings", "Basic Settings XML is empty!",
		[](GameSettings &s, pugi::xml_node node) { s.basic = BasicGameSettings(node); }},
	{"energy", "Energy Settings XML is empty!",
		[](GameSettings &s, pugi::xml_node node) { s.energy = EnergySettings(node); }},
	{"saveMe", "SaveMe Settings XML is empty!",
		[](GameSettings &s, pugi::xml_node node) { s.saveMe = SaveMeSettings(node); }},
	{"inGameItems", "InGameItem Settings XML is empty!",
		[](GameSettings &s, pugi::xml_node node) { s.inGameItems = ReadList<InGameItemSettings>(node); }},
	{"bosses", "Boss Settings XML is empty!",
		[](GameSettings &s, pugi::xml_node node) {
			s.bosses = ReadList<BossData>(node);
			// Removed after reading, so that a search for None does not turn up an entry.
			std::erase_if(s.bosses, [](const BossData &boss) { return boss.type == BossType::None; });
		}},
	{"bossBoosters", "Boss Booster Settings XML is empty!",
		[](GameSettings &s, pugi::xml_node node) {
			s.bossBoosters = ReadList<BossBoosterData>(node);
			// Reset first, so that nothing from an earlier document stays behind.
			BOSS_BOOSTER_FIELDS.Read(s.bossBooster = {}, node);
		}},
	{"coins", "Coin Settings XML is Empty", ReadCoinPacks},
	{"boosters", "Booster List XML is Empty!",
		[](GameSettings &s, pugi::xml_node node) { s.boosterUnlockLevels = ReadUnlockLevels<BoosterType>(node); }},
	{"preBoosters", "PreBooster List XML is Empty!",
		[](GameSettings &s, pugi::xml_node node) { s.preBoosterUnlockLevels = ReadUnlockLevels<BoosterType>(node); }},
	{"bonuses", "Bonus List XML is Empty!",
		[](GameSettings &s, pugi::xml_node node) { s.bonusUnlockLevels = ReadUnlockLevels<BonusType>(node); }},
	{"setSettings", "Set Settings XML is empty!",
		[](GameSettings &s, pugi::xml_node node) { s.references.ReadSetSettings(node); }},
	{"shapeSettings", "Shape Settings List XML is Empty!",
		[](GameSettings &s, pugi::xml_node node) { s.references.ReadShapeSettings(node); }},
	{"rewards", nullptr, [](GameSettings &s, pugi::xml_node node) { s.rewards = RewardSettings(node); }},
	{"offers", nullptr, [](GameSettings &s, pugi::xml_node node) { s.offerPacks = ReadList<StoreOfferPack>(node); }},
	{"dailyChallenge", nullptr,
		[](GameSettings &s, pugi::xml_node node) { s.dailyChallenge = DailyChallengeSettings(node); }},
	{"powerUpSettings", nullptr, [](GameSettings &s, pugi::xml_node node) { s.powerUp = PowerUpSettings(node); }},
};

}

void GameSettings::Read(pugi::xml_node document)
{
	for(pugi::xml_node node : document.child("gameSettings").children()) {
		// The string_view makes this a comparison of texts; two plain char pointers would be
		// compared by address.
		const auto section = std::ranges::find(SECTIONS, std::string_view(node.name()), &Section::name);
		if(section == std::end(SECTIONS))
			continue;
		// An empty "bosses" section is logged and the old bosses stay, while an empty "offers"
		// section has no message, is read, and so clears the offers.
		if(!node.first_child() && section->emptyMessage) {
			Log::Error(section->emptyMessage);
			continue;
		}
		try {
			// Sections before a failing one have been taken over already. A caller that needs all
			// or nothing must read into a copy.
			section->read(*this, node);
		} catch(const FormatError &error) {
			// Puts the section in front of the reason, as in "inGameItems: an in-game item has no
			// key".
			throw FormatError(std::string(node.name()) + ": " + error.what());
		}
	}
}

const InGameItemSettings *GameSettings::FindItem(std::string_view key) const
{
	// The first match counts. The pointer leads into the vector, so it does not survive a Read
	// that replaces the items.
	const auto it = std::ranges::find(inGameItems, key, &InGameItemSettings::key);
	return it != inGameItems.end() ? &*it : nullptr;
}

const BossData *GameSettings::FindBoss(BossType type) const
{
	const auto it = std::ranges::find(bosses, type, &BossData::type);
	return it != bosses.end() ? &*it : nullptr;
}
