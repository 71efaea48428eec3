#pragma once

#include <string>

// What a back end far away would send, for scripts: special events with their levels, rewards and pictures, and news.
namespace Delivery {

// Send what the file holds, and wait until the game has fetched it; no game time passes. Throws std::runtime_error when
// the game does not take it.
//
//	<delivery>
//		<event name="Harvest" stars="3" hours="40" levels="1,2,3">    <!-- levels of the main map -->
//			<picture name="map_piece_1">Map/Cherry 1</picture>
//			<levelReward id="harvest_Casual_2">...</levelReward>
//			<point>...</point>
//		</event>
//		<news id="1" title="..." button="BUTTON/OK" picture="Map/Cherry 1" product="...">...</news>
//	</delivery>
void Send(const std::string &file);

}
