/*
 * Checks that whatever is bought is paid for once and delivered once: boosters, lives, gates,
 * packs for real money, free first offers and rewarded videos. A test sets balances directly,
 * opens an offer, presses its buttons and lets Seconds pass for the answer, then compares coins,
 * item counts, the names of the open popups from bottom to top, and level.done. PracticeShop::Open
 * puts a shop in place that asks with Buy and Cancel, while StoreBiller::Open({}) leaves one with
 * nothing to sell. Both are global, so a test may swap the shop while a store is open.
 */
#include "data/BasicGameSettings.h"
#include "data/rewards/DailyChallengeManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "online/SessionManager.h"
#include "services/AnalyticsManager.h"
#include "support/HeldAdverts.h"
#include "ui/PopupFixture.h"
#include "ui/popups/PracticeShop.h"
#include "ui/popups/PreBoosterButton.h"
#include "ui/popups/StoreCoinItem.h"
#include "ui/popups/StoreContent.h"
#include "ui/popups/StoreOfferItem.h"

namespace {

class PurchaseTest : public PopupFixture {
protected:
	// Shop and analytics outlive a test. The listener set in AnalyticsTellWhatComesOfAnOffer
	// refers to a local vector, so it has to be replaced before another test reports an event.
	~PurchaseTest() override
	{
		StoreBiller::Open({});
		AnalyticsManager::Init();
	}

	void Have(int hardCoins) { game.data->SetHardCoin(hardCoins, false); }
	int Coins() { return game.User().hardCoin(); }
	int CountOf(const char *key) { return game.data->GetInGameItem(key)->count(); }
	Popup &OfferBombs() { return Shown(PopupManager::CreateBoosterBuyPopup(BoosterType::Bomb, false, false)); }
};

}

TEST_F(PurchaseTest, ManyTapsBuyOnce)
{
	// A pack of five bombs costs 12, so 30 coins would pay for two. Only the guard against
	// repeated taps keeps the result at 30 - 12 = 18, not 6.
	Have(30);
	const int bombs = CountOf("Bomb");
	Popup &offer = OfferBombs();
	for(int tap = 0; tap < 3; ++tap)
		Press(offer, "Purchase");
	Seconds(.5f);
	EXPECT_EQ(Coins(), 18);
	EXPECT_EQ(CountOf("Bomb"), bombs + 5);
	PressTop("Purchase_Complete");
	EXPECT_THAT(Names(), IsEmpty());
}

// Whoever leaves before the answer still gets what he pays for.
TEST_F(PurchaseTest, LivesArriveWithoutTheirPopup)
{
	// Exactly the price of a refill. The popup is destroyed while the answer is on its way, yet
	// the lives must arrive, and the EnergyRefill that was bought must be used up rather than left
	// lying.
	Have(9);
	game.data->ChangeInGameItemCount(*game.User().energyItem(), 0, false);
	Popup &offer = Shown(PopupManager::CreateOutOfEnergyPopup(1, "Test"));
	Press(offer, "EnergyPurchase");
	offer.Destroy();
	Seconds(.5f);
	EXPECT_EQ(Coins(), 0);
	EXPECT_EQ(Lives(), 5);
	EXPECT_EQ(game.User().GetVGoodCount("EnergyRefill"), 0);
}

TEST_F(PurchaseTest, ALostChallengeCostsALifeHoweverSoonItIsTriedAgain)
{
	game.backEnd->Init();
	Seconds(1.f);
	DailyChallengeManager &challenge = game.data->dailyChallengeManager();
	challenge.SetCurrentPart(0, LevelMode::Casual);
	challenge.CurrentPartStarted(LevelMode::Casual);
	challenge.CurrentPartFailed(LevelMode::Casual);
	Popup &popup = Shown(PopupManager::CreateDailyChallengePopup(LevelMode::Casual));
	// Presses every .05 seconds, for 5 seconds at most, so that the retry comes at the first
	// moment the popup allows it.
	for(int i = 0; i < 100 && challenge.GetCurrentPartStatus(LevelMode::Casual) != DCPartStatus::Ready; ++i) {
		Press(popup, "OK");
		Seconds(.05f);
	}
	EXPECT_EQ(challenge.GetCurrentPartStatus(LevelMode::Casual), DCPartStatus::Ready);
	EXPECT_EQ(Lives(), 4);
	// Time for whatever the popup still has running, and then its end: neither may take the life a
	// second time.
	Seconds(4.f);
	popup.Destroy();
	Seconds(.1f);
	EXPECT_EQ(Lives(), 4);
}

