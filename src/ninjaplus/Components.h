#pragma once

// Make the components of Ninja Plus known to templates.
void RegisterNinjaPlusComponents();
