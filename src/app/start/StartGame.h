#pragma once

// Make everything known that templates and scripts can name. The application runs already.
void RegisterGame();

// The same, and open the first scene.
void StartGame();
