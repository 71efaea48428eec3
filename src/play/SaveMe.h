#pragma once

#include "data/SaveMeSettings.h"

struct StageStats;

// The rule by which a hit can be forgiven.
namespace SaveMe {

// Why the player is offered that, or NoOffered. leftPercent is the share of the stage that he still had to cut,
// playTime the seconds he has spent on it.
SaveMeOfferReason ShouldOffer(float leftPercent, const StageStats &stage, float playTime);

}
