// The fight with a boss.

#include <algorithm>

#include "data/DataManager.h"
#include "play/GameController.h"
#include "stagecraft/AssetManager.h"

void GameController::AddBoss()
{
	const LevelBossData &data = _stageData->boss;
	_boss = hud->AddBoss(assetManager().GetBossPrefab(data.type));
	_boss->Init(data, DataManager::Instance()->GetBoss(data.type)->GetBossSettings(data.level), _levelMode, *this);
}

// Clamps the level to 0 to 2 and uses it as an index, so 5 gives BossHi like 2 does. Level 0 is
// the ordinary slash; StageFailed and StageCompleted pass it to end a boost.
void GameController::SetBossBooster(int boosterLevel)
{
	boosterLevel = std::clamp(boosterLevel, 0, 2);
	constexpr SlashType TYPES[] = {SlashType::Normal, SlashType::BossMid, SlashType::BossHi};
	defaultSlashType = TYPES[boosterLevel];
	// A power slash that is active keeps its type; just the default changes for it.
	if(_slashType != SlashType::PowerSlash)
		SetSlashType(defaultSlashType);
	const auto boosters = DataManager::Instance()->bossBoosters();
	if(size_t(boosterLevel) < boosters->size())
		_bossBoosterPower = (*boosters)[boosterLevel].power;
}

void GameController::BossBoosterSelected(int boosterLevel)
{
	SetBossBooster(boosterLevel);
	help.BossBoosterSelected();
}

// Both histories must be on, because UndoCut steps back one entry in each and they have to stay in
// pace.
void GameController::RememberCuts()
{
	_boundaryShape->EnableHistory();
	_scoreKeeper->EnableHistory();
}

// Gives nothing when there is no shape or no piece to put back. Otherwise the result is the
// regained share of the original area, times the booster's power: from 60 to 75 of 100 is .15,
// before AdjustShare and the power.
std::optional<float> GameController::UndoCut()
{
	// Read first, since GetBackRemovedPiece changes the area.
	const float areaBefore = _boundaryShape ? _boundaryShape->CurrentArea() : 0.f;
	if(!_boundaryShape || !_boundaryShape->GetBackRemovedPiece())
		return std::nullopt;
	_scoreKeeper->RewindOneStepInHistory();
	const float share = AdjustShare((_boundaryShape->CurrentArea() - areaBefore) / _boundaryShape->OriginalArea());
	_shapePercentage = _boundaryShape->AreaPercentage();
	_shapePercentageAdjusted += share;
	return share * _bossBoosterPower;
}

void GameController::StartTutorial(const std::string &name)
{
	if(MayPlayerAct() && _tutorialManager->SetTutorial(name))
		_tutorialManager->StartTutorial();
}

bool GameController::TeachOnce(const std::string &name)
{
	if(!MayPlayerAct() || !_tutorialManager->CanTeach(name))
		return false;
	StartTutorial(name);
	return _tutorialManager->hasActiveTutorial();
}
