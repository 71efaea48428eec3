#pragma once

#include "core/Archive.h"
#include "level/SpecialEventData.h"

// What a special event brings along: its levels, its map and its pictures, in one archive.
class AssetBundle : public EventBundle {
public:
	explicit AssetBundle(std::string content) : archive(std::in_place, std::move(content)) {}

	bool IsLoaded() const { return archive && *archive; }
	// The bytes of a picture, too.
	std::optional<std::string> LoadText(const std::string &assetName) override
	{
		return archive ? archive->Read(assetName) : std::nullopt;
	}
	void Unload() override { archive.reset(); }

private:
	std::optional<Archive> archive;
};
