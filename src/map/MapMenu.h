#pragma once

#include <functional>
#include <string>
#include <vector>

#include "map/DailyChallengeButton.h"
#include "map/LevelModeButtonController.h"
#include "map/Map.h"
#include "map/MapPlayerInfo.h"
#include "map/MapSpecialOfferButton.h"

class Popup;
class UserData;

// The map screen: the map with the buttons around it. It decides which map is on the screen, and greets the player with
// what has happened since the last time, one popup after the other.
//
// Its source is split by topic: MapMenu.cpp holds the screen and its buttons, MapMenuWelcome.cpp the greeting and what
// it unlocks.
class MapMenu : public Component {
public:
	static void Describe(Description<MapMenu> &d);

	// The player comes here, and why. levelToShow below 1 is the level to play next; allowPopupAtStart lets the map
	// open the popup of a new level by itself.
	void ShowMap(int levelToShow, bool allowPopupAtStart, ShowReason showReason);

	// Whether there are news that the player has not seen, and what makes the popup of the next one.
	std::function<bool()> hasNews;
	std::function<Popup *()> createNews;

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;

private:
	// The screen

	// On an arrival everything is shown anew; otherwise a map that is there already only changes its mode.
	void ShowMap(
		const std::string &levelSetName, LevelMode levelMode, int levelToShow, bool allowPopupAtStart, bool isArrival);
	// Put everything where it belongs on a screen of this shape.
	void Layout();
	void SlideIn();
	void UpdateInput();
	bool IsInputEnabled() const;
	void UpdateLevelModeButtons();
	void UpdateDailyChallengeButton();
	void UpdateStars();
	void UpdateSpecialOfferButton();
	// Friends can be invited where the device knows a social network.
	void UpdateInviteButton();
	// The way to our other game, on the main map, if the settings know one.
	void UpdateTarvoButton();
	void TarvoButtonPressed();
	// The popup, or the way to log in that comes before it.
	void ShowSocialPopup(Popup *(*create)(), const std::string &reason);

	void On_ButtonUp(Button *button);
	// What opens a tab or the daily challenge.
	void ShowRequirements(const std::string &levelSetName);
	void OnLevelModeButtonUp(const LevelModeButton &tab);
	void DailyChallengeButtonPressed(bool isPatient = true);
	void ShowHomeMenu();
	void OnUserChanged(const std::string &playerId, UserData *userData);

	// The greeting

	// The next thing to tell. False when there is nothing more. Each popup calls it again when it has left.
	bool WelcomePlayer();
	void DoWelcomeThings() { WelcomePlayer(); }
	// When the map has shown what is new there and the player looks at nothing else, and so many seconds later. onClose
	// is called when it has left.
	void ShowPopupLater(float delay, std::function<Popup *()> create, void (MapMenu::*onClose)() = nullptr);
	Routine WaitToShowPopup(float delay, std::function<Popup *()> create, void (MapMenu::*onClose)());
	// False when there are none.
	bool ShowNews(void (MapMenu::*onClose)() = nullptr);
	// Now and then, players with friends are asked to send them lives.
	bool CanShowWelcomeSocialPopup();
	// Tell the player of an offer that he has not seen. False when there is none, or when he looks at something else.
	bool ShowNewOffer(float delay);
	void ShowSpecialOfferPopup(const std::string &offerId);
	// The special events that the player's stars have just opened.
	std::vector<std::string> GetJustUnlockedSpecialEvents() const;
	bool IsThereAnyLevelSetUnlocked();
	void CheckUnlockedLevelSets(float actionDelay);

	// The player is led to the Ninja mode's tab, and can touch nothing else until he has pressed it.
	void StartNinjaModeTutorial();
	Routine LeadToNinjaMode();
	// On the tab.
	void PlaceNinjaModeTutorial();
	void StopNinjaModeTutorial();

	// Whoever made this answers "ShowMainMenu".
	Ref<Map> map;
	Ref<LevelModeButtonController> levelModeButtonCtrl;
	Ref<DailyChallengeButton> btnDailyChallenge;
	Ref<MapSpecialOfferButton> btnSpecialOffer;
	Ref<Button> btnSettings, btnHome, btnInvite, btnTarvo;
	// A reward for invited friends waits.
	Ref<Object> inviteBadge;
	Ref<MapPlayerInfo> playerInfo;

	vec2 screen{0.f}; // for which it is laid out
	bool isInputEnabled = true;
	int popupsToCome = 0;
	ShowReason mapShowReason = ShowReason::PlayerStartsGame;
	// News that arrive while the player is here are told by themselves, once, when nothing else wants his attention.
	bool canShowLateNews = false, areLateNewsWaiting = false, isAnyNewsShown = false;
	bool isAnyLevelSetToUnlock = false;
	bool isNinjaModeTutorialDue = false;
	Ref<Object> ninjaModeTutorial;
};
