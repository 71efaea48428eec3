#pragma once

#include <functional>
#include <map>
#include <string>

#include "core/Price.h"
#include "engine/base/Event.h"
#include "engine/base/NamedEnum.h"

NAMED_ENUM(StoreBillerState, PENDING, SUCCESS, SUCCESS_WITH_ERRORS, FAIL)
NAMED_ENUM(Payment, Paid, Cancelled, Failed)

// The way to the shop that takes the player's money. A device has one or not; without one there are no prices, and
// nothing can be bought for money.
namespace StoreBiller {

using Answer = std::function<void(Payment payment)>;

struct Shop {
	// By the products' ids.
	std::map<std::string, Price> prices;
	// Ask the player for the money, and answer when that is settled. The game goes on meanwhile, so the shop covers it.
	std::function<void(const std::string &productId, Answer answer)> sell;
};

// Raised when the price list is there.
inline constinit Event<StoreBillerState> onBillerReady;

// Deal with that shop from now on; one without products closes it.
void Open(Shop shop);
// The price list is there.
bool Initialised();
// None when the shop does not have the product.
const Price *GetPurchasableItemById(const std::string &id);
// False when the shop does not have the product. Otherwise the answer comes once.
bool Purchase(const std::string &productId, Answer answer);

}
