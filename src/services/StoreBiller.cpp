/*
 * Keeps the one shop that Open was given last; its price list decides what Purchase accepts and
 * passes on.
 */
#include "services/StoreBiller.h"

#include <memory>
#include <utility>

static StoreBiller::Shop shop;

void StoreBiller::Open(Shop newShop)
{
	shop = std::move(newShop);
	if(Initialised())
		onBillerReady.Raise(StoreBillerState::SUCCESS);
}

bool StoreBiller::Initialised()
{
	return !shop.prices.empty();
}

const Price *StoreBiller::GetPurchasableItemById(const std::string &id)
{
	const auto found = shop.prices.find(id);
	return found != shop.prices.end() ? &found->second : nullptr;
}

bool StoreBiller::Purchase(const std::string &productId, Answer answer)
{
	if(!GetPurchasableItemById(productId))
		return false;
	// Copies of this function share one answer. It is emptied before it is called, so a second
	// report from the shop finds nothing to call.
	shop.sell(productId, [once = std::make_shared<Answer>(std::move(answer))](Payment payment) {
		if(const Answer tell = std::exchange(*once, nullptr))
			tell(payment);
	});
	return true;
}
