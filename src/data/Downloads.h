#pragma once

#include <functional>
#include <memory>
#include <string>

#include "level/SpecialEventData.h"

// What the game can fetch from elsewhere. The application does it, and answers with a later frame.
class Downloads {
public:
	using FileDone = std::function<void(const std::string &filename)>;
	using BundleDone = std::function<void(const std::string &url, int version)>;

	virtual ~Downloads() = default;
	// The path is relative to the data folder.
	virtual void DownloadFile(const std::string &url, const std::string &path, FileDone onSuccess, FileDone onFail) = 0;

	// The content of special events. One that is there already is not fetched again, and gives no answer.
	virtual bool IsAssetBundleCached(const std::string &url, int version) = 0;
	virtual void DownloadAssetBundle(const std::string &url, int version, BundleDone onSuccess, BundleDone onFail) = 0;
	virtual std::shared_ptr<EventBundle> GetAssetBundle(const std::string &url, int version) = 0;
};
