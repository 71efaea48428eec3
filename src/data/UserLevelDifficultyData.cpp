/*
 * Holds the difficulty settings of one level and converts them from and to XML. Simple fields are
 * read through a table, while the modifiers of each stage are unpacked by hand from flat lists.
 * The getters choose the entry for a stage with ForStage and fall back to a neutral or empty
 * result when there are no entries.
 */
#include "data/UserLevelDifficultyData.h"

#include <algorithm>

#include "data/XmlFields.h"

namespace {

using Data = UserLevelDifficultyData;

// WriteTo spells out the same names by hand, so a change to one has to be made in the other.
const XmlFields<Data> DIFFICULTY_FIELDS = {
	{"lsn", &Data::levelSetName},
	{"lm", &Data::levelMode},
	{"l", &Data::level},
	{"d", &Data::difficulty},
	{"kuic", &Data::keepUsingIfNoConnection},
	{"spd", &Data::shapePercentageMults},
};

template<class List>
auto ForStage(const List &list, int stage) -> decltype(list.data())
{
	// Stages past the end use the last entry and negative ones the first: with three entries,
	// stage 5 gives index 2. The test for empty comes first because size() - 1 would wrap around.
	return list.empty() ? nullptr : &list[std::min<size_t>(std::max(stage, 0), list.size() - 1)];
}

// The lists of the stages that have one.
std::vector<std::vector<std::string_view>> ReadStages(pugi::xml_node node)
{
	std::vector<std::vector<std::string_view>> stages;
	for(pugi::xml_node stage : node.children())
		if(*stage.child_value())
			stages.push_back(Utils::Split(stage.child_value()));
	return stages;
}

}

Data::UserLevelDifficultyData(std::string levelSetName, LevelMode levelMode, int level)
	: levelSetName(std::move(levelSetName)), levelMode(levelMode), level(level)
{
}

Data::UserLevelDifficultyData(pugi::xml_node element)
{
	DIFFICULTY_FIELDS.Read(*this, element);
	for(const auto &items : ReadStages(element.child("bm"))) {
		// Each bonus takes four items: type, threshold, weight and cap. Eight items give two
		// bonuses, starting at 0 and 4; a list of seven is dropped whole. An unknown type loses
		// only its own four.
		if(items.size() % 4 != 0)
			continue;
		BonusModifiers &modifiers = bonusModifiers.emplace_back();
		for(size_t i = 0; i < items.size(); i += 4)
			if(const auto type = ParseEnum<BonusType>(items[i]); type && *type != BonusType::None)
				modifiers[*type] = {
					Utils::ParseFloat(items[i + 1]), Utils::ParseFloat(items[i + 2]), Utils::ParseInt64(items[i + 3])};
	}
	for(const auto &items : ReadStages(element.child("pm")))
		if(items.size() >= 2)
			physicsModifiers.push_back({Utils::ParseFloat(items[0]), Utils::ParseFloat(items[1])});
}

void Data::WriteTo(pugi::xml_node element) const
{
	XmlNodes::AppendValueToParent(element, "lsn", levelSetName);
	XmlNodes::AppendValueToParent(element, "lm", levelMode);
	XmlNodes::AppendValueToParent(element, "l", level);
	XmlNodes::AppendValueToParent(element, "d", difficulty);
	XmlNodes::AppendValueToParent(element, "kuic", keepUsingIfNoConnection);
	if(!shapePercentageMults.empty())
		XmlNodes::AppendValueToParent(element, "spd", shapePercentageMults);
	for(const BonusModifiers &modifiers : bonusModifiers) {
		std::vector<std::string> items;
		for(const auto &[type, modifier] : modifiers)
			for(const std::string &item : {std::string(NameOf(type)), ValueText::Write(modifier.thresholdMultiplier),
					ValueText::Write(modifier.weightMultiplier), ValueText::Write(modifier.cap)})
				items.push_back(item);
		XmlNodes::AppendValueToParent(XmlNodes::Open(element, "bm"), "stg", items);
	}
	for(const PhysicsModifier &modifier : physicsModifiers)
		XmlNodes::AppendValueToParent(
			XmlNodes::Open(element, "pm"), "stg", std::vector<float>{modifier.haMult, modifier.sMult});
}

float Data::GetShapePercentageDelta(int levelStage) const
{
	const float *factor = ForStage(shapePercentageMults, levelStage);
	return factor ? *factor : 1.f;
}

// Returns null when there are no stages at all. Otherwise the pointer leads into this object and
// lasts only as long as its list is unchanged.
const Data::BonusModifiers *Data::GetBonusModifiers(int levelStage) const
{
	return ForStage(bonusModifiers, levelStage);
}

Data::PhysicsModifier Data::GetPhysicsModifiers(int levelStage) const
{
	const PhysicsModifier *modifier = ForStage(physicsModifiers, levelStage);
	return modifier ? *modifier : PhysicsModifier();
}
