#pragma once

#include "services/FBMessenger.h"
#include "ui/FlexableLabel.h"
#include "ui/PopupContent.h"
#include "ui/popups/MessagesContentItem.h"

// The messages from friends who ask for something or give it, and how many lives they gave.
class MessagesContent : public PopupContent {
public:
	static void Describe(Description<MessagesContent> &d);

	void Init();

	void OnButtonStatusChanged(bool enabled) override { scroller->inputEnabled = enabled; }
	void OnCloseButtonPressed() override;

protected:
	void Enabled() override;

private:
	void UpdateContent();
	// In a popup that is seen already it pops up, or shrinks away.
	void ShowAcceptAllButton(bool visible);
	void On_ButtonUp(Button *) {}

	FBMessenger &messenger = FBMessenger::Instance();
	std::vector<Ref<MessagesContentItem>> messageItems;
	Ref<Label> labelDesc;
	Ref<Scroller> scroller;
	Ref<Object> scrollContent, emptyPicture;
	Ref<StandardButton> btnAcceptAll;
	Ref<NumberBadge> collectedEnergy;
	Sequence buttonAnimation, bounce;
};
