#pragma once

#include "engine/render/Label.h"
#include "services/StoreBiller.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/popups/ItemBuyPopupIcon.h"
#include "ui/popups/ProductPurchase.h"

// The practice shop asks whether the player wants to buy something. The answer comes when the question has left the
// screen, in whatever way.
class PracticePurchaseContent : public PopupContent {
public:
	static void Describe(Description<PracticePurchaseContent> &d);

	void Init(const ProductPurchase::Receipt &product, const Price &price, StoreBiller::Answer answer);

	void OnExitScreen() override;

protected:
	void Destroyed() override { Tell(); }

private:
	void On_ButtonUp(Button *button);
	void Tell();

	StoreBiller::Answer answer;
	Payment payment = Payment::Cancelled;
	Ref<ItemBuyPopupIcon> icon;
	Ref<Label> productLabel;
	Ref<StandardButton> buyButton;
};
