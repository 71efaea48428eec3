#pragma once

#include <memory>
#include <string>
#include <vector>

#include <pugixml.hpp>

#include "data/TutorialAction.h"

// Something that the game explains while it is played, step by step.
class TutorialData {
public:
	// Throws FormatError for a number that is none.
	explicit TutorialData(pugi::xml_node element);

	const std::string &name() const { return _name; }
	// 0 or less for every level; an empty set for every set.
	int level() const { return _level; }
	const std::string &levelSetName() const { return _levelSetName; }
	bool forCasualMode() const { return _forCasualMode; }
	bool forNinjaMode() const { return _forNinjaMode; }
	// Also when the player has seen it.
	bool alwaysShow() const { return _alwaysShow; }
	// Shown for as long as the tutorial runs; empty for nothing.
	const std::string &assetName() const { return _assetName; }
	// The steps. They are the same objects at every run, with what was last put into them.
	const std::vector<std::shared_ptr<TutorialAction>> &actions() const { return _actions; }

private:
	std::string _name;
	int _level;
	std::string _levelSetName;
	bool _forCasualMode;
	bool _forNinjaMode;
	bool _alwaysShow;
	std::string _assetName;
	std::vector<std::shared_ptr<TutorialAction>> _actions;
};
