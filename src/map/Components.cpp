/*
 * Ties each component class of the map screen to the name under which templates ask for it, so a
 * name changed here has to change in the templates too.
 */
#include "map/Components.h"

#include "map/AirElectricityAnimation.h"
#include "map/MapDragonAnimation.h"
#include "map/MapEnd.h"
#include "map/MapMenu.h"
#include "map/MapPiece.h"

// A new component of the map needs a line here and its header above; DailyChallengeButton has no
// include of its own and comes in through another header.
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
	RegisterComponent<MapPlayerInfo>("MapPlayerInfo");
	RegisterComponent<MapPoint>("MapPoint");
	RegisterComponent<MapRoadblock>("MapRoadblock");
	RegisterComponent<MapSpecialOfferButton>("MapSpecialOfferButton");
}
