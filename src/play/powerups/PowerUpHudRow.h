#pragma once

#include <vector>

#include "play/powerups/PowerUpHudCounter.h"
#include "play/powerups/PowerUpHudTimer.h"

// The row of icons at the right edge above the board, which grows to the left and closes its gaps.
class PowerUpHudRow : public Component {
public:
	static void Describe(Description<PowerUpHudRow> &d);

	// Each icon goes by a name of its own.
	PowerUpHudTimer &AddTimer(const std::string &name, const std::string &sprite);
	// Counters stand before timers.
	PowerUpHudCounter &AddCounter(const std::string &name, const std::string &sprite);
	// The icon of that name, unless it is about to disappear, or none.
	PowerUpHudTimer *FindTimer(std::string_view name) const { return dynamic_cast<PowerUpHudTimer *>(Find(name)); }
	PowerUpHudCounter *GetCounter(std::string_view name) const { return dynamic_cast<PowerUpHudCounter *>(Find(name)); }

	void RemoveAllHudIcons();
	// Cut those timers short that do not last the whole level.
	void StopImpermanentTimers();
	void Pause();
	void Resume();

protected:
	void Update() override;

private:
	PowerUpHudIcon *Find(std::string_view name) const;
	void Add(PowerUpHudIcon &icon, const std::string &name, const std::string &sprite, size_t place);
	// Where the icon at that place in the row belongs.
	vec3 PlaceOf(size_t index) const;
	std::vector<Ref<PowerUpHudTimer>> Timers() const;

	// From right to left.
	std::vector<Ref<PowerUpHudIcon>> hudIcons;
	float iconOffset = .08f;
};
