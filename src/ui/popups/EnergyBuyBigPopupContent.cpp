/*
 * Lays out one row for each way to get lives and decides which of them helps now. Each call of
 * UpdateContent, from the base class or from a change in the Facebook state, works out the reasons
 * anew, swaps buttons for grey ones and spreads the visible rows evenly. Presses come to
 * On_ButtonUp, which starts the purchase or the video of the base class or opens another popup.
 */
#include "ui/popups/EnergyBuyBigPopupContent.h"

#include <algorithm>

#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "services/GSEventManager.h"
#include "services/StoreBiller.h"
#include "ui/popups/FriendListContent.h"
#include "ui/popups/PopupManager.h"
#include "ui/popups/StoreContent.h"

namespace {

// Where the rows begin and end.
constexpr float TOP = .55f, BOTTOM = -3.75f;

// The button that helps, or the grey one with the reason why it does not.
void ShowRow(Button &button, StandardButton &offButton, const std::string &reason)
{
	// Exactly one of the two buttons is active. An empty reason means that the row can be used.
	button.Owner().SetActive(reason.empty());
	offButton.Owner().SetActive(!reason.empty());
	offButton.SetText(Localization::ToUpper(Localization::Translate(reason)));
}

}

void EnergyBuyBigPopupContent::Describe(Description<EnergyBuyBigPopupContent> &d)
{
	d.Base<EnergyBuyBasePopupContent>();
	d.Field("refillEnergyContainer", &EnergyBuyBigPopupContent::refillEnergyContainer);
	d.Field("requestEnergyContainer", &EnergyBuyBigPopupContent::requestEnergyContainer);
	d.Field("watchContainer", &EnergyBuyBigPopupContent::watchContainer);
	d.Field("infiniteEnergyContainer", &EnergyBuyBigPopupContent::infiniteEnergyContainer);
	d.Field("refillOffButton", &EnergyBuyBigPopupContent::refillOffButton);
	d.Field("friendButton", &EnergyBuyBigPopupContent::friendButton);
	d.Field("friendOffButton", &EnergyBuyBigPopupContent::friendOffButton);
	d.Field("watchButton", &EnergyBuyBigPopupContent::watchButton);
	d.Field("watchOffButton", &EnergyBuyBigPopupContent::watchOffButton);
	d.Method("On_ButtonUp", &EnergyBuyBigPopupContent::On_ButtonUp);
}

void EnergyBuyBigPopupContent::Init(const std::string &refererInfo)
{
	EnergyBuyBasePopupContent::Init("LIFE/TITLE", refererInfo, "Energy");
}

// The base class listens for lives, price and ads; the row for friends also depends on the login,
// so its events are added here.
void EnergyBuyBigPopupContent::Enabled()
{
	EnergyBuyBasePopupContent::Enabled();
	Listen(GSEventManager::OnFacebookAuthChange, [this](bool) { UpdateContent(); });
	Listen(GSEventManager::OnFacebookLoginPossibleChanged, [this](bool) { UpdateContent(); });
}

void EnergyBuyBigPopupContent::UpdateContent()
{
	// Endless lives count as full, whatever the number is. That greys the rows for refill, friends
	// and video alike.
	const bool isInfinite = hasInfiniteEnergy(), isFull = isInfinite || IsFull();
	descLabel->SetText(isInfinite ? "LIFE/INFINITE_LIFE" : isFull ? "LIFE/LIFE_IS_FULL" : "LIFE/REFILL_LIFE_NOW");
	const GSManager &backEnd = *GSManager::Instance();
	// A player who is not logged in but could be keeps the button, because RequestEnergy then
	// leads him to the connect popup.
	const bool hasFriends = backEnd.IsFacebookLoggedIn() || backEnd.IsFacebookLoginPossible();
	ShowRow(*refillButton, *refillOffButton, isFull ? "BUTTON/FULL" : "");
	ShowRow(*friendButton, *friendOffButton, isFull ? "BUTTON/FULL" : hasFriends ? "" : "GENERAL/NA");
	// Full goes before the missing video: a full player reads that he is full even when no ad is
	// ready. The chance is left out, so the row does not flicker between updates.
	ShowRow(*watchButton, *watchOffButton,
		isFull                                ? "BUTTON/FULL"
		: IsAvailableEnergyRefillVideo(false) ? ""
											  : "BUTTON/SOON");
	// Must be settled before ArrangeRows, which counts the active rows.
	infiniteEnergyContainer->SetActive(!isInfinite && IsInfiniteEnergyOffered());
	ArrangeRows();
}

// The player's own record of an offer decides when there is one: it must be running, even if the
// pack is not hidden. Without a record, any pack that is not hidden counts. Packs without endless
// lives are passed over.
bool EnergyBuyBigPopupContent::IsInfiniteEnergyOffered() const
{
	StoreOfferManager &offers = DataManager::Instance()->storeOfferManager();
	const auto packs = offers.offerPacks();
	return StoreBiller::Initialised() && std::ranges::any_of(*packs, [](const StoreOfferPack &pack) {
		const SpecialOfferData *offer = DataManager::Instance()->userData().GetSpecialOfferStatus(pack.id);
		return pack.GetVGood(StoreOfferPack::VGoodType::INFINITE_ENERGY).count > 0 &&
			   (offer ? offer->status == SpecialOfferStatus::Running : !pack.hidden);
	});
}

// Divides the space between TOP and BOTTOM among the active rows and puts each in the middle of
// its share. The order in the list is the order from the top. With three rows each gets 4.3 / 3,
// about 1.43, so the centres lie near -.17, -1.6 and -3.03; a fourth row cuts the share to 1.075.
void EnergyBuyBigPopupContent::ArrangeRows()
{
	std::vector<Object *> rows;
	for(const Ref<Object> &row :
		{infiniteEnergyContainer, refillEnergyContainer, requestEnergyContainer, watchContainer})
		if(row->IsActive())
			rows.push_back(row.Get());
	const float height = (TOP - BOTTOM) / float(rows.size());
	for(size_t i = 0; i < rows.size(); ++i)
		YOf(*rows[i]).set(TOP - height * (float(i) + .5f));
}

// Buttons are told apart by name, so the names in the layout must match these strings.
void EnergyBuyBigPopupContent::On_ButtonUp(Button *button)
{
	const std::string &name = button->buttonName();
	if(name == "EnergyPurchase")
		Purchase();
	else if(name == "Watch")
		ShowEnergyRefillVideo();
	else if(name == "RequestEnergy")
		RequestEnergy();
	else if(name == "InfiniteEnergy")
		PopupManager::CreateStorePopup("EnergyPopup", StoreContent::TAB_OFFERS)->Show(true, true);
	else
		button->ReportUnknown();
}

// Asking friends needs a login. Without one the connect popup comes instead, with the request as
// its reason.
void EnergyBuyBigPopupContent::RequestEnergy()
{
	Popup *next = GSManager::Instance()->IsFacebookLoggedIn()
					  ? PopupManager::CreateFriendList(FriendListAction::RequestEnergy, "Energy")
					  : PopupManager::CreateFacebookConnect("RequestEnergy");
	next->Show(true, true);
}
