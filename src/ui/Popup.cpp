/*
 * Takes a popup's frame on screen and off again. Init ties it to its controller and content and
 * leaves it hidden; Show starts the way in, which ends in Enter, and Close starts the way out,
 * which ends in Exit. These steps set the status before they tell the controller, because it reads
 * the status to decide whose buttons are live. The panel's motion and the background's fading run
 * in two separate sequences, so that one can be stopped without the other.
 */
#include "ui/Popup.h"

#include <algorithm>

#include "core/Config.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "ui/BottomPopup.h"
#include "ui/PopupContent.h"
#include "ui/PopupController.h"
#include "ui/PopupTitle.h"

namespace {

constexpr float START_Z = -2.f, BETWEEN_Z = .75f;
constexpr float SECOND_DARKNESS = .6f;
// Room beyond the screen's edges, for when the popup shakes.
constexpr float BACKGROUND_MARGIN = .25f;
// The panels' heights, by PopupType.
constexpr float HEIGHTS[] = {4.2f, 5.8f, 8.2f};

}

void Popup::Describe(Description<Popup> &d)
{
	d.Field("backgroundAlpha", &Popup::backgroundAlpha);
	d.Field("backgroundRenderer", &Popup::backgroundRenderer);
	d.Field("popupContainer", &Popup::popupContainer);
	d.Optional("popupBg", &Popup::popupBg);
	d.Field("contentContainer", &Popup::contentContainer);
	d.Optional("buttonClose", &Popup::buttonClose);
	d.Optional("title", &Popup::title);
	d.Method("On_ButtonUp", &Popup::On_ButtonUp);
}

void Popup::Init(PopupController &newController, PopupType type, PopupContent &newContent)
{
	controller = newController;
	_type = type;
	_content = newContent;
	newContent._popup = this;
	newContent.Owner().SetParent(contentContainer.Get(), false);

	// A frame that slides needs popupBg, buttonClose and title, though Describe takes them as
	// optional. A Medium content without a height of its own gets 5.8, so the button and the title
	// move up by 2.9. This adds to their places, so it must run once per frame.
	if(Slides()) {
		const float height = newContent.height > 0.f ? newContent.height : HEIGHTS[int(type)];
		popupBg->size.y = height;
		// The close button and the title sit on the panel's upper edge.
		for(Object *part : {&buttonClose->Owner(), &title->Owner()})
			part->SetPosition(part->Position() + vec3(0.f, height / 2.f, 0.f));
	}
	if(newContent.title.empty())
		ShowTitle(false);
	else
		SetTitleText(newContent.title);
	ShowCloseButton(newContent.closeButton);
	backgroundRenderer->color.a = 0.f;
	Layout();
	// Comes after Layout, since the hidden place depends on the scale set there.
	popupContainer->SetPosition(HiddenPlace());
	popupContainer->SetActive(Slides());
	// The flag starts as true, so the content hears of this first switching off.
	ChangeButtonStatus(false);
}

void Popup::Layout()
{
	const vec2 screen(Device::orthoScreenWidth(), Device::orthoScreenHeight());
	backgroundRenderer->size = screen + BACKGROUND_MARGIN;
	// Full-screen frames are not scaled. The close button keeps to the upper right corner: on a
	// screen 10 wide, with a margin of .2 and a button .6 wide, its centre is at 5 - .2 - .3 =
	// 4.5.
	if(_type == PopupType::FullScreen) {
		if(buttonClose)
			buttonClose->Owner().SetPosition({screen.x / 2.f - Config::uiContentMargin - buttonClose->size().x / 2.f,
				screen.y / 2.f - Device::screenMargin().top - buttonClose->size().y / 2.f - Config::uiContentMargin,
				buttonClose->Owner().Position().z});
		return;
	}
	restingScale = Device::contentScale();
	popupContainer->SetScale({restingScale, restingScale, 1.f});
}

void Popup::Enabled()
{
	// On the way in, it fits itself as soon as it has arrived.
	Listen(EventManager::OnScreenChanged, [this] {
		if(_status == PopupStatus::Visible)
			Layout();
	});
}

void Popup::Destroyed()
{
	// The controller may be gone before its popups.
	if(controller)
		controller->OnPopupDestroyed();
}

vec3 Popup::RestingPlace() const
{
	// A bottom popup lifts the panel. This is read when a motion starts, so one that is added
	// later does not move a panel already at rest.
	return {0.f, _bottomPopup ? .32f : 0.f, popupContainer->Position().z};
}

