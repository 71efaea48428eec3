#pragma once

#include <map>
#include <string>
#include <vector>

// What a player sees, hears and owns, as text that stays the same until the game says something else.
namespace Witness {

// A popup, a bar or a whole screen, with what it says.
struct Place {
	std::string name;
	// A popup lies over it: its buttons wait, and are not told.
	bool isCovered = false;
	// The texts and pictures of each button and of each group of other things, by name. What a button shows stands in
	// [brackets], or in (these) when it cannot be pressed. Empty for what is on a part of the map that is out of sight.
	std::map<std::string, std::string> things;
};
// A running level tells how it goes, too. The pictures of whatever moves by itself are left out.
std::vector<Place> See();

// The music, and what goes on until something ends it: "Gameplay slow, Buddha Timer".
std::string Hear();

// The events that analytics have recorded from that position on, which moves behind them. How exactly he played is left
// out.
std::string TakeReports(size_t &position);

// How many the player has of each thing.
using Purse = std::map<std::string, int>;
Purse Count();
// Everything that has become more or less: "Bomb +5, gold -12".
std::string Difference(Purse before, const Purse &after);

}
