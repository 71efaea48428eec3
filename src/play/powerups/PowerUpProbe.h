#pragma once

// Let scripts see the power-ups of the running level, own boosters ("own Bomb 3") and have bonuses thrown up ("bonus
// Ice").
void RegisterPowerUpProbe();
