/*
 * Registers two hooks with the probe: one tells the state of the power-ups as JSON, the other
 * throws a bonus given by name. Both look up their controller in the scene at each call, so they
 * keep no pointer from one level to the next.
 */
#include "play/powerups/PowerUpProbe.h"

#include <stdexcept>

#include "engine/platform/Probe.h"
#include "play/powerups/BonusController.h"

namespace {

// The component of the running level's node with that name, or none.
template<class T>
T *Running(const char *node)
{
	const Object *object = Object::FindInScene(node);
	return object ? object->Get<T>() : nullptr;
}

nlohmann::json TellPowerUps()
{
	const auto *powerUps = Running<PowerUpController>("powerUpController");
	// The null pointer becomes a JSON null.
	if(!powerUps)
		return nullptr;
	return {{"shields", powerUps->shieldCount()}, {"bonus", NameOf(powerUps->activeBonus())},
		{"booster", NameOf(powerUps->activeBooster())}, {"zen", powerUps->isBuddhaZenModeActive()}};
}

void ThrowBonus(const std::vector<std::string> &words)
{
	auto *bonuses = Running<BonusController>("bonusController");
	if(!bonuses)
		throw std::runtime_error("no level runs");
	// A missing word and an unknown one end in the same error.
	const auto type = words.empty() ? std::nullopt : ParseEnum<BonusType>(words[0]);
	if(!type)
		throw std::runtime_error("there is no such bonus");
	const IntersectionPoint middle;
	bonuses->GenerateBonus(*type, middle, middle, vec3(0.f));
}

}

void RegisterPowerUpProbe()
{
	Probe::Tell("powerUps", TellPowerUps);
	Probe::Command("bonus", ThrowBonus);
}
