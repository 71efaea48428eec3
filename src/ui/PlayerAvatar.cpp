/*
 * Shows a player's picture from a file if there is one, else the default, and asks the network
 * when the file gives no picture or is old. The answer is decoded, stored and shown if the avatar
 * still stands for the same player and size. The id and cachePath carry that identity between the
 * request and its answer.
 */
#include "ui/PlayerAvatar.h"

#include <chrono>

#include "core/Config.h"
#include "engine/base/Files.h"

// Pictures from outside with longer sides are not read.
constexpr int LONGEST_AVATAR_SIDE = 512;

static const Color EMPTY(.4f, .3f, .35f, .4f);

static bool IsOld(const std::filesystem::path &picture)
{
	// With an error code, a missing file does not throw; it counts as not old, and Init asks for
	// it anyway because nothing was decoded.
	std::error_code error;
	const auto written = std::filesystem::last_write_time(picture, error);
	return !error && decltype(written)::clock::now() - written > std::chrono::days(Config::profilePictureExpireDays);
}

void PlayerAvatar::Describe(Description<PlayerAvatar> &d)
{
	d.Field("picRenderer", &PlayerAvatar::picRenderer);
	d.Optional("check", &PlayerAvatar::check);
	d.Field("defaultAvatar", &PlayerAvatar::defaultAvatar);
}

std::filesystem::path PlayerAvatar::CachePath(const std::string &facebookId, int width, int height)
{
	std::string name;
	// An id "12/3" at 64 by 64 becomes "123_64x64".
	for(const char c : facebookId)
		if(std::isalnum(uint8_t(c)))
			name += c;
	return Files::DataFolder() / Config::profilePictureCachePath /
		   (name + "_" + std::to_string(width) + "x" + std::to_string(height));
}

void PlayerAvatar::Init(const std::string &facebookId, int width, int height)
{
	const std::filesystem::path path = CachePath(facebookId, width, height);
	if(facebookId == id && path == cachePath)
		return;
	const ReadResult file = Files::Read(path);
	const std::shared_ptr<Texture> picture = file ? Texture::Decode(file.content, LONGEST_AVATAR_SIDE) : nullptr;
	Init(picture ? Sprite::Of(picture) : defaultAvatar);
	// Must follow the other Init, which clears the id.
	id = facebookId;
	cachePath = path;
	if(!picture || IsOld(path))
		AskForPicture(width, height);
}

void PlayerAvatar::AskForPicture(int width, int height)
{
	if(id.empty() || !DownloadFromFacebook)
		return;
	const std::string address = "/" + id + "/picture?g&width=" + std::to_string(width) +
								"&height=" + std::to_string(height) + "&redirect=false";
	// The path is copied because cachePath may change before the answer comes.
	DownloadFromFacebook(address, [avatar = Ref<PlayerAvatar>(this), path = cachePath](const std::string &content) {
		const std::shared_ptr<Texture> picture = Texture::Decode(content, LONGEST_AVATAR_SIDE);
		if(!picture)
			return;
		// Comes after decoding, so that content which is no picture does not replace the file, and
		// before the check below, so that the file is kept for the next Init.
		AtomicFile::Replace(path, content);
		// It may show somebody else by now.
		if(avatar && !avatar->id.empty() && avatar->cachePath == path)
			avatar->picRenderer->SetSprite(Sprite::Of(picture));
	});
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
	// Comes after Init, which resets the colour to white and shows the check.
	picRenderer->color = EMPTY;
	if(check)
		check->SetActive(false);
}
