#pragma once

#include "ninjaplus/LeaderboardRow.h"
#include "ui/PopupContent.h"

// All ninjas by their trophies. The player's own row stays at the lower edge of the list while his place is below it.
class LeaderboardPopUpContentNP : public PopupContent {
public:
	static void Describe(Description<LeaderboardPopUpContentNP> &d);

	void Init(const std::vector<LeaderboardPlayer> &players);

protected:
	void LateUpdate() override;

private:
	Ref<Scroller> scroller;
	Ref<Object> content;
	Ref<Object> userRow;
	float userRowPlace = 0.f; // in the list
};