TEST_F(PurchaseTest, AGateOpensInItsOwnMode)
{
	std::vector<std::string> bought;
	const auto subscription = EventManager::OnVGoodPurchased.Subscribe(
		[&](const std::string &name, int, CoinType) { bought.push_back(name); });
	// Ninja goes first, while the gate of the other mode is still closed. That lets the last check
	// in the loop show that opening R1 in one mode leaves it shut in the other.
	for(const LevelMode mode : {LevelMode::Ninja, LevelMode::Casual}) {
		// Exactly the price, so 0 coins afterwards means that it was paid once and in full.
		Have(game.data->GetRoadblockItem(mode)->settings()->cost.cost);
		game.data->SetLastFinishedLevel("Main", mode, 25, false);
		Press(Shown(PopupManager::CreateRoadblock("R1", "Main", mode)), "Purchase");
		Seconds(2.f);
		EXPECT_EQ(Coins(), 0);
		EXPECT_TRUE(game.User().IsRoadblockUnlocked(mode, "R1"));
		EXPECT_EQ(game.User().IsRoadblockUnlocked(LevelMode::Casual, "R1"), mode == LevelMode::Casual);
	}
	EXPECT_THAT(bought, ElementsAre("RoadblockInNinja_R1", "Roadblock_R1"));
}

TEST_F(PurchaseTest, WhatIsSoldForHardCoinsTakesNoOthers)
{
	using namespace PopupManager;
	game.data->SetLastFinishedLevel("Main", LevelMode::Casual, 25, false);
	// Plenty of both kinds, so a refusal can only come from the kind of coin and not from an empty
	// purse.
	game.data->SetSoftCoin(1000, false);
	Have(1000);
	const struct {
		const char *item, *button;
		std::function<Popup *()> open;
	} offers[] = {
		{"ExtraSlash", "Purchase", [this] { return CreateExtraSlashBuyPopup(level); }},
		{"EnergyNew", "EnergyPurchase", [] { return CreateOutOfEnergyPopup(1, "Test"); }},
		{"Roadblock", "Purchase", [] { return CreateRoadblock("R1", "Main", LevelMode::Casual); }},
	};
	for(const auto &offer : offers) {
		SCOPED_TRACE(offer.item);
		InGameItem &item = *game.data->GetInGameItem(offer.item);
		// A changed copy is put back into the item, which now asks for soft coins. The button must
		// then do nothing: no second popup opens, nothing is added and neither balance moves.
		InGameItemSettings settings = *item.settings();
		settings.cost.coinType = CoinType::Soft;
		item._SetSettings(settings);
		game.data->ChangeInGameItemCount(item, 0, false);
		Shown(offer.open());
		PressTop(offer.button);
		EXPECT_EQ(Names().size(), 1u);
		EXPECT_EQ(item.count(), 0);
		Back();
		EXPECT_THAT(Names(), IsEmpty());
	}
	EXPECT_EQ(game.User().softCoin(), 1000);
	EXPECT_EQ(Coins(), 1000);
}

