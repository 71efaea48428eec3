#pragma once

#include <string>

#include "core/NameTable.h"
#include "engine/base/Event.h"
#include "services/SocialRecords.h"
#include "services/VWMessages.h"

// The hub for news of the back end. It works like EventManager. On this device only the events of the first group are
// ever raised: there are no friends, messages or leaderboards.
namespace GSEventManager {

// clang-format off

using AuthEvent = Event<bool>; // status
using ScreenLockEvent = Event<>;
using SessionDataUpdatedDelegate = Event<>;
using AssetURLs = NameTable<GSAssetURL>; // by the event's name
using EventURLsLoadedDelegate = Event<const AssetURLs &>;
using LeaderboardUpdatedDelegate = Event<const std::string &, int>; // levelSetId, levelNumber
using FriendsListUpdatedDelegate = Event<>;
using MessagesUpdatedDelegate = Event<>;
using BasicFBInfoUpdatedDelegate = Event<const BasicFBData &>;
using MessageEvent = Event<const VWMessages::Message &>;
using MessageSendEvent = Event<>;

// EVENT(event, what its handlers are told, its raise operation)
#define EVENT(Name, Action, RaiseName) \
	inline constinit Action Name; \
	template<class... Args> \
	void RaiseName(const Args &...args) \
	{ \
		Name.Raise(args...); \
	}

EVENT(OnHandShakeCompleted, AuthEvent, HandShakeCompleted) // once, when the game has started
EVENT(OnScreenLock, ScreenLockEvent, ScreenLock) // the player has to wait
EVENT(OnScreenUnlock, ScreenLockEvent, ScreenUnlock)
EVENT(OnAdsChanged, SessionDataUpdatedDelegate, AdsChanged)
EVENT(OnStoreBadgesChanged, SessionDataUpdatedDelegate, StoreBadgesChanged)

EVENT(OnFacebookAuthChange, AuthEvent, FacebookAuthChange)
EVENT(OnFacebookLoginPossibleChanged, AuthEvent, FacebookLoginPossibleChanged)
EVENT(OnEventURLsLoaded, EventURLsLoadedDelegate, EventURLsLoaded)
EVENT(OnEventURLsLoadFailed, EventURLsLoadedDelegate, EventURLsLoadFailed)
EVENT(OnLeaderboardUpdated, LeaderboardUpdatedDelegate, LeaderboardUpdated)
EVENT(OnLeaderboardUpdateFailed, LeaderboardUpdatedDelegate, LeaderboardUpdateFailed)
EVENT(OnFriendsListUpdated, FriendsListUpdatedDelegate, FriendsListUpdated)
EVENT(OnMessagesUpdated, MessagesUpdatedDelegate, MessagesUpdated)
EVENT(OnMessageStatusUpdated, MessagesUpdatedDelegate, MessageStatusUpdated)
EVENT(OnBasicFBInfoUpdated, BasicFBInfoUpdatedDelegate, BasicFBInfoUpdated)
EVENT(OnFinishProcessingMessage, MessageEvent, FinishProcessingMessage)
EVENT(OnMessageSendSuccess, MessageSendEvent, MessageSendSuccess)
EVENT(OnMessageSendFail, MessageSendEvent, MessageSendFail)
EVENT(OnMessageSendCancel, MessageSendEvent, MessageSendCancel)
EVENT(OnNewsItemsChanged, SessionDataUpdatedDelegate, NewsItemsChanged)

// clang-format on
#undef EVENT

}
