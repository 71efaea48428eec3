#pragma once

#include "online/downloads/AssetBundleManager.h"

// Fetches files and pictures into the player's data folder, and the bundles of special events. Each request is answered
// once, with a later frame; nothing is tried again by itself.
class DownloadManager : public Downloads {
public:
	// Valid from the game's start to its end.
	static DownloadManager *Instance();

	DownloadManager();
	~DownloadManager() override;

	// The path is relative to the data folder. Callbacks are told its last part.
	void DownloadFile(const std::string &url, const std::string &path, FileDone onSuccess, FileDone onFail) override;
	// The same for a picture, which is small.
	void DownloadImage(const std::string &url, const std::string &path, FileDone onSuccess, FileDone onFail);

	bool IsAssetBundleCached(const std::string &url, int version) override;
	void DownloadAssetBundle(const std::string &url, int version, BundleDone onSuccess, BundleDone onFail) override;
	std::shared_ptr<EventBundle> GetAssetBundle(const std::string &url, int version) override;

	// Called each frame.
	void Update();

private:
	void Download(
		const std::string &url, const std::string &path, size_t mostBytes, FileDone onSuccess, FileDone onFail);

	WebClient web;
	AssetBundleManager bundles{web};
};
