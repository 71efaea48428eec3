#include "board/Components.h"

#include "board/BambooStar.h"
#include "board/GhostStar.h"
#include "board/IronEdge.h"
#include "board/Obstacle.h"
#include "board/SawStar.h"
#include "board/ShapeBurst.h"
#include "board/StarExplosionHelper.h"
#include "board/StarLook.h"

void RegisterBoardComponents()
{
	RegisterComponent<Star>("Star");
	RegisterComponent<BambooStar>("BambooStar");
	RegisterComponent<GhostStar>("GhostStar");
	RegisterComponent<SawStar>("SawStar");
	RegisterComponent<StarLook>("StarLook");
	RegisterComponent<StarExplosionHelper>("StarExplosionHelper");
	RegisterComponent<Obstacle>("Obstacle");
	RegisterComponent<IronEdge>("IronEdge");
	RegisterComponent<ShapeBurst>("ShapeBurst");
	RegisterComponent<FireAnimation>("FireAnimation");
}
