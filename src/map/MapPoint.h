#pragma once

#include "core/GameTypes.h"
#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "map/MapItem.h"

struct LevelData;

// What a level's point on the map tells of it.
struct MapPointData {
	// The player may play it.
	bool isActive = false;
	// It is the one to play next.
	bool isCurrent = false;
	int starCount = 0;
};

// A level on the map: its number, the stars that the player won there, and the head of its boss if it has one.
class MapPoint : public MapItem {
public:
	static void Describe(Description<MapPoint> &d);

	void Init(int level, const MapPointData &data, const LevelData &levelData);
	int level() const { return _level; }
	const MapPointData &data() const { return _data; }
	void SetCurrentLevel(bool current);

	// The level opens before the player's eyes, and is over after so many seconds.
	void Unlock();
	static constexpr float UNLOCK_TIME = 1.15f;

	void SetColor(Color color) override;

private:
	void ShowFace();
	void ShowStars();

	int _level = 0;
	MapPointData _data;
	BossType bossType = BossType::None;
	bool hasManyBosses = false;

	// The pictures of a plain level, of one with a boss whose head stands on it, and of one with several bosses: for a
	// level that can be played, and for one that can't.
	std::vector<std::shared_ptr<const Sprite>> sprites, bossSprites, manyBossesSprites;
	Ref<SpriteRenderer> face, bossHead;
	Ref<Label> label;
	Ref<Object> starContainer;
	// Outer left, outer right and middle.
	std::vector<Ref<Object>> stars;
	Ref<Object> currentPointAnim;
};
