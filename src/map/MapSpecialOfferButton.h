#pragma once

#include <functional>

#include "data/rewards/SpecialOfferData.h"
#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"
#include "ui/Button.h"
#include "ui/ListItems.h"

// The present on the map screen that stands for a special offer: what it is, what the player saves, and how long it
// lasts.
class MapSpecialOfferButton : public Component {
public:
	static void Describe(Description<MapSpecialOfferButton> &d);

	// onExpired is called when the time is over.
	void Init(const SpecialOfferData &offer, std::function<void()> onExpired);
	const std::string &offerId() const { return _offerId; }

	// Come in from the left edge to that place, or leave upwards.
	void Show(vec2 place);
	void Hide();
	vec2 GetSize() const;
	void SetActive(bool active) { button->SetActive(active); }

private:
	Routine CountDown(int64_t endTime, std::function<void()> onExpired);

	std::string _offerId;
	Ref<Button> button;
	// The present has the colour of its pack.
	Ref<SpriteRenderer> image;
	std::vector<SpriteListItem> imageSprites;
	Ref<Object> priceTag;
	Ref<Label> priceTagLabel, labelTitle, labelTimer;
	Sequence moving;
};
