#include "play/Components.h"

#include "play/AmbianceParticle.h"
#include "play/AnimationHelper.h"
#include "play/DragonBreathWind.h"
#include "play/GameController.h"
#include "play/LevelCompleteAnimation.h"
#include "play/LevelProbe.h"
#include "play/StageCompleteAnimation.h"

void RegisterPlayComponents()
{
	RegisterComponent<AmbianceParticle>("AmbianceParticle");
	RegisterComponent<AnimationHelper>("AnimationHelper");
	RegisterComponent<BambooBar>("BambooBar");
	RegisterComponent<DragonBreathWind>("DragonBreathWind");
	RegisterComponent<GameBackground>("GameBackground");
	RegisterComponent<GameBoard>("GameBoard");
	RegisterComponent<GameBoardButton>("GameBoardButton");
	RegisterComponent<GameController>("GameController");
	RegisterComponent<GameSoundManager>("GameSoundManager");
	RegisterComponent<LevelCompleteAnimation>("LevelCompleteAnimation");
	RegisterComponent<LevelCompleteFlag>("LevelCompleteFlag");
	RegisterComponent<PowerSlashParticle>("PowerSlashParticle");
	RegisterComponent<SlashCounter>("SlashCounter");
	RegisterComponent<SlashCountWarning>("SlashCountWarning");
	RegisterComponent<SlashLineController>("SlashLineController");
	RegisterComponent<SlashRay>("SlashRay");
	RegisterComponent<SlashTrail>("SlashTrail");
	RegisterComponent<SliceBar>("SliceBar");
	RegisterComponent<StageBar>("StageBar");
	RegisterComponent<StageCompleteAnimation>("StageCompleteAnimation");
	RegisterComponent<StarBar>("StarBar");
	RegisterComponent<SwordButton>("SwordButton");
	RegisterComponent<TutorialAsset>("TutorialAsset");
	RegisterComponent<TutorialHand>("TutorialHand");
	RegisterComponent<TutorialManager>("TutorialManager");
	RegisterComponent<TutorialMask>("TutorialMask");

	RegisterLevelProbe();
}
