/*
 * Shows the map of one level set as a scrolling strip of land pieces with points, roadblocks,
 * chests, gifts and friends on it. BuildLand works out only places and sizes; objects are made
 * when their piece comes near the view and go with it, so a site can be without an item at any
 * time. Events merely mark the map as outdated, and Update refreshes it once the player is free.
 * Places are measured upward from the bottom of the land, the scroll position downward from its
 * top.
 */
#include "map/Map.h"

#include "core/Config.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/rewards/RewardManager.h"
#include "engine/render/Camera.h"
#include "engine/render/PrepareDrawing.h"
#include "engine/scene/Template.h"
#include "level/Level.h"
#include "level/Roadblock.h"
#include "map/MapPiece.h"
#include "online/AdManager.h"
#include "online/GSManager.h"
#include "services/GSEventManager.h"
#include "services/SocialManager.h"
#include "ui/EventPicture.h"
#include "ui/PlayerAvatar.h"
#include "ui/PopupController.h"

namespace {

// How much land lies behind the last level, and how far beyond the view it is made.
constexpr float LAND_BEHIND = 3.9f, MARGIN = 4.f;
constexpr float END_SPEED = 2.f;
constexpr int MOST_FRIENDS = 3; // beside a level
// How far the land camera's ramp goes in full darkness.
constexpr float NIGHT = .93f;
// So far the clouds between two worlds hide the land on both sides.
constexpr float BORDER_REACH = .85f;
constexpr Color MOONLIGHT(.72f, .82f, .95f, 1.f);

constexpr float pieceHeight = MapRoute::pieceHeight, pieceWidth = MapRoute::pieceWidth;
// For levels whose world has no land.
constexpr const char *FIRST_WORLD = "Bamboo";

// Through the worlds that the set's levels are played in.
MapRoute RouteOf(const DataManager &data, const std::string &levelSetName)
{
	std::vector<std::string> worlds;
	for(int level = 1; level <= data.GetTotalLevelCount(levelSetName); ++level) {
		const auto world = data.GetSetSettings(data.GetLevelData(levelSetName, level)->setId);
		const bool hasLand = world && Template::Exists("Land " + world->backgroundName + " 1");
		// One entry for each level, in order, even where the level's world has no land.
		worlds.push_back(hasLand ? world->backgroundName : FIRST_WORLD);
	}
	return {worlds, !data.GetRoadblockData(levelSetName).empty()};
}

int PieceOf(vec2 place)
{
	// Rounds toward zero, so a place must not be negative: half a piece below the bottom would
	// still count as piece 0.
	return int(place.y / pieceHeight);
}

void DarkenLand(float amount)
{
	if(Camera *camera = Camera::Find("LandCamera"))
		camera->rampAmount = NIGHT * amount;
}

}

void Map::Describe(Description<Map> &d)
{
	d.Optional("scroller", &Map::scroller);
	d.Field("content", &Map::content);
	d.Method("On_ButtonUp", &Map::On_ButtonUp);
}

// Uses none of the map's fields and takes set and mode from the user's data, so that the pictures
// can be prepared before a map is set.
World::Preparation Map::Prepare()
{
	const DataManager &data = *DataManager::Instance();
	const UserData &user = data.userData();
	// An event may have ended meanwhile.
	const std::string set =
		data.HasLevelSet(user.currentLevelSetName()) ? user.currentLevelSetName() : Level::mainLevelSetName;
	const MapRoute route = RouteOf(data, set);
	const float place = route.LevelPlace(data.GetCurrentLevel(set, user.currentLevelMode())).y;
	// A template's texts need not be names of pictures, so only those that name a sprite are
	// loaded.
	std::vector<std::shared_ptr<const Texture>> pictures;
	// The piece with the current level and its neighbours below and above. Near the bottom the
	// height is held at 0, as there is no piece below the first.
	for(const float height : {place, std::max(place - pieceHeight, 0.f), place + pieceHeight})
		for(const std::string &text : Template::Texts(route.Land(PieceOf({0.f, height}))))
			if(Sprite::Exists(text))
				pictures.push_back(Sprite::Load(text)->texture);
	return PreparePictures(std::move(pictures));
}

