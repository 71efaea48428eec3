#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "engine/base/Event.h"

class Bonus;
class InGameItem;
class MoveableObject;
class Popup;
class Timer;
class TutorialAction;
class UserData;
class UserLevelDifficultyData;

// The hub for everything that parts of the game tell each other without knowing each other. To listen, keep what
// Subscribe returns for as long as it matters:
//     subscription = EventManager::OnStageStart.Subscribe([this](auto &set, auto mode, int level, int stage) {...});
// To tell, call the event's raise operation:
//     EventManager::StageStart("Main", LevelMode::Ninja, 12, 0);
// Objects are passed for the length of the call only.
namespace EventManager {

// clang-format off

// What the handlers of an event are told.
using SimpleAction = Event<>;
using LevelAction = Event<const std::string &, LevelMode, int>; // levelSetName, levelMode, level
using LevelQuitAction = Event<const std::string &, LevelMode, int, const std::string &>; // levelSetName, levelMode, level, reason
using StageAction = Event<const std::string &, LevelMode, int, int>; // levelSetName, levelMode, level, stage (from 0)
using NewLevelUnlockAction = Event<const std::string &, LevelMode, int>; // levelSetName, levelMode, level
using ShapeSliceAction = Event<float>; // slicePercentage
using BonusAction = Event<Bonus *>;
using BoosterAction = Event<BoosterType>;
using ShieldAction = Event<int>; // count
using DragonBreathBoosterAction = Event<Direction, float>; // windDirection, seconds for which fires stay out
using ObjectVisibleAction = Event<MoveableObject *, bool>; // obj, visible
using ObjectFireStatusAction = Event<MoveableObject *, bool>; // obj, fireStatus
using InGameItemAction = Event<InGameItem *>;
using VGoodsChangeAction = Event<const std::vector<std::string> &>; // vGoods
using PopupAction = Event<Popup *>;
using FadeToBlackAction = Event<float, float, float>; // amount, time, delay
using FadeToWhiteAction = Event<float, float>; // time, delay
using AudioAction = Event<bool>; // enabled
using TutorialEventAction = Event<const std::string &>; // tutorialName
using TutorialActionAction = Event<TutorialAction *>;
using EnergyReceivedAction = Event<int>; // count
using RoadblockAction = Event<LevelMode, const std::string &>; // levelMode, roadblockId
using UserChangeAction = Event<const std::string &, UserData *>; // playerId, userData
using UserDataAction = Event<UserData *>;
using LevelDataAction = Event<const std::string &, LevelMode, UserData *>; // levelSetName, levelMode, userData
using TimerStatusAction = Event<Timer *, bool>; // timer, running
using TimerIsUpAction = Event<Timer *>;
using AppVersionAction = Event<>;
using GameDataAction = Event<>;
using UserLevelDifficultyDataAction = Event<UserLevelDifficultyData *>;
using QualitySettingsAction = Event<QualityLevelSettings>;
using SceneAction = Event<const std::string &>; // sceneName
using SpecialEventAssetAction = Event<const std::string &>; // eventName
using DailyChallengeAction = Event<int, LevelMode>; // id, levelMode
using VGoodPurchaseAction = Event<const std::string &, int, CoinType>; // name, count, coinType
using VGoodUseAction = Event<const std::string &, int>; // name, count
using AndroidButtonAction = Event<>;

// EVENT(event, what its handlers are told, its raise operation)
#define EVENT(Name, Action, RaiseName) \
	inline constinit Action Name; \
	template<class... Args> \
	void RaiseName(const Args &...args) \
	{ \
		Name.Raise(args...); \
	}

// Levels and stages
EVENT(OnLevelWillStart, LevelAction, LevelWillStart) // before the level's scene loads
EVENT(OnGameReady, SimpleAction, GameReady) // the scene is set up
EVENT(OnLevelStart, LevelAction, LevelStart) // the first stage begins play, once per level
EVENT(OnStageReady, StageAction, StageReady) // set up, not yet playing
EVENT(OnStageStart, StageAction, StageStart) // each time a stage begins play
EVENT(OnStageCompleted, StageAction, StageCompleted)
EVENT(OnStageFailed, StageAction, StageFailed)
EVENT(OnLevelCompleted, LevelAction, LevelComplete) // the result is recorded
EVENT(OnLevelFailed, LevelAction, LevelFailed)
EVENT(OnLevelRestarted, LevelAction, LevelRestarted)
EVENT(OnLevelQuit, LevelQuitAction, LevelQuit) // leaving for the map; the reason is the name of the map's show reason
EVENT(OnGameReset, SimpleAction, GameReset) // everything of the running stage goes
EVENT(OnGameLateReset, SimpleAction, GameLateReset) // the level has rebuilt itself
EVENT(OnGamePause, SimpleAction, GamePaused)
EVENT(OnGameResume, SimpleAction, GameResumed)
EVENT(OnNewLevelUnlocked, NewLevelUnlockAction, NewLevelUnlocked)

// Slicing and the board
EVENT(OnShapeSliced, ShapeSliceAction, ShapeSliced) // a slash cut something off; before the stage's end is tested
EVENT(OnPlayerCollided, SimpleAction, PlayerCollided) // the player took damage
EVENT(OnExplodableStarCountChanged, SimpleAction, ExplodableStarCountChanged)
EVENT(OnSliceableIronObjectCountChanged, SimpleAction, SliceableIronObjectCountChanged)
EVENT(OnRemoveableIronObjectCountChanged, SimpleAction, RemoveableIronObjectCountChanged)
EVENT(OnObjectActionVisibilityChanged, ObjectVisibleAction, ObjectActionVisibilityChanged)
EVENT(OnObjectActionFireStatusChanged, ObjectFireStatusAction, ObjectActionFireStatusChanged)
EVENT(OnFadeToBlack, FadeToBlackAction, FadeToBlack)
EVENT(OnFadeToWhite, FadeToWhiteAction, FadeToWhite)

// Bonuses, boosters, power-ups and bosses
EVENT(OnBonusThrowed, BonusAction, BonusThrowed)
EVENT(OnBonusUsed, BonusAction, BonusUsed) // the player caught it
EVENT(OnBoosterUsed, BoosterAction, BoosterUsed)
EVENT(OnShieldCountChanged, ShieldAction, ShieldCountChanged) // the new number of shields
EVENT(OnDragonBreathPowerUpUsed, DragonBreathBoosterAction, DragonBreathPowerUpUsed)
EVENT(OnBossSmokeStart, SimpleAction, BossSmokeStart)
EVENT(OnBossSmokeEnd, SimpleAction, BossSmokeEnd)
EVENT(OnPowerComboStart, SimpleAction, PowerComboStart)
EVENT(OnPowerComboEnd, SimpleAction, PowerComboEnd)

// Coins, items and goods
EVENT(OnHardCoinCountChanged, SimpleAction, HardCoinCountChanged)
EVENT(OnSoftCoinCountChanged, SimpleAction, SoftCoinCountChanged)
EVENT(OnInGameItemChanged, InGameItemAction, InGameItemChanged)
EVENT(OnVGoodsChanged, VGoodsChangeAction, VGoodsChanged) // goods that are no in-game items
EVENT(OnVGoodPurchased, VGoodPurchaseAction, VGoodPurchased)
EVENT(OnVGoodUsed, VGoodUseAction, VGoodUsed)
EVENT(OnEnergyReceivedFromFriend, EnergyReceivedAction, EnergyReceivedFromFriend)

// Timers
EVENT(OnTimerStatusChanged, TimerStatusAction, TimerStatusChanged)
EVENT(OnTimerIsUp, TimerIsUpAction, TimerIsUp)

// Popups
EVENT(OnPopupLayerVisible, SimpleAction, PopupLayerVisible) // the first popup comes; before OnPopupVisible
EVENT(OnPopupVisible, PopupAction, PopupVisible) // starts to enter the screen
EVENT(OnPopupInvisible, PopupAction, PopupInvisible) // has left the screen
EVENT(OnPopupLayerInvisible, SimpleAction, PopupLayerInvisible) // the last popup has left; before OnPopupInvisible

// Settings: sound, quality, language and window
EVENT(OnMusicStatusChanged, AudioAction, MusicStatusChanged)
EVENT(OnSoundStatusChanged, AudioAction, SoundStatusChanged)
EVENT(OnQualitySettingsChanged, QualitySettingsAction, QualitySettingsChanged)
EVENT(OnLanguageChanged, SimpleAction, LanguageChanged)
EVENT(OnScreenChanged, SimpleAction, ScreenChanged) // the window has another shape; Device knows it

// Tutorial
EVENT(OnTutorialStart, TutorialEventAction, TutorialStart)
EVENT(OnTutorialComplete, TutorialEventAction, TutorialComplete)
EVENT(OnTutorialActionReady, TutorialActionAction, TutorialActionReady)
EVENT(OnTutorialActionStart, TutorialActionAction, TutorialActionStart)
EVENT(OnTutorialActionEnd, TutorialActionAction, TutorialActionEnd)

// User and saved data
EVENT(OnUserChanged, UserChangeAction, UserChanged) // another player's saved game is in use
EVENT(OnUserDataChanged, UserDataAction, UserDataChanged) // the back end changed something, and it is saved
EVENT(OnUserDataSaved, SimpleAction, UserDataSaved)
EVENT(OnUserDataSaveFailed, SimpleAction, UserDataSaveFailed)
EVENT(OnUserLevelStatusChanged, LevelDataAction, UserLevelStatusChanged) // for each set and mode that the back end changed
EVENT(OnAnyOfUserLevelStatusChanged, SimpleAction, AnyOfUserLevelStatusChanged) // once after those
EVENT(OnUserRewardsChanged, SimpleAction, UserRewardsChanged)
EVENT(OnUserSegmentChanged, SimpleAction, UserSegmentChanged)
EVENT(OnFriendListForFriendRewardUpdated, SimpleAction, FriendListForFriendRewardUpdated)
EVENT(OnUserLevelDifficultyChanged, UserLevelDifficultyDataAction, UserLevelDifficultyChanged)
EVENT(OnRoadblockUnlocked, RoadblockAction, RoadblockUnlocked)
EVENT(OnRoadblockFriendPassReceived, RoadblockAction, RoadblockFriendPassReceived)

// Game data and the app version
EVENT(OnAppUpdateRequired, AppVersionAction, AppUpdateRequired)
EVENT(OnAppUpdateRecommended, AppVersionAction, AppUpdateRecommended)
EVENT(OnNewLevelDataReady, GameDataAction, NewLevelDataReady) // downloaded, not yet in use
EVENT(OnNewGameSettingsReady, GameDataAction, NewGameSettingsReady) // downloaded, not yet in use
EVENT(OnNewDailyChallengeDataReady, GameDataAction, NewDailyChallengeDataReady) // downloaded, not yet in use
EVENT(OnLevelDataChanged, GameDataAction, LevelDataChanged)
EVENT(OnGameSettingsChanged, GameDataAction, GameSettingsChanged)
EVENT(OnDailyChallengeDataChanged, GameDataAction, DailyChallengeDataChanged)

// Special events, offers, news and daily challenges
EVENT(OnSpecialEventsUserDataUpdated, SimpleAction, SpecialEventsUserDataUpdated)
EVENT(OnSpecialEventsChanged, SimpleAction, SpecialEventsChanged)
EVENT(OnSpecialEventAssetChanged, SpecialEventAssetAction, SpecialEventAssetChanged) // its downloaded assets are in place
EVENT(OnSpecialOffersChanged, SimpleAction, SpecialOffersChanged)
EVENT(OnNewsDataUpdated, SimpleAction, NewsDataUpdated)
EVENT(OnDailyChallengeChanged, SimpleAction, DailyChallengeChanged) // made, and again when the back end confirms it
EVENT(OnDailyChallengeCompleted, DailyChallengeAction, DailyChallengeCompleted)
EVENT(OnDailyChallengeUserDataChanged, SimpleAction, DailyChallengeUserDataChanged)

// Scenes and the device
EVENT(OnSceneChanged, SceneAction, SceneChanged) // before the scene loads
EVENT(OnPhysicalBackButtonPressed, AndroidButtonAction, PhysicalBackButtonPressed) // at most once per 0.75 s while held

// clang-format on
#undef EVENT

}
