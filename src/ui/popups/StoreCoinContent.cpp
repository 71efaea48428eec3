/*
 * Lays out the coin packs as a grid of tiles and carries out their purchase. A pressed tile sends
 * its pack's id to OnCoinPackItemPressed, which goes to the biller for gold or to the game server
 * for yin-yangs. Both ways end in OnPurchased, which updates the store's counts, logs, and raises
 * the store's event.
 */
#include "ui/popups/StoreCoinContent.h"

#include <algorithm>

#include "core/Localization.h"
#include "data/DataManager.h"
#include "engine/scene/Template.h"
#include "online/GSManager.h"
#include "services/AnalyticsManager.h"
#include "ui/popups/PopupManager.h"
#include "ui/popups/StoreCoinItem.h"
#include "ui/popups/StoreContent.h"

namespace {

// The row limit is shared by both kinds of coin, so there are at most nine tiles.
constexpr int COLUMNS = 3, ROWS = 3;
constexpr float COLUMN = 2.13f, ROW = 2.9f, FIRST_ROW = 1.8f;
// Between gold and yin-yangs.
constexpr float GROUP_GAP = .2f;

}

void StoreCoinContent::Describe(Description<StoreCoinContent> &d)
{
	d.Method("OnCoinPackItemPressed", &StoreCoinContent::OnCoinPackItemPressed);
}

bool StoreCoinContent::Init(StoreContent &store)
{
	// Has to be set before Log, which reads the referer from the store.
	storeContent = store;
	Log("Open");
	return InitPacks();
}

bool StoreCoinContent::InitPacks()
{
	const auto packs = DataManager::Instance()->coinPacks();
	int row = 0;
	float y = -FIRST_ROW;
	// One pass for each kind, with row and y carried over. Four gold packs fill row 0 and one
	// place of row 1, at y -1.8 and -4.7; yin-yangs then start in row 2 at -7.8, which includes
	// the gap.
	for(const CoinType type : {CoinType::Hard, CoinType::Soft}) {
		int column = 0;
		for(const StoreCoinPack &pack : *packs) {
			if(pack.coinType != type)
				continue;
			// A row is ended only when another pack needs a place, so exactly three packs do not
			// leave an empty row behind them.
			if(column == COLUMNS) {
				column = 0;
				++row;
				y -= ROW;
			}
			if(row == ROWS)
				return true;
			Object *tile = Template::Instantiate("Store Coin Item", &Owner());
			tile->SetPosition({COLUMN * float(column++ - 1), y, -.1f});
			tile->Get<StoreCoinItem>()->Init(pack);
		}
		if(column > 0) {
			++row;
			y -= ROW + GROUP_GAP;
		}
	}
	return !packs->empty();
}

void StoreCoinContent::OnCoinPackItemPressed(std::string packId)
{
	const auto packs = DataManager::Instance()->coinPacks();
	const auto pack = std::ranges::find(*packs, packId, &StoreCoinPack::id);
	if(pack == packs->end())
		return;
	// Counted before the outcome is known; OnPurchased counts the completed ones, so the two can
	// differ.
	storeContent->OnTransactionButtonPressed(packId);
	if(pack->coinType == CoinType::Hard)
		PurchaseHardCoin(*pack);
	else
		PurchaseSoftCoin(*pack);
}

void StoreCoinContent::PurchaseHardCoin(const StoreCoinPack &pack)
{
	// The callback may run after this call has returned, so it keeps its own copy of the pack and
	// checks that the tab still exists.
	ProductPurchase::Buy(pack.id, [self = Ref(this), pack](Popup &info) {
		if(self)
			self->OnPurchased(pack, info);
	});
}

void StoreCoinContent::PurchaseSoftCoin(const StoreCoinPack &pack)
{
	// Checked here first, so a player who is short of gold gets an explanation and no request is
	// sent.
	if(DataManager::Instance()->userData().hardCoin() < pack.cost) {
		PopupManager::CreateTextInfo(
			"", "STORE/NOT_ENOUGH_COINS_TITLE", "STORE/NOT_ENOUGH_COINS_DESC", "BUTTON/OK", true)
			->Show(true, true);
		return;
	}
	const Ref<StoreCoinContent> self = this;
	// Shared by the two ways to fail: the request is answered with an error, or it could not be
	// started at all.
	const auto fail = [self, id = pack.id](const char *event) {
		if(!self)
			return;
		PopupManager::CreateError()->Show(true, true);
		self->Log(id + ":" + event);
	};
	const bool isUnderWay = GSManager::Instance()->BuySoftCoinsWithHardCoins(
		pack.cost, pack.amount, pack.id,
		[self, pack](const BEResponse &) {
			if(self)
				self->OnSoftCoinPurchased(pack);
		},
		[fail](const BEResponse &) { fail("PurchaseFailed"); });
	if(!isUnderWay)
		fail("Error");
}

void StoreCoinContent::OnSoftCoinPurchased(const StoreCoinPack &pack)
{
	using namespace AnalyticsManager;
	LoseResource(ResourceCurrency::HardCoin, pack.cost, ResourceItemType::SoftCoin, pack.id);
	Popup *info = ProductPurchase::CreateInfo(
		{Localization::Get("STORE/X_YING_YANGS", pack.amount), "Soft Coin Item Icon"}, true);
	// Listeners get the popup before it is shown.
	OnPurchased(pack, *info);
	info->Show(true, true);
}

void StoreCoinContent::OnPurchased(const StoreCoinPack &pack, Popup &info)
{
	storeContent->OnTransactionButtonCompleted(pack.id);
	Log(pack.id + ":PurchaseCompleted");
	StoreContent::OnPurchaseCompleted.Raise(&storeContent->popup(), &info);
}

void StoreCoinContent::Log(const std::string &event) const
{
	AnalyticsManager::LogEvent("Purchase:CoinStore:" + event + ":" + storeContent->refererInfo());
}
