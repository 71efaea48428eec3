#pragma once

#include "ui/Popup.h"

// What a popup does to the dashboard while it is on screen.
NAMED_ENUM(PopupDashboardStatus, DontTouch, Hide, Show)

// What a popup shows. Its template says how it looks and which frame it wants; one that has more to do than to be
// closed by its buttons has a class of its own, which is filled by its Init before the popup is shown and hears of its
// buttons in On_ButtonUp. The frame switches all buttons on and off; contents block single ones with isDisabled.
class PopupContent : public Component {
public:
	static void Describe(Description<PopupContent> &d);

	Popup &popup() const { return *_popup; }

	// The life of the popup, told by its frame. Whoever overrides one calls the base's too.
	virtual void OnWillEnterScreen();
	virtual void OnEnterScreen() {}
	virtual void OnWillExitScreen() {}
	virtual void OnExitScreen();
	// The frame has switched all buttons on or off.
	virtual void OnButtonStatusChanged(bool /*enabled*/) {}
	// Both close the popup unless a content knows better.
	virtual void OnCloseButtonPressed() { popup().Close(true, true); }
	virtual void OnPhysicalBackButtonPressed() { popup().Close(true, true); }

private:
	void On_ButtonUp(Button *) { popup().Close(true, true); }

	friend class Popup;
	friend class PopupController;

	Ref<Popup> _popup;
	PopupType frame = PopupType::Medium;
	// Of the panel; 0 is the frame's own.
	float height = 0.f;
	std::string title;
	bool closeButton = true;
	PopupDashboardStatus dashboardEnterStatus = PopupDashboardStatus::DontTouch;
	PopupDashboardStatus dashboardExitStatus = PopupDashboardStatus::DontTouch;
};
