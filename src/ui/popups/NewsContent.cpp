/*
 * Fills the news popup from a NewsItem and carries out what its button stands for. Init sets the
 * texts, loads and fits the picture, then lays out picture and text in one column, so each step
 * needs the sizes left by the one before. A click opens an address, starts a purchase or closes
 * the popup, depending on the item's action type.
 */
#include "ui/popups/NewsContent.h"

#include <algorithm>

#include "engine/base/Files.h"
#include "engine/platform/Application.h"
#include "services/AnalyticsManager.h"
#include "services/StoreBiller.h"
#include "ui/popups/ProductPurchase.h"

namespace {

// Pictures from outside with longer sides are not read.
constexpr int LONGEST_NEWS_SIDE = 2048;
// The room for the picture, and for the text below it.
constexpr vec2 NEWS_ROOM(4.5f, 2.9f);
constexpr float NEWS_TOP = 2.95f, NEWS_SPACE = .2f, TEXT_BOTTOM = -2.2f;

}

void NewsContent::Describe(Description<NewsContent> &d)
{
	d.Base<PopupContent>();
	d.Field("spriteRenderer", &NewsContent::spriteRenderer);
	d.Field("label", &NewsContent::label);
	d.Field("button", &NewsContent::button);
	d.Method("On_ButtonUp", &NewsContent::On_ButtonUp);
}

void NewsContent::Enabled()
{
	// The store can become ready while the news are open, and then the general buying text gives
	// way to the price.
	Listen(StoreBiller::onBillerReady, [this](StoreBillerState) { UpdatePurchaseButton(); });
}

void NewsContent::Init(const NewsItem &item, const std::string &picturePath)
{
	// Kept as a copy, since clicks, store events and log entries need it after Init.
	newsItem = item;
	if(!item.title.empty())
		popup().SetTitleText(item.title);
	label->SetText(item.text);
	button->SetText(item.buttonText);
	// Comes after SetText, so that for an item on sale the price replaces the button text.
	UpdatePurchaseButton();
	if(!item.imageURL.empty())
		LoadPicture(picturePath);
	FitPicture();
	// With a picture 2.9 high the text starts at -0.15 and has 2.05 of room. A text 1.05 high
	// leaves 1.0 over, so text and picture both move down by 0.5.
	const float top = NEWS_TOP - spriteRenderer->size.y - NEWS_SPACE;
	// Long news get smaller letters.
	while(label->TextSize().y > top - TEXT_BOTTOM && label->size > .2f)
		label->size -= .02f;
	// Short ones stand in the middle.
	const float spare = std::max(top - TEXT_BOTTOM - label->TextSize().y, 0.f) / 2.f;
	YOf(label->Owner()).set(top - spare);
	YOf(spriteRenderer->Owner()).set(NEWS_TOP - spriteRenderer->size.y / 2.f - spare);
	Log("Open");
}

void NewsContent::LoadPicture(const std::string &path)
{
	const ReadResult file = Files::Read(Files::DataFolder() / path);
	// If reading or decoding fails, the sprite stays as it was.
	if(const std::shared_ptr<Texture> picture = file ? Texture::Decode(file.content, LONGEST_NEWS_SIDE) : nullptr)
		spriteRenderer->SetSprite(Sprite::Of(picture));
}

void NewsContent::FitPicture()
{
	const vec2 size = spriteRenderer->GetSprite()->size;
	// One factor for both sides keeps the proportions, and the 1 keeps small pictures from
	// growing: 9 by 2.9 becomes 4.5 by 1.45.
	spriteRenderer->size = size * std::min({NEWS_ROOM.x / size.x, NEWS_ROOM.y / size.y, 1.f});
}

void NewsContent::UpdatePurchaseButton()
{
	if(newsItem.actionType != NewsItemAction::Buy)
		return;
	if(const Price *price = StoreBiller::GetPurchasableItemById(newsItem.actionIAP))
		button->SetPrice(price);
	else
		button->SetText("BUTTON/BUY");
}

void NewsContent::On_ButtonUp(Button *)
{
	if(newsItem.actionType == NewsItemAction::Link)
		return GoUrl();
	if(newsItem.actionType == NewsItemAction::Buy)
		return Purchase();
	popup().Close(true, true);
	Log("Dismiss");
}

void NewsContent::GoUrl()
{
	// Only an address that did open is logged, and the news stay on screen.
	if(!newsItem.actionLinkURL.empty() && Application::OpenAddress(newsItem.actionLinkURL))
		Log("ClickURL");
}

void NewsContent::Purchase()
{
	// After a failure the news are still there.
	const auto close = [news = Ref(popup())](Popup &) {
		// The news may be gone by the time the purchase is through, hence the Ref and this test.
		if(news)
			news->Close(true, true);
	};
	ProductPurchase::Buy(newsItem.actionIAP, close, newsItem.title);
}

void NewsContent::OnCloseButtonPressed()
{
	PopupContent::OnCloseButtonPressed();
	Log("Close");
}

void NewsContent::Log(const std::string &event) const
{
	AnalyticsManager::LogEvent("UI:News:NewsId_" + std::to_string(newsItem.newsId) + ":" + event);
}
