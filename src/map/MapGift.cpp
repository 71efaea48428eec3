/*
 * Shows a gift by its status and, if it has an end time, counts down to it and then calls back
 * whoever made it. Any change of status ends the countdown.
 */
#include "map/MapGift.h"

#include "core/Utils.h"
#include "data/rewards/Countdown.h"

void MapGift::Describe(Description<MapGift> &d)
{
	d.Base<MapItem>();
	d.Field("closed", &MapGift::closed);
	d.Field("opened", &MapGift::opened);
	d.Field("reward", &MapGift::reward);
	d.Field("timerLabel", &MapGift::timerLabel);
}

void MapGift::FirstFrame()
{
	// It hops while it can be lost.
	Run(Idle([this] { return timerLabel->Owner().IsActive(); }));
}

void MapGift::Init(const std::string &rewardId, int64_t endTime, std::function<void(MapGift &)> onTimeIsUp)
{
	_id = rewardId;
	Owner().SetName("Gift - " + rewardId);
	timerLabel->Owner().SetActive(endTime > 0);
	if(endTime > 0)
		countdown = Run(CountDown(endTime, std::move(onTimeIsUp)));
}

Routine MapGift::CountDown(int64_t endTime, std::function<void(MapGift &)> onTimeIsUp)
{
	while(true) {
		// Worked out afresh from the clock each time, so that late wake-ups don't add up.
		const int64_t left = endTime - Utils::GetGMTInSeconds();
		timerLabel->SetText(Countdown::Exact(left));
		if(left <= 0)
			break;
		co_await Wait::RealSeconds(.1f);
	}
	timerLabel->Owner().SetActive(false);
	onTimeIsUp(*this);
}

void MapGift::StopTimer()
{
	countdown.Stop();
	timerLabel->Owner().SetActive(false);
}

void MapGift::SetStatus(GiftStatus status, bool withAnimation)
{
	if(status == _status)
		return;
	_status = status;
	// A gift that was opened in time must not run out afterwards.
	StopTimer();
	closed->SetActive(status == GiftStatus::Closed || status == GiftStatus::Expired);
	opened->SetActive(status == GiftStatus::OpenFull || status == GiftStatus::Collected);
	reward->SetActive(status == GiftStatus::OpenFull);
	// The animations are found by the names of the statuses, so renaming one means renaming its
	// animation too.
	if(withAnimation)
		Owner().Get<Animator>()->Play(std::string(NameOf(status)));
}

void MapGift::PlayAppearAnimation()
{
	Owner().Get<Animator>()->Play("Appear");
}
