#pragma once

// Whether the player wants to hear sound effects and music.
namespace AudioSettings {

bool IsSoundEnabled();
bool IsMusicEnabled();

}
