#pragma once

#include "ui/popups/PreBoosterRow.h"

// The boosters that the player can take into a level of Ninja Plus. He picks among those that he has; the next level
// that starts uses what is picked.
class PreboosterControllerNP : public PreBoosterRow {
public:
	static void Describe(Description<PreboosterControllerNP> &d) { d.Base<PreBoosterRow>(); }

	// Picked for the next start of a level, which empties it.
	inline static std::vector<BoosterType> preboosterTypes;

protected:
	void FirstFrame() override;
	void OnPreBoosterButtonUp(Button *button) override;
};
