/*
 * Puts the caller's texts into a popup and shows or hides its close button.
 */
#include "ui/popups/TextInfoPopupContent.h"

void TextInfoPopupContent::Describe(Description<TextInfoPopupContent> &d)
{
	d.Base<PopupContent>();
	d.Field("titleLabel", &TextInfoPopupContent::titleLabel);
	d.Field("descLabel", &TextInfoPopupContent::descLabel);
	d.Field("button", &TextInfoPopupContent::button);
}

void TextInfoPopupContent::Init(const std::string &popupTitle, const std::string &textTitle, const std::string &text,
	const std::string &buttonText, bool isCloseButtonVisible)
{
	// An empty popup title leaves the popup's own untouched, while the other texts are set even
	// when empty.
	if(!popupTitle.empty())
		popup().SetTitleText(popupTitle);
	titleLabel->SetText(textTitle);
	descLabel->SetText(text);
	button->SetText(buttonText);
	popup().ShowCloseButton(isCloseButtonVisible);
}
