/*
 * Reads and writes an electric pod through one field table, and finds a pod by id. The table's
 * conditions see the whole pod, so a field can depend on another: the start angles are written
 * only for a pod that moves.
 */
#include "level/LevelElectricPodData.h"

#include <algorithm>

#include "level/LevelObjectFields.h"

static const auto IfMoving = [](const LevelElectricPodData &pod, const auto &) { return pod.moving; };
// The float parameter also takes the electricityOn flag, as 1 or 0, so eon is left out when false.
// A pod with connectId -1 writes none of the beam's rhythm.
static const auto IfBeam = [](const LevelElectricPodData &pod, float value) { return pod.HasBeam() && value > 0.f; };

static const auto POD_FIELDS = LevelXml::ObjectFields<LevelElectricPodData>(
	{
		{"id", &LevelElectricPodData::id},
		{"cId", &LevelElectricPodData::connectId},
		{"c", &LevelElectricPodData::color},
		{"m", &LevelElectricPodData::moving, LevelXml::IfSet},
		{"at", &LevelElectricPodData::angleType, IfMoving},
		{"a1", &LevelElectricPodData::angle, IfMoving},
		{"a2", &LevelElectricPodData::angleStart, IfMoving},
	},
	{
		{"eon", &LevelElectricPodData::electricityOn, IfBeam},
		{"ed", &LevelElectricPodData::electricityDelay, IfBeam},
		{"edon", &LevelElectricPodData::electricityDurationOn, IfBeam},
		{"edoff", &LevelElectricPodData::electricityDurationOff, IfBeam},
	});

LevelElectricPodData::LevelElectricPodData(pugi::xml_node element)
{
	LevelXml::Read(*this, POD_FIELDS, element);
}

std::string LevelElectricPodData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("epod", LevelXml::Write(*this, POD_FIELDS, forLevelEditor));
}

const LevelElectricPodData *LevelElectricPodData::Find(const std::vector<LevelElectricPodData> &pods, int id)
{
	const auto found = std::find_if(pods.begin(), pods.end(), [id](const auto &pod) { return pod.id == id; });
	// The pointer leads into the caller's vector and holds only until that vector reallocates or
	// goes.
	return found == pods.end() ? nullptr : &*found;
}
