#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include <pugixml.hpp>

#include "engine/base/NamedEnum.h"
#include "engine/base/Vectors.h"

// What a point of an event's map stands for.
NAMED_ENUM(MapPointType, Level, Chest)

// The downloaded content of a special event, as far as its rules need it.
class EventBundle {
public:
	virtual ~EventBundle() = default;
	// The bytes of a text asset, or none.
	virtual std::optional<std::string> LoadText(const std::string &assetName) = 0;
	// Forget the content and everything that was loaded from it.
	virtual void Unload() = 0;
};

// A special event: an extra set of levels with a map of its own, open for a time.
class SpecialEventData {
public:
	// The level set whose stars unlock events.
	static const std::string generalSetName;

	// Where a level or a chest lies on the event's map.
	struct MapPoint {
		MapPoint() = default;
		explicit MapPoint(pugi::xml_node element);

		MapPointType type = MapPointType::Level;
		int level = 0;
		// The chest.
		std::string id;
		vec2 position{};

		// "Level - 12" or "Chest - " and its id; and what its label shows: "12" or "C12".
		std::string Name() const;
		std::string Label() const;
	};

	// The event's levels and rewards, as they stand in its level file.
	struct Assets {
		pugi::xml_document document;
		std::vector<pugi::xml_node> levels;
		std::vector<pugi::xml_node> levelRewards;
		std::vector<pugi::xml_node> timedLevelRewards;
	};
	using BundleSource = std::function<std::shared_ptr<EventBundle>(const std::string &url, int version)>;

	SpecialEventData(std::string eventName, std::string url, int version, int requiredLevelStars, int64_t startTime,
		int64_t endTime);

	const std::string &GetEventName() const { return eventName; }
	int GetRequiredLevelStars() const { return requiredLevelStars; }
	int64_t GetStartTime() const { return startTime; }
	int64_t GetEndTime() const { return endTime; }
	const std::vector<MapPoint> &GetMapPoints() const { return mapPoints; }
	int GetVersion() const { return version; }

	// Offered, loaded, and within its time.
	bool IsActive() const;

	// Another address or version unloads what was loaded.
	void SetUrl(const std::string &newUrl);
	void SetVersion(int newVersion);
	void SetEnabled(bool enabled) { isEnabled = enabled; }
	// GMT seconds; 0 or less leaves that side open.
	void UpdateTime(int64_t newStartTime, int64_t newEndTime);

	// Take levels and map from the event's bundle. None when anything is missing, damaged or not meant for this game;
	// throws FormatError when a map point holds a number that is none.
	std::optional<Assets> InitAssets(const BundleSource &bundles, const std::string &privateKey);
	void UnloadAssetBundle();
	// A picture from the event's bundle, as a file. None when it has none of that name.
	std::optional<std::string> LoadPicture(const std::string &name) const;

	// The download that is under way for this event, if any. Kept by the one who started it.
	std::string downloadingUrl;
	int downloadingVersion = 0;

private:
	std::optional<pugi::xml_document> LoadDocument(const std::string &assetName, const std::string &privateKey) const;

	std::string eventName;
	std::string url;
	int version;
	int requiredLevelStars;
	int64_t startTime;
	int64_t endTime;
	bool isEnabled = true;
	bool isAssetsReady = false;
	std::vector<MapPoint> mapPoints;
	std::shared_ptr<EventBundle> assetBundle;
};
