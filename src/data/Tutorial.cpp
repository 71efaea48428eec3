/*
 * Maps boosters to the names of their tutorials and back through one small table that both
 * functions search from the top. A new booster tutorial needs only a row there to work in both
 * directions.
 */
#include "data/Tutorial.h"

namespace {

struct BoosterTutorial {
	BoosterType type;
	// Refers to the header's string, which lives as long as the program.
	const std::string &name;
};
const BoosterTutorial BOOSTER_TUTORIALS[] = {
	{BoosterType::Bomb, Tutorial::TUTORIAL_BOMB_BOOSTER},
	{BoosterType::PowerSlash, Tutorial::TUTORIAL_POWER_SLASH_BOOSTER},
	{BoosterType::Shield, Tutorial::TUTORIAL_SHIELD_BOOSTER},
	{BoosterType::Thunderbolt, Tutorial::TUTORIAL_THUNDERBOLT_BOOSTER},
};

}

std::string Tutorial::GetBoosterTutorialName(BoosterType type)
{
	for(const BoosterTutorial &tutorial : BOOSTER_TUTORIALS)
		if(tutorial.type == type)
			return tutorial.name;
	return {};
}

BoosterType Tutorial::GetBoosterType(std::string_view tutorialName)
{
	for(const BoosterTutorial &tutorial : BOOSTER_TUTORIALS)
		if(tutorial.name == tutorialName)
			return tutorial.type;
	return BoosterType::None;
}
