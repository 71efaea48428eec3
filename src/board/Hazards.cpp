/*
 * Builds the hazards of a stage from their level records. ForEachHazardKind hands each list to the
 * matching rule, and Add makes an object from the named template, initialises it with its record
 * and appends it to the shared result. The order of the result is thus that in which the kinds are
 * visited, then that of the records.
 */
#include "board/Hazards.h"

#include "board/DeathRing.h"
#include "board/DeathStick.h"
#include "board/Dragon.h"
#include "board/ElectricPod.h"
#include "board/Flamethrower.h"
#include "board/WindBlade.h"
#include "engine/scene/Template.h"
#include "level/HazardKinds.h"

namespace {

// The template must carry a component of type Kind, as it is used without a check. If the template
// can't be instantiated, the remaining records of that kind are skipped, but other kinds still
// follow.
template<class Kind, class Record>
void Add(std::vector<Ref<MoveableObject>> &hazards, BoardKeeper &keeper, const std::string &name,
	const std::vector<Record> &records)
{
	int number = 0;
	for(const Record &record : records) {
		Object *object = Template::Instantiate(name);
		if(!object)
			return;
		Kind &hazard = *object->Get<Kind>();
		hazard.Init(&keeper, keeper.boundaryShape(), record);
		// Numbers start at 1 for each kind, as in "Death Ring 1".
		object->SetName(name + " " + std::to_string(++number));
		hazards.emplace_back(hazard);
	}
}

}

std::vector<Ref<MoveableObject>> AddHazards(BoardKeeper &keeper, const LevelStageData &stage, bool withDragons)
{
	std::vector<Ref<MoveableObject>> hazards;
	ForEachHazardKind(stage,
		HazardRules{
			[](const std::vector<LevelObstacleData> &) {}, // the level adds these one by one
			[&](const std::vector<LevelElectricPodData> &pods) {
				Add<ElectricPod>(hazards, keeper, "Electric Pod", pods);
			},
			[&](const std::vector<LevelFlamethrowerData> &throwers) {
				Add<Flamethrower>(hazards, keeper, "Flamethrower", throwers);
			},
			[&](const std::vector<LevelWindBladeData> &wheels) {
				Add<WindBlade>(hazards, keeper, "Wind Blade", wheels);
			},
			[&](const std::vector<LevelDeathRingData> &rings) { Add<DeathRing>(hazards, keeper, "Death Ring", rings); },
			[&](const std::vector<LevelDeathStickData> &sticks) {
				Add<DeathStick>(hazards, keeper, "Death Stick", sticks);
			},
			[&](const std::vector<LevelDragonData> &dragons) {
				if(withDragons)
					Add<Dragon>(hazards, keeper, "Dragon", dragons);
			},
		});
	return hazards;
}
