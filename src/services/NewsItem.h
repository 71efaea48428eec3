#pragma once

#include <string>

#include "engine/base/NamedEnum.h"

NAMED_ENUM(NewsItemAction, Dismiss, Link, Buy)

// News from the makers of the game, which the back end announces.
struct NewsItem {
	// Newer news have higher ids.
	int newsId = 0;
	std::string title;
	std::string text;
	std::string buttonText;
	// Both are empty for news without a picture.
	std::string imageId;
	std::string imageURL;
	// What the button does.
	NewsItemAction actionType = NewsItemAction::Dismiss;
	std::string actionLinkURL;
	std::string actionIAP;
};
