#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "data/StoreOfferPack.h"
#include "data/rewards/SpecialOfferData.h"

class DataManager;

// Runs the player's special offers: starts their time, ends them, and knows which the player has seen.
class StoreOfferManager {
public:
	explicit StoreOfferManager(DataManager &dataManager) : dataManager(dataManager) {}

	std::shared_ptr<const std::vector<StoreOfferPack>> offerPacks() const;
	// None for an unknown id.
	std::shared_ptr<const StoreOfferPack> GetOfferPack(std::string_view id) const;

	// The offers whose pack there is, whatever became of them. With setOfferTimer, the time of new ones begins now.
	std::vector<SpecialOfferData> GetSpecialOffers(bool setOfferTimer);
	// The running one that ends first.
	std::optional<SpecialOfferData> GetActiveSpecialOffer(bool setOfferTimer);
	bool HasSpecialOfferSeen(std::string_view offerId, int64_t offerNumber) const;
	void SetSpecialOffer(const std::string &offerId, int64_t offerNumber, bool seen);
	// True when it was not over yet.
	bool SpecialOfferExpired(const std::string &offerId, bool save);

private:
	DataManager &dataManager;
};
