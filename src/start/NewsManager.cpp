/*
 * Sorts unseen news into items ready to show and items that wait for a picture, and fetches the
 * pictures one at a time. UpdateNews fills both lists and starts an idle queue; OnDownloaded takes
 * off the front item, starts the next and announces a success. DidShowNews drops an item and
 * raises the last seen id, up to which UpdateNews skips everything.
 */
#include "start/NewsManager.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/FileUtils.h"
#include "data/DataManager.h"
#include "engine/base/Log.h"
#include "online/SessionDataManager.h"
#include "online/downloads/DownloadManager.h"
#include "services/GSEventManager.h"

namespace {

Ref<NewsManager> newsManager;

bool Holds(const std::vector<NewsItem> &items, int newsId)
{
	return std::ranges::find(items, newsId, &NewsItem::newsId) != items.end();
}

// The id comes from elsewhere and becomes part of a file's name.
bool IsGoodFileName(const std::string &imageId)
{
	return !imageId.empty() && std::ranges::all_of(imageId, [](unsigned char c) {
		return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_' || c == '-';
	});
}

}

NewsManager *NewsManager::Instance()
{
	return newsManager.Get();
}

std::string NewsManager::GetCachePath(const NewsItem &item)
{
	return "Cache/News/Img_" + item.imageId + "_" + std::to_string(item.newsId);
}

void NewsManager::Created()
{
	// A later instance stays but does nothing; Enabled keeps it from listening too.
	if(newsManager)
		return;
	newsManager = this;
	UpdateNews();
}

void NewsManager::Enabled()
{
	if(newsManager.Get() != this)
		return;
	Listen(EventManager::OnUserChanged, [this](auto &&...) { UpdateNews(); });
	Listen(GSEventManager::OnNewsItemsChanged, &NewsManager::UpdateNews);
}

void NewsManager::UpdateNews()
{
	const int last = DataManager::Instance()->userData().lastSeenNewsId();
	// Asked before the loop adds items. A queue that was not empty has a download under way, and a
	// second start would fetch its front item twice.
	const bool isIdle = downloadQueue.empty();
	bool isAnyNew = false;
	for(const NewsItem &item : SessionDataManager::Instance().newsItems()) {
		if(item.newsId <= last || Holds(newsItems, item.newsId) || Holds(downloadQueue, item.newsId))
			continue;
		const bool hasPicture = !item.imageURL.empty();
		if(hasPicture && !IsGoodFileName(item.imageId)) {
			Log::Warning("News with a bad name for their picture: " + std::to_string(item.newsId));
			continue;
		}
		// A picture left from an earlier run is used again without a download.
		const bool isReady = !hasPicture || FileUtils::IsFileExists(GetCachePath(item));
		(isReady ? newsItems : downloadQueue).push_back(item);
		isAnyNew = true;
	}
	if(isIdle)
		DownloadNext();
	if(isAnyNew)
		EventManager::NewsDataUpdated();
}

void NewsManager::DownloadNext()
{
	if(downloadQueue.empty())
		return;
	// The picture may come when the player has left this scene.
	const auto tell = [self = Ref(this)](bool isThere) {
		return [self, isThere](const std::string &) {
			if(self)
				self->OnDownloaded(isThere);
		};
	};
	const NewsItem &item = downloadQueue.front();
	DownloadManager::Instance()->DownloadImage(item.imageURL, GetCachePath(item), tell(true), tell(false));
}

void NewsManager::OnDownloaded(bool isThere)
{
	const NewsItem item = std::move(downloadQueue.front());
	// Has to go before DownloadNext, which takes whatever is in front. A failed item is then in
	// neither list, so a later UpdateNews can queue it again.
	downloadQueue.erase(downloadQueue.begin());
	DownloadNext();
	if(!isThere)
		return;
	newsItems.push_back(item);
	EventManager::NewsDataUpdated();
}

void NewsManager::DidShowNews(int newsId)
{
	const auto item = std::ranges::find(newsItems, newsId, &NewsItem::newsId);
	if(item == newsItems.end())
		return;
	// The path is built from the item, so the file goes before the entry.
	if(!item->imageURL.empty())
		FileUtils::DeleteFile(GetCachePath(*item));
	newsItems.erase(item);
	UserData &user = DataManager::Instance()->userData();
	// The id never falls: showing 5 after 7 leaves it at 7.
	user.SetLastSeenNewsId(std::max(newsId, user.lastSeenNewsId()), true);
}
