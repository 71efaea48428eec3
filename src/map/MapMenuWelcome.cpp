// How the map screen greets the player, and opens to him what his stars have earned.

#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "engine/scene/Template.h"
#include "level/Level.h"
#include "map/MapMenu.h"
#include "online/GSManager.h"
#include "services/AnalyticsManager.h"
#include "services/SocialManager.h"
#include "ui/Popup.h"
#include "ui/popups/FriendListContent.h"
#include "ui/popups/PopupManager.h"

using Level::mainLevelSetName;

// Works down a list by rank and stops at the first thing to tell. Popups given DoWelcomeThings
// call this again on closing, so a step must not hold twice: the update flag and
// isAnyLevelSetToUnlock are cleared here, the social popup is barred by its own static, and the
// tutorial's flag is cleared by LeadToNinjaMode.
bool MapMenu::WelcomePlayer()
{
	DataManager &data = *DataManager::Instance();
	const LevelMode mode = data.userData().currentLevelMode();
	const DCPartStatus challenge = data.dailyChallengeManager().GetCurrentPartStatus(mode);
	if(challenge == DCPartStatus::Completed || challenge == DCPartStatus::Failed ||
		challenge == DCPartStatus::UserLeft) {
		// No onClose here, so the daily challenge popup ends the greeting.
		ShowPopupLater(.5f, [mode] { return PopupManager::CreateDailyChallengePopup(mode); });
		return true;
	}
	if(mapShowReason == ShowReason::PlayerStartsGame && data.shouldPromtUpdateDialog()) {
		data.SetShouldPromtUpdateDialog(false);
		ShowPopupLater(.5f, PopupManager::CreateUpdateFeaturesPopup, &MapMenu::DoWelcomeThings);
		return true;
	}
	if(mapShowReason != ShowReason::PlayerCompleteLevel && ShowNews(&MapMenu::DoWelcomeThings))
		return true;
	if(mapShowReason == ShowReason::PlayerStartsGame && CanShowWelcomeSocialPopup()) {
		data.SetWelcomeSocialPopupLastShowTime(Utils::GetGMTInSeconds());
		ShowPopupLater(
			.5f, [] { return PopupManager::CreateFriendList(FriendListAction::SendEnergy, "Game"); },
			&MapMenu::DoWelcomeThings);
		return true;
	}
	if(isNinjaModeTutorialDue) {
		ShowPopupLater(
			1.f, [] { return PopupManager::CreateLevelModeUnlocked(mainLevelSetName); },
			&MapMenu::StartNinjaModeTutorial);
		return true;
	}
	if(std::exchange(isAnyLevelSetToUnlock, false)) {
		CheckUnlockedLevelSets(1.f);
		return true;
	}
	return false;
}

bool MapMenu::ShowNews(void (MapMenu::*onClose)())
{
	if(!hasNews || !hasNews())
		return false;
	isAnyNewsShown = true;
	ShowPopupLater(.5f, createNews, onClose);
	return true;
}

bool MapMenu::CanShowWelcomeSocialPopup()
{
	static bool isChecked = false; // once in a run of the game
	if(isChecked || !GSManager::Instance()->IsFacebookLoggedIn() || SocialManager::Instance().friendProfiles().empty())
		return false;
	// Set before the launches and the time are tested, so a no from them holds until the game runs
	// anew, while a player who is not logged in yet keeps his chance.
	isChecked = true;
	const DataManager &data = *DataManager::Instance();
	const BasicGameSettings &settings = *data.basicSettings();
	// With settings of 5 launches and 3600 seconds, the fifth launch 4000 seconds after the last
	// popup passes.
	return data.gameLaunchCount() >= settings.welcomeSocialPopupLaunchesUntilPrompt &&
		   Utils::GetGMTInSeconds() - data.welcomeSocialPopupLastShowTime() >=
			   settings.welcomeSocialPopupSecondsBetweenPrompts;
}

bool MapMenu::ShowNewOffer(float delay)
{
	StoreOfferManager &offers = DataManager::Instance()->storeOfferManager();
	const std::optional<SpecialOfferData> offer = offers.GetActiveSpecialOffer(true);
	// Refused while another popup is queued, so that the offer does not come on top of it.
	if(!offer || offers.HasSpecialOfferSeen(offer->id, offer->number) || Map::IsPlayerBusy() || popupsToCome)
		return false;
	const auto pack = offers.GetOfferPack(offer->id);
	ShowPopupLater(delay, [pack] { return PopupManager::CreateSpeicalOfferPopup(*pack); });
	return true;
}

void MapMenu::ShowSpecialOfferPopup(const std::string &offerId)
{
	if(const auto pack = DataManager::Instance()->storeOfferManager().GetOfferPack(offerId))
		PopupManager::CreateSpeicalOfferPopup(*pack)->Show(true, true);
}

void MapMenu::ShowPopupLater(float delay, std::function<Popup *()> create, void (MapMenu::*onClose)())
{
	// Raised at once and not in the routine, so that input is closed from now on, also while the
	// map is not ready yet.
	++popupsToCome;
	Run(WaitToShowPopup(delay, std::move(create), onClose));
}

