#pragma once

#include <functional>
#include <string>

#include "engine/base/Event.h"
#include "engine/base/NamedEnum.h"

// Brings adverts on the screen: interstitials between two screens, as seldom as the back end's rules say, and videos
// that the player may watch for a reward. They come from a service outside of the game. A device without one never has
// any, and nothing that could show an advert is offered.
namespace AdManager {

// Where interstitials come up. The back end knows its rules by these names.
NAMED_ENUM(AdLocation, Map, LevelFail, LevelComplete, LevelQuit)
NAMED_ENUM(RewardedVideoLocation, EnergyRefill, SaveMe)
NAMED_ENUM(RewardedVideoStatus, Finished, Skipped, Failed)

// The service. It knows each place for an advert by a name, answers each call once, and may take its time.
struct Service {
	// Told why there is no advert, or nothing when it is there.
	using Loaded = std::function<void(const std::string &error)>;
	std::function<void(const std::string &placement, Loaded answer)> load;

	using Opened = std::function<void()>;
	using Closed = std::function<void(RewardedVideoStatus status)>;
	std::function<void(const std::string &placement, Opened onOpened, Closed onClosed)> show;
	// Whether an interstitial that is there can be shown at this moment. Without it, each can.
	std::function<bool(const std::string &placement)> canShow = nullptr;
};

// The music rests meanwhile.
inline constinit Event<> OnInterstitialOpened;
inline constinit Event<> OnInterstitialClosed;
inline constinit Event<> OnRewardedVideoStart;
inline constinit Event<RewardedVideoStatus> OnRewardedVideoDidFinish;
// Raised when there is a video that was missing.
inline constinit Event<> OnRewardedVideoReady;

// Show that service's adverts from now on.
void Init(Service service);
// Ask again for adverts that could not be had. Called each frame.
void Update();

// Whether an interstitial is there and due. Each call counts as a visit of the place.
bool ShouldShowAdInLocation(AdLocation location);
// False when none is there. Otherwise onClose, if there is one, is called when the player comes back.
bool ShowAdInLocation(AdLocation location, std::function<void()> onClose = nullptr);
// The player looks at an advert of either kind.
bool IsOpen();
// Those shown since the start of the game.
int interstitialImpressions();

bool IsRewardedVideoReady(RewardedVideoLocation location);
// False when none is there. Otherwise onDidFinish is told how it ended; only a finished one earns its reward.
bool ShowRewardedVideo(RewardedVideoLocation location, std::function<void(RewardedVideoStatus)> onDidFinish);

}