vec3 Popup::HiddenPlace() const
{
	if(!Slides())
		return RestingPlace();
	// Room for the title above the panel.
	const float height = popupBg->size.y * restingScale + 1.f;
	// On a screen 10 high, a panel of 5.8 at scale 1 gets its centre at (10 + 6.8) / 2 = 8.4. Its
	// lower edge is then at 5.5, beyond the screen's edge at 5.
	return {0.f, (Device::orthoScreenHeight() + height) / 2.f, popupContainer->Position().z};
}

void Popup::Show(bool withBackgroundAnimation, bool withShowAnimation)
{
	if(_status == PopupStatus::WillVisible || _status == PopupStatus::Visible)
		return;
	// Taken before the status changes. A popup that is called back while it leaves is still in the
	// controller's count and must not be added twice.
	const bool isOnScreen = IsOnScreen();
	_status = PopupStatus::WillVisible;
	Layout();
	_content->OnWillEnterScreen();
	if(!isOnScreen)
		controller->OnPopupVisible(*this);

	const bool isFullScreen = _type == PopupType::FullScreen;
	backgroundRenderer->Owner().SetActive(backgroundAlpha > 0.f);
	// What lies below another popup is dark already.
	const auto isOther = [this](const Popup *popup) { return popup != this && popup->IsOnScreen(); };
	// With the usual .8, a second popup darkens by .8 * .6 = .48.
	const float darkness = std::ranges::any_of(controller->activePopups(), isOther) ? SECOND_DARKNESS : 1.f;
	FadeBackground(backgroundAlpha * darkness, withBackgroundAnimation && !isFullScreen ? .15f : 0.f);
	if(_bottomPopup)
		_bottomPopup->Show(withShowAnimation);
	popupContainer->SetActive(true);
	if(buttonClose) {
		// It may lie where the button was that opened the popup.
		buttonClose->isDisabled = true;
		Sequence(this).Wait(Button::DOUBLE_TAP_TIME).Then([this] { buttonClose->isDisabled = false; });
	}
	MoveIn(withShowAnimation && !isFullScreen);
}

void Popup::MoveIn(bool withAnimation)
{
	if(!withAnimation) {
		// Without animation, the popup is Visible and its content has been told before Show
		// returns.
		popupContainer->SetPosition(RestingPlace());
		return Enter();
	}
	if(Slides())
		moving = Sequence(this).To(PositionOf(*popupContainer), RestingPlace(), .4f).Ease(Ease::OutExpo);
	else {
		// Show's Layout has put the full scale back, even if an earlier closing left the panel at
		// .5, so this is the size to grow to.
		const vec3 resting = popupContainer->Scale();
		popupContainer->SetScale({.3f, .3f, 1.f});
		moving = Sequence(this).To(ScaleOf(*popupContainer), resting, .2f).Ease(Ease::OutBack);
	}
	moving.Then([this] { Enter(); });
}

void Popup::Enter()
{
	_status = PopupStatus::Visible;
	// Changes of the screen were ignored on the way in; this catches up with them.
	Layout();
	controller->UpdateButtons();
	_content->OnEnterScreen();
}

void Popup::Close(bool destroy, bool withAnimation)
{
	// While it leaves, a second Close is ignored, and so is its wish to destroy or keep the popup.
	if(_status == PopupStatus::WillInvisible || _status == PopupStatus::Invisible)
		return;
	destroyWhenClosed = destroy;
	_status = PopupStatus::WillInvisible;
	// Otherwise a way in that still runs would end in Enter and make the closing popup Visible
	// again.
	moving.Stop();
	controller->UpdateButtons();
	_content->OnWillExitScreen();
	if(_bottomPopup)
		_bottomPopup->Close(destroy, withAnimation, 0.f);

	// Full-screen popups wait a moment whether or not an animation is wanted. Others without
	// animation run Exit at once and return, since the popup may be destroyed by then.
	if(_type == PopupType::FullScreen)
		moving = Sequence(this).Wait(.1f);
	else if(!withAnimation)
		return Exit();
	else if(Slides())
		moving = Sequence(this).To(PositionOf(*popupContainer), HiddenPlace(), .5f).Ease(Ease::InBack);
	else
		moving = Sequence(this).To(ScaleOf(*popupContainer), vec3(.5f, .5f, 1.f), .3f).Ease(Ease::InBack);
	moving.Then([this] { Exit(); });
	// The fading ends after .2 + .25 = .45 seconds, just before a sliding panel is gone at .5.
	// With a next popup the background stays dark for it.
	if(_type != PopupType::FullScreen && !nextPopupAfterClose)
		FadeBackground(0.f, .25f, .2f);
}

