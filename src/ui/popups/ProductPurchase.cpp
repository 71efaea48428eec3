/*
 * Turns a product id into a title and an icon, asks the back end to take the money and tells the
 * outcome in a popup. Buy makes the receipt before it asks, and the callback keeps a copy, so the
 * texts are those of the moment of the press. A payment may end much later, in another scene.
 */
#include "ui/popups/ProductPurchase.h"

#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "online/GSManager.h"
#include "stagecraft/SoundManager.h"
#include "ui/PopupController.h"
#include "ui/popups/ItemBuyInfoPopupContent.h"
#include "ui/popups/PopupManager.h"

ProductPurchase::Receipt ProductPurchase::DescribeProduct(const std::string &productId)
{
	DataManager &data = *DataManager::Instance();
	for(const StoreCoinPack &pack : *data.coinPacks())
		if(pack.id == productId)
			return {Localization::Get("STORE/X_GOLD_COIN", pack.amount), "Hard Coin Item Icon"};
	// A pack has two ids, one of them for the discount, and both lead to the same title.
	for(const StoreOfferPack &pack : *data.storeOfferManager().offerPacks())
		if(pack.iapKey == productId || pack.iapKeyForDiscount == productId)
			return {Localization::Translate(pack.name), "Offer Pack Icon"};
	// An unknown id still gets a receipt, with the id itself as its title.
	return {productId, "Offer Pack Icon"};
}

Popup *ProductPurchase::CreateInfo(const Receipt &receipt, bool isBought)
{
	Popup *info = PopupManager::CreateItemBuyInfoPopup();
	const IconBadgeType badge = isBought ? IconBadgeType::Ok : IconBadgeType::Failed;
	static_cast<ItemBuyInfoPopupContent *>(info->content())->AddItem(receipt.title, receipt.icon, {badge, 1}, isBought);
	if(SoundManager *sounds = SoundManager::Instance(); sounds && isBought)
		sounds->Play("Coin Purchase");
	return info;
}

bool ProductPurchase::Buy(
	const std::string &productId, std::function<void(Popup &info)> onBought, const std::string &title)
{
	Receipt receipt = DescribeProduct(productId);
	if(!title.empty())
		receipt.title = title;
	const bool isUnderWay =
		GSManager::Instance()->BuyWithMoney(productId, [receipt, onBought = std::move(onBought)](Payment payment) {
			// Who changed his mind needs no telling, and the scene may have changed meanwhile.
			if(payment == Payment::Cancelled || !PopupController::Instance())
				return;
			// A failed payment gets a popup too, but onBought is called only for a paid one.
			Popup *info = CreateInfo(receipt, payment == Payment::Paid);
			if(payment == Payment::Paid && onBought)
				onBought(*info);
			info->Show(true, true);
		});
	if(!isUnderWay)
		PopupManager::CreateError()->Show(true, true);
	// True means only that the purchase has begun; how it ends is known in the callback.
	return isUnderWay;
}
