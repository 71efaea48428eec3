#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "services/BEResponse.h"
#include "services/NewsItem.h"

// What the back end said for this run of the game: when adverts may come up, and which items of the store have badges.
class SessionDataManager {
public:
	static SessionDataManager &Instance();

	void UpdateSessionData(const BESessionData &data);

	// Whether an advert should come up at that place. Each call counts as a visit.
	bool ShouldShowAdInLocation(const std::string &adLocation);
	void DidShowAdInLocation(const std::string &adLocation);
	// An advert for that place should be fetched for the first time.
	bool ShouldCallInitialCacheForAdLocation(const std::string &adLocation);
	void DidCallInitialCacheForAdLocation(const std::string &adLocation);

	const std::vector<StoreBadge> &infoBadges() const { return _infoBadges; }
	const std::vector<StoreBadge> &discountBadges() const { return _discountBadges; }
	// The device itself has no news to tell.
	const std::vector<NewsItem> &newsItems() const { return _newsItems; }
	void SetNewsItems(std::vector<NewsItem> items);

private:
	struct AdLocationTracker {
		int currentAttempt = 0;
		bool didCallInitialCache = false;
		int numShown = 0;
	};

	SessionDataManager();
	const AdLocation *FindAdLocation(const std::string &adLocation) const;

	std::map<std::string, AdLocation> adLocations;
	std::map<std::string, AdLocationTracker> trackers;
	std::vector<StoreBadge> _infoBadges;
	std::vector<StoreBadge> _discountBadges;
	std::vector<NewsItem> _newsItems;
	int minLevelForAds = -1;
	bool adsDisabledForThisSession = false;
	// GMT seconds; at first the start of the game.
	int64_t lastShownAdSeconds;
};