void Map::Created()
{
	if(!scroller)
		scroller = Owner().Get<Scroller>();
}

void Map::Enabled()
{
	// Only a mark: however many events come in, Update answers them with one refresh, and not
	// while a popup is open.
	const auto isOld = [this] { isOutdated = true; };
	Listen(EventManager::OnUserChanged, [isOld](const std::string &, UserData *) { isOld(); });
	Listen(EventManager::OnUserLevelStatusChanged, [isOld](const std::string &, LevelMode, UserData *) { isOld(); });
	Listen(EventManager::OnLevelDataChanged, isOld);
	Listen(EventManager::OnRoadblockUnlocked, &Map::OnRoadblockUnlocked);
	Listen(GSEventManager::OnFriendsListUpdated, &Map::UpdateFriends);
}

void Map::Disabled()
{
	StopRoutines();
	// Stopped before the land is made bright, or the sequence would darken it again. The camera is
	// found by name and would otherwise keep the night after the map is disabled.
	darkening.Stop();
	DarkenLand(0.f);
}

void Map::SetMap(const std::string &levelSetName, LevelMode levelMode, int levelToShow, bool allowPopupAtStart)
{
	_levelSetName = levelSetName;
	_levelMode = levelMode;
	// Needs the set and mode from above, since the pieces in view are filled right away.
	BuildLand();
	SetDarkness(levelMode == LevelMode::Ninja, false);
	Start(levelToShow, allowPopupAtStart, false, 0.f);
}

void Map::ChangeLevelMode(LevelMode mode)
{
	if(mode == _levelMode)
		return;
	_levelMode = mode;
	// The land is the same in both modes, so it is not built again and only its light changes.
	SetDarkness(mode == LevelMode::Ninja, true);
	Start(0, false, true, .5f);
}

void Map::BuildLand()
{
	const DataManager &data = *DataManager::Instance();
	const RewardManager &rewards = data.rewardManager();
	// The items hang below the pieces and go with them.
	for(const Ref<Object> &piece : pieces)
		if(piece)
			piece->Destroy();
	points.clear();
	roadblocks.clear();
	chests.clear();
	ownLand.clear();
	// Counts up from 1 to the first picture that is missing: with pictures 1, 2 and 4 the land has
	// two pieces.
	while(auto picture = LoadEventPicture(_levelSetName, "map_piece_" + std::to_string(ownLand.size() + 1), pieceWidth))
		ownLand.push_back(std::move(picture));
	route = ownLand.empty() ? MapRoute() : MapRoute(data.GetSpecialEvent(_levelSetName)->GetMapPoints());
	// Reached without pictures of its own as well as with map points that hold no level. Either
	// way the set gets the common land of its worlds.
	if(route.levelCount() == 0) {
		ownLand.clear();
		route = RouteOf(data, _levelSetName);
	}
	levelCount = data.GetTotalLevelCount(_levelSetName);
	// Levels for which the route has no place get no point. As none is left out in between, level
	// n is at index n - 1, which FindMapPoint relies on.
	for(int level = 1; level <= std::min(levelCount, route.levelCount()); ++level) {
		points.push_back({route.LevelPlace(level), level});
		// A reward in either mode is enough for a site, as the sites serve both modes; UpdateItem
		// hides the chest in a mode without one.
		if(rewards.FindRawLevelRewardData(ChestId(LevelMode::Casual, level)) ||
			rewards.FindRawLevelRewardData(ChestId(LevelMode::Ninja, level)))
			chests.push_back({route.ChestPlace(level), level});
	}
	for(const auto &[level, place] : route.roadblocks())
		roadblocks.push_back({place, level, std::string(Roadblock::GetRoadblockId(level))});
	const float lastPlace = points.empty() ? 0.f : points.back().place.y;
	// Pictures of the event's own set the height by their number. Common land ends a little behind
	// the last level, but is at least one piece high.
	height = ownLand.empty() ? std::max(lastPlace + LAND_BEHIND, pieceHeight) : float(ownLand.size()) * pieceHeight;
	// Common land goes on beyond the top by the margin. If that place is at 2.3 pieces, PieceOf
	// gives 2 and three slots are made.
	pieces.assign(ownLand.empty() ? PieceOf({0.f, height + MARGIN}) + 1 : ownLand.size(), {});
	// Matches no real screen, so FitScreen does its work even though the size has not changed.
	screen = vec2(0.f);
	FitScreen();
}

