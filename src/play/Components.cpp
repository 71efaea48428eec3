/*
 * Registers the components of play, each type together with a name in text. One call of the
 * function covers the whole list and then the two probes, which have functions of their own. The
 * types come from the headers above, some of them through headers that those include.
 */
#include "play/Components.h"

#include "play/AmbianceParticle.h"
#include "play/CircleMeshDemo.h"
#include "play/DragonBreathWind.h"
#include "play/GameController.h"
#include "play/LevelCompleteAnimation.h"
#include "play/LevelProbe.h"
#include "play/ScreenEdge.h"
#include "play/StageCompleteAnimation.h"
#include "play/powerups/BoosterReminder.h"
#include "play/powerups/GameHudInfo.h"
#include "play/powerups/PowerUpProbe.h"
#include "play/powerups/PowerUpShieldUseAnimation.h"
#include "play/powerups/PowerUpThrow.h"

// A new component of play gets its line here. The list is in alphabetical order without regard to
// capitals, which makes a doubled or forgotten entry easy to spot.
void RegisterPlayComponents()
{
	// The text repeats the name of the class letter by letter. Nothing ties the two together, so
	// renaming a class leaves its text as it was.
	RegisterComponent<AmbianceParticle>("AmbianceParticle");
	RegisterComponent<BambooBar>("BambooBar");
	RegisterComponent<Bonus>("Bonus");
	RegisterComponent<BonusController>("BonusController");
	RegisterComponent<BoosterButton>("BoosterButton");
	RegisterComponent<BoosterConfirmPopup>("BoosterConfirmPopup");
	RegisterComponent<BoosterController>("BoosterController");
	RegisterComponent<BoosterReminder>("BoosterReminder");
	RegisterComponent<BuddhaFx>("BuddhaFx");
	// The headers of both meshes come in with CircleMeshDemo.h, which includes them for its demo
	// components.
	RegisterComponent<BuildCircleMesh>("BuildCircleMesh");
	RegisterComponent<BuildFilledCircleMesh>("BuildFilledCircleMesh");
	// Being registered is not enough for this one to work: Init must still hand it the power-ups
	// and the statistics of the level.
	RegisterComponent<Combo>("Combo");
	RegisterComponent<DragonBreathWind>("DragonBreathWind");
	RegisterComponent<FingerShield>("FingerShield");
	RegisterComponent<GameBackground>("GameBackground");
	RegisterComponent<GameBoard>("GameBoard");
	RegisterComponent<GameBoardButton>("GameBoardButton");
	RegisterComponent<GameController>("GameController");
	RegisterComponent<GameHudInfo>("GameHudInfo");
	RegisterComponent<GameSoundManager>("GameSoundManager");
	RegisterComponent<LevelCompleteAnimation>("LevelCompleteAnimation");
	RegisterComponent<LevelCompleteFlag>("LevelCompleteFlag");
	RegisterComponent<ObstacleSelectPoint>("ObstacleSelectPoint");
	RegisterComponent<PowerSlashParticle>("PowerSlashParticle");
	RegisterComponent<PowerUpController>("PowerUpController");
	RegisterComponent<PowerUpHudCounter>("PowerUpHudCounter");
	RegisterComponent<PowerUpHudRow>("PowerUpHudRow");
	RegisterComponent<PowerUpHudTimer>("PowerUpHudTimer");
	RegisterComponent<PowerUpShieldUseAnimation>("PowerUpShieldUseAnimation");
	RegisterComponent<PowerUpShowAnimation>("PowerUpShowAnimation");
	RegisterComponent<PowerUpShowController>("PowerUpShowController");
	RegisterComponent<PowerUpThrow>("PowerUpThrow");
	RegisterComponent<ScreenEdge>("ScreenEdge");
	// SinusWiggle, TestFilled and TestProgress share one header, yet each needs a line of its own.
	RegisterComponent<SinusWiggle>("SinusWiggle");
	RegisterComponent<SlashCounter>("SlashCounter");
	RegisterComponent<SlashCountWarning>("SlashCountWarning");
	RegisterComponent<SlashInput>("SlashInput");
	RegisterComponent<SlashLineController>("SlashLineController");
	RegisterComponent<SlashRay>("SlashRay");
	RegisterComponent<SlashTrail>("SlashTrail");
	// The base class of BambooBar is registered as a component in its own right. The entry of the
	// one does not stand in for the other, since each line names exactly one type.
	RegisterComponent<SliceBar>("SliceBar");
	RegisterComponent<StageBar>("StageBar");
	RegisterComponent<StageCompleteAnimation>("StageCompleteAnimation");
	RegisterComponent<StageHud>("StageHud");
	RegisterComponent<StarBar>("StarBar");
	RegisterComponent<SwordButton>("SwordButton");
	RegisterComponent<TestFilled>("TestFilled");
	RegisterComponent<TestProgress>("TestProgress");
	RegisterComponent<TutorialAsset>("TutorialAsset");
	RegisterComponent<TutorialHand>("TutorialHand");
	RegisterComponent<TutorialManager>("TutorialManager");
	RegisterComponent<TutorialMask>("TutorialMask");

	// The probes go through plain functions, so their types need not be named here.
	RegisterLevelProbe();
	RegisterPowerUpProbe();
}
