#pragma once

#include "core/GameTypes.h"
#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "map/MapItem.h"

// Current: the player stands before it.
NAMED_ENUM(MapRoadblockStatus, None, Locked, Unlocked, Current)

// A gate across the way. It opens for stars, and tells how many are missing.
class MapRoadblock : public MapItem {
public:
	static void Describe(Description<MapRoadblock> &d);

	void Init(const std::string &roadblockId, MapRoadblockStatus status, int missingStars);
	const std::string &roadblockId() const { return id; }
	MapRoadblockStatus status() const { return _status; }

	// The gate opens before the player's eyes.
	void Unlock();
	static constexpr float UNLOCK_TIME = 1.15f;

private:
	void SetStatus(MapRoadblockStatus status);

	std::string id;
	MapRoadblockStatus _status = MapRoadblockStatus::None;
	// Closed, opening and open.
	std::vector<std::shared_ptr<const Sprite>> sprites;
	Ref<SpriteRenderer> bgRenderer;
	// Pulses while the player stands before the gate.
	Ref<Object> glow;
	Ref<Object> levelStarContainer;
	Ref<Label> levelStarLabel;
	Ref<SpriteRenderer> levelStarIcon;
};
