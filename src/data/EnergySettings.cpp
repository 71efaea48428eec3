/*
 * Fills the energy settings from one XML element through a table that pairs each name in the file
 * with a member.
 */
#include "data/EnergySettings.h"

#include "data/XmlFields.h"

// A new setting needs a row here as well as a member, or it keeps its default.
static const XmlFields<EnergySettings> ENERGY_FIELDS = {
	{"inLevelEnergyUnit", &EnergySettings::inLevelEnergyUnit},
	{"refillVideoMaxWatchCount", &EnergySettings::refillVideoMaxWatchCount},
	{"refillVideoSecondsBetweenWatch", &EnergySettings::refillVideoSecondsBetweenWatch},
	{"refillVideoOfferAppearChance", &EnergySettings::refillVideoOfferAppearChance},
	{"minEnergyCountForCallBackNotification", &EnergySettings::minEnergyCountForCallBackNotification},
	{"legacyLevelFailedEnergyCost", &EnergySettings::legacyLevelFailedEnergyCost},
};

EnergySettings::EnergySettings(pugi::xml_node element)
{
	ENERGY_FIELDS.Read(*this, element);
}
