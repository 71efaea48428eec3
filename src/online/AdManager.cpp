/*
 * Keeps one advert loaded for each placement in use and shows it on demand. Load asks the service,
 * and its answer either marks the placement as ready or queues a retry that Update starts when its
 * time has come. Showing takes the placement off the ready set and loads the next advert: an
 * interstitial's once the current one has opened, a video's after it has closed. The state of the
 * service sits behind a shared pointer that Init replaces, while the open flag and the impression
 * count stand outside of it. Before Init, nothing is ready and Update does nothing.
 */
#include "online/AdManager.h"

#include <memory>
#include <set>
#include <utility>
#include <vector>

#include "engine/base/Clock.h"
#include "online/SessionDataManager.h"
#include "online/SessionManager.h"
#include "services/AnalyticsManager.h"
#include "services/GSEventManager.h"

namespace AdManager {

namespace {

// Real seconds until an advert that could not be had is asked for again.
constexpr double INTERSTITIAL_PAUSE = 30., VIDEO_PAUSE = 8.;

// What is known of one service. Its answers that come when it no longer serves find nobody.
struct Ads {
	// One load that failed, with the real time from which it may be repeated.
	struct Retry {
		double dueTime;
		std::function<void()> load;
	};
	Service service;
	// The placements whose advert is there.
	std::set<std::string> ready;
	std::vector<Retry> retries;
	Subscription adsChanged;
};
std::shared_ptr<Ads> ads;
bool isOpen = false;
int impressions = 0;

std::string NameOfPlacement(AdLocation location)
{
	return std::string(NameOf(location));
}

std::string NameOfPlacement(RewardedVideoLocation location)
{
	// Each location other than EnergyRefill shares the second placement.
	return location == RewardedVideoLocation::EnergyRefill ? "energyRefillReward" : "saveMeReward";
}

bool IsReady(const std::string &placement)
{
	return ads && ads->ready.contains(placement);
}

// Fetch the placement's advert, however long it takes.
void Load(const std::string &placement, double pause, const Service::Loaded &onLoaded)
{
	// The answer holds a weak pointer, because Init may have put another service in place by then.
	// Such a late answer is dropped.
	ads->service.load(placement, [=, from = std::weak_ptr(ads)](const std::string &error) {
		const std::shared_ptr<Ads> now = from.lock();
		if(!now)
			return;
		// A failure at second 100 with a pause of 30 is due again at 130. The retry calls Load
		// with the same arguments, so it repeats until an advert comes.
		if(error.empty())
			now->ready.insert(placement);
		else
			now->retries.push_back({Clock::RealTime() + pause, [=] { Load(placement, pause, onLoaded); }});
		// Told last, so a listener who asks at once already finds the placement ready.
		onLoaded(error);
	});
}

void LogInterstitial(const std::string &placement, const std::string &event)
{
	AnalyticsManager::LogEvent("Ads:Interstitial:" + placement + ':' + event);
}

void LoadInterstitial(const std::string &placement)
{
	LogInterstitial(placement, "Request");
	Load(placement, INTERSTITIAL_PAUSE, [placement](const std::string &error) {
		if(!error.empty())
			LogInterstitial(placement, "FailToLoad:" + error);
	});
}

void LoadVideo(const std::string &placement)
{
	// Only success is announced; a failure just waits in the retry list.
	Load(placement, VIDEO_PAUSE, [](const std::string &error) {
		if(error.empty())
			OnRewardedVideoReady.Raise();
	});
}

// Those of the places that have come into use.
void LoadAllAds()
{
	SessionDataManager &session = SessionDataManager::Instance();
	for(const auto &[location, name] : EnumValues<AdLocation>) {
		const std::string placement(name);
		// This runs again whenever the adverts change, so the session's record of first loads
		// decides which placements still need one.
		if(!session.ShouldCallInitialCacheForAdLocation(placement))
			continue;
		session.DidCallInitialCacheForAdLocation(placement);
		LoadInterstitial(placement);
	}
}

}

void Init(Service service)
{
	// The new state must be in place before the first load, since Load reads the service from it
	// and ties the answers to it.
	ads = std::make_shared<Ads>();
	isOpen = false;
	ads->service = std::move(service);
	ads->adsChanged = GSEventManager::OnAdsChanged.Subscribe(&LoadAllAds);
	LoadAllAds();
	for(const auto &[location, name] : EnumValues<RewardedVideoLocation>)
		LoadVideo(NameOfPlacement(location));
}

void Update()
{
	if(!ads)
		return;
	// The list is taken out before the loop, because a load that fails at once adds to
	// ads->retries. Those not yet due are put back.
	for(Ads::Retry &retry : std::exchange(ads->retries, {}))
		if(retry.dueTime <= Clock::RealTime())
			retry.load();
		else
			ads->retries.push_back(std::move(retry));
}

bool ShouldShowAdInLocation(AdLocation location)
{
	const std::string placement = NameOfPlacement(location);
	// The session is asked first, even if no advert is ready, because that question counts the
	// visit. The service's own check comes last, and a missing one means yes.
	return SessionDataManager::Instance().ShouldShowAdInLocation(placement) && IsReady(placement) &&
		   (!ads->service.canShow || ads->service.canShow(placement));
}

bool ShowAdInLocation(AdLocation location, std::function<void()> onClose)
{
	const std::string placement = NameOfPlacement(location);
	if(!IsReady(placement))
		return false;
	// An advert is used up by showing it. The placement is ready again only after another load has
	// succeeded.
	ads->ready.erase(placement);
	++impressions;
	// Set before the call to the service, so that a close that comes back at once is not
	// overwritten.
	isOpen = true;
	const auto onOpened = [placement] {
		OnInterstitialOpened.Raise();
		SessionDataManager::Instance().DidShowAdInLocation(placement);
		// The next advert is fetched while this one is on the screen, which gives it the most time
		// to arrive.
		LoadInterstitial(placement);
		LogInterstitial(placement, "Open");
	};
	ads->service.show(placement, onOpened, [onClose = std::move(onClose)](RewardedVideoStatus) {
		// The flag goes down before the callback and the event, so both find IsOpen false.
		isOpen = false;
		if(onClose)
			onClose();
		OnInterstitialClosed.Raise();
	});
	SessionManager::Instance()->InterstitialAdSeen();
	return true;
}

bool IsOpen()
{
	return isOpen;
}

int interstitialImpressions()
{
	// Videos are not counted here, and Init does not set the number back.
	return impressions;
}

bool IsRewardedVideoReady(RewardedVideoLocation location)
{
	return IsReady(NameOfPlacement(location));
}

bool ShowRewardedVideo(RewardedVideoLocation location, std::function<void(RewardedVideoStatus)> onDidFinish)
{
	const std::string placement = NameOfPlacement(location);
	if(!IsReady(placement))
		return false;
	ads->ready.erase(placement);
	isOpen = true;
	OnRewardedVideoStart.Raise();
	SessionManager::Instance()->RewardedVideoSeen();
	// The player's result is delivered before the next video is requested. Here onDidFinish is
	// called without a test, so callers must pass a real function, unlike with ShowAdInLocation.
	const auto onClosed = [placement, onDidFinish = std::move(onDidFinish)](RewardedVideoStatus status) {
		isOpen = false;
		OnRewardedVideoDidFinish.Raise(status);
		onDidFinish(status);
		LoadVideo(placement);
	};
	ads->service.show(
		placement, [] {}, onClosed);
	return true;
}

}
