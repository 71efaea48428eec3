/*
 * Turns an XML element into one step of a tutorial and reports the step's progress as events. Read
 * picks the subclass by the type attribute, the subclass constructor parses the element's text,
 * and Read then fills in what all steps share. OnReady, OnStart and OnStop later move the playing
 * flag, and SetProperties replaces the place of a point, booster or touch step.
 */
#include "data/TutorialAction.h"

#include "core/EventManager.h"
#include "core/ReadKind.h"
#include "core/Utils.h"

namespace {

// At least so many numbers.
std::vector<std::string_view> SplitContent(const std::string &content, size_t count)
{
	std::vector<std::string_view> items = Utils::Split(content);
	// Extra items pass, which lets the callers treat a fifth one as optional.
	if(items.size() < count)
		throw FormatError("a tutorial's action needs " + std::to_string(count) + " numbers: " + content);
	return items;
}

vec2 ReadPoint(const std::vector<std::string_view> &items, size_t at)
{
	// Relies on SplitContent having made sure that at + 1 is in range.
	return {Utils::ParseFloat(items[at]), Utils::ParseFloat(items[at + 1])};
}

std::shared_ptr<TutorialAction> Make(std::string_view type, const std::string &content)
{
	// An unknown type is treated as None and so ends in nullptr.
	switch(ParseEnum<TutorialActionType>(type).value_or(TutorialActionType::None)) {
	case TutorialActionType::Slash:
		return std::make_shared<TutorialSlashAction>(content);
	case TutorialActionType::Bonus:
		return std::make_shared<TutorialBonusAction>(content);
	case TutorialActionType::Wait:
		return std::make_shared<TutorialWaitAction>(content);
	case TutorialActionType::Point:
		return std::make_shared<TutorialPointAction>(content);
	case TutorialActionType::Booster:
		return std::make_shared<TutorialBoosterAction>(content);
	case TutorialActionType::Touch:
		return std::make_shared<TutorialTouchAction>();
	case TutorialActionType::None:
		break;
	}
	return nullptr;
}

}

std::shared_ptr<TutorialAction> TutorialAction::Read(pugi::xml_node element)
{
	std::shared_ptr<TutorialAction> action = Make(element.attribute("type").value(), element.child_value());
	if(!action)
		return nullptr;
	action->_name = element.attribute("name").value();
	action->_assetName = element.attribute("asset").value();
	const std::string_view layer = element.attribute("sortingLayer").value();
	// "GameGUI" gains a space here. Anything but the two known names, a missing attribute
	// included, leaves the layer empty.
	action->sortingLayerName = layer == "GameGUI" ? "Game GUI" : layer == "GUI" ? "GUI" : "";
	// The mask stays on unless the attribute is exactly "off".
	action->isMaskEnabled = element.attribute("mask").value() != std::string_view("off");
	return action;
}

void TutorialAction::OnReady()
{
	// Step objects are used again at every run. Without this reset, a step still marked as playing
	// would ignore its next OnStart. No end event is sent for it.
	_isPlaying = false;
	EventManager::TutorialActionReady(this);
}

void TutorialAction::OnStart()
{
	if(_isPlaying)
		return;
	_isPlaying = true;
	EventManager::TutorialActionStart(this);
}

void TutorialAction::OnStop()
{
	if(!_isPlaying)
		return;
	// The flag changes before the event goes out, so a listener that asks isPlaying sees the new
	// state, and a nested OnStop returns at once.
	_isPlaying = false;
	EventManager::TutorialActionEnd(this);
}

TutorialSlashAction::TutorialSlashAction(const std::string &content) : TutorialAction(TutorialActionType::Slash)
{
	const auto items = SplitContent(content, 4);
	_point1 = ReadPoint(items, 0);
	_point2 = ReadPoint(items, 2);
	// With only four numbers the tolerance keeps the header's .3.
	if(items.size() > 4)
		_tolerance = Utils::ParseFloat(items[4]);
}

TutorialWaitAction::TutorialWaitAction(const std::string &content)
	: TutorialAction(TutorialActionType::Wait), _duration(Utils::ParseFloat(content))
{
}

TutorialBonusAction::TutorialBonusAction(const std::string &content)
	: TutorialAction(TutorialActionType::Bonus), _bonusType(ReadKind<BonusType>(content))
{
}

TutorialPointAction::TutorialPointAction(const std::string &content) : TutorialAction(TutorialActionType::Point)
{
	const auto items = SplitContent(content, 4);
	_point = ReadPoint(items, 0);
	_circleSize = Utils::ParseFloat(items[2]);
	_angle = Utils::ParseFloat(items[3]);
	// The fifth item is optional; with four, or with another word there, no arrow is used.
	_useArrowSprite = items.size() > 4 && items[4] == "arrow";
}

void TutorialPointAction::SetProperties(vec2 point, float circleSize)
{
	_point = point;
	_circleSize = circleSize;
}

TutorialBoosterAction::TutorialBoosterAction(const std::string &content)
	: TutorialAction(TutorialActionType::Booster), _boosterType(ReadKind<BoosterType>(content))
{
}

void TutorialBoosterAction::SetProperties(vec2 point, float circleSize)
{
	_point = point;
	_circleSize = circleSize;
}

void TutorialTouchAction::SetProperties(vec2 point, float angle, float circleSize)
{
	_point = point;
	_angle = angle;
	_circleSize = circleSize;
}