std::string Map::ChestId(LevelMode mode, int level) const
{
	return MapPlan::ChestId(*DataManager::Instance(), _levelSetName, mode, level);
}

void Map::FitScreen()
{
	const vec2 size(Device::orthoScreenWidth(), Device::orthoScreenHeight());
	if(size == screen)
		return;
	screen = size;
	// A single piece fills the screen.
	float scale = std::max({size.x / pieceWidth, pieces.size() < 2 ? size.y / pieceHeight : 1.f, 1.f});
	// Where the land need not be stretched to cover the screen, the general content scale applies.
	if(scale == 1.f)
		scale = Device::contentScaleMax();
	Owner().SetScale({scale, scale, 1.f});
	// The box is scaled along with its owner, so the scale is taken out first: a screen 6 wide at
	// a scale of 1.5 needs a box of 4.
	Owner().Get<ClipBox>()->size = size / scale;
	scroller->SetContentSize(height);
	// Makes ShowPiecesInView look again even if the scroll position is the same as before.
	shownScroll = -1.f;
	ShowPiecesInView();
}

void Map::ShowPiecesInView()
{
	const float scroll = scroller->scrollPos();
	if(scroll == shownScroll)
		return;
	shownScroll = scroll;
	// Turns the scroll position into a height on the land. With a height of 30, a scroll of 10 and
	// a mask 10 high, the middle is 20 and the reach 9, so pieces that touch 11 to 29 are kept.
	const float middle = height - scroll, reach = scroller->maskSize().y / 2.f + MARGIN;
	for(int i = 0; i < int(pieces.size()); ++i) {
		const bool isNear = middle + reach > i * pieceHeight && middle - reach < (i + 1) * pieceHeight;
		// Its items go too; MakeItems finds their sites empty and makes them anew when the piece
		// comes back.
		if(!isNear && pieces[i])
			pieces[i]->Destroy();
		if(!isNear || pieces[i])
			continue;
		pieces[i] = Object::Create("Piece " + std::to_string(i + 1), content.Get());
		// The content's origin is the top of the land, so the first piece lies a whole height
		// below it.
		pieces[i]->SetPosition({0.f, i * pieceHeight - height, 0.f});
		FillPiece(*pieces[i], i);
	}
	ShowEnd();
}

void Map::FillPiece(Object &piece, int number)
{
	if(!ownLand.empty()) {
		Template::Instantiate("Event Land", &piece)->Get<SpriteRenderer>()->SetSprite(ownLand[number]);
	} else {
		MapPiece &land = *Template::Instantiate(route.Land(number), &piece)->Get<MapPiece>();
		// The clouds lie at the lower edge of a border piece and reach into both lands. So this
		// piece loses the lamps at its bottom, and a piece just below a border those at its top.
		if(route.IsBorder(number)) {
			Template::Instantiate("World Border", &piece);
			land.RemoveLamps(0.f, BORDER_REACH);
		}
		if(route.IsBorder(number + 1))
			land.RemoveLamps(pieceHeight - BORDER_REACH, pieceHeight);
		// A piece that scrolls into view has to match the others at once, so its light does not
		// fade in.
		land.SetDarknessMode(_levelMode == LevelMode::Ninja, false);
	}
	MakeItems(points, "Map Point", piece, number);
	MakeItems(roadblocks, "Map Roadblock", piece, number);
	MakeItems(chests, "Map Chest", piece, number);
	MakeItems(gifts, "Map Gift", piece, number);
	ShowFriends(piece, number);
}

