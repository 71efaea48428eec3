/*
 * Shows a roadblock as closed or open and lays out the number of missing stars. SetStatus is the
 * one place that turns a status into picture, star count, glow and whether it can be pressed; both
 * Init and Unlock go through it. Unlock then adds the picture of the half-open gate for a moment.
 */
#include "map/MapRoadblock.h"

#include "engine/scene/Template.h"
#include "stagecraft/SoundManager.h"

namespace {

constexpr float ICON_GAP = .04f;

void SetX(Object &object, float x)
{
	const vec3 at = object.Position();
	object.SetPosition({x, at.y, at.z});
}

}

void MapRoadblock::Describe(Description<MapRoadblock> &d)
{
	d.Base<MapItem>();
	d.Field("sprites", &MapRoadblock::sprites);
	d.Field("bgRenderer", &MapRoadblock::bgRenderer);
	d.Field("glow", &MapRoadblock::glow);
	d.Field("levelStarContainer", &MapRoadblock::levelStarContainer);
	d.Field("levelStarLabel", &MapRoadblock::levelStarLabel);
	d.Field("levelStarIcon", &MapRoadblock::levelStarIcon);
}

void MapRoadblock::Init(const std::string &roadblockId, MapRoadblockStatus status, int missingStars)
{
	id = roadblockId;
	Owner().SetName("Roadblock - " + id);
	SetStatus(status);
	levelStarLabel->SetText(std::to_string(missingStars));
	// Number and star stand in the middle together.
	const float text = levelStarLabel->TextSize().x;
	const float icon = levelStarIcon->ShownSize().x * levelStarIcon->Owner().Scale().x;
	const float half = (text + ICON_GAP + icon) / 2.f;
	// Both are placed by their middles. With a text of .5 and an icon of .3, half is .42: the text
	// stands at -.17 and ends at .08, and the icon stands at .27 and begins at .12, which leaves
	// the gap of .04.
	SetX(levelStarLabel->Owner(), text / 2.f - half);
	SetX(levelStarIcon->Owner(), half - icon / 2.f);
}

void MapRoadblock::SetStatus(MapRoadblockStatus status)
{
	_status = status;
	const bool isOpen = status == MapRoadblockStatus::Unlocked;
	bgRenderer->SetSprite(isOpen ? sprites.back() : sprites.front());
	levelStarContainer->SetActive(!isOpen);
	glow->SetActive(status == MapRoadblockStatus::Current);
	isDisabled = isOpen;
}

void MapRoadblock::Unlock()
{
	Template::Instantiate("Map Point Unlock", &Owner());
	SetStatus(MapRoadblockStatus::Unlocked);
	// SetStatus has just set the open picture, so this must come after it. The open one returns
	// after a third of UNLOCK_TIME, about .38 seconds.
	bgRenderer->SetSprite(sprites[1]);
	Sequence(this).Wait(UNLOCK_TIME / 3.f).Then([this] { bgRenderer->SetSprite(sprites.back()); });
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("New Level Unlock");
}
