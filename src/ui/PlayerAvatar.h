#pragma once

#include <filesystem>
#include <string>

#include "engine/render/SpriteRenderer.h"

// The picture of a player. Those from the social network are kept as files, one for each player and size; whoever has
// none is shown as somebody.
class PlayerAvatar : public Component {
public:
	static void Describe(Description<PlayerAvatar> &d);

	// Show a player of the social network, whose picture is to have that size in pixels.
	void Init(const std::string &facebookId, int width, int height);
	void Init(std::shared_ptr<const Sprite> picture);
	// Show nobody in particular.
	void Clear();
	const std::string &facebookId() const { return id; }

	// Where the picture is kept. Ids come from outside, so what could lead to another folder is left out.
	static std::filesystem::path CachePath(const std::string &facebookId, int width, int height);

private:
	std::string id;
	Ref<SpriteRenderer> picRenderer;
	// Shown while a player is set.
	Ref<Object> check;
	std::shared_ptr<const Sprite> defaultAvatar;
};
