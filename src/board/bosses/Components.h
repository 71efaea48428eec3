#pragma once

// Make the bosses known to the templates. Called once at start-up.
void RegisterBossComponents();
