/*
 * Shows the progress of a daily challenge beside an offer of help, and hides the parts and changes
 * nothing else for other levels.
 */
#include "ui/popups/DailyChallengeHelp.h"

#include <algorithm>

#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/rewards/DailyChallengeManager.h"

void DailyChallengeHelp::Describe(Description<DailyChallengeHelp> &d)
{
	d.Field("parts", &DailyChallengeHelp::parts);
	d.Field("description", &DailyChallengeHelp::description);
	d.Field("picture", &DailyChallengeHelp::picture);
}

void DailyChallengeHelp::Init(const PlayedLevel &level)
{
	parts->Owner().SetActive(level.isDailyChallengeLevel());
	if(!level.isDailyChallengeLevel())
		return;
	const int part = std::max(DataManager::Instance()->dailyChallengeManager().GetCurrentPart(level.levelMode()), 0);
	// Counts the parts after this one: of three, part 0 leaves 2, part 1 leaves 1 and part 2
	// leaves 0.
	const int left = DailyChallengeManager::totalPart - 1 - part;
	parts->Init(part);
	description->SetText(left == 0   ? "GAME_HELPER/DAILY_CHALLENGE/0_FINAL_LEVEL"
						 : left == 1 ? "GAME_HELPER/DAILY_CHALLENGE/1_LEVEL_LEFT"
									 : Localization::Get("GAME_HELPER/DAILY_CHALLENGE/X_LEVELS_LEFT", left));
	// Both changes build on the present values, so Init should run once for each instance; a
	// second run would shrink .75 to .5625.
	picture->SetPosition(picture->Position() - vec3(0.f, 1.f, 0.f));
	picture->SetScale(picture->Scale() * vec3(.75f, .75f, 1.f));
}
