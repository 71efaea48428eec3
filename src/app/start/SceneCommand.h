#pragma once

// Teach scripts that play the game to change its scene with arguments: "scene Game level_set_name=Main level=3".
void RegisterSceneCommand();
