#pragma once

#include <functional>
#include <string>

#include "engine/base/NamedEnum.h"
#include "engine/render/SpriteRenderer.h"
#include "stagecraft/Shake.h"
#include "ui/Button.h"

class BottomPopup;
class PopupContent;
class PopupController;
class PopupTitle;

// Small, medium and big panels slide in from above. Transparent ones draw their own panel, which grows in place.
// Full-screen ones are simply there.
NAMED_ENUM(PopupType, Small, Medium, Big, Transparent, FullScreen)
NAMED_ENUM(PopupStatus, WillVisible, Visible, WillInvisible, Invisible)

// The frame in which every popup appears: it darkens what is behind it, brings its panel in and takes it away again.
// What the panel shows is its content. PopupController makes frames and stacks them; only the topmost takes touches.
class Popup : public Component {
public:
	static void Describe(Description<Popup> &d);

	// Bring it on screen; nothing if it is there already.
	void Show(bool withBackgroundAnimation, bool withShowAnimation);
	// Take it off the screen. Without destroy it can be shown again later.
	void Close(bool destroy, bool withAnimation);
	// Be gone at once, with all below.
	void Destroy();

	// What appears when this has left, over a background that stays dark. None takes it back.
	void SetNextPopup(Popup *nextPopup, bool withAnimation);
	// The method of a component that is called when this has left, if the component is still there.
	template<class Receiver, class T>
	void SetCloseCallBack(Receiver &receiver, void (T::*method)())
	{
		closeCallBack = [receiver = Ref<Receiver>(receiver), method] {
			if(receiver)
				(receiver.Get()->*method)();
		};
	}
	void Shake(float magnitude, float time, float maxMagnituteTime);
	// A strip along the lower edge of the screen that comes and goes with this.
	void AddBottomPopup(BottomPopup &popup);

	PopupType type() const { return _type; }
	PopupStatus status() const { return _status; }
	bool IsOnScreen() const { return _status != PopupStatus::Invisible; }
	PopupContent *content() const { return _content.Get(); }
	BottomPopup *bottomPopup() const { return _bottomPopup.Get(); }

	// Only panels that slide have a title.
	void SetTitleText(const std::string &text);
	void ShowTitle(bool show);
	// Without its panel, only the darkness behind it is left. The panel comes back as it came at first.
	void ShowPanel(bool show);
	bool closeButtonVisible() const { return _closeButtonVisible; }
	void ShowCloseButton(bool show);

	// How dark it gets behind the panel; 0 leaves it as it is.
	float backgroundAlpha = .8f;

protected:
	void Enabled() override;
	void Destroyed() override;

private:
	friend class PopupController;

	void Init(PopupController &controller, PopupType type, PopupContent &content);
	// The higher, the nearer to the viewer.
	void SetZIndex(int zIndex);
	// Switch all buttons of the frame and its content on or off.
	void ChangeButtonStatus(bool enable);

	// Fit the screen, whose shape the player can change.
	void Layout();
	void Enter();
	void Exit();
	void MoveIn(bool withAnimation);
	void FadeBackground(float alpha, float seconds, float delay = 0.f);
	vec3 RestingPlace() const;
	vec3 HiddenPlace() const;
	bool Slides() const { return _type < PopupType::Transparent; }

	void On_ButtonUp(Button *button);
	void OnPhysicalBackButtonPressed();

	PopupType _type = PopupType::Medium;
	PopupStatus _status = PopupStatus::Invisible;
	int zIndex = -1;
	bool areButtonsEnabled = true;
	bool _closeButtonVisible = true;
	bool destroyWhenClosed = true;
	float restingScale = 1.f;

	Ref<PopupController> controller;
	Ref<PopupContent> _content;
	Ref<BottomPopup> _bottomPopup;
	Ref<Popup> nextPopupAfterClose;
	bool nextPopupShowsWithAnim = false;
	std::function<void()> closeCallBack;

	Ref<SpriteRenderer> backgroundRenderer, popupBg;
	Ref<Object> popupContainer, contentContainer;
	Ref<Button> buttonClose;
	Ref<PopupTitle> title;
	Sequence moving, fading;
};
