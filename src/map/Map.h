#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "data/rewards/RewardData.h"
#include "engine/scene/World.h"
#include "map/MapChest.h"
#include "map/MapGift.h"
#include "map/MapPlan.h"
#include "map/MapPoint.h"
#include "map/MapRoadblock.h"
#include "map/MapRoute.h"
#include "ui/Scroller.h"

// The land that the player travels through from level to level. It is a stack of pieces, and only those near the view
// exist, with all that stands on them, so that it can be as long as it likes. Whenever the player comes, it first shows
// what has opened since the last time, step by step; meanwhile it takes no touches.
//
// Its source is split by topic: Map.cpp holds the land and what stands on it, MapActions.cpp what happens there.
class Map : public Component {
public:
	static void Describe(Description<Map> &d);

	// Get the land around the player ready before he sees it.
	static World::Preparation Prepare();

	// Show a level set in a mode. levelToShow below 1 is the level to play next; allowPopupAtStart lets the map open
	// the popup of a new level, or of the gate before it.
	void SetMap(const std::string &levelSetName, LevelMode levelMode, int levelToShow, bool allowPopupAtStart);
	// Go over to the other mode before the player's eyes.
	void ChangeLevelMode(LevelMode mode);
	const std::string &levelSetName() const { return _levelSetName; }
	LevelMode levelMode() const { return _levelMode; }

	// Everything new has been shown.
	bool isMapReady() const { return _isMapReady; }
	// The player looks at a popup or an advert, or has to wait.
	static bool IsPlayerBusy();
	// Whether the player may touch the map as soon as nothing else holds him back.
	bool isInputAllowed = true;

	// None while it is far from the view.
	MapPoint *FindMapPoint(int level) const;

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;
	void Disabled() override;

private:
	// A place for something that is only made when the view comes near.
	template<class Item>
	struct Site {
		vec2 place{0.f};
		int level = 0;
		std::string id{};
		Ref<Item> item{};
	};

	// The land

	void BuildLand();
	void FitScreen();
	void ShowPiecesInView();
	void FillPiece(Object &piece, int number);
	template<class Item>
	void MakeItems(std::vector<Site<Item>> &sites, const char *templateName, Object &piece, int number);
	// The clouds at the end move faster than the land.
	void ShowEnd();

	// Bring what stands there in line with the saved game.
	void UpdateMap();
	void UpdateItem(Site<MapPoint> &site);
	void UpdateItem(Site<MapRoadblock> &site);
	void UpdateItem(Site<MapChest> &site);
	void UpdateItem(Site<MapGift> &site);
	void FindGifts();
	// The player's friends stand beside the last levels that they have won.
	void UpdateFriends();
	void ShowFriends(Object &piece, int number);
	template<class Call>
	void ForEachItem(Call call) const;

	// At night the land is dark, and its lamps burn.
	void SetDarkness(bool isNight, bool withAnimation);
	void ApplyDarkness(float amount);
	Color Light() const;

	void UpdateInput();

	// What happens there

	void Start(int levelToShow, bool allowPopupAtStart, bool withAnimation, float delay);
	// The steps of the plan, each of which does nothing when the plan doesn't ask for it.
	Routine PlayPlan();
	Routine OpenChest();
	Routine AddGift();
	Routine OpenRoadblock();
	Routine GoToLevel();
	Routine OpenGift();
	Routine OpenLevel();
	Routine OpenPopup();
	// Bring a place into view, at so many units a second. The first move after an arrival is a jump.
	Routine GoTo(vec2 place, float speed = 10.f);
	// Show a reward, and wait until its popup is gone.
	Routine GiveReward(std::optional<RewardData> reward, float delay, bool canBePutOff);
	void PutAwayCollected();
	std::string ChestId(LevelMode mode, int level) const;

	void On_ButtonUp(Button *button);
	void OnGiftExpired(MapGift &gift);
	void OnRoadblockUnlocked(LevelMode levelMode, const std::string &roadblockId);

	Ref<Scroller> scroller;
	Ref<Object> content;

	std::string _levelSetName;
	LevelMode _levelMode = LevelMode::Casual;
	MapPlan plan;
	int lastFinishedLevel = 0;

	MapRoute route;
	// The pictures of an event's own land, from below.
	std::vector<std::shared_ptr<const Sprite>> ownLand;
	int levelCount = 0; // of the set
	float height = 0.f; // up to the clouds
	vec2 screen{0.f};   // for which it is laid out
	float shownScroll = 0.f;
	std::vector<Ref<Object>> pieces;
	std::vector<Site<MapPoint>> points;
	std::vector<Site<MapRoadblock>> roadblocks;
	std::vector<Site<MapChest>> chests;
	std::vector<Site<MapGift>> gifts;
	Ref<Object> end;

	bool _isMapReady = false;
	bool isInputEnabled = true;
	// The saved game changed while the map was busy.
	bool isOutdated = false;
	// A gate that opened while the map was busy, other than by stars.
	std::string newRoadblock;
	// The next move is a jump, or begins after so many seconds.
	bool jumps = false;
	float moveDelay = 0.f;
	Sequence moving;

	float darkness = 0.f; // 0..1
	Sequence darkening;
};
