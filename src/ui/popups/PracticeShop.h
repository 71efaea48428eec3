#pragma once

// Stands in for the shop that takes the player's money, which this device does not have: it shows prices, asks before
// it sells, and takes nothing.
namespace PracticeShop {

// Sell from now on, with prices as the player's language writes them.
void Open();

}
