/*
 * Opens the store with a fixed list of euro prices, and answers a sale with a question popup
 * instead of a payment. The answer function travels with that popup. Sell calls it itself only
 * when no popup could be made, so that the buyer still hears of a failure.
 */
#include "ui/popups/PracticeShop.h"

#include "core/Localization.h"
#include "services/StoreBiller.h"
#include "ui/Popup.h"
#include "ui/popups/PopupManager.h"

namespace {

// Euro cents.
constexpr struct {
	const char *productId;
	int price;
} PRODUCTS[] = {
	{"game.vorlik.wardens.coins1", 99},
	{"game.vorlik.wardens.coins2", 499},
	{"game.vorlik.wardens.coins3", 1999},
	{"game.vorlik.wardens.starter", 999},
	{"game.vorlik.wardens.starter.sale", 399},
	{"game.vorlik.wardens.special", 1499},
	{"game.vorlik.wardens.special.sale", 899},
	{"game.vorlik.wardens.premium", 3999},
	{"game.vorlik.wardens.premium.sale", 1999},
};

Price InEuros(int cents)
{
	// Adding 100 and dropping the first digit keeps a leading zero: 5 cents become 105 and then
	// "05".
	const std::string rest = std::to_string(100 + cents % 100).substr(1); // two digits
	return {Localization::Get("STORE/PRICE_IN_EUROS", cents / 100, rest), cents / 100., "EUR"};
}

void Sell(const std::string &productId, StoreBiller::Answer answer)
{
	const Price price = *StoreBiller::GetPurchasableItemById(productId);
	if(Popup *question = PopupManager::CreatePracticePurchase(productId, price, answer))
		question->Show(true, true);
	else
		answer(Payment::Failed);
}

}

void PracticeShop::Open()
{
	StoreBiller::Shop shop{.prices = {}, .sell = Sell};
	for(const auto &product : PRODUCTS)
		shop.prices[product.productId] = InEuros(product.price);
	StoreBiller::Open(std::move(shop));
}