template<class Item>
void Map::MakeItems(std::vector<Site<Item>> &sites, const char *templateName, Object &piece, int number)
{
	// Sites that already have an item are passed over, so this can be called again for a piece
	// that is filled, as FindGifts does.
	for(Site<Item> &site : sites)
		if(PieceOf(site.place) == number && !site.item) {
			Object *object = Template::Instantiate(templateName, &piece);
			// What stands farther down is nearer to the viewer.
			const vec2 place = site.place - vec2(0.f, number * pieceHeight);
			object->SetPosition({place, object->Position().z + place.y * .05f});
			site.item = object->Get<Item>();
			// Changes of light and input reach only the items that exist at the time, so a new one
			// has to be given both here.
			site.item->SetColor(Light());
			site.item->SetActive(isInputEnabled);
			UpdateItem(site);
		}
}

void Map::ShowEnd()
{
	const float distance = scroller->scrollPos() - scroller->maskSize().y / 2.f;
	// More than a piece away from the end, the cloud is not needed and goes until the player
	// scrolls back.
	if(distance > pieceHeight) {
		if(end)
			end->Destroy();
		return;
	}
	if(!end)
		end = Template::Instantiate("Map End Cloud", &Owner());
	const vec3 at = end->Position();
	// The cloud moves twice as fast as the land. With a mask 10 high and a scroll of 8 the land
	// ends at 8, 3 above the view's edge, and the cloud stands at 11; at the very end both meet
	// the edge at 5.
	end->SetPosition({at.x, scroller->maskSize().y / 2.f + distance * END_SPEED, at.z});
}

MapPoint *Map::FindMapPoint(int level) const
{
	// None for a number out of range, and also for a level whose piece is not there at the moment.
	return level >= 1 && level <= int(points.size()) ? points[level - 1].item.Get() : nullptr;
}

void Map::UpdateMap()
{
	// Picks the UpdateItem that fits each kind of site. Sites without an item are left out, as
	// they are updated when it is made.
	const auto update = [this](auto &sites) {
		for(auto &site : sites)
			if(site.item)
				UpdateItem(site);
	};
	update(points);
	update(roadblocks);
	update(chests);
	FindGifts();
	UpdateFriends();
}

void Map::UpdateItem(Site<MapPoint> &site)
{
	const DataManager &data = *DataManager::Instance();
	const int level = site.level;
	const int currentLevel = data.GetCurrentLevel(_levelSetName, _levelMode);
	// Earlier levels are open in any case. The current one stays shut while the plan still calls
	// it new or a roadblock bars it.
	const bool isOpen =
		level < currentLevel || (level == currentLevel && !plan.isLevelNew &&
									!MapPlan::IsLevelBlockedByRoadblock(data, _levelSetName, _levelMode, currentLevel));
	// With all levels unlocked by the configuration, a point can be active and still show no
	// stars. The mark for the current level is left off when that level is also the last finished
	// one.
	const MapPointData shown{.isActive = isOpen || Config::ALL_LEVELS_IS_UNLOCKED,
		.isCurrent = isOpen && level == currentLevel && level != lastFinishedLevel,
		.starCount = isOpen ? data.userData().LevelProgress(_levelSetName, _levelMode, level).stars : 0};
	site.item->Init(level, shown, *data.GetLevelData(_levelSetName, level));
}

void Map::UpdateItem(Site<MapRoadblock> &site)
{
	const DataManager &data = *DataManager::Instance();
	// The user's data may already have it open, but the one named by the plan is shown closed for
	// now.
	const bool isOpen = data.userData().IsRoadblockUnlocked(_levelMode, site.id) && site.id != plan.openedRoadblock;
	const MapRoadblockStatus status = isOpen                            ? MapRoadblockStatus::Unlocked
									  : lastFinishedLevel == site.level ? MapRoadblockStatus::Current
																		: MapRoadblockStatus::Locked;
	const int needed =
		RoadblockData::GetNeededLevelStarCount(data.GetRoadblockData(_levelSetName), _levelMode, site.id);
	// Stars still missing, never below 0: with 40 needed, 33 leave 7 and 45 leave 0.
	site.item->Init(site.id, status, std::max(needed - data.GetLevelStarCount(_levelSetName, _levelMode), 0));
}

