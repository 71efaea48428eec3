#include "ui/PlayerAvatar.h"

#include "core/Config.h"
#include "engine/base/Files.h"

// Pictures from outside with longer sides are not read.
constexpr int LONGEST_AVATAR_SIDE = 512;

static const Color EMPTY(.4f, .3f, .35f, .4f);

void PlayerAvatar::Describe(Description<PlayerAvatar> &d)
{
	d.Field("picRenderer", &PlayerAvatar::picRenderer);
	d.Optional("check", &PlayerAvatar::check);
	d.Field("defaultAvatar", &PlayerAvatar::defaultAvatar);
}

std::filesystem::path PlayerAvatar::CachePath(const std::string &facebookId, int width, int height)
{
	std::string name;
	for(const char c : facebookId)
		if(std::isalnum(uint8_t(c)))
			name += c;
	return Files::DataFolder() / Config::profilePictureCachePath /
		   (name + "_" + std::to_string(width) + "x" + std::to_string(height));
}

void PlayerAvatar::Init(const std::string &facebookId, int width, int height)
{
	if(facebookId == id)
		return;
	const ReadResult file = Files::Read(CachePath(facebookId, width, height));
	const std::shared_ptr<Texture> picture = file ? Texture::Decode(file.content, LONGEST_AVATAR_SIDE) : nullptr;
	Init(picture ? Sprite::Of(picture) : defaultAvatar);
	id = facebookId;
}

void PlayerAvatar::Init(std::shared_ptr<const Sprite> picture)
{
	id.clear();
	picRenderer->SetSprite(std::move(picture));
	picRenderer->color = Color(1.f);
	if(check)
		check->SetActive(true);
}

void PlayerAvatar::Clear()
{
	Init(defaultAvatar);
	picRenderer->color = EMPTY;
	if(check)
		check->SetActive(false);
}