// The coins went elsewhere before the back end took them.
TEST_F(PurchaseTest, WhatWasRefusedCanBeBoughtLater)
{
	using namespace PopupManager;
	game.data->SetLastFinishedLevel("Main", LevelMode::Casual, 25, false);
	game.data->ChangeInGameItemCount(*game.User().energyItem(), 0, false);
	game.User().SaveMeLastPurchaseTime(1, false); // the first ones were free
	game.User().SetOutOfSwordfLastPurchaseTime(1, false);
	const std::pair<const char *, std::function<Popup *()>> offers[] = {
		{"Purchase", [this] { return CreateExtraSlashBuyPopup(level); }},
		{"Purchase", [this] { return CreateExtraSwordBuyPopup(level); }},
		{"Purchase", [this] { return CreateSaveMePopup(level, SaveMeOfferReason::Percentage); }},
		{"EnergyPurchase", [] { return CreateOutOfEnergyPopup(1, "Test"); }},
		{"Purchase", [] { return CreateBoosterBuyPopup(BoosterType::Bomb, false, false); }},
		{"Purchase", [] { return CreateRoadblock("R1", "Main", LevelMode::Casual); }},
	};
	for(const auto &[button, open] : offers) {
		const Popup &offer = Shown(open());
		SCOPED_TRACE(offer.Owner().Name());
		Seconds(2.f);
		// The press needs enough coins to send the request at all. They are taken away before the
		// answer comes, so the back end refuses and an Error opens on top of the offer.
		Have(100);
		Press(offer, button);
		Have(0);
		Seconds(1.f);
		ASSERT_EQ(Names().back(), "Error");
		PressTop("OK");
		// After the refusal the same offer has to work again. If it still took itself for busy,
		// this press would do nothing and the coins would stay at 100.
		Have(100);
		PressTop(button);
		EXPECT_LT(Coins(), 100);
		while(!Names().empty())
			controller.TopPopup()->Destroy();
	}
}

TEST_F(PurchaseTest, TheStoreKnowsWhoOpenedIt)
{
	using namespace PopupManager;
	game.data->SetLastFinishedLevel("Main", LevelMode::Casual, 25, false);
	game.data->ChangeInGameItemCount(*game.User().energyItem(), 0, false);
	// Without coins each of these buttons leads to the store, which has to name the popup it was
	// opened from.
	Have(0);
	const struct {
		const char *opener, *button;
		std::function<Popup *()> open;
	} offers[] = {
		{"ExtraSlash", "Purchase", [this] { return CreateExtraSlashBuyPopup(level); }},
		{"BoosterPopup", "EnergyPurchase", [] { return CreateOutOfEnergyPopup(1, "Test"); }},
		{"BoosterPopup", "Purchase", [] { return CreateBoosterBuyPopup(BoosterType::Bomb, false, false); }},
		{"RoadblockPopup", "Purchase", [] { return CreateRoadblock("R1", "Main", LevelMode::Casual); }},
		{"BossBoosterPopup", "BoosterPurchase1", [this] { return CreateBossBoosterHelperPopup(level); }},
	};
	for(const auto &offer : offers) {
		// Nothing is closed between the rounds, so offers and stores pile up. PressTop and
		// TopPopup therefore reach the newest popup only.
		Shown(offer.open());
		PressTop(offer.button);
		const auto *store = dynamic_cast<StoreContent *>(controller.TopPopup()->content());
		ASSERT_TRUE(store) << offer.opener;
		EXPECT_EQ(store->refererInfo(), offer.opener);
	}
}

