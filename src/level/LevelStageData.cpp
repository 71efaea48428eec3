/*
 * Maps a stage to and from its "stg" element and answers what holds in a given level mode. The
 * field table is put together from fixed fields, one list for each hazard kind and finally the
 * shape. The target handlers look at the game mode, so that has to be known by the time they run.
 * Where the Ninja mode has no value of its own, the getters fall back on entry 0, the Casual one.
 */
#include "level/LevelStageData.h"

#include <algorithm>

#include "level/HazardKinds.h"
#include "level/LevelXml.h"

using Stage = LevelStageData;

static void ReadGameMode(Stage &stage, pugi::xml_node element)
{
	// Needs a name of its own: the view taken from it in the next line may point into text that
	// this object holds.
	const LevelXml::InnerText inner(element);
	const std::string_view text = inner;
	// Any other text, such as "2", leaves the mode as it was.
	if(text == "0")
		stage.gameMode = GameMode::Standard;
	else if(text == "1")
		stage.gameMode = GameMode::Boss;
}

static void WriteGameMode(const Stage &stage, std::string &text, bool)
{
	text += LevelXml::Element("m", LevelXml::Text(stage.gameMode));
}

// A share of the board is of no meaning once the stage is known to be a boss's.
template<int mode>
static void ReadTarget(Stage &stage, pugi::xml_node element)
{
	if(stage.gameMode == GameMode::Standard)
		LevelXml::Read(stage.targetPercents[mode], LevelXml::InnerText(element));
}

template<int mode>
static void WriteTarget(const Stage &stage, std::string &text, bool)
{
	// The first target is always written. The second is left out at 0, which already means the
	// same as in Casual: {0.4, 0} yields a "p" and no "p_n".
	if(mode == 0 || stage.targetPercents[mode] > 0.f)
		text += LevelXml::Element(mode == 0 ? "p" : "p_n", LevelXml::Text(stage.targetPercents[mode]));
}

static void ReadBonuses(Stage &stage, pugi::xml_node element)
{
	const LevelXml::InnerText text(element);
	LevelXml::NumberList numbers(text);
	// Numbers come in pairs of type and value. A type at the end of the list with no value after
	// it throws a FormatError.
	do {
		const BonusType type = BonusType(numbers.Int());
		stage.bonuses.push_back({type, numbers.Float()});
	} while(numbers.HasMore());
}

static void WriteBonuses(const Stage &stage, std::string &text, bool)
{
	std::string items;
	// Disabled bonuses are not saved, and when none is enabled the whole element is missing.
	for(const LevelBonusData &bonus : stage.bonuses)
		if(bonus.enabled)
			items.append(items.empty() ? "" : ",").append(bonus.GetXMLString());
	if(!items.empty())
		text += LevelXml::Element("bns", items);
}

static const LevelXml::Fields<Stage> FIELDS_BEFORE_HAZARDS = {
	{"m", ReadGameMode, WriteGameMode},
	{"sc_n", &Stage::slashCount, LevelXml::IfPositive},
	{"p", ReadTarget<0>, WriteTarget<0>},
	{"p_n", ReadTarget<1>, WriteTarget<1>},
	{"os_i", &Stage::ironObstacleSpeed, LevelXml::IfPositive},
	{"ors_i", &Stage::ironObstacleRotationSpeed, LevelXml::IfPositive},
	{"os_f", &Stage::flatIronObstacleSpeed, LevelXml::IfPositive},
	{"ors_f", &Stage::flatIronObstacleRotationSpeed, LevelXml::IfPositive},
	{"os_w", &Stage::woodObstacleSpeed, LevelXml::IfPositive},
	{"ors_w", &Stage::woodObstacleRotationSpeed, LevelXml::IfPositive},
	{"bns", ReadBonuses, WriteBonuses},
	{"boss", &Stage::boss, [](const Stage &stage, const auto &) { return stage.gameMode == GameMode::Boss; }},
	LevelXml::List<Stage>(
		"strs", [](auto &stage) -> auto & { return stage.stars[0]; }, "Star", true),
	LevelXml::List<Stage>(
		"strs_n", [](auto &stage) -> auto & { return stage.stars[1]; }, "Star", true),
};

// Built once at startup, after the table above, since statics within one source file are
// initialized in order. A kind added to HAZARD_KINDS is read and written without any change here.
static const LevelXml::Fields<Stage> STAGE_FIELDS = [] {
	LevelXml::Fields<Stage> fields = FIELDS_BEFORE_HAZARDS;
	std::apply(
		[&](const auto &...kinds) {
			(fields.push_back(LevelXml::List<Stage>(kinds.tag, kinds.list, kinds.name)), ...);
		},
		HAZARD_KINDS);
	fields.push_back({"shp", &Stage::shape});
	return fields;
}();

LevelStageData::LevelStageData(pugi::xml_node element)
{
	LevelXml::Read(*this, STAGE_FIELDS, element);
}

std::string LevelStageData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("stg", LevelXml::Write(*this, STAGE_FIELDS, forLevelEditor));
}

float LevelStageData::GetTargetPercent(LevelMode levelMode) const
{
	// The stored target is ignored against a boss: if GetBossHp gives 30, the result is 1 - 0.3 =
	// 0.7.
	if(gameMode == GameMode::Boss)
		return 1.f - boss.GetBossHp(levelMode) / 100.f;
	return GetShapeTargetPercentage(levelMode);
}

float LevelStageData::GetShapeTargetPercentage(LevelMode levelMode) const
{
	// For Ninja, {0.5, 0.3} gives 0.3 and {0.5, 0} gives 0.5; other modes get 0.5 in both cases.
	return levelMode == LevelMode::Ninja && targetPercents[1] > 0.f ? targetPercents[1] : targetPercents[0];
}

// Returns a reference to a list inside the stage, so it must not outlive the stage.
const std::vector<LevelStarData> &LevelStageData::GetStars(LevelMode levelMode) const
{
	return levelMode == LevelMode::Ninja && !stars[1].empty() ? stars[1] : stars[0];
}

bool LevelStageData::HasFireObstacle() const
{
	const auto burns = [](const LevelObjectActionSettings &settings) {
		return settings.actionMode == LevelObjectActionSettings::ActionMode::Fire;
	};
	// Iron edges belong to the shape and not to a hazard list, so they are searched separately.
	bool any = std::ranges::any_of(shape.ironEdgeSettings, burns);
	ForEachHazardKind(*this, [&](const auto &hazards) {
		// Picks the kinds that have settings at compile time. The expression is never evaluated,
		// so an empty list does no harm.
		if constexpr(requires { hazards[0].settings; })
			any |= std::ranges::any_of(hazards, burns, [](const auto &hazard) { return hazard.settings; });
	});
	return any;
}
