#include "play/powerups/PowerUpProbe.h"

#include <stdexcept>

#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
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
	if(!powerUps)
		return nullptr;
	return {{"shields", powerUps->shieldCount()}, {"bonus", NameOf(powerUps->activeBonus())},
		{"booster", NameOf(powerUps->activeBooster())}, {"zen", powerUps->isBuddhaZenModeActive()}};
}

template<class T>
T Read(const std::vector<std::string> &words)
{
	const auto type = words.empty() ? std::nullopt : ParseEnum<T>(words[0]);
	if(!type)
		throw std::runtime_error("there is no such thing");
	return *type;
}

void Own(const std::vector<std::string> &words)
{
	DataManager &data = *DataManager::Instance();
	const auto type = Read<BoosterType>(words);
	InGameItem *item = data.GetInGameItem(InGameItemKeys::GetBoosterKey(type));
	if(!item)
		throw std::runtime_error("nobody can own that");
	data.BoosterUnlocked(type, false);
	data.PreBoosterUnlocked(type, false);
	data.ChangeInGameItemCount(*item, words.size() > 1 ? Utils::ParseInt(words[1]) : 1, false);
}

void ThrowBonus(const std::vector<std::string> &words)
{
	auto *bonuses = Running<BonusController>("bonusController");
	if(!bonuses)
		throw std::runtime_error("no level runs");
	const IntersectionPoint middle;
	bonuses->GenerateBonus(Read<BonusType>(words), middle, middle, vec3(0.f));
}

}

void RegisterPowerUpProbe()
{
	Probe::Tell("powerUps", TellPowerUps);
	Probe::Command("own", Own);
	Probe::Command("bonus", ThrowBonus);
}
