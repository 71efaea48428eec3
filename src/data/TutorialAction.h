#pragma once

#include <memory>
#include <string>

#include <pugixml.hpp>

#include "core/GameTypes.h"
#include "engine/base/Vectors.h"

// What the player is to do: cut along a line, wait for a bonus, look at a place, tap a booster, or tap a place.
NAMED_ENUM(TutorialActionType, None, Slash, Bonus, Wait, Point, Booster, Touch)

// One step of a tutorial. The game is told when it is ready, starts and ends. Places are overlay units unless noted.
class TutorialAction {
public:
	virtual ~TutorialAction() = default;
	// None, for an element of no known type. Throws FormatError for content that does not fit.
	static std::shared_ptr<TutorialAction> Read(pugi::xml_node element);

	// Some names have their place filled in by other parts of the game.
	const std::string &name() const { return _name; }
	TutorialActionType type() const { return _type; }
	// Shown during this step; empty for nothing.
	const std::string &assetName() const { return _assetName; }
	bool isPlaying() const { return _isPlaying; }

	void OnReady();
	void OnStart();
	void OnStop();

	// What hand and mask lie over: the HUD, or with "GUI" popups too.
	std::string sortingLayerName;
	// The screen is darkened but for the place.
	bool isMaskEnabled = true;

protected:
	explicit TutorialAction(TutorialActionType type) : _type(type) {}

private:
	std::string _name;
	TutorialActionType _type;
	std::string _assetName;
	bool _isPlaying = false;
};

// The cut to make, from edge to edge, in board units.
class TutorialSlashAction : public TutorialAction {
public:
	explicit TutorialSlashAction(const std::string &content);

	vec2 point1() const { return _point1; }
	vec2 point2() const { return _point2; }
	// For each axis.
	float tolerance() const { return _tolerance; }

private:
	vec2 _point1;
	vec2 _point2;
	float _tolerance = .3f;
};

class TutorialWaitAction : public TutorialAction {
public:
	explicit TutorialWaitAction(const std::string &content);

	// Seconds.
	float duration() const { return _duration; }

private:
	float _duration;
};

// Waits for a bonus to be thrown; None is any.
class TutorialBonusAction : public TutorialAction {
public:
	explicit TutorialBonusAction(const std::string &content);

	BonusType bonusType() const { return _bonusType; }

private:
	BonusType _bonusType;
};

// A hand, or an arrow, that points at something in a hole of the mask.
class TutorialPointAction : public TutorialAction {
public:
	explicit TutorialPointAction(const std::string &content);

	vec2 point() const { return _point; }
	float circleSize() const { return _circleSize; }
	// Degrees.
	float angle() const { return _angle; }
	bool useArrowSprite() const { return _useArrowSprite; }
	void SetProperties(vec2 point, float circleSize);

private:
	vec2 _point;
	float _circleSize;
	float _angle;
	bool _useArrowSprite = false;
};

// Points at the button of a booster. The button bar puts it there.
class TutorialBoosterAction : public TutorialAction {
public:
	explicit TutorialBoosterAction(const std::string &content);

	BoosterType boosterType() const { return _boosterType; }
	vec2 point() const { return _point; }
	float circleSize() const { return _circleSize; }
	void SetProperties(vec2 point, float circleSize);

private:
	BoosterType _boosterType;
	vec2 _point{};
	float _circleSize = .75f;
};

// Something to tap. Whoever owns it puts the hand there.
class TutorialTouchAction : public TutorialAction {
public:
	TutorialTouchAction() : TutorialAction(TutorialActionType::Touch) {}

	vec2 point() const { return _point; }
	float angle() const { return _angle; }
	float circleSize() const { return _circleSize; }
	void SetProperties(vec2 point, float angle, float circleSize);

private:
	vec2 _point{};
	float _angle = 0.f;
	float _circleSize = 1.f;
};
