#pragma once

#include "engine/render/Label.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"

// Tells the player something, with a button that closes it. What it says is up to whoever opens it.
class TextInfoPopupContent : public PopupContent {
public:
	static void Describe(Description<TextInfoPopupContent> &d);

	// Texts may be terms. Without a popupTitle there is no banner.
	void Init(const std::string &popupTitle, const std::string &textTitle, const std::string &text,
		const std::string &buttonText, bool isCloseButtonVisible);

private:
	Ref<Label> titleLabel, descLabel;
	Ref<StandardButton> button;
};
