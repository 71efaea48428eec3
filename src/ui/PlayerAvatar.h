#pragma once

#include <filesystem>
#include <functional>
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

	// Brings what the social network has at an address, like "/12345/picture", and calls back with it; not at all when
	// there is nothing. This device has no network to ask.
	using Download = std::function<void(const std::string &address, std::function<void(const std::string &)> callback)>;
	inline static Download DownloadFromFacebook;

	// Where the picture is kept. Ids come from outside, so what could lead to another folder is left out.
	static std::filesystem::path CachePath(const std::string &facebookId, int width, int height);

private:
	void AskForPicture(int width, int height);

	std::string id;
	// Of the picture that belongs to the id.
	std::filesystem::path cachePath;
	Ref<SpriteRenderer> picRenderer;
	// Shown while a player is set.
	Ref<Object> check;
	std::shared_ptr<const Sprite> defaultAvatar;
};
