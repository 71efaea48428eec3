/*
 * Keeps the schedule and the loaded content of one event. InitAssets fetches the bundle, decrypts
 * and parses its two documents and only then marks the assets as ready, which IsActive asks for. A
 * new address or version drops the bundle and that mark, so InitAssets has to run again. Changing
 * the times leaves the content alone.
 */
#include "level/SpecialEventData.h"

#include "core/FileUtils.h"
#include "level/Level.h"
#include "level/LevelXml.h"

const std::string SpecialEventData::generalSetName = "Main";

static const LevelXml::Fields<SpecialEventData::MapPoint> POINT_FIELDS = {
	{"type", &SpecialEventData::MapPoint::type},
	{"level", &SpecialEventData::MapPoint::level},
	{"id", &SpecialEventData::MapPoint::id},
	{"pos", &SpecialEventData::MapPoint::position},
};

SpecialEventData::MapPoint::MapPoint(pugi::xml_node element)
{
	LevelXml::Read(*this, POINT_FIELDS, element);
}

std::string SpecialEventData::MapPoint::Name() const
{
	return type == MapPointType::Chest ? "Chest - " + id : "Level - " + std::to_string(level);
}

std::string SpecialEventData::MapPoint::Label() const
{
	return (type == MapPointType::Chest ? "C" : "") + std::to_string(level);
}

SpecialEventData::SpecialEventData(
	std::string eventName, std::string url, int version, int requiredLevelStars, int64_t startTime, int64_t endTime)
	: eventName(std::move(eventName)), url(std::move(url)), version(version), requiredLevelStars(requiredLevelStars),
	  startTime(startTime), endTime(endTime)
{
}

bool SpecialEventData::IsActive() const
{
	if(!isEnabled || !isAssetsReady)
		return false;
	const int64_t now = Utils::GetGMTInSeconds();
	// Both ends are exclusive: with times 100 and 200, the event runs from 101 through 199.
	return (startTime <= 0 || startTime < now) && (endTime <= 0 || now < endTime);
}

void SpecialEventData::SetUrl(const std::string &newUrl)
{
	// The same address keeps the loaded bundle, so repeated updates do not force a new load.
	if(newUrl == url)
		return;
	url = newUrl;
	UnloadAssetBundle();
}

void SpecialEventData::SetVersion(int newVersion)
{
	if(newVersion == version)
		return;
	version = newVersion;
	UnloadAssetBundle();
}

void SpecialEventData::UpdateTime(int64_t newStartTime, int64_t newEndTime)
{
	startTime = newStartTime;
	endTime = newEndTime;
}

// The map points stay until the next InitAssets replaces them; without a bundle nothing changes.
void SpecialEventData::UnloadAssetBundle()
{
	if(!assetBundle)
		return;
	assetBundle->Unload();
	assetBundle = nullptr;
	isAssetsReady = false;
}

std::optional<std::string> SpecialEventData::LoadPicture(const std::string &name) const
{
	return assetBundle ? assetBundle->LoadText(name) : std::nullopt;
}

std::optional<SpecialEventData::Assets> SpecialEventData::InitAssets(
	const BundleSource &bundles, const std::string &privateKey)
{
	// The name becomes part of level ids and of the saved game.
	if(url.empty() || !Level::IsValidSetName(eventName))
		return std::nullopt;
	const auto bundle = bundles(url, version);
	if(!bundle)
		return std::nullopt;
	// Must be set before LoadDocument, which uses it without asking whether it is there.
	assetBundle = bundle;

	auto levelData = LoadDocument("LevelData_New", privateKey);
	const auto mapData = LoadDocument("MapPoints", privateKey);
	if(!levelData || !mapData)
		return std::nullopt;
	// The lists are handles into this document, so they are of use only while it lives.
	Assets assets{std::move(*levelData), {}, {}, {}};
	assets.levels = LevelXml::FindElements(assets.document, "lvl");
	assets.levelRewards = LevelXml::FindElements(assets.document, "levelReward");
	assets.timedLevelRewards = LevelXml::FindElements(assets.document, "timedLevelReward");
	const auto points = LevelXml::FindElements(*mapData, "point");
	if(assets.levels.empty() || points.empty())
		return std::nullopt;
	// The old points go only after both documents have proved usable. The new ones are read into
	// records, so mapData may end with this call.
	mapPoints.clear();
	for(pugi::xml_node point : points)
		mapPoints.emplace_back(point);
	isAssetsReady = true;
	return assets;
}

std::optional<pugi::xml_document> SpecialEventData::LoadDocument(
	const std::string &assetName, const std::string &privateKey) const
{
	const auto data = assetBundle->LoadText(assetName);
	if(!data)
		return std::nullopt;
	const auto text = FileUtils::Decrypt(*data, privateKey);
	return text ? LevelXml::Parse(*text) : std::nullopt;
}
