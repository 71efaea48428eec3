/*
 * Toggles the boosters of Ninja Plus and rebuilds the shared list of picks from the buttons after
 * each toggle.
 */
#include "ninjaplus/PreboosterControllerNP.h"

void PreboosterControllerNP::FirstFrame()
{
	preboosterTypes.clear();
	Init({BoosterType::ExtraBamboo, BoosterType::ExtraSlash});
}

void PreboosterControllerNP::OnPreBoosterButtonUp(Button *button)
{
	PreBoosterButton &booster = *static_cast<PreBoosterButton *>(button);
	// A picked booster can still be put back when its count is zero.
	if(booster.count() <= 0 && !booster.isUsed())
		return PreBoosterRow::OnPreBoosterButtonUp(button);
	booster.SetIsUsed(!booster.isUsed());
	preboosterTypes.clear();
	for(const Ref<PreBoosterButton> &each : buttons)
		if(each->isUsed())
			preboosterTypes.push_back(each->boosterType());
}
