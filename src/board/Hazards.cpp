#include "board/Hazards.h"

#include "board/DeathRing.h"
#include "board/DeathStick.h"
#include "board/Dragon.h"
#include "board/ElectricPod.h"
#include "board/Flamethrower.h"
#include "board/WindBlade.h"
#include "engine/scene/Template.h"
#include "level/LevelStageData.h"

namespace {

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
		object->SetName(name + " " + std::to_string(++number));
		hazards.emplace_back(hazard);
	}
}

}

std::vector<Ref<MoveableObject>> AddHazards(BoardKeeper &keeper, const LevelStageData &stage)
{
	std::vector<Ref<MoveableObject>> hazards;
	Add<ElectricPod>(hazards, keeper, "Electric Pod", stage.electricPods);
	Add<Flamethrower>(hazards, keeper, "Flamethrower", stage.flamethrowers);
	Add<WindBlade>(hazards, keeper, "Wind Blade", stage.windBlades);
	Add<DeathRing>(hazards, keeper, "Death Ring", stage.deathRings);
	Add<DeathStick>(hazards, keeper, "Death Stick", stage.deathSticks);
	Add<Dragon>(hazards, keeper, "Dragon", stage.dragons);
	return hazards;
}
