/*
 * Shows a text or a picture in one cell and lays out its parts around the cell's middle. A new
 * text waits in contentText: without an animation it goes to the label at once, otherwise the
 * animator is triggered and OnUpdateContentText writes it later. Layout runs on creation and again
 * when the background's length is set.
 */
#include "ui/DashboardCell.h"

namespace {

constexpr float SHORT = 1.28f, LONG = 1.7f;
// How far the icon and the button reach over the ends of the cell.
constexpr float ICON_OVERHANG = .2f, BUTTON_OVERHANG = .12f;

}

void DashboardCell::Describe(Description<DashboardCell> &d)
{
	d.Field("iconSprite", &DashboardCell::SetIcon);
	d.Field("icon", &DashboardCell::icon);
	d.Field("iconGlow", &DashboardCell::iconGlow);
	d.Field("bg", &DashboardCell::bg);
	d.Field("contentImage", &DashboardCell::contentImage);
	d.Field("contentLabel", &DashboardCell::contentLabel);
	d.Field("button", &DashboardCell::button);
	d.Method("OnUpdateContentText", &DashboardCell::OnUpdateContentText);
}

bool DashboardCell::SetIcon(const std::string &sprite)
{
	return icon->SetSprite(sprite);
}

void DashboardCell::Created()
{
	Layout();
}

void DashboardCell::SetContent(const std::string &text, AnimationType animation)
{
	contentText = text;
	contentImage->Owner().SetActive(false);
	if(animation == AnimationType::None)
		return OnUpdateContentText();
	Owner().Get<Animator>()->SetTrigger(animation == AnimationType::Increase ? "Increase" : "Decrease");
}

void DashboardCell::SetContent(std::shared_ptr<const Sprite> picture)
{
	// Emptied first, so an animation still running cannot bring the old text back over the
	// picture.
	contentText.clear();
	OnUpdateContentText();
	contentImage->SetSprite(std::move(picture));
	contentImage->Owner().SetActive(true);
}

void DashboardCell::OnUpdateContentText()
{
	contentLabel->SetText(contentText);
}

float DashboardCell::GetWidth(bool longBg) const
{
	return (longBg ? LONG : SHORT) + ICON_OVERHANG + BUTTON_OVERHANG;
}

void DashboardCell::SetLongBg(bool isLong)
{
	usesLongBg = isLong;
	Layout();
}

void DashboardCell::Layout()
{
	const float half = (usesLongBg ? LONG : SHORT) / 2.f;
	// The icon reaches out further than the button, so the background moves right by .04 to centre
	// the whole. A short cell then spans .04 - .64 - .2 = -.8 to .04 + .64 + .12 = .8, the 1.6 of
	// GetWidth.
	const float middle = (ICON_OVERHANG - BUTTON_OVERHANG) / 2.f;
	const float iconHalf = icon->ShownSize().x * icon->Owner().Scale().x / 2.f;
	// Divided by the world scale to get back to the cell's own units.
	const float buttonHalf = button->size().x / Owner().WorldScale().x / 2.f;
	// left and right are the inner edges of icon and button; the content is centred between them.
	const float left = middle - half - ICON_OVERHANG + 2.f * iconHalf;
	const float right = middle + half + BUTTON_OVERHANG - 2.f * buttonHalf;
	bg->size.x = 2.f * half;
	XOf(bg->Owner()).set(middle);
	XOf(icon->Owner()).set(left - iconHalf);
	XOf(iconGlow->Owner()).set(left - iconHalf);
	XOf(button->Owner()).set(right + buttonHalf);
	XOf(contentLabel->Owner()).set((left + right) / 2.f);
	XOf(contentImage->Owner()).set((left + right) / 2.f);
	contentLabel->maxWidth = right - left - .04f;
}
