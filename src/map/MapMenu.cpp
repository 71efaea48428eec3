/*
 * Runs the map screen: it picks the level set and mode to show, lays out the buttons around the
 * map and answers their presses. An arrival goes through the public ShowMap, which resets what was
 * pending, queues a greeting or an offer, shows the map and then lays everything out. Events from
 * the managers refresh single buttons in between, while Update watches the screen size, late news
 * and input. The count popupsToCome and the reference ninjaModeTutorial are shared with the
 * greeting, and either one keeps the buttons off.
 */
#include "map/MapMenu.h"

#include "core/Config.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/rewards/RewardManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "engine/platform/Application.h"
#include "level/Level.h"
#include "online/AdManager.h"
#include "online/GSManager.h"
#include "services/AnalyticsManager.h"
#include "services/GSEventManager.h"
#include "ui/Dashboard.h"
#include "ui/PopupController.h"
#include "ui/popups/PopupManager.h"

using Level::mainLevelSetName;

namespace {

// Over the lower edge of the screen, where it hides levels that are won, if any.
constexpr float OFFER_HEIGHT = 2.25f;
// Below the daily challenge.
constexpr float TARVO_DISTANCE = 1.7f;

void Place(Object &object, float x, float y)
{
	object.SetPosition({x, y, object.Position().z});
}

}

void MapMenu::Describe(Description<MapMenu> &d)
{
	d.Field("map", &MapMenu::map);
	d.Field("levelModeButtonCtrl", &MapMenu::levelModeButtonCtrl);
	d.Field("btnDailyChallenge", &MapMenu::btnDailyChallenge);
	d.Field("btnSpecialOffer", &MapMenu::btnSpecialOffer);
	d.Field("btnSettings", &MapMenu::btnSettings);
	d.Field("btnHome", &MapMenu::btnHome);
	d.Field("btnInvite", &MapMenu::btnInvite);
	d.Field("btnTarvo", &MapMenu::btnTarvo);
	d.Field("inviteBadge", &MapMenu::inviteBadge);
	d.Field("playerInfo", &MapMenu::playerInfo);
	d.Method("On_ButtonUp", &MapMenu::On_ButtonUp);
}

void MapMenu::Created()
{
	if(Config::LOAD_DATA_FROM_DOCUMENTS)
		DataManager::Instance()->UpdateGameData();
}

void MapMenu::Enabled()
{
	Listen(EventManager::OnUserChanged, &MapMenu::OnUserChanged);
	Listen(EventManager::OnAnyOfUserLevelStatusChanged, [this] {
		UpdateLevelModeButtons();
		UpdateDailyChallengeButton();
		UpdateStars();
	});
	Listen(EventManager::OnSpecialEventAssetChanged, [this](const std::string &) { UpdateLevelModeButtons(); });
	Listen(EventManager::OnDailyChallengeCompleted, [this](int, LevelMode) { UpdateDailyChallengeButton(); });
	Listen(EventManager::OnDailyChallengeChanged, &MapMenu::UpdateDailyChallengeButton);
	Listen(EventManager::OnDailyChallengeUserDataChanged, &MapMenu::UpdateDailyChallengeButton);
	Listen(EventManager::OnUserRewardsChanged, &MapMenu::UpdateInviteButton);
	Listen(EventManager::OnFriendListForFriendRewardUpdated, &MapMenu::UpdateInviteButton);
	Listen(GSEventManager::OnFacebookAuthChange, [this](bool) { UpdateInviteButton(); });
	Listen(GSEventManager::OnFacebookLoginPossibleChanged, [this](bool) { UpdateInviteButton(); });
	Listen(EventManager::OnSpecialOffersChanged, [this] {
		UpdateSpecialOfferButton();
		ShowNewOffer(.5f);
	});
	// Late news are merely noted here. Update shows them once input is enabled, so they do not cut
	// into a popup that is still to come.
	Listen(EventManager::OnNewsDataUpdated, [this] {
		if(canShowLateNews && !isAnyNewsShown && PopupController::Instance()->visiblePopupCount() == 0)
			areLateNewsWaiting = true;
	});
	Listen(EventManager::OnPhysicalBackButtonPressed, [this] {
		if(IsInputEnabled())
			ShowHomeMenu();
	});
	Listen(EventManager::OnPopupLayerInvisible, [] { Dashboard::Instance()->CheckCollectedEnergy(.5f); });
}

