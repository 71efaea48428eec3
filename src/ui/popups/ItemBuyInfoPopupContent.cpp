/*
 * Steps through a queue of purchase results. AddItem appends to it, entering the screen shows the
 * first, and a button press shows the next, until none is left and the popup closes.
 */
#include "ui/popups/ItemBuyInfoPopupContent.h"

void ItemBuyInfoPopupContent::Describe(Description<ItemBuyInfoPopupContent> &d)
{
	d.Base<PopupContent>();
	d.Field("descLabel", &ItemBuyInfoPopupContent::descLabel);
	d.Field("icon", &ItemBuyInfoPopupContent::icon);
	d.Method("On_ButtonUp", &ItemBuyInfoPopupContent::On_ButtonUp);
}

void ItemBuyInfoPopupContent::AddItem(const std::string &title, const std::string &iconSprite, IconBadgeSettings badge,
	bool purchasedSuccessfully, const std::string &purchaseDescription)
{
	// A given description replaces this text, even for a failed purchase.
	const char *outcome = purchasedSuccessfully ? "STORE/PURCHASE_COMPLETE" : "STORE/PURCHASE_FAILED";
	items.push_back({title, iconSprite, badge, purchaseDescription.empty() ? outcome : purchaseDescription});
}

void ItemBuyInfoPopupContent::OnWillEnterScreen()
{
	PopupContent::OnWillEnterScreen();
	ShowItem(0);
}

void ItemBuyInfoPopupContent::ShowItem(size_t number)
{
	index = number;
	// The size is read at each step, so an item added meanwhile still gets its turn. An empty
	// queue closes at once.
	if(index >= items.size())
		return popup().Close(true, true);
	const Item &item = items[index];
	popup().SetTitleText(item.title);
	icon->SetIcon(item.sprite);
	icon->SetBadge(item.badge);
	descLabel->SetText(item.description);
}

void ItemBuyInfoPopupContent::On_ButtonUp(Button *)
{
	ShowItem(index + 1);
}
