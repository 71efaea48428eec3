/*
 * Loads an event's picture as a sprite, or gives null when the event, the file or a decoded
 * texture is lacking.
 */
#include "ui/EventPicture.h"

#include "data/DataManager.h"

constexpr int LONGEST_EVENT_SIDE = 4096;

std::shared_ptr<const Sprite> LoadEventPicture(const std::string &eventName, const std::string &picture, float width)
{
	const SpecialEventData *event = DataManager::Instance()->GetSpecialEvent(eventName);
	const auto file = event ? event->LoadPicture(picture) : std::nullopt;
	const auto texture = file ? Texture::Decode(*file, LONGEST_EVENT_SIDE) : nullptr;
	// A texture 512 pixels wide for a width of 2 gives 256 pixels per unit.
	return texture ? Sprite::Of(texture, float(texture->Size().x) / width) : nullptr;
}