void MapMenu::ShowMap(int levelToShow, bool allowPopupAtStart, ShowReason showReason)
{
	DataManager &data = *DataManager::Instance();
	const UserData &user = data.userData();
	// Popups still waiting from an earlier visit are dropped with their routines. Those routines
	// would have lowered popupsToCome, so it must go back to 0 here, or the buttons would stay
	// off.
	StopRoutines();
	popupsToCome = 0;
	// Kept for later, because WelcomePlayer is called again when a popup closes and still has to
	// know it.
	mapShowReason = showReason;
	data.dailyChallengeManager().Update();
	isNinjaModeTutorialDue = user.currentLevelMode() == LevelMode::Casual &&
							 data.IsLevelModeAvailable(mainLevelSetName, LevelMode::Ninja) &&
							 !user.IsLevelSetUnlocked(mainLevelSetName, LevelMode::Ninja);
	isAnyLevelSetToUnlock = IsThereAnyLevelSetUnlocked();
	using Location = AdManager::AdLocation;
	// By ShowReason.
	constexpr Location ADVERTS[] = {Location::Map, Location::LevelComplete, Location::LevelQuit, Location::LevelQuit};
	// The reason's number is the index, so ADVERTS needs one entry per value of ShowReason, in the
	// same order.
	if(const Location advert = ADVERTS[int(showReason)]; AdManager::ShouldShowAdInLocation(advert))
		AdManager::ShowAdInLocation(advert);
	const bool isWelcomed = WelcomePlayer();
	const bool isOfferToCome = !isWelcomed && ShowNewOffer(1.f);
	// A greeting comes before an offer, and an offer before the map's level popup, so at most one
	// of the three is started here.
	const bool canOpenLevel = allowPopupAtStart && !isWelcomed && !isOfferToCome;
	// The map's or the offer's popup is enough.
	canShowLateNews = !canOpenLevel && !isOfferToCome;
	areLateNewsWaiting = false;
	Dashboard::Instance()->CheckCollectedEnergy(.5f);
	ShowMap(user.currentLevelSetName(), user.currentLevelMode(), levelToShow, canOpenLevel, true);
	Layout();
	// Needs Layout's positions, which are where the slide ends.
	if(showReason == ShowReason::PlayerStartsGame)
		SlideIn();
}

// Falls back to the main set in Casual mode when the wanted one is missing or its event is over.
// For example, Ninja level 12 of an ended event becomes the main set, Casual, level 0, which means
// the level to play next. User data are written with what is really shown, not with what was asked
// for.
void MapMenu::ShowMap(
	const std::string &levelSetName, LevelMode levelMode, int levelToShow, bool allowPopupAtStart, bool isArrival)
{
	DataManager &data = *DataManager::Instance();
	UserData &user = data.userData();
	// An event may have ended meanwhile.
	const SpecialEventData *event = data.GetSpecialEvent(levelSetName);
	const bool isThere = data.HasLevelSet(levelSetName) && (!event || event->IsActive());
	const std::string &set = isThere ? levelSetName : mainLevelSetName;
	const LevelMode mode = isThere ? levelMode : LevelMode::Casual;
	if(isArrival || set != map->levelSetName())
		map->SetMap(set, mode, isThere ? levelToShow : 0, allowPopupAtStart);
	else
		map->ChangeLevelMode(mode);
	user.SetCurrentLevelSetName(set);
	user.SetCurrentLevelMode(mode);
	user.SetAsLevelSetPlayed(set, mode, false);
	user.SetLastSeenLevelCount(set, mode, data.GetTotalLevelCount(set), true);
	UpdateLevelModeButtons();
	UpdateDailyChallengeButton();
	UpdateTarvoButton();
	UpdateStars();
}

void MapMenu::Update()
{
	if(screen != vec2(Device::orthoScreenWidth(), Device::orthoScreenHeight()))
		Layout();
	if(areLateNewsWaiting && IsInputEnabled()) {
		areLateNewsWaiting = false;
		ShowNews();
	}
	// Last, so that news queued just now switch the buttons off in this same frame.
	UpdateInput();
}