TEST_F(PurchaseTest, AnalyticsTellWhatComesOfAnOffer)
{
	std::vector<std::string> events;
	AnalyticsManager::Init([&](AnalyticsManager::EventKind, const std::vector<std::string> &texts, auto) {
		// Keeps the purchase events and cuts off the nine characters of "Purchase:", so
		// "Purchase:OfferStore:Open:Test" is stored as "OfferStore:Open:Test".
		if(texts[0].starts_with("Purchase:"))
			events.push_back(texts[0].substr(9));
	});
	// Hands over the events since the last call and leaves the list empty for the next step.
	const auto taken = [&] { return std::exchange(events, {}); };

	PracticeShop::Open();
	Shown(PopupManager::CreateStorePopup("Test", StoreContent::TAB_OFFERS));
	PressTop("Purchase");
	PressTop("Buy");
	Seconds(.3f);
	PressTop("Continue");
	// The shop is swapped while the store stays open. The special pack is sold by now, so the next
	// press meets the Master's pack, which has no price any more and is reported as not ready.
	StoreBiller::Open({});
	PressTop("Purchase");
	PressTop("OK");
	Back();
	EXPECT_THAT(taken(), ElementsAre("OfferStore:Open:Test", "OfferStore:SpecialPack:TryingToPurchase:Test",
							 "OfferStore:SpecialPack:PurchaseCompleted:Test", "Master's pack:PurchaseNotReady:Test",
							 "OfferStore:Close:Test"));

	// No soft coins, so the helper opens the coin store. The store reports itself before the
	// helper reports having opened it, and the order of the expected events shows that.
	game.data->SetSoftCoin(0, false);
	Shown(PopupManager::CreateBossBoosterHelperPopup(level));
	PressTop("BoosterPurchase1");
	Back();
	PressTop("Cancel");
	EXPECT_THAT(taken(),
		ElementsAre("BossBooster:InGame:Open:", "CoinStore:Open:BossBoosterPopup",
			"BossBooster:InGame:CoinPopupOpen:", "CoinStore:Close:BossBoosterPopup", "BossBooster:InGame:Cancel:"));
	game.data->SetSoftCoin(1000, false);
	Shown(PopupManager::CreateBossBoosterHelperPopup(level));
	PressTop("BoosterPurchase1");
	EXPECT_THAT(taken(), ElementsAre("BossBooster:InGame:Open:", "BossBooster:InGame:PurchaseComplete:Medium"));

	Press(Shown(PopupManager::CreateOutOfEnergyPopup(1, "Test")), "Close");
	EXPECT_THAT(taken(), IsEmpty());
}

TEST_F(PurchaseTest, AnOfferOfUnknownColourIsSoldToo)
{
	// A copy, so the game's own pack keeps its colour. The number stands for no known colour, and
	// the item must still find a background.
	StoreOfferPack pack = game.data->storeOfferManager().offerPacks()->front();
	pack.colorSet = StoreOfferPack::PackColor(1000000);
	Popup &store = Shown(PopupManager::CreateStorePopup("Test"));
	StoreOfferItem &item = *Template::Instantiate("Store Offer Item", &store.Owner())->Get<StoreOfferItem>();
	item.Init(pack, nullptr, static_cast<StoreContent &>(*store.content()));
	EXPECT_TRUE(item.Owner().Find("bgRenderer")->Get<SpriteRenderer>()->GetSprite());
}

// The game was killed between the payment and the lives.
TEST_F(PurchaseTest, APaidRefillIsNotLost)
{
	Have(0);
	game.data->ChangeInGameItemCount(*game.User().energyItem(), 0, false);
	// A refill that is paid for but not used. With no coins at hand, the button must use it up
	// instead of asking for money or opening the store.
	game.User().SetVGood("EnergyRefill", 1, true);
	Shown(PopupManager::CreateOutOfEnergyPopup(1, "Test"));
	PressTop("EnergyPurchase");
	EXPECT_EQ(Lives(), 5);
	PressTop("Continue");
	EXPECT_THAT(Names(), IsEmpty());
}

TEST_F(PurchaseTest, WhoeverWaitsForLivesGoesOnWithThem)
{
	// Every round starts with the price of one refill and no lives. The overloads used below also
	// take whoever waits for the lives: the level or another popup.
	const auto offer = [this](Popup *popup) {
		Have(9);
		game.data->ChangeInGameItemCount(*game.User().energyItem(), 0, false);
		Shown(popup);
	};
	offer(PopupManager::CreateOutOfEnergyPopup(1, level, "Test"));
	PressTop("EnergyPurchase");
	Seconds(2.f);
	EXPECT_THAT(Names(), IsEmpty());
	offer(PopupManager::CreateOutOfEnergyPopup(1, level, "Test"));
	Back();
	// The list is not cleared between the two offers: "refresh" comes from the bought lives, "map"
	// from declining the second offer.
	EXPECT_THAT(level.done, ElementsAre("refresh", "map"));
	controller.TopPopup()->Destroy();

	Popup &pause = Shown(PopupManager::CreatePausePopup(level));
	// Hidden but not destroyed, because the offer has to bring this very popup back when it is
	// declined.
	pause.Close(false, false);
	offer(PopupManager::CreateOutOfEnergyPopup(1, pause, "Test"));
	Back();
	EXPECT_THAT(Names(), ElementsAre("Pause"));
}

