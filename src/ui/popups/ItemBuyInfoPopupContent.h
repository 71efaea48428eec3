#pragma once

#include <vector>

#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/popups/ItemBuyPopupIcon.h"

// Shows what came of a purchase, one good after the other. Whoever sold something adds it, also while this is on screen
// already.
class ItemBuyInfoPopupContent : public PopupContent {
public:
	static void Describe(Description<ItemBuyInfoPopupContent> &d);

	// Without a description the player is thanked, or told that it did not work.
	void AddItem(const std::string &title, const std::string &iconSprite, IconBadgeSettings badge,
		bool purchasedSuccessfully, const std::string &purchaseDescription = {});

	void OnWillEnterScreen() override;

private:
	struct Item {
		std::string title;
		std::string sprite;
		IconBadgeSettings badge;
		std::string description;
	};
	void On_ButtonUp(Button *button);
	void ShowItem(size_t number);

	size_t index = 0;
	std::vector<Item> items;
	Ref<Label> descLabel;
	Ref<ItemBuyPopupIcon> icon;
};
