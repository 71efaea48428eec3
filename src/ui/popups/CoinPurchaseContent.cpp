/*
 * Takes a purchase from the press of a button to its end. Purchase blocks the buttons and goes on
 * to Pay, or to the store when coins are short; the store's events then lead back to Pay or to
 * Stop. Pay ends in OnPaid or OnRefused, and subclasses supply the request, the delivery and what
 * is shown. The buttons stay blocked after success until a subclass calls SetPurchasing(false).
 */
#include "ui/popups/CoinPurchaseContent.h"

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/base/Log.h"
#include "ui/popups/PopupManager.h"
#include "ui/popups/StoreContent.h"

void CoinPurchaseContent::Describe(Description<CoinPurchaseContent> &d)
{
	d.Base<PopupContent>();
}

void CoinPurchaseContent::Enabled()
{
	Listen(StoreContent::OnPurchaseCompleted, &CoinPurchaseContent::OnCoinPurchaseCompleted);
	Listen(StoreContent::OnPurchaseCanceled, &CoinPurchaseContent::OnCoinPurchaseCanceled);
}

void CoinPurchaseContent::SetItem(const std::string &newKey, bool special)
{
	key = newKey;
	useSpecialCost = special;
}

InGameItem *CoinPurchaseContent::item() const
{
	return DataManager::Instance()->GetInGameItem(key);
}

InGameItemCost CoinPurchaseContent::cost() const
{
	const InGameItem *sold = item();
	if(!sold)
		return {};
	InGameItemCost cost = useSpecialCost ? sold->settings()->specialCost : sold->settings()->cost;
	if(isFree)
		cost.cost = 0;
	return cost;
}

bool CoinPurchaseContent::HasEnoughCoins() const
{
	const InGameItemCost price = cost();
	const UserData &user = DataManager::Instance()->userData();
	return (price.coinType == CoinType::Hard ? user.hardCoin() : user.softCoin()) >= price.cost;
}

void CoinPurchaseContent::SetPurchasing(bool purchasing)
{
	_isPurchasing = purchasing;
	// Buttons blocked earlier are released first. Then only those that are enabled now get blocked
	// and remembered, so a button that was disabled for another reason stays so afterwards.
	for(const Ref<Button> &button : std::exchange(restingButtons, {}))
		if(button)
			button->isDisabled = false;
	for(Button *button : Owner().GetAllBelow<Button>())
		if(purchasing && !std::exchange(button->isDisabled, true))
			restingButtons.push_back(*button);
}

void CoinPurchaseContent::Purchase()
{
	if(_isPurchasing)
		return;
	SetPurchasing(true);
	Log("Select");
	const char *warning = SoftCoinWarning();
	if(warning && !isFree && cost().coinType == CoinType::Soft) {
		Log::Warning(warning);
		Stop();
	} else if(HasEnoughCoins())
		Pay();
	else
		GoToStore();
}

void CoinPurchaseContent::Pay()
{
	const InGameItemCost price = cost();
	// The answer can come after this popup is gone. Delivery() is therefore called now and its
	// result kept in the lambda, while self is checked before use.
	const auto success = [self = Ref(this), price, deliver = Delivery()](const BEResponse &) {
		if(deliver)
			deliver();
		if(self)
			self->OnPaid(price);
	};
	const auto failure = [self = Ref(this)](const BEResponse &) {
		if(self)
			self->OnRefused("PurchaseFail");
	};
	// Free items skip the request and succeed at once. A price of zero or less without isFree is
	// refused as an error.
	if(isFree)
		success({});
	else if(price.cost <= 0 || !Request(price, success, failure))
		OnRefused("PurchaseError");
}

void CoinPurchaseContent::OnPaid(const InGameItemCost &price)
{
	if(price.cost > 0)
		EventManager::VGoodPurchased(PurchaseName(), 1, price.coinType);
	Log("PurchaseComplete");
	// The field is emptied before the store closes, so a cancel event for that store no longer
	// matches and cannot stop a finished purchase.
	if(const Ref<Popup> store = std::exchange(coinBuyPopup, nullptr))
		store->Close(true, true);
	const Ref<Popup> receipt = std::exchange(coinBuyInfoPopup, nullptr);
	if(receipt) {
		popup().ShowPanel(false);
		receipt->SetCloseCallBack(*this, &CoinPurchaseContent::OnReceiptClosed);
	}
	OnPurchased(price, receipt.Get());
}

void CoinPurchaseContent::OnRefused(const std::string &event)
{
	Log(event);
	if(const Ref<Popup> store = std::exchange(coinBuyPopup, nullptr))
		store->Close(true, true);
	PopupManager::CreateError()->Show(true, true);
	Stop();
}

void CoinPurchaseContent::Stop()
{
	SetPurchasing(false);
	OnPurchaseStopped();
}

void CoinPurchaseContent::GoToStore()
{
	coinBuyPopup = PopupManager::CreateStorePopup(StoreReason(), StoreContent::TAB_COINS);
	coinBuyPopup->Show(true, true);
}

void CoinPurchaseContent::OnCoinPurchaseCompleted(Popup *coinPopup, Popup *infoPopup)
{
	// When the coins still fall short, coinBuyPopup is kept, so a further purchase in the same
	// store can complete the deal.
	if(!coinPopup || coinPopup != coinBuyPopup.Get() || !HasEnoughCoins() || !IsStillNeeded())
		return;
	coinBuyInfoPopup = infoPopup;
	Pay();
}

void CoinPurchaseContent::OnCoinPurchaseCanceled(Popup *coinPopup)
{
	if(!coinPopup || coinPopup != coinBuyPopup.Get())
		return;
	coinBuyPopup = nullptr;
	Stop();
}

void CoinPurchaseContent::OnCloseButtonPressed()
{
	PopupContent::OnCloseButtonPressed();
	Log("Close");
}
