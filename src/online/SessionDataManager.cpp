/*
 * Decides whether an advert may come up at a place, and holds the badges and news, raising an
 * event when they are replaced. The rules come from the back end through UpdateSessionData; visits
 * are counted apart from them, so new rules meet the old counts. A caller asks
 * ShouldShowAdInLocation at each visit and calls DidShowAdInLocation after an advert, which starts
 * the next count and the next wait.
 */
#include "online/SessionDataManager.h"

#include "core/Utils.h"
#include "data/DataManager.h"
#include "level/Level.h"
#include "services/GSEventManager.h"

SessionDataManager &SessionDataManager::Instance()
{
	static SessionDataManager instance;
	return instance;
}

SessionDataManager::SessionDataManager() : lastShownAdSeconds(Utils::GetGMTInSeconds())
{
}

void SessionDataManager::UpdateSessionData(const BESessionData &data)
{
	// What the answer leaves out keeps its value. The events go out when their part was in the
	// answer, even if nothing in it differs.
	adLocations = data.adLocations.value_or(adLocations);
	adsDisabledForThisSession = data.adsDisabled.value_or(adsDisabledForThisSession);
	AdLocation::minSecondsBetweenAds = data.minSecondsBetweenAds.value_or(AdLocation::minSecondsBetweenAds);
	minLevelForAds = data.minLevelForAds.value_or(minLevelForAds);
	if(data.adLocations)
		GSEventManager::AdsChanged();
	_discountBadges = data.discountBadges.value_or(_discountBadges);
	_infoBadges = data.infoBadges.value_or(_infoBadges);
	if(data.discountBadges || data.infoBadges)
		GSEventManager::StoreBadgesChanged();
}

const AdLocation *SessionDataManager::FindAdLocation(const std::string &adLocation) const
{
	const auto it = adLocations.find(adLocation);
	return it != adLocations.end() ? &it->second : nullptr;
}

bool SessionDataManager::ShouldShowAdInLocation(const std::string &adLocation)
{
	// The visit counts even if the answer is no. With firstShow 2 and frequency 3, the first
	// advert may come at visit 2 and the next at the third visit after it. A visit refused because
	// of the wait leaves the count up, so the next one can succeed.
	AdLocationTracker &tracker = trackers[adLocation];
	++tracker.currentAttempt;
	const int finished =
		DataManager::Instance()->userData().LastFinishedLevel(Level::mainLevelSetName, LevelMode::Casual);
	const AdLocation *rule = FindAdLocation(adLocation);
	const bool isRidOfAds = DataManager::Instance()->userData().GetVGoodCount(NO_ADS_KEY) > 0;
	if(finished < minLevelForAds || !rule || adsDisabledForThisSession || isRidOfAds || rule->frequency <= 0 ||
		Utils::GetGMTInSeconds() - lastShownAdSeconds < rule->minSeconds())
		return false;
	return tracker.currentAttempt >= (tracker.numShown == 0 ? rule->firstShow : rule->frequency);
}

void SessionDataManager::DidShowAdInLocation(const std::string &adLocation)
{
	AdLocationTracker &tracker = trackers[adLocation];
	tracker.currentAttempt = 0;
	++tracker.numShown;
	// One time for all places: an advert here makes the others wait too.
	lastShownAdSeconds = Utils::GetGMTInSeconds();
}

bool SessionDataManager::ShouldCallInitialCacheForAdLocation(const std::string &adLocation)
{
	const AdLocation *rule = FindAdLocation(adLocation);
	// The tracker is looked up last, so asking about a place without a rule creates none.
	return rule && rule->frequency > 0 && !trackers[adLocation].didCallInitialCache;
}

void SessionDataManager::DidCallInitialCacheForAdLocation(const std::string &adLocation)
{
	trackers[adLocation].didCallInitialCache = true;
}

void SessionDataManager::SetNewsItems(std::vector<NewsItem> items)
{
	_newsItems = std::move(items);
	GSEventManager::NewsItemsChanged();
}
