#pragma once

#include <string>
#include <vector>

#include "ui/PopupContent.h"

// Makes a scene's popups by their names, stacks them and knows which are on screen. A popup's name is that of the
// template of its content, which also names the frame.
class PopupController : public Component {
public:
	static void Describe(Description<PopupController> &d);

	// The newest one alive, or none.
	static PopupController *Instance();

	// A popup with its content, not yet shown; none, and an error in the log, for a name that nobody has.
	Popup *CreatePopup(const std::string &name);
	// The same with the content's class, whose Init is called with the arguments.
	template<class Content, class... Arguments>
	static Popup *Create(const std::string &name, Arguments &&...arguments);

	// Those that exist, oldest first, also while they are hidden.
	std::vector<Popup *> activePopups() const;
	int visiblePopupCount() const { return _visiblePopupCount; }
	// The one that takes touches, or none.
	Popup *TopPopup() const;

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;
	void Disabled() override;

private:
	friend class Popup;

	void OnPopupVisible(Popup &popup);
	void OnPopupInvisible(Popup &popup);
	void OnPopupDestroyed();
	void LockScreen(bool locked);
	// Only the topmost popup's buttons are live, when it has come to rest and the player needn't wait.
	void UpdateButtons();

	// Contents of this scene's own have it at the end of their names.
	std::string variant;
	std::vector<Ref<Popup>> popups;
	int _visiblePopupCount = 0;
	bool isScreenLocked = false;
};

template<class Content, class... Arguments>
Popup *PopupController::Create(const std::string &name, Arguments &&...arguments)
{
	PopupController *controller = Instance();
	Popup *popup = controller ? controller->CreatePopup(name) : nullptr;
	if(Content *content = popup ? dynamic_cast<Content *>(popup->content()) : nullptr)
		content->Init(std::forward<Arguments>(arguments)...);
	return popup;
}
