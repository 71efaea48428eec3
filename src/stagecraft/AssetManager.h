#pragma once

#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Describe.h"

// A scene's storekeeper: gives the templates and pictures that go by a name or a kind, and has those that must appear
// without a hitch tried out before the player arrives.
//
// Templates are given by their names, for Template::Instantiate; an empty name is none. A kind's template is named
// after it: "Star Fast", "Obstacle Wood", "Boss Smoke".
class AssetManager : public Component {
public:
	static void Describe(Description<AssetManager> &d);

	// The newest one alive, or none.
	static AssetManager *Instance();

	std::string GetGameObject(const std::string &name) const;
	std::string GetStarPrefab(StarType type) const;
	std::string GetObstaclePrefab(ObstacleType type) const;
	std::string GetBossPrefab(BossType type) const;

	// None when there is no such thing; nothing is logged.
	std::shared_ptr<const Sprite> GetSprite(const std::string &name) const;
	std::shared_ptr<Texture> GetTexture2D(const std::string &name) const;
	std::shared_ptr<Material> GetMaterial(const std::string &name) const;

	// Make one copy and destroy it, so that the next one appears at once.
	void CacheGameObject(const std::string &name);
	void CacheStar(StarType type);

protected:
	void Created() override;

private:
	// What to try out when the scene begins.
	std::vector<std::string> cachedGameObjects;
	std::vector<StarType> cachedStars;
};