// create is taken by value, because the routine lives on after its caller has returned; a
// reference could then point to nothing.
Routine MapMenu::WaitToShowPopup(float delay, std::function<Popup *()> create, void (MapMenu::*onClose)())
{
	const std::function<bool()> canBegin = [this] { return map->isMapReady() && !Map::IsPlayerBusy(); };
	co_await Wait::Until(canBegin);
	co_await Wait::Seconds(delay);
	Popup *popup = create();
	if(onClose)
		popup->SetCloseCallBack(*this, onClose);
	popup->Show(true, true);
	// Lowered after Show and without a wait in between, so no frame passes with neither the count
	// nor the popup there.
	--popupsToCome;
}

// An event that needs 30 stars is listed at exactly 30, and drops out once the user data hold it
// as unlocked.
std::vector<std::string> MapMenu::GetJustUnlockedSpecialEvents() const
{
	const DataManager &data = *DataManager::Instance();
	const int stars = data.GetBigestLevelStarCountInSet(mainLevelSetName);
	std::vector<std::string> events;
	for(const auto &event : data.specialEvents())
		if(event->IsActive() && event->GetRequiredLevelStars() <= stars &&
			!data.userData().IsLevelSetUnlocked(event->GetEventName(), LevelMode::Casual))
			events.push_back(event->GetEventName());
	return events;
}

// More than a question: if the daily challenge can open, its button is told to prepare for it.
bool MapMenu::IsThereAnyLevelSetUnlocked()
{
	const bool isChallengeNew = DataManager::Instance()->dailyChallengeManager().CanUnlockDailyChallenge();
	if(isChallengeNew)
		btnDailyChallenge->SetAsWillUnlock();
	return isChallengeNew || !GetJustUnlockedSpecialEvents().empty();
}

void MapMenu::CheckUnlockedLevelSets(float actionDelay)
{
	DataManager &data = *DataManager::Instance();
	const auto tell = [this, actionDelay](const std::string &set) {
		// With an actionDelay of 1 the popup waits 2.5 seconds, 1.5 more than the unlocking
		// itself.
		ShowPopupLater(actionDelay + 1.5f, [set] { return PopupManager::CreateLevelModeUnlocked(set); });
	};
	// One event at a time; the next one waits for the player's next visit.
	if(const std::vector<std::string> events = GetJustUnlockedSpecialEvents(); !events.empty()) {
		// Makes the event's tab if it is missing. The user data change only below, so a new tab is
		// still locked and its unlocking can be seen.
		UpdateLevelModeButtons();
		levelModeButtonCtrl->GetButton(events[0], LevelMode::Casual)->UnlockWithAnimation(actionDelay);
		data.userData().LevelSetUnlocked(SpecialEventData::generalSetName, LevelMode::Casual, false);
		data.userData().LevelSetUnlocked(events[0], LevelMode::Casual, true);
		tell(events[0]);
	}
	if(data.dailyChallengeManager().CanUnlockDailyChallenge()) {
		btnDailyChallenge->UnlockWithAnimation(actionDelay);
		data.dailyChallengeManager().UnlockDailyChallege(true);
		tell(DailyChallenge::generalSetName);
	}
}

void MapMenu::StartNinjaModeTutorial()
{
	Run(LeadToNinjaMode());
}

Routine MapMenu::LeadToNinjaMode()
{
	// Holds input closed until ninjaModeTutorial takes over that task below.
	++popupsToCome;
	co_await Wait::NextFrame();
	isNinjaModeTutorialDue = false;
	DataManager::Instance()->userData().LevelSetUnlocked(mainLevelSetName, LevelMode::Ninja, true);
	LevelModeButton &tab = *levelModeButtonCtrl->GetButton(mainLevelSetName, LevelMode::Ninja);
	tab.UnlockWithAnimation(0.f);
	co_await Wait::Seconds(1.2f);
	--popupsToCome;
	ninjaModeTutorial = Template::Instantiate("Tutorial Ninja Mode", &Owner());
	PlaceNinjaModeTutorial();
	// Has to come first: it settles the buttons as off, so later calls find no change and the one
	// tab switched on below stays active.
	UpdateInput();
	levelModeButtonCtrl->SetAllButtonsActive(false);
	tab.SetActive(true);
	AnalyticsManager::LogEvent("Tutorial:NinjaMode:Start");
}

void MapMenu::PlaceNinjaModeTutorial()
{
	const Object &tab = levelModeButtonCtrl->GetButton(mainLevelSetName, LevelMode::Ninja)->Owner();
	ninjaModeTutorial->SetWorldPosition(vec3(vec2(tab.WorldPosition()), ninjaModeTutorial->WorldPosition().z));
}

void MapMenu::StopNinjaModeTutorial()
{
	ninjaModeTutorial->Destroy();
	// IsInputEnabled tests this reference, so clearing it lets the next UpdateInput open the
	// buttons again.
	ninjaModeTutorial = nullptr;
	AnalyticsManager::LogEvent("Tutorial:NinjaMode:Complete");
	// What else his stars have opened had to wait.
	if(std::exchange(isAnyLevelSetToUnlock, false))
		CheckUnlockedLevelSets(1.f);
}
