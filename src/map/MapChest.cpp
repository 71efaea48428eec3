/*
 * Keeps a chest's pictures and animation in step with its status, which is changed through
 * SetStatus alone.
 */
#include "map/MapChest.h"

void MapChest::Describe(Description<MapChest> &d)
{
	d.Base<MapItem>();
	d.Field("closed", &MapChest::closed);
	d.Field("opened", &MapChest::opened);
	d.Field("reward", &MapChest::reward);
}

void MapChest::FirstFrame()
{
	// A closed chest rattles now and then.
	Run(Idle([this] { return _status == ChestStatus::Closed; }));
}

void MapChest::SetLevel(int level)
{
	_level = level;
	Owner().SetName("Chest - Level " + std::to_string(level));
}

void MapChest::SetStatus(ChestStatus status, bool withAnimation)
{
	// Setting the same status again must not restart an animation that is playing.
	if(status == _status)
		return;
	_status = status;
	closed->SetActive(status == ChestStatus::Closed);
	opened->SetActive(status != ChestStatus::Closed);
	reward->SetActive(status == ChestStatus::OpenFull);
	Animator &animator = *Owner().Get<Animator>();
	animator.Stop();
	// Without animation, a full chest goes straight to its waiting loop, and the others stand
	// still.
	if(withAnimation)
		animator.Play(status == ChestStatus::Collected ? "Collected" : "Open");
	else if(status == ChestStatus::OpenFull)
		animator.Play("Wait");
}
