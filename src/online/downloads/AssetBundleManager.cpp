/*
 * Looks for a bundle in memory, then on the disk, then on the server. A request for a key with a
 * file waits for the next Update; without a file it is fetched at once. Both ways end in Finish,
 * which keeps a good bundle and answers the listeners. The listener list of a key also marks it as
 * under way.
 */
#include "online/downloads/AssetBundleManager.h"

#include <utility>

#include "core/Keychain.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"

namespace {

constexpr size_t LARGEST_BUNDLE = 64 << 20;

// The hash turns an address of whatever length and signs into a plain file name. The version goes
// into it, so two versions of one address have separate files.
std::filesystem::path FileOf(const std::string &url, int version)
{
	return Files::DataFolder() / "Cache/Bundles" / Keychain::sha256(url + " " + std::to_string(version));
}

}

bool AssetBundleManager::IsAssetBundleCached(const std::string &url, int version) const
{
	return std::filesystem::exists(FileOf(url, version));
}

void AssetBundleManager::DownloadAssetBundle(
	const std::string &url, int version, BundleDone onSuccess, BundleDone onFail)
{
	if(GetAssetBundle(url, version))
		return;
	const Key key(url, version);
	std::vector<Listener> &waiting = listeners[key];
	waiting.push_back({std::move(onSuccess), std::move(onFail)});
	// The first listener has started the loading already; a later one for the same key just waits
	// along.
	if(waiting.size() > 1)
		return;
	if(IsAssetBundleCached(url, version))
		onDisk.push_back(key);
	else
		Fetch(key);
}

std::shared_ptr<AssetBundle> AssetBundleManager::GetAssetBundle(const std::string &url, int version) const
{
	const auto found = bundles.find({url, version});
	// Whoever uses a bundle may have unloaded it.
	return found != bundles.end() && found->second->IsLoaded() ? found->second : nullptr;
}

void AssetBundleManager::Unload(const std::string &url, int version)
{
	// Those who still hold the shared pointer find their bundle unloaded too.
	if(const auto bundle = bundles.extract({url, version}))
		bundle.mapped()->Unload();
}

void AssetBundleManager::Update()
{
	// The queue is emptied before the walk, so a callback that asks for another bundle on the disk
	// adds it to the next frame's queue, not to the list being walked.
	for(const Key &key : std::exchange(onDisk, {})) {
		const auto bundle = std::make_shared<AssetBundle>(Files::Read(FileOf(key.first, key.second)).content);
		// A damaged copy is fetched anew.
		if(bundle->IsLoaded())
			Finish(key, bundle);
		else
			Fetch(key);
	}
}

void AssetBundleManager::Fetch(const Key &key)
{
	web.Get(key.first, LARGEST_BUNDLE, [this, key](std::optional<std::string> content) {
		// The content is copied here because the same bytes are moved into the file below.
		const auto bundle = std::make_shared<AssetBundle>(content.value_or(""));
		if(bundle->IsLoaded())
			FileWriter::Replace(FileOf(key.first, key.second), std::move(*content));
		Finish(key, bundle);
	});
}

void AssetBundleManager::Finish(const Key &key, std::shared_ptr<AssetBundle> bundle)
{
	const bool isGood = bundle->IsLoaded();
	if(isGood)
		bundles[key] = std::move(bundle);
	// The list leaves the map before the callbacks run. One that asks again after a failure thus
	// starts a new load instead of joining a list that is already being answered.
	const auto waiting = listeners.extract(key);
	for(const Listener &listener : waiting.mapped())
		(isGood ? listener.onSuccess : listener.onFail)(key.first, key.second);
}
