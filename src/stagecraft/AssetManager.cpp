/*
 * Finds templates, sprites, textures and materials by name, checking that each exists first, so
 * that an unknown name gives an empty string or null. Kinds of stars, obstacles and bosses are
 * turned into template names before the same check. On creation the manager makes itself the
 * shared instance, then tries out the templates in its two lists.
 */
#include "stagecraft/AssetManager.h"

#include "engine/base/Log.h"
#include "engine/scene/Template.h"

namespace {

Ref<AssetManager> assetManager;

// The two parts are simply joined, so family has to bring its own space at the end.
template<class Kind>
std::string TemplateOf(const char *family, Kind kind)
{
	const std::string name = family + std::string(NameOf(kind));
	return Template::Exists(name) ? name : std::string();
}

// An empty prefab means that the lookup failed; name serves only the log. A template that exists
// but gives no copy is passed over silently.
void TryOut(const std::string &prefab, std::string_view name)
{
	if(prefab.empty())
		Log::Error("Cache: Object not found - " + std::string(name));
	else if(Object *copy = Template::Instantiate(prefab))
		copy->Destroy();
}

}

void AssetManager::Describe(Description<AssetManager> &d)
{
	d.Field("cachedGameObjects", &AssetManager::cachedGameObjects);
	d.Field("cachedStars", &AssetManager::cachedStars);
}

AssetManager *AssetManager::Instance()
{
	return assetManager.Get();
}

void AssetManager::Created()
{
	// Set before the caching below, so that whatever runs while the copies are made already finds
	// this manager.
	assetManager = this;
	for(const std::string &name : cachedGameObjects)
		CacheGameObject(name);
	for(const StarType type : cachedStars)
		CacheStar(type);
}

std::string AssetManager::GetGameObject(const std::string &name) const
{
	return Template::Exists(name) ? name : std::string();
}

std::string AssetManager::GetStarPrefab(StarType type) const
{
	return TemplateOf("Star ", type);
}

std::string AssetManager::GetObstaclePrefab(ObstacleType type) const
{
	return TemplateOf("Obstacle ", type);
}

std::string AssetManager::GetBossPrefab(BossType type) const
{
	return TemplateOf("Boss ", type);
}

std::shared_ptr<const Sprite> AssetManager::GetSprite(const std::string &name) const
{
	return Sprite::Exists(name) ? Sprite::Load(name) : nullptr;
}

std::shared_ptr<Texture> AssetManager::GetTexture2D(const std::string &name) const
{
	return Texture::Exists(name) ? Texture::Load(name) : nullptr;
}

std::shared_ptr<Material> AssetManager::GetMaterial(const std::string &name) const
{
	return Material::Exists(name) ? Material::Load(name) : nullptr;
}

void AssetManager::CacheGameObject(const std::string &name)
{
	TryOut(GetGameObject(name), name);
}

void AssetManager::CacheStar(StarType type)
{
	// The log gets the bare kind: a missing "Star Fast" is reported as "Fast".
	TryOut(GetStarPrefab(type), NameOf(type));
}