void Map::UpdateItem(Site<MapChest> &site)
{
	const RewardManager &rewards = DataManager::Instance()->rewardManager();
	const std::string id = ChestId(_levelMode, site.level);
	// With level 10 finished last, the chest at 12 is closed and the one at 10 open, unless the
	// plan names it as the one to open.
	const bool isClosed = site.level > lastFinishedLevel || site.level == plan.openedChest;
	site.item->Owner().SetActive(rewards.FindRawLevelRewardData(id));
	site.item->SetLevel(site.level);
	site.item->SetStatus(isClosed                        ? ChestStatus::Closed
						 : rewards.IsRewardCollected(id) ? ChestStatus::Collected
														 : ChestStatus::OpenFull,
		false);
}

// Builds the list anew but takes over the sites it knows, so gifts that stay keep their objects.
// The others are destroyed, and new ones appear on the pieces that are there.
void Map::FindGifts()
{
	RewardManager &rewards = DataManager::Instance()->rewardManager();
	std::vector<Site<MapGift>> found;
	for(const TimedRewardStatusData &gift : rewards.timedRewardsStatus()) {
		const TimedRewardData *reward = rewards.FindRawTimedLevelRewardData(_levelSetName, gift.id);
		// Only levels with a point can carry a gift, and only one that is running or unlocked is
		// shown.
		if(!reward || reward->levelMode != _levelMode || reward->level > int(points.size()) ||
			(gift.status != TimedRewardStatus::Running && gift.status != TimedRewardStatus::Unlocked))
			continue;
		const auto known = std::ranges::find(gifts, gift.id, &Site<MapGift>::id);
		found.push_back(
			known != gifts.end() ? *known : Site<MapGift>{route.LevelPlace(reward->level), reward->level, gift.id});
	}
	// Has to come before the list is replaced, as only the old one still leads to these objects.
	for(const Site<MapGift> &old : gifts)
		if(old.item && std::ranges::find(found, old.id, &Site<MapGift>::id) == found.end())
			old.item->Destroy();
	gifts = std::move(found);
	for(int i = 0; i < int(pieces.size()); ++i)
		if(pieces[i])
			MakeItems(gifts, "Map Gift", *pieces[i], i);
}

void Map::UpdateItem(Site<MapGift> &site)
{
	RewardManager &rewards = DataManager::Instance()->rewardManager();
	const TimedRewardStatusData &record = *rewards.GetTimedRewardStatus(site.id);
	const bool isRunning = record.status == TimedRewardStatus::Running;
	const int64_t duration = rewards.FindRawTimedLevelRewardData(_levelSetName, site.id)->duration;
	// A gift started at 1000 with a duration of 3600 ends at 4600; one that no longer runs gets 0.
	site.item->Init(
		site.id, isRunning ? record.startTime + duration : 0, [this](MapGift &gift) { OnGiftExpired(gift); });
	// The gift named by the plan is not shown open here, even though its time is up.
	if(!isRunning && site.id != plan.openedGift)
		site.item->SetStatus(GiftStatus::OpenFull, false);
}

void Map::UpdateFriends()
{
	// All avatars are taken away and set up again, as nothing records which friend stands where.
	for(PlayerAvatar *avatar : content->GetAllBelow<PlayerAvatar>())
		avatar->Owner().Destroy();
	for(int i = 0; i < int(pieces.size()); ++i)
		if(pieces[i])
			ShowFriends(*pieces[i], i);
}

