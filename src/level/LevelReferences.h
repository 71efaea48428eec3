#pragma once

#include <functional>
#include <vector>

#include "level/LevelData.h"
#include "level/SetSettingsData.h"
#include "level/ShapeSettingsData.h"

// What levels name by number: the level sets, board materials, decals, borders and bosses of the game settings.
struct LevelReferences {
	std::vector<SetSettingsData> setSettings;
	std::vector<ShapeSettingsData> shapePresets;
	std::vector<DecalData> shapeDecals;
	std::vector<DecalData> shapeBorders;
	// The hit points of a boss at a level from 1 on; 0 when the game settings do not know him.
	std::function<float(BossType, int)> bossHp;

	// Read the sections "setSettings" and "shapeSettings". What is empty is logged and keeps what was there.
	void ReadSetSettings(pugi::xml_node section);
	void ReadShapeSettings(pugi::xml_node section);

	// Give each board the look that its level set and its own wishes ask for, and each boss his hit points. A
	// number that names nothing is logged; then entry 0 is used, or the object is left out.
	void Resolve(std::vector<LevelData> &levels) const;
};
