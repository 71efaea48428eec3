#pragma once

// Let scripts see the running level, and wait for what happens in it.
void RegisterLevelProbe();
