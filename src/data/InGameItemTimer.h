#pragma once

#include <string>

#include "core/GameTypes.h"
#include "core/Timer.h"
#include "data/InGameItem.h"

// Counts down to the next refill of an in-game item, and starts anew while there is more to refill.
class InGameItemTimer : public Timer {
public:
	InGameItemTimer(const std::string &name, InGameItem &inGameItem);

	InGameItem &item() const { return _item; }
	void Update(int64_t gmtInSeconds) override;

protected:
	void OnTimeIsUp() override;

private:
	InGameItem &_item;
};

// Counts down to the next pass for a certain roadblock.
class RoadblockTimer : public InGameItemTimer {
public:
	RoadblockTimer(const std::string &name, LevelMode levelMode, std::string roadblockId, InGameItem &roadblockItem)
		: InGameItemTimer(name, roadblockItem), _levelMode(levelMode), _roadblockId(std::move(roadblockId))
	{
	}

	LevelMode levelMode() const { return _levelMode; }
	const std::string &roadblockId() const { return _roadblockId; }

private:
	LevelMode _levelMode;
	std::string _roadblockId;
};
