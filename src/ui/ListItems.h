#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Object.h"

// Assets that a template lists by names of its own, as in "Gold:Gold Icon,Silver:Silver Icon". A name that is not in
// the list gives none.

template<class Item, class Asset>
Asset FindAsset(const std::vector<Item> &items, std::string_view name, Asset Item::*asset)
{
	const auto found = std::ranges::find(items, name, &Item::name);
	return found != items.end() ? *found.*asset : Asset();
}

struct SceneObjectListItem {
	std::string name;
	Ref<Object> sceneObject;

	static Ref<Object> GetSceneObject(const std::vector<SceneObjectListItem> &items, std::string_view name)
	{
		return FindAsset(items, name, &SceneObjectListItem::sceneObject);
	}
};

struct SpriteListItem {
	std::string name;
	std::shared_ptr<const Sprite> sprite;

	static std::shared_ptr<const Sprite> GetSprite(const std::vector<SpriteListItem> &items, std::string_view name)
	{
		return FindAsset(items, name, &SpriteListItem::sprite);
	}
};

struct MaterialListItem {
	std::string name;
	std::shared_ptr<Material> material;

	static std::shared_ptr<Material> GetMaterial(const std::vector<MaterialListItem> &items, std::string_view name)
	{
		return FindAsset(items, name, &MaterialListItem::material);
	}
};
