/*
 * Fills the offer button from an offer and its pack, and runs a countdown that calls onExpired
 * once at the end. Showing and hiding are moves of the whole object and don't touch the countdown.
 * Init may be called again for another offer.
 */
#include "map/MapSpecialOfferButton.h"

#include "core/Device.h"
#include "core/Localization.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/rewards/Countdown.h"
#include "data/rewards/StoreOfferManager.h"

void MapSpecialOfferButton::Describe(Description<MapSpecialOfferButton> &d)
{
	d.Field("button", &MapSpecialOfferButton::button);
	d.Field("image", &MapSpecialOfferButton::image);
	d.Field("imageSprites", &MapSpecialOfferButton::imageSprites);
	d.Field("priceTag", &MapSpecialOfferButton::priceTag);
	d.Field("priceTagLabel", &MapSpecialOfferButton::priceTagLabel);
	d.Field("labelTitle", &MapSpecialOfferButton::labelTitle);
	d.Field("labelTimer", &MapSpecialOfferButton::labelTimer);
}

void MapSpecialOfferButton::Init(const SpecialOfferData &offer, std::function<void()> onExpired)
{
	_offerId = offer.id;
	// An offer without a picture of its own gets the one listed as Default.
	const auto ownImage = SpriteListItem::GetSprite(imageSprites, offer.id);
	image->SetSprite(ownImage ? ownImage : SpriteListItem::GetSprite(imageSprites, "Default"));
	if(const auto pack = DataManager::Instance()->storeOfferManager().GetOfferPack(offer.id)) {
		labelTitle->SetText(pack->buttonTitle);
		priceTag->SetActive(pack->discountPercentage > 0);
		priceTagLabel->SetText(Localization::Get("PACKS/BUTTON_X_PERCENT_DISCOUNT", pack->discountPercentage));
	}
	// Without this, a second Init would leave the old countdown running, and both would write to
	// the same label.
	StopRoutines();
	Run(CountDown(offer.endTime, std::move(onExpired)));
}

Routine MapSpecialOfferButton::CountDown(int64_t endTime, std::function<void()> onExpired)
{
	while(true) {
		const int64_t left = endTime - Utils::GetGMTInSeconds();
		// The text is set before the check, so the label also shows the end of the time. An offer
		// that is already over calls onExpired without any wait.
		labelTimer->SetText(Countdown::Rough(left));
		if(left <= 0)
			break;
		co_await Wait::RealSeconds(.2f);
	}
	onExpired();
}

void MapSpecialOfferButton::Show(vec2 place)
{
	const float z = Owner().Position().z;
	// Only a hidden button starts beyond the left edge, by its full width. One that is already
	// shown moves on from where it stands.
	if(!Owner().IsActive())
		Owner().SetPosition({-Device::orthoScreenWidth() / 2.f - GetSize().x, place.y, z});
	Owner().SetActive(true);
	moving = Sequence(this).To(PositionOf(Owner()), vec3(place, z), .2f).Ease(Ease::OutQuad);
}

void MapSpecialOfferButton::Hide()
{
	if(!Owner().IsActive())
		return;
	moving = Sequence(this)
				 .To(PositionOf(Owner()), Owner().Position() + vec3(0.f, 2.5f, 0.f), .35f)
				 .Ease(Ease::InBack)
				 .Then([this] { Owner().SetActive(false); });
}

vec2 MapSpecialOfferButton::GetSize() const
{
	return vec2(1.33f, 1.46f) * vec2(Owner().Scale());
}