// The next popup comes before the game hears that this one has gone, so that a level behind them stays paused.
void Popup::Exit()
{
	_status = PopupStatus::Invisible;
	_content->OnExitScreen();
	// If this was the only one on screen, the next raises the controller's count from 1 to 2
	// before this one lowers it to 1. It does not reach 0, which would announce that the layer is
	// empty.
	if(nextPopupAfterClose)
		nextPopupAfterClose->Show(false, nextPopupShowsWithAnim);
	controller->OnPopupInvisible(*this);
	// Neither the callback nor the next popup is cleared, so a popup that is kept uses both again
	// at its next closing.
	if(closeCallBack)
		closeCallBack();
	if(destroyWhenClosed)
		return Destroy();
	// From here on the popup is kept, and it goes back to the hidden state that Init left it in.
	fading.Stop();
	backgroundRenderer->Owner().SetActive(false);
	popupContainer->SetPosition(HiddenPlace());
	popupContainer->SetActive(Slides());
}

void Popup::Destroy()
{
	if(_bottomPopup)
		_bottomPopup->Destroy();
	Component::Destroy();
}

void Popup::FadeBackground(float alpha, float seconds, float delay)
{
	const Color color(vec3(backgroundRenderer->color), alpha);
	// A fade still running would go on writing the colour against the new one.
	fading.Stop();
	if(seconds > 0.f)
		fading = Sequence(this).To(Field(*backgroundRenderer, &SpriteRenderer::color), color, seconds).Delay(delay);
	else
		backgroundRenderer->color = color;
}

void Popup::SetNextPopup(Popup *nextPopup, bool withAnimation)
{
	nextPopupAfterClose = nextPopup;
	nextPopupShowsWithAnim = withAnimation;
}

void Popup::Shake(float magnitude, float time, float maxMagnituteTime)
{
	::Shake *shake = Owner().Get<::Shake>();
	(shake ? *shake : Owner().Add<::Shake>()).StartShake(magnitude, time, maxMagnituteTime, true);
}

void Popup::AddBottomPopup(BottomPopup &popup)
{
	if(_bottomPopup)
		return;
	_bottomPopup = popup;
	// The index stays the same; this brings the new strip to the content's depth.
	SetZIndex(zIndex);
}

void Popup::SetZIndex(int value)
{
	zIndex = value;
	const vec3 place = Owner().WorldPosition();
	// Index 0 lies at -2, index 2 at -3.5.
	Owner().SetWorldPosition({place.x, place.y, START_Z - BETWEEN_Z * float(zIndex)});
	if(!_bottomPopup)
		return;
	const vec3 bottom = _bottomPopup->Owner().WorldPosition();
	_bottomPopup->Owner().SetWorldPosition({bottom.x, bottom.y, contentContainer->WorldPosition().z});
}

void Popup::ChangeButtonStatus(bool enable)
{
	// Also those that are new.
	for(Button *button : Owner().GetAllBelow<Button>())
		button->SetActive(enable);
	// The buttons are set on each call, but the content and the strip are told only of a change.
	if(areButtonsEnabled == enable)
		return;
	areButtonsEnabled = enable;
	_content->OnButtonStatusChanged(enable);
	if(_bottomPopup)
		_bottomPopup->ChangeButtonStatus(enable);
}

void Popup::ShowTitle(bool show)
{
	if(title)
		title->Owner().SetActive(show);
}

void Popup::ShowPanel(bool show)
{
	popupContainer->SetActive(show);
	popupContainer->SetPosition(HiddenPlace());
	if(!show)
		return;
	// Back to WillVisible, so the buttons are dead until the panel has arrived. Enter then runs
	// again, and the content hears OnEnterScreen once more.
	_status = PopupStatus::WillVisible;
	controller->UpdateButtons();
	MoveIn(true);
}

void Popup::SetTitleText(const std::string &text)
{
	if(!title)
		return;
	ShowTitle(true);
	title->SetText(text);
}

void Popup::ShowCloseButton(bool show)
{
	// A frame without the button keeps the flag at true, so the device's back button still reaches
	// its content.
	if(!buttonClose)
		return;
	_closeButtonVisible = show;
	buttonClose->Owner().SetActive(show);
}

void Popup::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "Close")
		_content->OnCloseButtonPressed();
	else
		button->ReportUnknown();
}

void Popup::OnPhysicalBackButtonPressed()
{
	// Does nothing while the popup moves, is covered or is locked, as its buttons are off then.
	if(areButtonsEnabled && _closeButtonVisible)
		_content->OnPhysicalBackButtonPressed();
}
