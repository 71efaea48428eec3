/*
 * Reads and writes a boss through one field table, and picks the hit points for a level mode.
 */
#include "level/LevelBossData.h"

#include "level/LevelXml.h"

// Returns a reference into hps, so one accessor serves both to store a value and to fetch it.
template<int mode>
constexpr auto Hp = [](auto &boss) -> decltype(auto) { return (boss.hps[mode]); };

static const LevelXml::Fields<LevelBossData> BOSS_FIELDS = {
	{"t", &LevelBossData::type},
	{"l", &LevelBossData::level},
	{"hp", Hp<0>, LevelXml::IfPositive},
	{"hp_n", Hp<1>, LevelXml::IfPositive},
};

LevelBossData::LevelBossData(pugi::xml_node element)
{
	LevelXml::Read(*this, BOSS_FIELDS, element);
}

float LevelBossData::GetBossDataHp(LevelMode levelMode) const
{
	// With hps of 50 and -1, Ninja gets 50.
	return levelMode == LevelMode::Ninja && hps[1] > 0 ? hps[1] : hps[0];
}

float LevelBossData::GetBossHp(LevelMode levelMode) const
{
	const float hp = GetBossDataHp(levelMode);
	return hp > 0.f ? hp : settingsHp;
}

std::string LevelBossData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("boss", LevelXml::Write(*this, BOSS_FIELDS, forLevelEditor));
}
