#pragma once

// Make the components of this folder known to templates by their names.
void RegisterStagecraftComponents();
