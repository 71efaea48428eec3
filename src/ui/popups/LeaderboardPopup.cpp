/*
 * Lays out a level's scores side by side and offers the login to a player who is not connected.
 * Init stores the set's key and the level, then shows what SocialManager has at that time.
 * Leaderboard events carry the same two values, and those that match refill the list or close the
 * strip. Login events refresh both button and list.
 */
#include "ui/popups/LeaderboardPopup.h"

#include "core/Device.h"
#include "core/EventManager.h"
#include "engine/scene/Template.h"
#include "level/Level.h"
#include "online/GSManager.h"
#include "services/GSEventManager.h"
#include "services/SocialManager.h"

constexpr int LONGEST_NAME = 8;

void LeaderboardItem::Describe(Description<LeaderboardItem> &d)
{
	d.Base<FriendRow>();
	d.Field("labelNumber", &LeaderboardItem::labelNumber);
	d.Field("labelScore", &LeaderboardItem::labelScore);
}

void LeaderboardItem::Init(const ScoreEntry &entry)
{
	InitFriend(entry.facebookId, entry.displayName, LONGEST_NAME);
	labelNumber->SetText(entry.rank ? std::to_string(*entry.rank) : "");
	labelScore->SetText(std::to_string(entry.score));
}

void LeaderboardPopup::Describe(Description<LeaderboardPopup> &d)
{
	d.Field("btnFacebook", &LeaderboardPopup::btnFacebook);
	d.Field("scroller", &LeaderboardPopup::scroller);
	d.Field("scrollContent", &LeaderboardPopup::scrollContent);
	d.Field("loader", &LeaderboardPopup::loader);
	d.Method("On_ButtonUp", &LeaderboardPopup::On_ButtonUp);
}

void LeaderboardPopup::Enabled()
{
	// The event's value is not needed, as UpdateContent asks the back end for the present state.
	const auto update = [this](bool) { UpdateContent(); };
	Listen(EventManager::OnScreenChanged, [this] { Owner().SetScale(Device::contentScale()); });
	Listen(GSEventManager::OnFacebookAuthChange, update);
	Listen(GSEventManager::OnFacebookLoginPossibleChanged, update);
	Listen(GSEventManager::OnLeaderboardUpdated, &LeaderboardPopup::OnLeaderboardUpdated);
	Listen(GSEventManager::OnLeaderboardUpdateFailed, &LeaderboardPopup::OnLeaderboardUpdateFailed);
}

void LeaderboardPopup::Init(const std::string &levelSetName, LevelMode levelMode, int aLevel)
{
	// Key and level must be set before UpdateContent: FillList looks the scores up by them, and
	// the event handlers compare with them.
	levelSetId = Level::GetLevelSetId(levelSetName, levelMode);
	level = aLevel;
	Owner().SetScale(Device::contentScale());
	btnFacebook->SetAsConnectButton();
	UpdateContent();
}

void LeaderboardPopup::UpdateContent()
{
	const GSManager &backEnd = *GSManager::Instance();
	btnFacebook->Owner().SetActive(!backEnd.IsFacebookLoggedIn() && backEnd.IsFacebookLoginPossible());
	// The result is ignored, because the scores may still be on their way. Only an update that
	// brings none closes the strip.
	FillList();
}

bool LeaderboardPopup::FillList()
{
	constexpr float SPACE = .15f, MARGIN = .25f;
	// The old items go before the scores are checked, so a missing or empty leaderboard leaves no
	// outdated ones behind.
	for(const Ref<LeaderboardItem> &item : std::exchange(items, {}))
		item->Owner().Destroy();
	const LevelLeaderboard *leaderboard = SocialManager::Instance().LevelLeaderBoardForKeyAndLevel(levelSetId, level);
	if(!leaderboard || leaderboard->scores.empty())
		return false;
	float x = MARGIN;
	for(const ScoreEntry &entry : leaderboard->scores) {
		items.push_back(Template::Instantiate("Leaderboard Item", scrollContent.Get())->Get<LeaderboardItem>());
		LeaderboardItem &item = *items.back();
		item.Init(entry);
		item.Owner().SetPosition({x + item.size / 2.f, 0.f, 0.f});
		x += item.size + SPACE;
	}
	// x stands one SPACE behind the last item, which is taken back. Two items of size 1 have their
	// centres at .75 and 1.9, and x ends at 2.55, so the content is 2.55 - .15 + .25 = 2.65 wide.
	scroller->SetContentSize(x - SPACE + MARGIN);
	return true;
}

void LeaderboardPopup::OnLeaderboardUpdated(const std::string &changedSetId, int levelNumber)
{
	// News of another level or mode must not hide the loader or close this strip.
	if(changedSetId != levelSetId || levelNumber != level)
		return;
	HideLoader(false);
	if(!FillList())
		Close(true, true, .5f);
}

void LeaderboardPopup::OnLeaderboardUpdateFailed(const std::string &failedSetId, int levelNumber)
{
	if(failedSetId != levelSetId || levelNumber != level)
		return;
	HideLoader(true);
	Close(true, true, .5f);
}

void LeaderboardPopup::On_ButtonUp(Button *)
{
	// Nothing is refreshed here. The outcome comes back as a login event, and UpdateContent then
	// decides about the button.
	GSManager::Instance()->UserPressedFacebookLogInButton();
}
