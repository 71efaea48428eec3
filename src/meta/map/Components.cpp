/*
 * Registers the component classes of the map screen, each under a name spelt like the class
 * itself.
 */
#include "meta/map/Components.h"

#include "meta/map/AirElectricityAnimation.h"
#include "meta/map/MapDragonAnimation.h"
#include "meta/map/MapEnd.h"
#include "meta/map/MapMenu.h"
#include "meta/map/MapPiece.h"

// The classes needn't have an include of their own here: MapPoint and MapRoadblock, for instance,
// come in through the other headers. Whoever removes an include has to see that they are still
// reached.
void RegisterMapComponents()
{
	RegisterComponent<AirElectricityAnimation>("AirElectricityAnimation");
	RegisterComponent<DailyChallengeButton>("DailyChallengeButton");
	RegisterComponent<LevelModeButton>("LevelModeButton");
	RegisterComponent<LevelModeButtonController>("LevelModeButtonController");
	RegisterComponent<Map>("Map");
	RegisterComponent<MapChest>("MapChest");
	RegisterComponent<MapDragonAnimation>("MapDragonAnimation");
	RegisterComponent<MapEnd>("MapEnd");
	RegisterComponent<MapGift>("MapGift");
	RegisterComponent<MapLight>("MapLight");
	RegisterComponent<MapMenu>("MapMenu");
	RegisterComponent<MapPiece>("MapPiece");
	RegisterComponent<MapPoint>("MapPoint");
	RegisterComponent<MapRoadblock>("MapRoadblock");
	RegisterComponent<MapSpecialOfferButton>("MapSpecialOfferButton");
}