void Map::ShowFriends(Object &piece, int number)
{
	const std::string set = Level::GetLevelSetId(_levelSetName, _levelMode);
	std::map<int, int> crowds;
	for(const FriendProfile &profile : SocialManager::Instance().friendProfiles()) {
		const auto reached = profile.hcl.find(set);
		if(reached == profile.hcl.end() || reached->second < 1 || reached->second > int(points.size()))
			continue;
		const vec2 level = route.LevelPlace(reached->second);
		// Gives how many friends were met at this level before: 0 for the first, 1 for the second.
		// The fourth gets 3 and is left out.
		const int others = crowds[reached->second]++;
		if(PieceOf(level) != number || others >= MOST_FRIENDS)
			continue;
		Object &avatar = *Template::Instantiate("Map Player Avatar", &piece);
		// On the side where the screen has more room; whoever comes later stands farther out.
		const vec2 beside =
			vec2(level.x > 1.5f ? -.65f : .65f, .075f) + float(others) * vec2(level.x > 1.5f ? -.075f : .075f, .075f);
		// At a level with x = 2 the first friend stands at 1.35, the second at 1.275 and .075
		// higher. The growing z puts later ones behind earlier ones.
		avatar.SetPosition({level - vec2(0.f, number * pieceHeight) + beside, avatar.Position().z + .01f * others});
		avatar.Get<PlayerAvatar>()->Init(profile.facebookId, 40, 40);
	}
}

template<class Call>
void Map::ForEachItem(Call call) const
{
	// Finds just the items on pieces that exist now; later ones get their state in MakeItems.
	for(MapItem *item : content->GetAllBelow<MapItem>())
		call(*item);
}

Color Map::Light() const
{
	// At half darkness the red part, for one, is .86, midway between 1 and .72.
	return glm::mix(Color(1.f), MOONLIGHT, darkness);
}

void Map::SetDarkness(bool isNight, bool withAnimation)
{
	for(const Ref<Object> &piece : pieces)
		if(MapPiece *land = piece ? piece->GetBelow<MapPiece>() : nullptr)
			land->SetDarknessMode(isNight, withAnimation, isNight ? 1.f : 0.f);
	// Starts from the darkness of the moment, so a change of mode in the middle of a fade goes on
	// without a jump.
	const float from = darkness, to = isNight ? 1.f : 0.f;
	darkening = Sequence(this).Run(2.f, [this, from, to](float t) { ApplyDarkness(glm::mix(from, to, t)); });
	// Without animation the same sequence is simply brought to its end.
	if(!withAnimation)
		darkening.Finish();
}

void Map::ApplyDarkness(float amount)
{
	// Set before the items are coloured, since Light reads it.
	darkness = amount;
	DarkenLand(amount);
	ForEachItem([light = Light()](MapItem &item) { item.SetColor(light); });
}

bool Map::IsPlayerBusy()
{
	const PopupController *popups = PopupController::Instance();
	return (popups && popups->visiblePopupCount() > 0) || GSManager::Instance()->IsScreenLocked() ||
		   AdManager::IsOpen();
}

void Map::UpdateInput()
{
	const bool isEnabled = isInputAllowed && _isMapReady && !IsPlayerBusy();
	// All items are walked only when the state changes, not in each frame.
	if(isEnabled == isInputEnabled)
		return;
	isInputEnabled = scroller->inputEnabled = isEnabled;
	ForEachItem([isEnabled](MapItem &item) { item.SetActive(isEnabled); });
}

void Map::Update()
{
	FitScreen();
	ShowPiecesInView();
	UpdateInput();
	// The mark stays set while the map waits, so the refresh is put off and not lost.
	if(!isOutdated || !_isMapReady || darkening.IsRunning() || IsPlayerBusy())
		return;
	// Cleared before the work, so that an event raised during it marks the map again.
	isOutdated = false;
	const DataManager &data = *DataManager::Instance();
	// A changed number of levels needs new land. If neither a new roadblock nor another last
	// finished level has come up, the items are updated in place; otherwise the map goes through
	// Start again.
	if(data.GetTotalLevelCount(_levelSetName) != levelCount)
		SetMap(_levelSetName, _levelMode, 0, false);
	else if(newRoadblock.empty() && data.userData().LastFinishedLevel(_levelSetName, _levelMode) == lastFinishedLevel)
		UpdateMap();
	else
		Start(0, false, true, 0.f);
}
