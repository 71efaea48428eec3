#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "services/NewsItem.h"

// Gets the news ready that the player has not seen yet: an item with a picture waits until the picture is here. The map
// asks for them.
class NewsManager : public Component {
public:
	// The one that lived first among those alive, or none.
	static NewsManager *Instance();

	bool ShouldShowNews() const { return !newsItems.empty(); }
	// Oldest first.
	const std::vector<NewsItem> &NewsItems() const { return newsItems; }
	// The player has seen it, and will not see it again.
	void DidShowNews(int newsId);

	// Where an item's picture lies, relative to the data folder.
	static std::string GetCachePath(const NewsItem &item);

protected:
	void Created() override;
	void Enabled() override;

private:
	void UpdateNews();
	void DownloadNext();
	void OnDownloaded(bool isThere);

	std::vector<NewsItem> newsItems;
	// Those whose pictures are missing; the first one's is under way.
	std::vector<NewsItem> downloadQueue;
};
