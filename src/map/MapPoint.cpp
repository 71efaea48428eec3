/*
 * Draws a level's point from its boss type and its MapPointData. Init stores both before it calls
 * ShowFace and ShowStars, which read nothing but these fields. Unlock changes a closed point to an
 * open one through the same ShowFace, and marks it as current a little later.
 */
#include "map/MapPoint.h"

#include "engine/scene/Template.h"
#include "level/LevelData.h"
#include "stagecraft/SoundManager.h"

namespace {

constexpr float LABEL_Y = .09f, LABEL_BELOW_HEAD = -.04f;
constexpr float BOSS_HEIGHT = .55f;
constexpr float CURRENT_AFTER = .6f; // seconds into the opening
constexpr Color CLOSED_LABEL(.86f, .84f, .94f, 1.f);

}

void MapPoint::Describe(Description<MapPoint> &d)
{
	d.Base<MapItem>();
	d.Field("sprites", &MapPoint::sprites);
	d.Field("bossSprites", &MapPoint::bossSprites);
	d.Field("manyBossesSprites", &MapPoint::manyBossesSprites);
	d.Field("face", &MapPoint::face);
	d.Field("bossHead", &MapPoint::bossHead);
	d.Field("label", &MapPoint::label);
	d.Field("starContainer", &MapPoint::starContainer);
	d.Field("stars", &MapPoint::stars);
}

void MapPoint::Init(int level, const MapPointData &data, const LevelData &levelData)
{
	_level = level;
	Owner().SetName("Level - " + std::to_string(level));
	bossType = levelData.GetBossType(hasManyBosses);
	// isCurrent is left out on purpose: SetCurrentLevel compares with the old value, and would
	// return without placing the marker if the new one stood here already.
	_data.isActive = data.isActive;
	_data.starCount = data.starCount;
	isDisabled = !data.isActive;
	ShowFace();
	ShowStars();
	SetCurrentLevel(data.isCurrent);
}

void MapPoint::ShowFace()
{
	const bool hasHead = bossType != BossType::None;
	// A single boss with a head goes before several bosses, and the plain picture is what remains.
	// In each list the open picture is at 0 and the closed one at 1.
	const auto &choice = hasHead ? bossSprites : hasManyBosses ? manyBossesSprites : sprites;
	face->SetSprite(choice[_data.isActive ? 0 : 1]);
	bossHead->Owner().SetActive(hasHead);
	if(hasHead)
		bossHead->SetSprite("Map Boss " + std::string(NameOf(bossType)) + (_data.isActive ? "" : " Off"));
	label->SetText(std::to_string(_level));
	const vec3 at = label->Owner().Position();
	label->Owner().SetPosition({at.x, hasHead ? LABEL_BELOW_HEAD : LABEL_Y, at.z});
	// The label's colour depends on isActive, so it has to be set again whenever the face changes.
	SetColor(light);
}

void MapPoint::ShowStars()
{
	const int count = _data.starCount;
	// The middle star is the last in the list. One star lights index 2 alone, two light 0 and 1,
	// and three light them all.
	for(int i = 0; i < int(stars.size()); ++i)
		stars[i]->SetActive(count == 1 ? i == 2 : i < count);
}

void MapPoint::SetCurrentLevel(bool current)
{
	if(current == _data.isCurrent)
		return;
	_data.isCurrent = current;
	if(current) {
		currentPointAnim = Template::Instantiate("Map Point Current", &Owner());
		if(bossType != BossType::None)
			currentPointAnim->Find("pin")->SetPosition({0.f, BOSS_HEIGHT, 0.f});
	} else if(currentPointAnim) {
		currentPointAnim->Destroy();
	}
}

void MapPoint::Unlock()
{
	Template::Instantiate("Map Point Unlock", &Owner());
	_data.isActive = true;
	isDisabled = false;
	ShowFace();
	// At .6 seconds this falls within UNLOCK_TIME, so the marker is there before the opening
	// counts as over.
	Sequence(this).Wait(CURRENT_AFTER).Then([this] { SetCurrentLevel(true); });
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("New Level Unlock");
}

void MapPoint::SetColor(Color color)
{
	MapItem::SetColor(color);
	// An open level's number stays white whatever the tint, while a closed one's takes the tint
	// on.
	label->color = _data.isActive ? Color(1.f) : CLOSED_LABEL * color;
}
