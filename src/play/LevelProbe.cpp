/*
 * Answers scripts that ask about the running level, and lets them wait for a state of it.
 * RegisterLevelProbe ties names to functions; those that read the level look it up afresh through
 * Running, so none holds on to a level from an earlier call. Without a running level the answers
 * are null, except for boardFace, and the conditions are false. One command changes the player's
 * data instead.
 */
#include "play/LevelProbe.h"

#include "board/IronEdge.h"
#include "board/Obstacle.h"
#include "board/Star.h"
#include "data/DataManager.h"
#include "engine/platform/Probe.h"
#include "play/GameController.h"

namespace {

// The level that runs, once its first stage is there.
const GameController *Running()
{
	const Object *object = Object::FindInScene("controller");
	const GameController *level = object ? object->Get<GameController>() : nullptr;
	return level && level->stage() >= 0 ? level : nullptr;
}

nlohmann::json TellLevel()
{
	const GameController *level = Running();
	if(!level)
		return nullptr;
	// The mode goes out as its number and the status as its name, so renumbering the modes would
	// change what scripts read.
	return {{"set", level->levelSetName()}, {"mode", int(level->levelMode())}, {"number", level->level()},
		{"stage", level->stage()}, {"stages", level->levelData().stages.size()}, {"status", NameOf(level->status())},
		{"area", level->shapePercent()}, {"target", level->targetPercent()}, {"swords", level->swordCount()},
		{"slashes", level->remainingSlashCount()}, {"score", level->Result().TotalScore()},
		{"earnedStars", level->Result().stars}};
}

nlohmann::json TellOutline(const ShapeOutline &shape)
{
	// Made an array at once: a json without a value is null, and an outline without corners would
	// then not read as an empty list.
	nlohmann::json outline = nlohmann::json::array();
	for(const ShapePoint &corner : shape.points)
		outline.push_back({corner.x, corner.y, int(corner.type)});
	return outline;
}

// The board with what is on it, in board units, for whoever wants to aim.
nlohmann::json TellBoard()
{
	const GameController *level = Running();
	if(!level || !level->hasBoard())
		return nullptr;
	nlohmann::json stars = nlohmann::json::array(), obstacles = stars;
	for(const Ref<Star> &star : level->stars())
		stars.push_back({star->position().x, star->position().y, star->hitRadius()});
	for(const Ref<Obstacle> &obstacle : level->obstacles())
		obstacles.push_back(TellOutline(obstacle->shape().BoardOutline()));
	// Iron edges go into the same list as obstacles and in the same form, so scripts can't tell
	// them apart.
	for(const Ref<IronEdge> &edge : level->ironEdges())
		obstacles.push_back(TellOutline(edge->shape().BoardOutline()));
	return {{"outline", TellOutline(level->boundaryShape().Outline())}, {"stars", stars}, {"obstacles", obstacles}};
}

// What a step of a tutorial asks the player to touch; empty for nothing.
std::string ButtonOf(const TutorialAction &action)
{
	switch(action.type()) {
	case TutorialActionType::Bonus:
		return "Bonus";
	case TutorialActionType::Booster:
		// The cast holds only as long as actions of this type are TutorialBoosterAction objects;
		// nothing checks it here.
		return std::string(NameOf(static_cast<const TutorialBoosterAction &>(action).boosterType()));
	case TutorialActionType::Touch:
		return action.name() == "ThunderboltConfirm" ? "Ok" : "Obstacle Select Point";
	default:
		return "";
	}
}

void AddCondition(const std::string &name, GameStatus status)
{
	// The status is captured by value, because the condition is asked after this call has
	// returned.
	Probe::TellWhen(name, [status](const std::string &) {
		const GameController *level = Running();
		return level && level->status() == status;
	});
}

}

void RegisterLevelProbe()
{
	Probe::Tell("level", TellLevel);
	Probe::Tell("board", TellBoard);
	Probe::Tell("boardFace", [] {
		const GameController *level = Running();
		// Scripts get a number here even while there is no board.
		return level && level->hasBoard() ? nlohmann::json(level->boundaryShape().FrontZ()) : nlohmann::json(-.16f);
	});
	Probe::Tell("tutorial", [] {
		const GameController *level = Running();
		const TutorialManager *tutorials = level ? &level->tutorialManager() : nullptr;
		const TutorialAction *action = tutorials ? tutorials->currentAction() : nullptr;
		return action ? nlohmann::json{{"name", tutorials->currentTutorialName()}, {"step", NameOf(action->type())},
							{"button", ButtonOf(*action)}}
					  : nlohmann::json();
	});
	Probe::TellWhen("tutorial-step", [](const std::string &type) {
		const GameController *level = Running();
		const TutorialAction *action = level ? level->tutorialManager().currentAction() : nullptr;
		// Unlike the "tutorial" answer, this also wants the step to be playing, not just to be the
		// current one.
		return action && action->isPlaying() && NameOf(action->type()) == type;
	});
	// The player has learned all that tutorials teach, and has met all boosters.
	Probe::Command("skip-tutorials", [](const auto &) {
		DataManager &data = *DataManager::Instance();
		for(const TutorialData &tutorial : *data.tutorialsData())
			data.userData().TutorialCompleted(tutorial.name(), false);
		// Boosters whose unlock level is 0 or less are left out.
		for(const auto &[type, name] : EnumValues<BoosterType>)
			if(data.GetBoosterUnlockLevel(type) > 0)
				data.BoosterUnlocked(type, false);
	});
	AddCondition("playing", GameStatus::Playing);
	AddCondition("level-complete", GameStatus::LevelCompleted);
	AddCondition("level-failed", GameStatus::LevelFailed);
}
