/*
 * Hands web and bundle requests to its two members and writes fetched files below the data folder.
 * Both members move on in Update, where the web client's callbacks run as well. The first instance
 * made is the one that Instance gives out, until it is destroyed.
 */
#include "online/downloads/DownloadManager.h"

#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"

namespace {

constexpr size_t LARGEST_FILE = 64 << 20, LARGEST_IMAGE = 8 << 20;

DownloadManager *downloadManager = nullptr;

}

DownloadManager *DownloadManager::Instance()
{
	return downloadManager;
}

DownloadManager::DownloadManager()
{
	if(!downloadManager)
		downloadManager = this;
}

DownloadManager::~DownloadManager()
{
	// An instance that was not the registered one leaves the pointer alone when it goes.
	if(downloadManager == this)
		downloadManager = nullptr;
}

void DownloadManager::DownloadFile(const std::string &url, const std::string &path, FileDone onSuccess, FileDone onFail)
{
	Download(url, path, LARGEST_FILE, std::move(onSuccess), std::move(onFail));
}

void DownloadManager::DownloadImage(
	const std::string &url, const std::string &path, FileDone onSuccess, FileDone onFail)
{
	Download(url, path, LARGEST_IMAGE, std::move(onSuccess), std::move(onFail));
}

void DownloadManager::Download(
	const std::string &url, const std::string &path, size_t mostBytes, FileDone onSuccess, FileDone onFail)
{
	const std::filesystem::path file = Files::DataFolder() / path;
	// Everything is captured by value, since the answer comes long after the arguments of this
	// call are gone.
	const auto tell = [=](bool isThere) { (isThere ? onSuccess : onFail)(file.filename()); };
	web.Get(url, mostBytes, [=](std::optional<std::string> content) {
		// An empty answer counts as a failure and leaves a file that is already there as it was.
		// Otherwise the writer gets the callback, so the transfer alone is not yet told as a
		// success.
		if(content && !content->empty())
			FileWriter::Replace(file, std::move(*content), tell);
		else
			tell(false);
	});
}

bool DownloadManager::IsAssetBundleCached(const std::string &url, int version)
{
	return bundles.IsAssetBundleCached(url, version);
}

void DownloadManager::DownloadAssetBundle(const std::string &url, int version, BundleDone onSuccess, BundleDone onFail)
{
	bundles.DownloadAssetBundle(url, version, std::move(onSuccess), std::move(onFail));
}

std::shared_ptr<EventBundle> DownloadManager::GetAssetBundle(const std::string &url, int version)
{
	return bundles.GetAssetBundle(url, version);
}

void DownloadManager::Update()
{
	// The web client goes first: a bundle on the disk that one of its callbacks asks for is loaded
	// in this same frame.
	web.Update();
	bundles.Update();
}
