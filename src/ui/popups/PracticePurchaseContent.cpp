/*
 * Asks whether to buy a practice product and gives the seller one answer. Init stores the
 * callback, the button sets the payment, and the answer goes out when the popup leaves the screen,
 * however it was closed.
 */
#include "ui/popups/PracticePurchaseContent.h"

#include <utility>

void PracticePurchaseContent::Describe(Description<PracticePurchaseContent> &d)
{
	d.Base<PopupContent>();
	d.Field("icon", &PracticePurchaseContent::icon);
	d.Field("productLabel", &PracticePurchaseContent::productLabel);
	d.Field("buyButton", &PracticePurchaseContent::buyButton);
	d.Method("On_ButtonUp", &PracticePurchaseContent::On_ButtonUp);
}

void PracticePurchaseContent::Init(
	const ProductPurchase::Receipt &product, const Price &price, StoreBiller::Answer newAnswer)
{
	answer = std::move(newAnswer);
	icon->SetIcon(product.icon);
	icon->SetBadge({});
	productLabel->SetText(product.title);
	buyButton->SetPrice(&price);
}

void PracticePurchaseContent::OnExitScreen()
{
	PopupContent::OnExitScreen();
	Tell();
}

void PracticePurchaseContent::On_ButtonUp(Button *button)
{
	// Other buttons leave the payment as it was and just close.
	if(button->buttonName() == "Buy")
		payment = Payment::Paid;
	popup().Close(true, true);
}

void PracticePurchaseContent::Tell()
{
	// Emptied before the call, so a second exit cannot answer again.
	if(const StoreBiller::Answer tell = std::exchange(answer, nullptr))
		tell(payment);
}