// The origin is the middle of the screen. The order matters: the special offer and Tarvo buttons
// take their place from the daily challenge button, and the invite button from Home, so these two
// must be placed before.
void MapMenu::Layout()
{
	screen = {Device::orthoScreenWidth(), Device::orthoScreenHeight()};
	const float scale = Device::contentScale(), edge = screen.x / 2.f - Config::uiContentMargin;
	const Device::ScreenMargin margin = Device::screenMargin();
	// On a screen 20 high without margins, top is 8.82 and bottom is -9.42.
	const float top = screen.y / 2.f - 1.18f - margin.top, bottom = margin.bottom - screen.y / 2.f + .58f;
	levelModeButtonCtrl->Owner().SetScale(Device::contentScaleMax());
	Place(levelModeButtonCtrl->Owner(), screen.x / 2.f, top);
	btnSettings->SetScale(scale);
	btnHome->SetScale(scale);
	const float settingsX = edge - btnSettings->size().x / 2.f;
	Place(btnSettings->Owner(), settingsX, bottom);
	Place(btnHome->Owner(), settingsX - btnSettings->size().x - Config::uiContentMargin, bottom);
	playerInfo->Owner().SetScale(scale);
	Place(playerInfo->Owner(), -edge + .532f * scale, bottom);
	btnDailyChallenge->Owner().SetScale(scale);
	const vec2 size = btnDailyChallenge->GetSize();
	Place(btnDailyChallenge->Owner(), -edge + .1f + margin.left + size.x / 2.f, top - size.y / 2.f + .19f * scale);
	btnSpecialOffer->Owner().SetScale(scale);
	UpdateSpecialOfferButton();
	btnInvite->SetScale(scale);
	const vec3 home = btnHome->Owner().Position();
	Place(btnInvite->Owner(), home.x, home.y + btnHome->size().y + Config::uiContentMargin);
	UpdateInviteButton();
	btnTarvo->SetScale(scale);
	UpdateTarvoButton();
	if(ninjaModeTutorial)
		PlaceNinjaModeTutorial();
}

// Takes the present height as the goal and starts .6 below the lower edge, at -10.6 on a screen 20
// high.
void MapMenu::SlideIn()
{
	for(Object *object : {&btnSettings->Owner(), &btnHome->Owner(), &playerInfo->Owner()}) {
		const float y = object->Position().y;
		Place(*object, object->Position().x, -screen.y / 2.f - .6f);
		Sequence(this).To(YOf(*object), y, .25f).Ease(Ease::OutSine).Delay(.25f);
	}
}

bool MapMenu::IsInputEnabled() const
{
	return map->isMapReady() && !map->IsPlayerBusy() && !popupsToCome && !ninjaModeTutorial;
}

void MapMenu::UpdateInput()
{
	// The map gets a looser rule than the buttons: this flag does not depend on whether it is
	// ready or the player is busy.
	map->isInputAllowed = !popupsToCome && !ninjaModeTutorial;
	const bool isEnabled = IsInputEnabled();
	// Without a change the buttons are left alone. LeadToNinjaMode relies on this: it switches one
	// tab back on, and further calls here must not undo that.
	if(isEnabled == isInputEnabled)
		return;
	isInputEnabled = isEnabled;
	levelModeButtonCtrl->SetAllButtonsActive(isEnabled);
	btnDailyChallenge->SetActive(isEnabled);
	btnSpecialOffer->SetActive(isEnabled);
	btnSettings->SetActive(isEnabled);
	btnHome->SetActive(isEnabled);
	btnInvite->SetActive(isEnabled);
	btnTarvo->SetActive(isEnabled);
	playerInfo->SetButtonActive(isEnabled);
	if(Dashboard *dashboard = Dashboard::Instance())
		dashboard->SetActive(isEnabled);
}

