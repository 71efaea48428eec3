#pragma once

#include <cstdio>

#include "data/DataManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "services/StoreBiller.h"

// A shop that has everything the game sells for money, and players who always pay, or never.
inline void OpenFakeShop(bool doPlayersPay = true)
{
	StoreBiller::Shop shop;
	double price = .99;
	const auto add = [&](const std::string &id) {
		char text[16];
		std::snprintf(text, sizeof text, "€%.2f", price);
		shop.prices[id] = {text, price, "EUR"};
		price += 3.;
	};
	for(const StoreCoinPack &pack : *DataManager::Instance()->coinPacks())
		if(pack.coinType == CoinType::Hard)
			add(pack.id);
	for(const StoreOfferPack &pack : *DataManager::Instance()->storeOfferManager().offerPacks()) {
		add(pack.iapKeyForDiscount);
		add(pack.iapKey);
	}
	shop.sell = [doPlayersPay](const std::string &, const StoreBiller::Answer &answer) { answer(doPlayersPay); };
	StoreBiller::Open(std::move(shop));
}
