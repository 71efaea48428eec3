/*
 * Tells what boosters are called, how they are set and which ones a level offers. Nothing is kept
 * here: settings and unlock states are asked of DataManager on each use. The bar holds the
 * boosters already unlocked plus at most one that the level newly unlocks, with the stage's
 * special booster last; the boosters offered before a level follow a separate rule.
 */
#include "data/Booster.h"

#include <cmath>

#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"

namespace {

// Localization keys, not finished texts; Localize picks the column through a pointer to member.
// The info key of ExtraSword is empty.
struct Terms {
	BoosterType type;
	const char *name;
	const char *shortName;
	const char *pluralName;
	const char *info;
};

// Names and texts may have a place for how much the booster does.
constexpr Terms TERMS[] = {
	{BoosterType::Bomb, "BOOSTER/BOMB", "BOOSTER/BOMB", "BOOSTER/BOMBS", "BOOSTER/BOMB_TEXT"},
	{BoosterType::PowerSlash, "BOOSTER/POWER_SLASH", "BOOSTER/POWER_SLASH", "BOOSTER/POWER_SLASHES",
		"BOOSTER/POWER_SLASH_TEXT"},
	{BoosterType::Shield, "BOOSTER/SHIELD", "BOOSTER/SHIELD", "BOOSTER/SHIELDS", "BOOSTER/SHIELD_TEXT"},
	{BoosterType::Thunderbolt, "BOOSTER/THUNDERBOLT", "BOOSTER/THUNDERBOLT", "BOOSTER/THUNDERBOLTS",
		"BOOSTER/THUNDERBOLT_TEXT"},
	{BoosterType::DragonBreath, "BOOSTER/DRAGON_BREATH", "BOOSTER/DRAGON_BREATH", "BOOSTER/DRAGON_BREATHS",
		"BOOSTER/DRAGON_BREATH_TEXT"},
	{BoosterType::ExtraSlash, "BOOSTER/PLUS_X_EXTRA_MOVE", "BOOSTER/EXTRA_MOVE", "BOOSTER/EXTRA_MOVES",
		"BOOSTER/EXTRA_X_MOVE_TEXT"},
	{BoosterType::ExtraBamboo, "BOOSTER/X_PERCENT_EXTRA_BAMBOO", "BOOSTER/EXTRA_BAMBOO", "BOOSTER/EXTRA_BAMBOO",
		"BOOSTER/X_PERCENT_EXTRA_BAMBOO_TEXT"},
	{BoosterType::ExtraSword, "BOOSTER/EXTRA_SWORD", "BOOSTER/EXTRA_SWORD", "BOOSTER/EXTRA_SWORDS", ""},
};

// The order on the bar, and also the precedence when several boosters could be newly unlocked.
constexpr BoosterType BAR_ORDER[] = {
	BoosterType::Shield, BoosterType::Bomb, BoosterType::Thunderbolt, BoosterType::PowerSlash};

// A type without a row in TERMS, such as None, gives an empty text.
std::string Localize(BoosterType type, const char *Terms::*term)
{
	for(const Terms &terms : TERMS)
		if(terms.type == type) {
			const BoosterSettings settings = Booster::Settings();
			// A share of 0.25 becomes 25. The product can land just below a whole number, which a
			// plain cast would cut down by one, hence lround.
			const int amount = type == BoosterType::ExtraBamboo ? int(std::lround(settings.extraBambooPercent * 100.f))
																: settings.extraSlashCount;
			return Localization::Get(terms.*term, amount);
		}
	return {};
}

}

BoosterSettings Booster::Settings()
{
	BoosterSettings settings;
	const auto read = [](const char *key, const char *name, auto &value) {
		// An item that is not found leaves the default of BoosterSettings standing.
		if(const InGameItem *item = DataManager::Instance()->GetInGameItem(key))
			value = item->settings()->extraData.Get(name, value);
	};
	read("DragonBreath", "obstacleFireBreakTime", settings.dragonBreathObstacleFireBreakTime);
	read("ExtraSlash", "extraSlashCount", settings.extraSlashCount);
	read("ExtraBamboo", "extraBambooPercent", settings.extraBambooPercent);
	read("ExtraSword", "extraSwordCount", settings.extraSwordCount);
	read("ExtraSword", "allowsResumeLevel", settings.extraSwordAllowsResumeLevel);
	read("ExtraSword", "firstTimeIsFree", settings.extraSwordFistTimeIsFree);
	read("ExtraSword", "freeOfferDismissCount", settings.extraSwordFreeOfferDismissCount);
	read("SaveMe", "firstTimeIsFree", settings.saveMeFistTimeIsFree);
	read("SaveMe", "freeOfferDismissCount", settings.saveMeFreeOfferDismissCount);
	return settings;
}

std::string Booster::GetLocalizedName(BoosterType type, bool shortName)
{
	return Localize(type, shortName ? &Terms::shortName : &Terms::name);
}

std::string Booster::GetLocalizedPluralName(BoosterType type)
{
	return Localize(type, &Terms::pluralName);
}

std::string Booster::GetLocalizedInfo(BoosterType type)
{
	return Localize(type, &Terms::info);
}

Booster::OnBar Booster::GetBoosters(int level, const LevelStageData &stage)
{
	const DataManager &data = *DataManager::Instance();
	OnBar bar;
	const auto add = [&](BoosterType type) {
		const int unlockLevel = data.GetBoosterUnlockLevel(type);
		// At level 12, with Shield unlocked and Bomb and Thunderbolt still locked but due from 10
		// and 12, the bar gets Shield and Bomb; Bomb becomes nowUnlocked and Thunderbolt stays
		// off. A negative unlock level has to be ruled out, since every level from 0 on would
		// reach it.
		if(data.userData().IsBoosterUnlocked(type))
			bar.boosters.push_back(type);
		else if(bar.nowUnlocked == BoosterType::None && unlockLevel >= 0 && level >= unlockLevel)
			bar.boosters.push_back(bar.nowUnlocked = type);
	};
	for(const BoosterType type : BAR_ORDER)
		add(type);
	// Added last, so a special booster that is still locked gives way to one from BAR_ORDER that
	// has become nowUnlocked.
	if(const BoosterType special = GetSpecialBooster(stage); special != BoosterType::None)
		add(special);
	return bar;
}

BoosterType Booster::GetSpecialBooster(const LevelStageData &stage)
{
	// The boss type counts only in Boss mode, while a fire obstacle is enough in whichever mode.
	const bool smokes = stage.gameMode == GameMode::Boss &&
						(stage.boss.type == BossType::Smoke || stage.boss.type == BossType::General);
	return smokes || stage.HasFireObstacle() ? BoosterType::DragonBreath : BoosterType::None;
}

std::vector<BoosterType> Booster::GetPreBoosters(LevelMode levelMode, const LevelData &level)
{
	// Only the first stage decides. A level without stages counts as not starting with a boss, and
	// the empty test keeps stages[0] from being read.
	const bool isBossFirst = !level.stages.empty() && level.stages[0].gameMode == GameMode::Boss;
	const std::pair<BoosterType, bool> candidates[] = {{BoosterType::Shield, true},
		{BoosterType::ExtraSlash, levelMode == LevelMode::Ninja}, {BoosterType::ExtraBamboo, !isBossFirst}};
	std::vector<BoosterType> found;
	for(const auto &[type, isOfUse] : candidates)
		if(isOfUse && DataManager::Instance()->userData().IsPreBoosterUnlocked(type))
			found.push_back(type);
	return found;
}