void MapMenu::UpdateLevelModeButtons()
{
	const DataManager &data = *DataManager::Instance();
	const UserData &user = data.userData();
	// Makes the tab if there is none, brings its lock up to date and then its badge. The badge
	// needs an unlocked tab that is not on the screen and levels that were not seen: 40 seen of 45
	// shows it, 45 of 45 does not.
	const auto update = [&](const std::string &set, LevelMode mode, bool isUnlocked) {
		LevelModeButton *tab = levelModeButtonCtrl->GetButton(set, mode);
		if(!tab)
			tab = &levelModeButtonCtrl->AddButton(set, mode);
		if(tab->isUnlocked() != isUnlocked)
			tab->Unlocked(isUnlocked);
		const bool isShown = set == map->levelSetName() && mode == map->levelMode();
		tab->SetNewBadgeVisible(
			tab->isUnlocked() && !isShown && user.LastSeenLevelCount(set, mode) < data.GetTotalLevelCount(set));
		return tab;
	};
	update(mainLevelSetName, LevelMode::Casual, true);
	// While the tutorial is due the tab stays locked, so that LeadToNinjaMode can open it before
	// the player's eyes.
	update(mainLevelSetName, LevelMode::Ninja,
		!isNinjaModeTutorialDue && data.IsLevelModeAvailable(mainLevelSetName, LevelMode::Ninja));
	for(const auto &event : data.specialEvents())
		if(event->IsActive())
			update(event->GetEventName(), LevelMode::Casual,
				user.IsLevelSetUnlocked(event->GetEventName(), LevelMode::Casual))
				->SetEndTime(event->GetEndTime());
	for(LevelModeButton *tab : levelModeButtonCtrl->buttons())
		if(const SpecialEventData *event = data.GetSpecialEvent(tab->levelSetName());
			tab->levelSetName() != mainLevelSetName && !(event && event->IsActive()))
			levelModeButtonCtrl->RemoveButton(*tab);
	levelModeButtonCtrl->SetButtonSelected(map->levelSetName(), map->levelMode());
}

void MapMenu::UpdateDailyChallengeButton()
{
	btnDailyChallenge->Owner().SetActive(btnDailyChallenge->UpdateButtonStatus(map->levelMode()) != DCStatus::Error);
}

void MapMenu::UpdateStars()
{
	playerInfo->SetCurrentStarCount(DataManager::Instance()->GetLevelStarCount(map->levelSetName(), map->levelMode()));
}

void MapMenu::UpdateSpecialOfferButton()
{
	StoreOfferManager &offers = DataManager::Instance()->storeOfferManager();
	const std::optional<SpecialOfferData> offer = offers.GetActiveSpecialOffer(true);
	if(!offer)
		return btnSpecialOffer->Hide();
	// With a height of 20, no margin and a scale of 1, the offer stands at -10 + 2.25 = -7.75.
	const float edge = Device::screenMargin().bottom - Device::orthoScreenHeight() / 2.f;
	btnSpecialOffer->Show(
		{btnDailyChallenge->Owner().Position().x, edge + OFFER_HEIGHT * btnSpecialOffer->Owner().Scale().y});
	// The callback marks the offer as expired and looks again, which shows the next active offer
	// or hides the button. The id is copied, because offer ends with this method.
	btnSpecialOffer->Init(*offer, [this, &offers, id = offer->id] {
		offers.SpecialOfferExpired(id, true);
		UpdateSpecialOfferButton();
	});
}

void MapMenu::UpdateInviteButton()
{
	const GSManager &backEnd = *GSManager::Instance();
	btnInvite->Owner().SetActive(backEnd.IsFacebookLoggedIn() || backEnd.IsFacebookLoginPossible());
	inviteBadge->SetActive(DataManager::Instance()->rewardManager().FacebookFriendRewardUnlockedButNotCollected());
}

void MapMenu::UpdateTarvoButton()
{
	const bool isKnown = !DataManager::Instance()->basicSettings()->tarvoAddress.empty();
	btnTarvo->Owner().SetActive(isKnown && map->levelSetName() == mainLevelSetName);
	// Placed even while hidden, from the daily challenge button's position and scale, so Layout
	// calls this after it has set both.
	const vec3 above = btnDailyChallenge->Owner().Position();
	Place(btnTarvo->Owner(), above.x, above.y - TARVO_DISTANCE * btnDailyChallenge->Owner().Scale().y);
}

void MapMenu::TarvoButtonPressed()
{
	Application::OpenAddress(DataManager::Instance()->basicSettings()->tarvoAddress);
	UpdateTarvoButton();
}

void MapMenu::ShowSocialPopup(Popup *(*create)(), const std::string &reason)
{
	const bool isLoggedIn = GSManager::Instance()->IsFacebookLoggedIn();
	(isLoggedIn ? create() : PopupManager::CreateFacebookConnect(reason))->Show(true, true);
}

