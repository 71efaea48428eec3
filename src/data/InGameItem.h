#pragma once

#include <cstdint>
#include <string>

#include "data/InGameItemSettings.h"

// What the player holds of one in-game item: energy, a booster, a pass. Its settings are a copy for this player, since
// extra energy slots widen them.
class InGameItem {
public:
	InGameItem(std::string key, int count, int64_t fillStartTime);
	InGameItem(const InGameItem &) = delete;
	InGameItem &operator=(const InGameItem &) = delete;

	const std::string &key() const { return _settings.key; }
	int count() const { return _count; }
	// GMT seconds since which the next refill runs; 0 when none does.
	int64_t fillStartTime() const { return _fillStartTime; }
	const InGameItemSettings *settings() const { return &_settings; }

	// The changes below tell the game unless silence is set. Only the saved game makes them, since it stores them too.
	void _SetSettings(const InGameItemSettings &settings) { _settings = settings; }
	void _Change(int count, int64_t fillStartTime, bool silence);
	// The cap always changes, the others only to a value above 0.
	void _ChangeSettings(
		int maxAmount, int maxAutoFillCount, int costItemCount, int specialCostItemCount, bool silence);

private:
	int _count;
	int64_t _fillStartTime;
	InGameItemSettings _settings;
};
