#pragma once

#include "engine/scene/Sequence.h"

// A strip that rides along the lower edge of the screen while its popup is there.
class BottomPopup : public Component {
public:
	// Slide in from below.
	void Show(bool withAnimation);
	// Slide out after so many seconds, then end or wait below the screen.
	void Close(bool destroy, bool withAnimation, float delay);
	void ChangeButtonStatus(bool enable);

protected:
	void Created() override;

	// Its buttons have been switched on or off.
	virtual void OnButtonStatusChanged(bool /*status*/) {}

private:
	void Exit();

	// The height of its background.
	static constexpr float bgHeight = 1.69f;

	vec3 appearPos{0.f}, disappearPos{0.f};
	bool buttonsEnabled = true;
	bool destroyWhenClosed = true;
	Sequence moving;
};
