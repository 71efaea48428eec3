/*
 * Reads one tutorial from XML: the levels and modes it is meant for, and its steps. Children that
 * TutorialAction::Read does not know are left out, while a FormatError from it passes on to the
 * caller.
 */
#include "data/TutorialData.h"

#include "core/Utils.h"

TutorialData::TutorialData(pugi::xml_node element)
	: _name(element.attribute("name").value()), _level(Utils::ParseInt(element.attribute("level").value())),
	  _levelSetName(element.attribute("levelSetName").value()),
	  _alwaysShow(element.attribute("alwaysShow").value() == std::string_view("true")),
	  _assetName(element.attribute("asset").value())
{
	const std::string_view mode = element.attribute("levelMode").value();
	// A missing levelMode means both modes. "Casual" allows only the first, and a text that holds
	// both words allows both.
	_forCasualMode = mode.empty() || mode.find("Casual") != std::string_view::npos;
	_forNinjaMode = mode.empty() || mode.find("Ninja") != std::string_view::npos;
	// Of several lists, the last counts.
	pugi::xml_node actions;
	for(pugi::xml_node list : element.children("actions"))
		actions = list;
	for(pugi::xml_node child : actions.children())
		if(auto action = TutorialAction::Read(child))
			_actions.push_back(std::move(action));
}
