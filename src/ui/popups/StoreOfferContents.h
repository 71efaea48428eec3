#pragma once

#include "data/StoreOfferPack.h"
#include "engine/scene/Describe.h"

// Shows what an offer holds as a row of pictures.
class StoreOfferContents : public Component {
public:
	static void Describe(Description<StoreOfferContents> &d);

	// The pack's goods in their order, with plus signs between them; boosters count together. Gives the same in words.
	std::string ShowGoods(const StoreOfferPack &pack);
	// Without boosters and plus signs, for a place where the boosters are shown by themselves.
	void ShowOtherGoods(const StoreOfferPack &pack);
	// Each kind of booster by itself.
	void ShowBoosters(const StoreOfferPack &pack);

private:
	struct Item {
		std::string sprite;
		int count = 0;
		std::string text;
	};
	static std::vector<Item> GoodsOf(const StoreOfferPack &pack, bool withBoosters);
	void Show(const std::vector<Item> &items, bool showPlus);

	// The row shrinks to stay within it; 0 never shrinks.
	float maxWidth = 0.f;
};
