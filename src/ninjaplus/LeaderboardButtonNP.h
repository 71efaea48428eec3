#pragma once

#include "ui/Button.h"

// The way to the player's rivals.
class LeaderboardButtonNP : public Button {};
