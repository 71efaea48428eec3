#include "ui/popups/ProductPurchase.h"

#include "online/GSManager.h"
#include "services/StoreBiller.h"
#include "ui/PopupController.h"
#include "ui/popups/ItemBuyInfoPopupContent.h"
#include "ui/popups/PopupManager.h"

Popup *ProductPurchase::CreateInfo(const Receipt &receipt, bool isBought)
{
	Popup *info = PopupManager::CreateItemBuyInfoPopup();
	const IconBadgeType badge = isBought ? IconBadgeType::Ok : IconBadgeType::Failed;
	static_cast<ItemBuyInfoPopupContent *>(info->content())->AddItem(receipt.title, receipt.icon, {badge, 1}, isBought);
	return info;
}

bool ProductPurchase::Buy(
	const std::string &productId, const Receipt &receipt, std::function<void(bool isBought, Popup &info)> callback)
{
	const bool isUnderWay =
		GSManager::Instance()->BuyWithMoney(productId, [receipt, callback = std::move(callback)](bool isBought) {
			// The scene may have changed meanwhile.
			if(!PopupController::Instance())
				return;
			Popup *info = CreateInfo(receipt, isBought);
			callback(isBought, *info);
			info->Show(true, true);
		});
	if(isUnderWay)
		return true;
	if(StoreBiller::GetPurchasableItemById(productId))
		PopupManager::CreateError()->Show(true, true);
	else
		PopupManager::CreateTextInfo("", "STORE/NO_SHOP_TITLE", "STORE/NO_SHOP_DESC", "BUTTON/OK", true)
			->Show(true, true);
	return false;
}
