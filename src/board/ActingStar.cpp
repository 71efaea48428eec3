/*
 * Runs the ordinary star step, then lets the star act unless it is detached, frozen or held back
 * by a running tutorial.
 */
#include "board/ActingStar.h"

#include "core/EventManager.h"

void ActingStar::Enabled()
{
	Listen(EventManager::OnTutorialStart, [this](const std::string &) { isTutorialRunning = true; });
	Listen(EventManager::OnTutorialComplete, [this](const std::string &) { isTutorialRunning = false; });
}

void ActingStar::UpdateLogic(float delta)
{
	Star::UpdateLogic(delta);
	if(!isDetached() && coreStatus() != StarStatus::Frozen && !isTutorialRunning)
		Act(delta);
}
