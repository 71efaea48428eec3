/*
 * Reads the running level and turns it into short texts, places and answers, without changing the
 * level. The functions start from the game controller in the scene and give an empty or false
 * result when no level is under way. Things go by their names without numbers, so Tell can count
 * equal ones together and Find accepts the same names that Tell counts under. TakeAppeared alone
 * uses something up: the record of templates copied since it was last taken.
 */
#include "LevelView.h"

#include <algorithm>
#include <cmath>
#include <regex>

#include "board/ElectricPod.h"
#include "board/Flamethrower.h"
#include "engine/scene/Template.h"
#include "play/GameController.h"

namespace {

// A controller whose stage is still negative counts as no running level.
const GameController *Running()
{
	const Object *object = Object::FindInScene("controller");
	const GameController *level = object ? object->Get<GameController>() : nullptr;
	return level && level->stage() >= 0 ? level : nullptr;
}

// What it is, without its number: "Star Standard".
std::string NameOfKind(const MoveableObject &object)
{
	// A number goes together with the blanks and hyphens around it: "Star Standard - 12" becomes
	// "Star Standard ", and the next step cuts the blank at the end.
	static const std::regex number("[ -]*[0-9]+[ -]*");
	const std::string name = std::regex_replace(object.Owner().Name(), number, " ");
	return name.substr(0, name.find_last_not_of(' ') + 1);
}

std::string Percent(float share)
{
	return std::to_string(std::lround(share * 100.f)) + '%';
}

// What a player must know of it before he slashes; empty for its usual state.
std::string TellState(const MoveableObject &object)
{
	if(const auto *star = dynamic_cast<const Star *>(&object); star && star->coreStatus() != StarStatus::Normal)
		return std::string(NameOf(star->coreStatus()));
	// Burning goes before invisible: an obstacle that is both is told as burning.
	if(const auto *obstacle = dynamic_cast<const BaseObstacle *>(&object))
		return obstacle->isBurning() ? "Burning" : obstacle->isInvisible() ? "Invisible" : "";
	if(const auto *pod = dynamic_cast<const ElectricPod *>(&object))
		return pod->isElectricityOn() ? "Live" : "";
	if(const auto *thrower = dynamic_cast<const Flamethrower *>(&object))
		return thrower->flame() == Flamethrower::Flame::Out ? "" : "Burning";
	return "";
}

void TellObjects(const GameController &level, std::map<std::string, std::string> &things)
{
	// Sorted by kind and then by state, so the text does not depend on the order of the objects.
	// The empty state comes first: two plain ones and a burning one read "2, 1 Burning".
	std::map<std::string, std::map<std::string, int>> kinds;
	for(const Ref<MoveableObject> &object : level.AllObjects())
		++kinds[NameOfKind(*object)][TellState(*object)];
	for(const auto &[kind, states] : kinds)
		for(const auto &[state, count] : states)
			things[kind] +=
				(things[kind].empty() ? "" : ", ") + std::to_string(count) + (state.empty() ? "" : ' ' + state);
}

std::string TellBoss(const Boss &boss)
{
	const auto round = [](float number) { return std::to_string(std::lround(number)); };
	const BossAnimator &figure = *boss.Owner().GetBelow<BossAnimator>();
	// Bruises and bandages are on its picture.
	const auto *body = figure.Owner().Find("pose/chest/body")->Get<SpriteRenderer>();
	// Hit points are rounded to whole numbers, so tiny fractions do not change the text.
	const std::string text = round(boss.hitPoint()) + " of " + round(boss.originalHitPoint()) + " hit points, mood " +
							 std::to_string(boss.bossState()) + ", " + body->GetSprite()->name;
	// Checked before the attack, so a dead boss is never told as attacking.
	if(figure.isDead())
		return text + ", beaten";
	return figure.isAttacking() ? text + ", attacks" : text;
}

}

std::map<std::string, std::string> LevelView::Tell()
{
	std::map<std::string, std::string> things;
	const GameController *level = Running();
	if(!level)
		return things;
	// Stages count from 0 in the game and from 1 in the text.
	things["stage"] = std::to_string(level->stage() + 1) + ' ' + std::string(NameOf(level->status()));
	things["board"] = Percent(level->shapePercent()) + " left";
	things["score"] = std::to_string(level->Result().TotalScore());
	things["speed"] = Percent(level->gameSpeed());
	things["sword"] = NameOf(level->slashType());
	// The entry comes into being with the first thing hit; before that it is absent, not empty.
	for(const auto &[name, count] : level->levelStats().collidedObjectsInLevel())
		things["slashes hit"] += (things["slashes hit"].empty() ? "" : ", ") + name + ' ' + std::to_string(count);
	if(level->boss())
		things["boss"] = TellBoss(*level->boss());
	TellObjects(*level, things);
	return things;
}

std::optional<vec2> LevelView::Find(const std::string &name)
{
	// The name must match exactly and without a number; of several equal things, the first in the
	// level's order is taken.
	if(const GameController *level = Running())
		for(const Ref<MoveableObject> &object : level->AllObjects())
			if(NameOfKind(*object) == name)
				return object->position();
	return std::nullopt;
}

bool LevelView::MeetsHazard(vec2 from, vec2 to)
{
	// Both the slash and the body test of a hazard can stop the finger, so either one is enough.
	// The answer holds for this moment only, as hazards may move.
	const GameController *level = Running();
	return level && std::ranges::any_of(level->others(), [&](const Ref<MoveableObject> &hazard) {
		return hazard->TestSlash({from, to}).StopsSlash() || hazard->TestBody({from, to}).StopsSlash();
	});
}

std::string LevelView::TakeAppeared()
{
	// Taken before the check for a level, so that what was copied outside a level is dropped and
	// does not turn up in the first answer within one.
	const std::set<std::string> copied = Template::TakeCopied();
	if(!Running())
		return "";
	std::string names;
	// The set gives each name once and in sorted order. Whole scenes are left out.
	for(const std::string &name : copied)
		if(!name.starts_with("Scenes/"))
			names += (names.empty() ? "" : ", ") + name;
	return names;
}
