/*
 * Registers the component classes of the board, stars first and then obstacles, machines and
 * effects, each under a text name. It is a flat run of calls that keeps no state of its own.
 */
#include "board/Components.h"

#include "board/BambooStar.h"
#include "board/DeathRing.h"
#include "board/DeathStick.h"
#include "board/DecorativeObject.h"
#include "board/DoomStar.h"
#include "board/Dragon.h"
#include "board/ElectricPod.h"
#include "board/Flamethrower.h"
#include "board/GhostStar.h"
#include "board/InnerRingAnimation.h"
#include "board/IronEdge.h"
#include "board/MotherStar.h"
#include "board/Obstacle.h"
#include "board/PowerUpIceBlock.h"
#include "board/SawStar.h"
#include "board/ShapeBurst.h"
#include "board/StarExplosionHelper.h"
#include "board/StarLook.h"
#include "board/WindBlade.h"

void RegisterBoardComponents()
{
	// The text is given apart from the class, so renaming a class does not change the name it is
	// registered under.
	RegisterComponent<Star>("Star");
	RegisterComponent<BambooStar>("BambooStar");
	// Not every class here has a header of its own name above; this one comes in through Dragon.h.
	RegisterComponent<BaseChainStar>("BaseChainStar");
	RegisterComponent<Comet>("Comet");
	RegisterComponent<DoomStar>("DoomStar");
	RegisterComponent<GhostStar>("GhostStar");
	RegisterComponent<MotherStar>("MotherStar");
	RegisterComponent<MotherChildStar>("MotherChildStar");
	RegisterComponent<SawStar>("SawStar");
	RegisterComponent<StarLook>("StarLook");
	RegisterComponent<StarExplosionHelper>("StarExplosionHelper");
	RegisterComponent<PowerUpIceBlock>("PowerUpIceBlock");

	RegisterComponent<Obstacle>("Obstacle");
	RegisterComponent<IronEdge>("IronEdge");
	RegisterComponent<ElectricPod>("ElectricPod");
	RegisterComponent<Flamethrower>("Flamethrower");
	RegisterComponent<WindBlade>("WindBlade");
	RegisterComponent<DeathRing>("DeathRing");
	// BaseObstacle, its base, has no entry: Name and BurningName are pure virtual there, so it
	// cannot be instantiated.
	RegisterComponent<DeathStick>("DeathStick");
	RegisterComponent<Dragon>("Dragon");
	RegisterComponent<DecorativeObject>("DecorativeObject");
	RegisterComponent<ShapeBurst>("ShapeBurst");
	RegisterComponent<FireAnimation>("FireAnimation");
	RegisterComponent<InnerRingAnimation>("InnerRingAnimation");
}
