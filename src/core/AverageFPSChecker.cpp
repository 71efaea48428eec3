/*
 * Averages the frame rate while a level is being played and reports it when the level is quit,
 * provided enough frames were counted.
 */
#include "core/AverageFPSChecker.h"

#include <utility>

#include "core/EventManager.h"

AverageFPSChecker::AverageFPSChecker(std::function<void(float)> onCheck) : onCheck(std::move(onCheck))
{
	const auto run = [this](auto &&...) { isRunning = true; };
	// Pausing keeps the count and the average, so a resumed level continues them.
	const auto pause = [this](auto &&...) { isRunning = false; };
	subscriptions.push_back(EventManager::OnLevelStart.Subscribe(run));
	subscriptions.push_back(EventManager::OnGameResume.Subscribe(run));
	subscriptions.push_back(EventManager::OnGamePause.Subscribe(pause));
	subscriptions.push_back(EventManager::OnLevelCompleted.Subscribe(pause));
	subscriptions.push_back(EventManager::OnLevelFailed.Subscribe(pause));
	subscriptions.push_back(EventManager::OnLevelQuit.Subscribe([this](auto &&...) { Report(); }));
}

void AverageFPSChecker::Update(float realDelta)
{
	if(!isRunning || realDelta <= 0.f)
		return;
	++qty;
	// A running mean needs no list of frames: after 60, a frame at 30 gives 60 + (30 - 60) / 2 =
	// 45.
	currentAvgFPS += (1.f / realDelta - currentAvgFPS) / qty;
}

void AverageFPSChecker::Report()
{
	isRunning = false;
	if(qty <= ticksForAccurateFPS)
		return;
	// The callback may destroy this checker and itself with it.
	const auto callback = onCheck;
	callback(currentAvgFPS);
}
