/*
 * Moves a level between its XML element and LevelData, and answers for its stages. Reading takes
 * both field tables; writing takes the editor table only for the tools, so the name and the
 * disabled mark stay out of the game's text. The stages are a list inside the second table.
 */
#include "level/LevelData.h"

#include "core/Config.h"
#include "level/LevelXml.h"

static const auto IfGiven = [](const LevelData &, const auto &value) { return value.has_value(); };

static const LevelXml::Fields<LevelData> EDITOR_FIELDS = {
	{"n", &LevelData::name, [](const LevelData &, const std::string &name) { return !name.empty(); }},
	LevelXml::Flag("dsb", &LevelData::isDisabled),
};

// A three-star score equal to Config::maxScore is left out like an absent one, so the two look
// alike in the file.
static const LevelXml::Fields<LevelData> LEVEL_FIELDS = {
	{"id", &LevelData::id},
	{"sid", &LevelData::setId},
	{"dcpid", &LevelData::dcPartId, LevelXml::IfPositive},
	{"s_dm", &LevelData::scoreDifficultyModifier, IfGiven},
	{"s_ts", &LevelData::threeStarScore,
		[](const LevelData &, const std::optional<int> &score) { return score && *score != Config::maxScore; }},
	{"s_ms", &LevelData::minScoreStar, IfGiven},
	LevelXml::List<LevelData>("stgs", &LevelData::stages, "Stage"),
};

LevelData::LevelData(pugi::xml_node element)
{
	LevelXml::Read(*this, EDITOR_FIELDS, element);
	LevelXml::Read(*this, LEVEL_FIELDS, element);
}

std::string LevelData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("lvl", (forLevelEditor ? LevelXml::Write(*this, EDITOR_FIELDS, true) : "") +
										LevelXml::Write(*this, LEVEL_FIELDS, forLevelEditor));
}

BossType LevelData::GetBossType(bool &hasContainMoreThanOneBoss) const
{
	// Cleared first, since the caller's variable may still hold the answer for another level.
	hasContainMoreThanOneBoss = false;
	BossType type = BossType::None;
	for(const LevelStageData &stage : stages) {
		if(stage.boss.type == BossType::None)
			continue;
		// Two stages with the same boss type count as several too.
		if(type != BossType::None) {
			hasContainMoreThanOneBoss = true;
			return BossType::None;
		}
		type = stage.boss.type;
	}
	return type;
}

LevelData LevelData::Clone(int newId) const
{
	LevelData copy = *this;
	copy.id = newId;
	copy.isDisabled = false;
	if(!copy.name.empty())
		copy.name += " Clone";
	return copy;
}
