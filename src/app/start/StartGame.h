#pragma once

// Make everything known that templates and scripts can name, and open the first scene. The application runs already.
void StartGame();