TEST_F(PurchaseTest, TheStoreLeadsBackToWhatWasWanted)
{
	PracticeShop::Open();
	// One coin short of the 12 that the bombs cost.
	Have(11);
	const int bombs = CountOf("Bomb");
	const Popup &offer = OfferBombs();
	PressTop("Purchase");
	EXPECT_THAT(Names(), ElementsAre("Booster Buy", "Store"));
	// Leaving by the back key is no purchase, and the offer stands.
	Back();
	EXPECT_THAT(Names(), ElementsAre("Booster Buy"));
	EXPECT_EQ(Coins(), 11);

	PressTop("Purchase");
	PressTop("Purchase"); // the first pack: 50 coins
	EXPECT_THAT(Names(), ElementsAre("Booster Buy", "Store", "Practice Purchase"));
	PressTop("Buy");
	Seconds(.3f);
	// The 50 coins are added, and then the purchase that was wanted goes through by itself,
	// without another press on the offer.
	EXPECT_EQ(Coins(), 11 + 50 - 12);
	EXPECT_EQ(CountOf("Bomb"), bombs + 5);
	EXPECT_THAT(Names(), ElementsAre("Booster Buy", "Item Buy Info"));
	EXPECT_FALSE(offer.content()->Owner().IsActiveInTree()); // the receipt takes its place
	PressTop("Continue");                                    // the coins
	PressTop("Continue");                                    // the bombs
	Seconds(.6f);
	EXPECT_THAT(Names(), IsEmpty());
}

TEST_F(PurchaseTest, TheOfferOfLivesComesBackAfterTheReceipt)
{
	PracticeShop::Open();
	Have(0);
	game.data->ChangeInGameItemCount(*game.User().energyItem(), 0, false);
	const Popup &offer = Shown(PopupManager::CreateOutOfEnergyPopup(1, "Test"));
	// Waits after every press, so that answers and receipts are there before the next button is
	// looked for.
	const auto press = [this](const char *button) {
		PressTop(button);
		Seconds(.3f);
	};
	for(const char *button : {"EnergyPurchase", "Purchase", "Buy"})
		press(button);
	EXPECT_EQ(Lives(), 5);
	EXPECT_FALSE(offer.content()->Owner().IsActiveInTree());
	press("Continue"); // the coins
	press("Continue"); // the lives
	// Unlike the bombs, whose offer closes after the last receipt, the offer of lives shows itself
	// once more and waits for its own Continue.
	EXPECT_THAT(Names(), ElementsAre("Energy Buy"));
	EXPECT_TRUE(offer.content()->Owner().IsActiveInTree());
	press("Continue");
	EXPECT_THAT(Names(), IsEmpty());
}

TEST_F(PurchaseTest, NobodyPaysForLivesThatCameMeanwhile)
{
	PracticeShop::Open();
	// Two ways for lives to arrive while the store is open: the count itself is filled up, or
	// endless energy is granted and announced with the event.
	const std::function<void()> ways[] = {
		[this] { game.data->ChangeInGameItemCount(*game.User().energyItem(), 5, false); },
		[this] {
			game.User().SetVGood(Energy::INFINITE_ENERGY_KEY, 1, false);
			EventManager::VGoodsChanged(std::vector{Energy::INFINITE_ENERGY_KEY});
		},
	};
	for(const auto &come : ways) {
		Have(0);
		game.data->ChangeInGameItemCount(*game.User().energyItem(), 0, false);
		Shown(PopupManager::CreateOutOfEnergyPopup(1, "Test"));
		PressTop("EnergyPurchase");
		come();
		PressTop("Purchase");
		PressTop("Buy");
		Seconds(.3f);
		PressTop("Continue"); // the coins
		// All 50 coins of the pack are still there. The refill that was asked for is dropped,
		// since there is no need for it any more.
		EXPECT_EQ(Coins(), 50);
		Back();
		EXPECT_THAT(Names(), ElementsAre("Energy Buy"));
		PressTop("Continue");
		EXPECT_THAT(Names(), IsEmpty());
	}
}

