/*
 * Fills the tables that levels name by number, then mends parsed levels against them. Resolve
 * relies on level sets and board presets having been read; decals and borders may be missing, in
 * which case whatever names them is dropped. It derives the look in force from the raw wishes
 * without changing those. NumberCheck does the logging and hands the verdict back, so that each
 * caller picks its own remedy: entry 0, a default value or removal.
 */
#include "level/LevelReferences.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "level/HazardKinds.h"

template<class T>
static void ReadEntries(std::vector<T> &entries, pugi::xml_node list)
{
	// The new section replaces the old entries. Only elements become entries, so comments and text
	// between them do not shift the numbers by which levels refer to them.
	entries.clear();
	for(pugi::xml_node child : list.children())
		if(child.type() == pugi::node_element)
			entries.emplace_back(child);
}

static bool HasElements(pugi::xml_node node)
{
	return bool(node.find_child([](pugi::xml_node child) { return child.type() == pugi::node_element; }));
}

void LevelReferences::ReadSetSettings(pugi::xml_node section)
{
	if(HasElements(section))
		ReadEntries(setSettings, section);
	else
		Log::Error("Set Settings XML is empty!");
}

void LevelReferences::ReadShapeSettings(pugi::xml_node section)
{
	if(!HasElements(section)) {
		Log::Error("Shape Settings List XML is Empty!");
		return;
	}
	// Groups are taken in document order, and an empty one ends the reading. Groups before it have
	// then been replaced, while those after it keep their former entries.
	for(pugi::xml_node group : section.children()) {
		const std::string_view name = group.name();
		const char *problem = name == "presets"   ? "Shape Preset XML is Empty!"
							  : name == "decals"  ? "Shape Decal XML is Empty!"
							  : name == "borders" ? "Shape Border XML is Empty!"
												  : nullptr;
		// Text nodes and groups of other names end up here and are passed over.
		if(!problem)
			continue;
		if(!HasElements(group)) {
			Log::Error(problem);
			return;
		}
		if(name == "presets")
			ReadEntries(shapePresets, group);
		else
			ReadEntries(name == "decals" ? shapeDecals : shapeBorders, group);
	}
}

namespace {

// Checks the numbers of one level and tells in the log where one names nothing.
class NumberCheck {
public:
	explicit NumberCheck(size_t level) : level(level) {}

	bool Check(bool isValid, const char *what, int number) const
	{
		if(!isValid)
			Log::Warning("Level " + std::to_string(level) + ": there is no " + what + " " + std::to_string(number));
		return isValid;
	}

	// Needs a count above 0, since 0 is also the fallback; Resolve makes sure of that before it
	// calls. With 4 entries, 3 is kept, while 4 and -1 become 0. The sign is tested before the
	// cast, which would turn a negative number into a huge one.
	void OrFirst(int &number, size_t count, const char *what) const
	{
		if(!Check(number >= 0 && size_t(number) < count, what, number))
			number = 0;
	}

	// Without a board nothing can be played, so a square one stands in for an outline that is none.
	void MendOutline(LevelShapeData &shape) const
	{
		// A coordinate that is not a number fails the comparisons in IsInReach, so it too makes
		// the outline unusable.
		if(shape.points.size() >= 3 &&
			std::ranges::all_of(shape.points, [](const auto &corner) { return IsInReach(corner.point); }))
			return;
		Log::Warning("Level " + std::to_string(level) + ": a stage has no outline");
		shape.points = {{{-2.f, -2.f}}, {{-2.f, 2.f}}, {{2.f, 2.f}}, {{2.f, -2.f}}};
		shape.decals.clear();
	}

