#pragma once

#include "services/NewsItem.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"

// Brings the player news, with a picture and a button that closes it, opens an address or sells
// something.
class NewsContent : public PopupContent {
public:
	static void Describe(Description<NewsContent> &d);

	// picturePath is relative to the data folder.
	void Init(const NewsItem &item, const std::string &picturePath);

	void OnCloseButtonPressed() override;

protected:
	void Enabled() override;

private:
	// Without a picture of their own, news show their usual one.
	void LoadPicture(const std::string &path);
	void FitPicture();
	void UpdatePurchaseButton();
	void On_ButtonUp(Button *button);
	void GoUrl();
	void Purchase();
	void Log(const std::string &event) const;

	NewsItem newsItem;
	Ref<SpriteRenderer> spriteRenderer;
	Ref<Label> label;
	Ref<StandardButton> button;
};