TEST_F(PurchaseTest, MoneyThatWasNotPaidBuysNothing)
{
	PracticeShop::Open();
	Have(0);
	Shown(PopupManager::CreateStorePopup("Test", StoreContent::TAB_COINS));
	const auto ask = [this] {
		PressTop("Purchase");
		EXPECT_THAT(Names(), ElementsAre("Store", "Practice Purchase"));
	};
	ask();
	PressTop("Cancel");
	EXPECT_THAT(Names(), ElementsAre("Store"));
	ask();
	Back();
	EXPECT_THAT(Names(), ElementsAre("Store"));

	// A shop with a single good that answers within the call. The payment is captured by value,
	// because the shop keeps the function after this lambda has returned.
	const auto sell = [](Payment payment) {
		StoreBiller::Open({.prices = {{"game.vorlik.wardens.coins1", {}}},
			.sell = [payment](const std::string &, const StoreBiller::Answer &answer) { answer(payment); }});
	};
	sell(Payment::Failed);
	PressTop("Purchase");
	EXPECT_THAT(Names(), ElementsAre("Store", "Item Buy Info"));
	PressTop("Continue");
	StoreBiller::Open({});
	PressTop("Purchase");
	EXPECT_THAT(Names(), ElementsAre("Store", "Error"));
	PressTop("OK");

	// Yin-yangs are paid with gold.
	controller.TopPopup()->Owner().GetAllBelow<StoreCoinItem>().back()->Owner().Send(
		"On_ButtonUp", static_cast<Button *>(nullptr));
	Seconds(.6f);
	EXPECT_THAT(Names(), ElementsAre("Store", "Text Info"));
	Back();

	// The scene ends with the question open.
	PracticeShop::Open();
	ask();
	// The question goes away without an answer. That must count as not paid, or the back end would
	// wait forever and refuse every later purchase.
	controller.TopPopup()->Destroy();
	Seconds(.1f);
	EXPECT_TRUE(game.backEnd->CanMakeHardRequests());
	EXPECT_EQ(Coins(), 0);
}

TEST_F(PurchaseTest, TheShopHasAPriceForEverything)
{
	PracticeShop::Open();
	// Packs of hard coins need an entry in the shop. The others are paid with coins of the game
	// and must have none.
	for(const StoreCoinPack &pack : *game.data->coinPacks())
		EXPECT_EQ(pack.coinType == CoinType::Hard, StoreBiller::GetPurchasableItemById(pack.id) != nullptr) << pack.id;
	for(const StoreOfferPack &pack : *game.data->storeOfferManager().offerPacks()) {
		const Price *usual = StoreBiller::GetPurchasableItemById(pack.iapKey);
		const Price *sale = StoreBiller::GetPurchasableItemById(pack.iapKeyForDiscount);
		// Has to stop here, as both prices are read through their pointers below.
		ASSERT_TRUE(usual && sale) << pack.id;
		// A usual price of 10 and a sale price of 8 make 100 - 100 * 8 / 10 = 20 percent. One
		// percent of leeway is for prices that are rounded.
		EXPECT_NEAR(100. - 100. * sale->amount / usual->amount, pack.discountPercentage, 1.) << pack.id;
	}
}