void MapMenu::On_ButtonUp(Button *button)
{
	const std::string &name = button->buttonName();
	if(const auto *tab = button->Owner().GetAbove<LevelModeButton>())
		OnLevelModeButtonUp(*tab);
	else if(name == "Home")
		ShowHomeMenu();
	else if(name == "Settings")
		PopupManager::CreateSettings("Map")->Show(true, true);
	else if(name == "DailyChallenge")
		DailyChallengeButtonPressed();
	else if(name == "FriendInvite")
		ShowSocialPopup(PopupManager::CreateFriendInvite, name);
	else if(name == "Messages")
		ShowSocialPopup(PopupManager::CreateMessages, name);
	else if(name == "Tarvo")
		TarvoButtonPressed();
	else if(name == "OfferPack")
		ShowSpecialOfferPopup(btnSpecialOffer->offerId());
	else
		button->ReportUnknown();
}

void MapMenu::ShowRequirements(const std::string &levelSetName)
{
	PopupManager::CreateLevelModeRequiretments(levelSetName)->Show(true, true);
	AnalyticsManager::LogEvent("UI:Map:LevelMode:NinjaRequirementPopup");
}

void MapMenu::OnLevelModeButtonUp(const LevelModeButton &tab)
{
	// Copied, because ShowMap removes this tab if its event has ended, and the name is still
	// needed for the log.
	const std::string set = tab.levelSetName();
	const LevelMode mode = tab.levelMode();
	if(set == map->levelSetName() && mode == map->levelMode())
		return;
	if(!tab.isUnlocked()) {
		ShowRequirements(set);
		return;
	}
	if(ninjaModeTutorial)
		StopNinjaModeTutorial();
	ShowMap(set, mode, 0, false, false);
	AnalyticsManager::LogEvent("UI:Map:" + set + ":LevelMode:" + std::string(NameOf(mode)));
}

// NotReady gets one second chance: the first press waits .2 seconds and calls this again with
// isPatient false, and if the challenge is still not ready it falls through to the error popup.
// Completed does nothing.
void MapMenu::DailyChallengeButtonPressed(bool isPatient)
{
	DailyChallengeManager &manager = DataManager::Instance()->dailyChallengeManager();
	const LevelMode mode = map->levelMode();
	switch(manager.GetStatus(mode)) {
	case DCStatus::NotReady:
		// After midnight, the new challenge takes a moment to come.
		if(isPatient) {
			Sequence(this).Wait(.2f).Then([this] { DailyChallengeButtonPressed(false); });
			break;
		}
		[[fallthrough]];
	case DCStatus::Error:
		PopupManager::CreateError()->Show(true, true);
		break;
	case DCStatus::Active:
		PopupManager::CreateDailyChallengePopup(mode)->Show(true, true);
		break;
	case DCStatus::Completed:
		break;
	case DCStatus::Locked:
		ShowRequirements(DailyChallenge::generalSetName);
		break;
	case DCStatus::WaitingForNewLevels:
		PopupManager::CreateLevelModeWaitPopup(DailyChallenge::generalSetName, manager.currentDCExpireTimeInSeconds())
			->Show(true, true);
		break;
	}
}

// Asks the parents from the nearest upward and stops at the first that answers; if none does,
// nothing more happens.
void MapMenu::ShowHomeMenu()
{
	AnalyticsManager::LogEvent("UI:Map:Home");
	for(Object *above = Owner().Parent(); above; above = above->Parent())
		if(above->Send("ShowMainMenu"))
			return;
}

void MapMenu::OnUserChanged(const std::string &, UserData *)
{
	// Comes before ShowMap, because it also tells the daily challenge button that it is about to
	// unlock, and ShowMap refreshes that button.
	isAnyLevelSetToUnlock = IsThereAnyLevelSetUnlocked();
	const UserData &user = DataManager::Instance()->userData();
	ShowMap(user.currentLevelSetName(), user.currentLevelMode(), 0, false, false);
	// There is no greeting on this way, so what the new user's stars have opened is shown here,
	// and the flag is cleared to keep it from being told twice.
	if(std::exchange(isAnyLevelSetToUnlock, false))
		CheckUnlockedLevelSets(1.f);
}
