#pragma once

#include "engine/scene/Animator.h"
#include "map/MapItem.h"
#include "ui/FlexableLabel.h"

NAMED_ENUM(GiftStatus, Closed, OpenFull, Collected, Expired)

// A gift that lies on a level for a limited time. Whoever reaches the level before it runs out may open it.
class MapGift : public MapItem {
public:
	static void Describe(Description<MapGift> &d);

	// Without an end time (GMT seconds) it waits for ever. Whoever made it is told when the time is over.
	void Init(const std::string &rewardId, int64_t endTime, std::function<void(MapGift &)> onTimeIsUp);
	const std::string &id() const { return _id; }

	GiftStatus status() const { return _status; }
	void SetStatus(GiftStatus status, bool withAnimation);
	void PlayAppearAnimation();
	// How long a change takes that is animated.
	static constexpr float ANIMATION_TIME = 1.5f;

protected:
	void FirstFrame() override;

private:
	Routine CountDown(int64_t endTime, std::function<void(MapGift &)> onTimeIsUp);
	void StopTimer();

	std::string _id;
	GiftStatus _status = GiftStatus::Closed;
	Ref<Object> closed, opened, reward;
	Ref<FlexableLabel> timerLabel;
	RunningRoutine countdown;
};