	// Whatever lies or travels far beyond the screen.
	template<class Object>
	void DropLost(std::vector<Object> &objects) const
	{
		std::erase_if(objects, [&](const Object &object) {
			const auto isInReach = [](const vec3 &point) { return IsInReach(point); };
			bool isLost = !IsInReach(object.position) || !std::ranges::all_of(object.pathData.points, isInReach);
			// Decided at compile time for each type, so objects without a polygon can share this
			// template.
			if constexpr(requires { object.points; })
				isLost |= !std::ranges::all_of(object.points, isInReach);
			if(isLost)
				Log::Warning("Level " + std::to_string(level) + ": " + object.name + " lies out of reach");
			return isLost;
		});
	}

	template<class Object>
	void DropUnknown(std::vector<Object> &objects, const char *what) const
	{
		std::erase_if(objects, [&](const Object &object) {
			// The value 0 has its place in the enums as "none", so it is refused here even where
			// it has a name.
			const bool isKnown = !NameOf(object.type).empty() && int(object.type) != 0;
			return !Check(isKnown, what, int(object.type));
		});
	}

private:
	static bool IsInReach(vec2 point)
	{
		constexpr float FAR = 20.f;
		// The limit itself is already out of reach: 19.9 passes, 20 does not.
		return std::abs(point.x) < FAR && std::abs(point.y) < FAR;
	}

	size_t level;
};

}

void LevelReferences::Resolve(std::vector<LevelData> &levels) const
{
	// Entry 0 of both tables is the fallback below, so with either one empty there is nothing to
	// fall back on and the levels stay untouched.
	if(setSettings.empty() || shapePresets.empty()) {
		Log::Error("Levels have no look without level sets and board presets");
		return;
	}
	for(size_t i = 0; i < levels.size(); ++i) {
		const NumberCheck check(i + 1);
		LevelData &level = levels[i];
		// Must come before the lookup in the next line, which does not check its index.
		check.OrFirst(level.setId, setSettings.size(), "level set");
		const SetSettingsData &set = setSettings[level.setId];
		for(LevelStageData &stage : level.stages) {
			LevelShapeData &shape = stage.shape;
			// The check that follows covers both sources, so a wrong number in the level set is
			// caught as well as one in the shape.
			shape.presetId = shape.presetIdRaw == -1 ? set.shapePresetId : shape.presetIdRaw;
			check.OrFirst(shape.presetId, shapePresets.size(), "board preset");
			shape.meshSettings = MeshCreatorSettings::Merge(shape.meshSettingsRaw, set.meshSettings);
			check.MendOutline(shape);
			// Has to follow MendOutline, which may swap the outline for one without iron corners.
			// Afterwards there is exactly one setting for each iron edge, missing ones being
			// defaults.
			shape.ironEdgeSettings.resize(shape.IronEdgeCount());
			std::erase_if(shape.decals, [&](const LevelDecalData &decal) {
				return !check.Check(decal.id >= 0 && size_t(decal.id) < shapeDecals.size(), "decal", decal.id);
			});
			// -1 means that no border is wanted, so it is not reported.
			if(shape.border.id != -1 &&
				!check.Check(
					shape.border.id >= 0 && size_t(shape.border.id) < shapeBorders.size(), "border", shape.border.id))
				shape.border.id = -1;

			for(auto &stars : stage.stars) {
				check.DropUnknown(stars, "star");
				check.DropLost(stars);
			}
			check.DropLost(shape.decals);
			check.DropUnknown(stage.obstacles, "obstacle");
			ForEachHazardKind(stage, [&](auto &hazards) { check.DropLost(hazards); });
			check.DropUnknown(stage.bonuses, "bonus");
			if(stage.gameMode == GameMode::Boss) {
				if(!check.Check(!NameOf(stage.boss.type).empty(), "boss", int(stage.boss.type)))
					stage.boss.type = BossType::Smoke;
				if(!check.Check(stage.boss.level >= 1, "boss level", stage.boss.level))
					stage.boss.level = 1;
				// Type and level are mended first, so the function is asked only for a named boss
				// at level 1 or above. It may be unset, and calling an empty std::function throws;
				// the hit points then stay as they were.
				if(bossHp)
					stage.boss.settingsHp = bossHp(stage.boss.type, stage.boss.level);
			}
		}
	}
}
