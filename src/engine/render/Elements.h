#pragma once

// Make the classes that draw known to templates, as components and as the elements sprite, label, mesh, particles,
// line, trail, camera and light.
void RegisterRendering();
