#pragma once

#include "engine/scene/Animator.h"
#include "map/MapItem.h"

NAMED_ENUM(ChestStatus, Closed, OpenFull, Collected)

// A chest beside a level. It opens when the level is won; then its reward waits until the player takes it.
class MapChest : public MapItem {
public:
	static void Describe(Description<MapChest> &d);

	void SetLevel(int level);
	int level() const { return _level; }

	ChestStatus status() const { return _status; }
	void SetStatus(ChestStatus status, bool withAnimation);
	// How long a change takes that is animated.
	static constexpr float ANIMATION_TIME = 1.f;

protected:
	void FirstFrame() override;

private:
	int _level = 0;
	ChestStatus _status = ChestStatus::Closed;
	Ref<Object> closed, opened, reward;
};
