#pragma once

// Let scripts see the player's popups and belongings, and change scenes.
void RegisterProbes();
