/*
 * Builds popups from templates, holds them in order of creation and decides whose buttons are
 * live. That order gives both their depth and which one is on top. Popups report when they come on
 * screen, leave it or are destroyed: the first two change a count and refresh the buttons, the
 * last renumbers the rest.
 */
#include "ui/PopupController.h"

#include "core/EventManager.h"
#include "engine/base/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Template.h"
#include "services/GSEventManager.h"

namespace {

// Becomes empty when the controller is gone, so Instance then gives null.
Ref<PopupController> popupController;

// Behind a background like this, nobody sees whether the scene moves smoothly.
constexpr float DARK = .8f;

// By PopupType.
constexpr const char *FRAMES[] = {"Popup Panel", "Popup Panel", "Popup Panel", "Popup Transparent", "Popup FullScreen"};

}

void PopupController::Describe(Description<PopupController> &d)
{
	d.Field("variant", &PopupController::variant);
}

PopupController *PopupController::Instance()
{
	return popupController.Get();
}

void PopupController::Created()
{
	popupController = this;
	Camera::Overlay();
	Owner().SetLayer(Camera::OVERLAY_LAYER);
}

void PopupController::Enabled()
{
	Listen(GSEventManager::OnScreenLock, [this] { LockScreen(true); });
	Listen(GSEventManager::OnScreenUnlock, [this] { LockScreen(false); });
	Listen(EventManager::OnPhysicalBackButtonPressed, [this] {
		if(Popup *top = TopPopup())
			top->OnPhysicalBackButtonPressed();
	});
}

void PopupController::Update()
{
	const Popup *top = TopPopup();
	Graphics::SetInShade(top && top->status() == PopupStatus::Visible && top->backgroundAlpha >= DARK);
}

void PopupController::Disabled()
{
	// Update no longer runs once this is disabled, so the shade would stay as it was.
	Graphics::SetInShade(false);
}

Popup *PopupController::CreatePopup(const std::string &name)
{
	// For "Shop" and the variant "Level", "Shop Level" is tried first, then "Shop".
	const std::string own = name + " " + variant;
	const std::string &used = Template::Exists(own) ? own : name;
	if(!Template::Exists(used)) {
		Log::Error("Popup not found! Name: " + name);
		return nullptr;
	}
	// The content is made before its frame because it says which frame it needs; Init then moves
	// it in there.
	Object *made = Template::Instantiate(used, &Owner());
	PopupContent *content = made->Get<PopupContent>();
	if(!content) {
		Log::Error("Popup Content not found!");
		made->Destroy();
		return nullptr;
	}
	Object *frame = Template::Instantiate(FRAMES[int(content->frame)], &Owner());
	frame->SetName("Popup - " + name);
	Popup &popup = *frame->Get<Popup>();
	popup.Init(*this, content->frame, *content);
	// Comes before the popup is added, so the number of those that exist is its index, 0 for the
	// first.
	popup.SetZIndex(int(activePopups().size()));
	popups.push_back(popup);
	return &popup;
}

std::vector<Popup *> PopupController::activePopups() const
{
	std::vector<Popup *> active;
	for(const Ref<Popup> &popup : popups)
		if(popup)
			active.push_back(popup.Get());
	return active;
}

Popup *PopupController::TopPopup() const
{
	Popup *top = nullptr;
	// The last match wins: the newest popup on screen, even if an older one was shown after it.
	for(Popup *popup : activePopups())
		if(popup->IsOnScreen())
			top = popup;
	return top;
}

void PopupController::OnPopupVisible(Popup &popup)
{
	// The layer is announced only on the step from 0 to 1, the popup itself each time.
	if(_visiblePopupCount++ == 0)
		EventManager::PopupLayerVisible();
	UpdateButtons();
	EventManager::PopupVisible(&popup);
}

void PopupController::OnPopupInvisible(Popup &popup)
{
	if(--_visiblePopupCount == 0)
		EventManager::PopupLayerInvisible();
	UpdateButtons();
	EventManager::PopupInvisible(&popup);
}

void PopupController::OnPopupDestroyed()
{
	std::erase_if(popups, [](const Ref<Popup> &popup) { return !popup; });
	// Closes the gap: when the middle one of three goes, the third moves from index 2 to 1 and
	// from depth -3.5 to -2.75.
	for(size_t i = 0; i < popups.size(); ++i)
		popups[i]->SetZIndex(int(i));
}

void PopupController::LockScreen(bool locked)
{
	isScreenLocked = locked;
	UpdateButtons();
}

void PopupController::UpdateButtons()
{
	const Popup *top = TopPopup();
	// While the top popup moves or the screen is locked, no popup has live buttons; those below do
	// not take over.
	for(Popup *popup : activePopups())
		popup->ChangeButtonStatus(popup == top && popup->status() == PopupStatus::Visible && !isScreenLocked);
}
