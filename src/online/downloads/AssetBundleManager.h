#pragma once

#include <map>
#include <vector>

#include "data/Downloads.h"
#include "online/downloads/AssetBundle.h"
#include "online/downloads/WebClient.h"

// Keeps the bundles of special events: on the disk once they were fetched, and in memory until they are unloaded. Each
// goes by its address and version.
class AssetBundleManager {
public:
	using BundleDone = Downloads::BundleDone;

	explicit AssetBundleManager(WebClient &web) : web(web) {}

	// It is on the disk, so that loading needs no server.
	bool IsAssetBundleCached(const std::string &url, int version) const;
	// Load it from the disk or the server. Without an answer when it is in memory already.
	void DownloadAssetBundle(const std::string &url, int version, BundleDone onSuccess, BundleDone onFail);
	// None when it is not in memory.
	std::shared_ptr<AssetBundle> GetAssetBundle(const std::string &url, int version) const;
	void Unload(const std::string &url, int version);
	// Load what is on the disk. Called each frame.
	void Update();

private:
	// Its address and version.
	using Key = std::pair<std::string, int>;
	struct Listener {
		BundleDone onSuccess, onFail;
	};

	void Fetch(const Key &key);
	// Keep the bundle, if it could be read, and tell those who wait.
	void Finish(const Key &key, std::shared_ptr<AssetBundle> bundle);

	WebClient &web;
	std::map<Key, std::shared_ptr<AssetBundle>> bundles;
	// Those who wait for a bundle that is under way.
	std::map<Key, std::vector<Listener>> listeners;
	std::vector<Key> onDisk;
};
