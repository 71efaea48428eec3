/*
 * Builds one sprite for each stage and sets them side by side around the middle, with gaps between
 * them. Init must run before SetCurrentStage, which recolours boss points and swaps the pictures
 * of the others. With fewer than two stages there are no points and the width is 0.
 */
#include "play/StageBar.h"

#include "engine/scene/Object.h"

namespace {

constexpr float GAP = .075f;
constexpr Color BOSS_NOW(.98f, .81f, .17f, 1.f), BOSS_ELSE(1.f, 1.f, 1.f, .5f);

}

void StageBar::Init(const std::vector<LevelStageData> &stages)
{
	for(const Point &point : points)
		point.sprite->Destroy();
	points.clear();
	_width = 0.f;
	if(stages.size() < 2)
		return;
	// Each point adds its size and a gap, so one gap is taken off beforehand. Three points of .3
	// give -.075 + 3 * .375 = 1.05.
	_width = -GAP;
	const auto add = [&](const std::string &picture, Object &parent) -> SpriteRenderer & {
		Object &object = Object::Create("point", &parent);
		object.SetLayer(Owner().Layer());
		auto &sprite = object.Add<SpriteRenderer>();
		sprite.SetSprite(picture);
		return sprite;
	};
	for(const LevelStageData &stage : stages) {
		const bool isBoss = stage.gameMode == GameMode::Boss;
		SpriteRenderer &sprite =
			add(isBoss ? "Stage Boss " + std::string(NameOf(stage.boss.type)) : "Stage Passive", Owner());
		if(isBoss)
			add("Stage Boss Rim", sprite.Owner()).Owner().SetPosition(vec3(0.f, 0.f, .01f));
		_width += sprite.ShownSize().x + GAP;
		points.push_back({sprite, isBoss});
	}
	float x = -_width / 2.f;
	for(const Point &point : points) {
		const float size = point.sprite->ShownSize().x;
		point.sprite->Owner().SetPosition(vec3(x + size / 2.f, 0.f, 0.f));
		x += size + GAP;
	}
}

void StageBar::SetCurrentStage(int stage)
{
	for(int i = 0; i < int(points.size()); ++i)
		if(points[i].isBoss)
			points[i].sprite->color = i == stage ? BOSS_NOW : BOSS_ELSE;
		else
			points[i].sprite->SetSprite(i < stage ? "Stage Past" : i == stage ? "Stage Active" : "Stage Passive");
}
