#pragma once

#include <string>
#include <string_view>

#include "engine/base/NamedEnum.h"

namespace pugi {
class xml_node;
}

// What an iron edge, obstacle, death ring or death stick does by itself.
NAMED_ENUM(ObjectActionMode, None, Fire, Invisible)

// How an iron edge, an obstacle, a death ring or a death stick burns or vanishes by turns.
struct LevelObjectActionSettings {
	using ActionMode = ObjectActionMode;

	LevelObjectActionSettings() = default;
	explicit LevelObjectActionSettings(pugi::xml_node element);

	ActionMode actionMode = ActionMode::None;
	// Seconds between switches; 0 never switches.
	float modeInterval = 0.f;
	// Seconds before the first switch.
	float modeDelay = 0.f;
	// Burning, or invisible, from the start.
	bool isModeOn = true;

	std::string GetXMLString(bool forLevelEditor = false) const;
	// The mode of that name or number; None for any other text.
	static ActionMode GetObstacleMode(std::string_view text);
	bool operator==(const LevelObjectActionSettings &) const = default;
};
