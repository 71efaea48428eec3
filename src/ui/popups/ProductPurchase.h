#pragma once

#include <functional>
#include <string>

class Popup;

// Buying for money, the same wherever it is offered.
namespace ProductPurchase {

// What the player reads and sees of what he buys.
struct Receipt {
	std::string title;
	std::string icon;
};

// Buy the product and show the player how that went. The callback is told too, with the popup that is about to say so;
// it may add something there, or keep it from showing by taking it for another popup's next one. False, and the player
// knows why, when the product cannot be sold now.
bool Buy(
	const std::string &productId, const Receipt &receipt, std::function<void(bool isBought, Popup &info)> callback);

// A popup that tells how something went, not yet shown.
Popup *CreateInfo(const Receipt &receipt, bool isBought);

}
