/*
 * Keeps the player's picture and message badge up to date by listening to events. Changes of user
 * or Facebook state lead to UpdatePlayer, and changes of messages to UpdateBadge. Both read the
 * managers afresh, so they can run at any time and in any order. The star count alone is handed in
 * from outside.
 */
#include "map/MapPlayerInfo.h"

#include <algorithm>

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "online/GSManager.h"
#include "services/GSEventManager.h"
#include "services/SocialManager.h"

constexpr int PICTURE_SIZE = 113; // in pixels

void MapPlayerInfo::Describe(Description<MapPlayerInfo> &d)
{
	d.Field("avatarButton", &MapPlayerInfo::avatarButton);
	d.Field("playerAvatar", &MapPlayerInfo::playerAvatar);
	d.Field("playerBadge", &MapPlayerInfo::playerBadge);
	d.Field("starLabel", &MapPlayerInfo::starLabel);
}

void MapPlayerInfo::Enabled()
{
	Listen(GSEventManager::OnMessagesUpdated, &MapPlayerInfo::UpdateBadge);
	Listen(GSEventManager::OnMessageStatusUpdated, &MapPlayerInfo::UpdateBadge);
	// The new state that comes with these events is dropped, since UpdatePlayer asks for it
	// itself.
	Listen(GSEventManager::OnFacebookAuthChange, [this](bool) { UpdatePlayer(); });
	Listen(GSEventManager::OnFacebookLoginPossibleChanged, [this](bool) { UpdatePlayer(); });
	Listen(EventManager::OnUserChanged, [this](const std::string &, UserData *) { UpdatePlayer(); });
}

void MapPlayerInfo::FirstFrame()
{
	// The events tell only of changes, so the first state has to be fetched here.
	UpdatePlayer();
	UpdateBadge();
}

void MapPlayerInfo::UpdatePlayer()
{
	const GSManager &backEnd = *GSManager::Instance();
	// The button stays usable for a player who is logged in, even if a new login isn't possible at
	// the moment.
	avatarButton->isDisabled = !backEnd.IsFacebookLoggedIn() && !backEnd.IsFacebookLoginPossible();
	playerAvatar->Init(DataManager::Instance()->userData().facebookId(), PICTURE_SIZE, PICTURE_SIZE);
}

void MapPlayerInfo::UpdateBadge()
{
	const auto waiting =
		std::ranges::count_if(SocialManager::Instance().messages(), [](const VWMessages::Message &message) {
			// A message stops counting as soon as its processing starts, not only when it is
			// completed.
			return !message.messageStartedProcessing && !message.messageCompletedProcessing;
		});
	playerBadge->Owner().SetActive(waiting > 0);
	playerBadge->Init(std::to_string(waiting));
}

void MapPlayerInfo::SetCurrentStarCount(int count)
{
	starLabel->SetText(std::to_string(count));
}
