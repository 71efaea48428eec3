#pragma once

// Make the components of the map known to templates by their names.
void RegisterMapComponents();