TEST_F(PurchaseTest, AnOfferIsSoldOnceWithAllItHolds)
{
	PracticeShop::Open();
	Have(0);
	const int bombs = CountOf("Bomb");
	// Far enough ahead that the offer cannot run out during the test.
	const int64_t end = Utils::GetGMTInSeconds() + 100;
	game.User().AddSpecialOfferStatus({"StarterPack", 1, 100, end, SpecialOfferStatus::Running, false}, false);
	Shown(PopupManager::CreateStorePopup("Test"));
	// Counts the buttons below the topmost popup, so it tells the number of packs only while the
	// store is on top.
	const auto packs = [this] {
		int count = 0;
		for(const Button *button : controller.TopPopup()->Owner().GetAllBelow<Button>())
			count += button->buttonName() == "Purchase";
		return count;
	};
	EXPECT_EQ(packs(), 3);
	PressTop("Purchase");
	PressTop("Buy");
	Seconds(.3f);
	PressTop("Continue");
	EXPECT_EQ(packs(), 2);
	EXPECT_EQ(Coins(), 120);
	EXPECT_EQ(CountOf("Bomb"), bombs + 3);
	EXPECT_EQ(game.User().GetVGoodCount("NoAds"), 1);
	EXPECT_EQ(game.User().GetSpecialOfferStatus("StarterPack")->status, SpecialOfferStatus::Bought);
	EXPECT_TRUE(game.User().didSpendMoney());
}

TEST_F(PurchaseTest, HelpIsTakenOrDeclinedOnce)
{
	using namespace PopupManager;
	const struct {
		std::function<Popup *()> open;
		const char *taken;
		int price;
	} offers[] = {
		{[this] { return CreateExtraSlashBuyPopup(level); }, "more slashes", 5},
		{[this] { return CreateExtraSwordBuyPopup(level); }, "more swords", 9},
		{[this] { return CreateSaveMePopup(level, SaveMeOfferReason::Percentage); }, "saved", 9},
	};
	// The first time is free, the next one is not.
	for(const int offer : {1, 2}) {
		// Without any coins the first press still gets its help, and nothing stays open. The
		// second one has to be paid for, so it ends in the store.
		Have(0);
		for(const char *next : {"", "Store"}) {
			Press(Shown(offers[offer].open()), "Purchase");
			Seconds(2.f);
			EXPECT_EQ(Names().empty() ? "" : Names().back(), next);
		}
		while(!Names().empty())
			controller.TopPopup()->Destroy();
	}
	for(const auto &offer : offers) {
		SCOPED_TRACE(offer.taken);
		// Exactly the price, so after the purchase the second half of the loop starts with
		// nothing.
		Have(offer.price);
		level.done.clear();
		Popup &taken = Shown(offer.open());
		Press(taken, "Purchase");
		Seconds(.25f);
		// It is paid for; a late refusal takes nothing away.
		Back();
		Seconds(1.f);
		EXPECT_THAT(level.done, ElementsAre(offer.taken));
		EXPECT_EQ(Coins(), 0);

		level.done.clear();
		Shown(offer.open());
		Seconds(2.f);
		// Skip and then the back key: the refusal may reach the level only once.
		Press(*controller.TopPopup(), "Skip");
		Back();
		EXPECT_THAT(level.done, ElementsAre("lost"));
	}
	// Buying starts the count anew, and each offer was declined once after that, in spite of the
	// two ways out that were tried.
	EXPECT_EQ(game.User().saveMeOfferDismissCountAfterLastUse(), 1);
	EXPECT_EQ(game.User().outOfSwordOfferDismissCountAfterLastUse(), 1);
}

TEST_F(PurchaseTest, HelpBeforeALevelCostsSoftCoins)
{
	Have(30);
	InGameItem &bamboo = *game.data->GetInGameItem("ExtraBamboo");
	const InGameItemCost price = bamboo.settings()->specialCost;
	// Hard and soft balances are compared below, which means something only if the special price
	// is in soft coins.
	ASSERT_EQ(price.coinType, CoinType::Soft);
	game.data->SetSoftCoin(price.cost + 10, false);
	game.data->ChangeInGameItemCount(bamboo, 0, false);
	// Has to come before the popup is created, so that the booster is unlocked when its button is
	// set up.
	game.data->PreBoosterUnlocked(BoosterType::ExtraBamboo, false);
	Shown(PopupManager::CreateLevelStartPopup("Main", LevelMode::Casual, 4, true));
	PressTop("PreBoosterButton");
	PressTop("Purchase");
	EXPECT_EQ(game.User().softCoin(), 10);
	EXPECT_EQ(bamboo.count(), price.itemCount);
	EXPECT_EQ(Coins(), 30);
	PressTop("Purchase_Complete");
	EXPECT_EQ(controller.TopPopup()->Owner().GetBelow<PreBoosterButton>()->count(), price.itemCount);
}

