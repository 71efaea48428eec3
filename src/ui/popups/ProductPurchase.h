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

// Of a product of the shop.
Receipt DescribeProduct(const std::string &productId);

// Buy the product. When the player has it, onBought is told, with the popup that is about to say so: it may add
// something there. Without a title the product has its own. False, and the player knows why, when the product cannot be
// sold now.
bool Buy(
	const std::string &productId, std::function<void(Popup &info)> onBought = nullptr, const std::string &title = {});

// A popup that tells how something went, not yet shown.
Popup *CreateInfo(const Receipt &receipt, bool isBought);

}