TEST_F(PurchaseTest, ABossIsMetWithASharperSword)
{
	PracticeShop::Open();
	Have(0);
	// The return type is spelled out because a plain lambda would return the popup by value.
	const auto offer = [this]() -> Popup & {
		level.done.clear();
		return Shown(PopupManager::CreateBossBoosterHelperPopup(level));
	};
	// Enough for the booster at index 2 with 100 left over, which is then too little for the one
	// at index 1.
	game.data->SetSoftCoin(game.data->bossBoosters()->at(2).cost + 100, false);
	Press(offer(), "BoosterPurchase2");
	Seconds(1.f);
	EXPECT_THAT(level.done, ElementsAre("sword 2", "refresh"));
	EXPECT_EQ(game.User().softCoin(), 100);

	// Without enough coins, the store opens; who leaves it can still refuse.
	Press(offer(), "BoosterPurchase1");
	EXPECT_THAT(Names(), ElementsAre("Boss Booster Helper", "Store"));
	Back();
	PressTop("Cancel");
	Seconds(1.f);
	EXPECT_THAT(level.done, ElementsAre("no sword", "refresh"));
	EXPECT_EQ(game.User().softCoin(), 100);
}

TEST_F(PurchaseTest, AVideoGivesALifeOnlyWhenSeenToItsEnd)
{
	const SessionManager sessions(*game.data);
	HeldAdverts videos;
	game.data->ChangeInGameItemCount(*game.User().energyItem(), 1, false);
	Shown(PopupManager::CreateEnergyBuyBigPopup("Test"));
	// The skipped video gives nothing and the finished one a life: 1 + 0 + 1 = 2.
	for(const auto status : {AdManager::RewardedVideoStatus::Skipped, AdManager::RewardedVideoStatus::Finished}) {
		PressTop("Watch");
		videos.Close(status);
		Seconds(.1f);
	}
	EXPECT_EQ(Lives(), 2);
	// Three in a while are the most.
	for(int i = 0; i < 5; ++i) {
		PressTop("Watch");
		// Once the limit is reached the button starts no video, and there is nothing to close. One
		// life was given above, so two of these five tries count: 2 + 2 = 4.
		if(videos.IsOpen())
			videos.Close();
	}
	EXPECT_EQ(Lives(), 4);
}

TEST_F(PurchaseTest, AVideoSavesOnlyWhoSawItsEnd)
{
	const SessionManager sessions(*game.data);
	HeldAdverts videos;
	game.User().SaveMeLastPurchaseTime(1, false); // the first one was free
	level.progress.leftPercent = .12f;
	// Not every offer comes with a video.
	for(int i = 0; i < 50 && !videos.IsOpen(); ++i) {
		if(Popup *last = controller.TopPopup())
			last->Destroy();
		Shown(PopupManager::CreateSaveMePopup(level, SaveMeOfferReason::Percentage));
		PressTop("PlayRewardedVideo");
	}
	ASSERT_TRUE(videos.IsOpen());
	// Breaking off costs nothing and gives nothing: the offer stays open, and its video can be
	// started again.
	videos.Close(AdManager::RewardedVideoStatus::Skipped);
	Seconds(1.f);
	EXPECT_THAT(level.done, ElementsAre());
	PressTop("PlayRewardedVideo");
	ASSERT_TRUE(videos.IsOpen());
	videos.Close();
	Seconds(1.f);
	EXPECT_THAT(level.done, ElementsAre("saved"));
	EXPECT_THAT(Names(), IsEmpty());
	// The video was started twice, but only the one seen to its end is counted.
	EXPECT_EQ(game.User().saveMeRewardVideoLastDayShowCount(), 1);
}
