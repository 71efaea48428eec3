// A player who owns something already buys more of it, and uses it up.

#include "data/DataManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "play/PlayedGame.h"
#include "tools/driver/Witness.h"
#include "ui/Popup.h"
#include "ui/popups/PopupManager.h"

namespace {

class BelongingsTest : public PlayedGame {
protected:
	void Show(Popup *popup)
	{
		// The wait lets the popup appear before the test presses its buttons.
		popup->Show(true, true);
		Do("wait 1");
	}
	void LoseSword()
	{
		Do("until playing");
		Hit();
		Do("wait 1");
	}
	// Each takes the help that comes when something is lost, and goes on with it.
	void BeSaved()
	{
		// Extra bamboo is used until at most a tenth is left; a sword lost then brings the popup
		// awaited below. This goes straight to the level, so the player's own stock of bamboo
		// doesn't change.
		while(Level().leftPercent() > .1f)
			Level().OnExtraBambooPowerUpUsed();
		LoseSword();
		Do("until popup Save Me\nwait 0.5\npress Purchase\nwait 3");
	}
	void TakeSwords()
	{
		// The offer comes when the last sword is gone, so the loop runs down to zero, however many
		// there were.
		while(Level().swordCount() > 0)
			LoseSword();
		Do("until popup Extra Sword Buy\nwait 0.5\npress Purchase\nwait 2\nuntil playing");
	}
	void BuySlashes()
	{
		WasteSlashes();
		Do("until popup Extra Slash Buy\nwait 0.5\npress Purchase\nwait 3");
	}
	void Leave()
	{
		Do("back\nuntil popup Pause\nwait 0.5\npress End Game\nuntil popup Level Failed\nwait 3\npress Cancel\n"
		   "until scene Menu\nwait 0.5");
	}
};

TEST_F(BelongingsTest, WhatIsBoughtIsAddedAndWhatIsUsedIsGone)
{
	UserData &user = Data().userData();
	Do("until scene Menu\nfinish 25 1\nown hardCoins 100\nown ExtraBamboo 1\nown EnergyNew 2\nown Shield 2\n"
	   "own SaveMe 1\nown ExtraSlash 2");
	user.SetVGood("SaveMeSword", 1, true);
	user.SaveMeLastPurchaseTime(1, true); // the first ones were free
	user.SetOutOfSwordfLastPurchaseTime(1, true);

	// "change" is the exact text of the difference in belongings, and an empty one means that
	// nothing may change. The steps build on each other: goods and refusals left by one are there
	// for the next, so their order matters.
	struct Step {
		const char *name, *change;
		std::function<void()> take;
	};
	// The 100 gold last through all purchases: seven at 9 and two at 5 make 73, which leaves 27
	// before the pack adds 800.
	const Step steps[] = {
		{"bring help along", "ExtraBamboo -1", [&] { Open(4); }},
		{"buy shields", "Shield +5, gold -9",
			[&] {
				Show(PopupManager::CreateBoosterBuyPopup(BoosterType::Shield, false, false));
				Do("press Purchase\nwait 1\npress Purchase_Complete\nwait 1");
			}},
		{"use a shield", "Shield -1", [&] { Do("press Shield\nwait 1"); }},
		{"be hit behind it", "",
			[&] {
				// The shield was paid for in the step before, so being hit costs nothing further.
				SlashAt(2.6f);
				LoseSword();
			}},
		{"be saved, as paid for long ago", "SaveMe -1", [&] { BeSaved(); }},
		{"be saved again", "gold -9",
			[&] {
				LoseSword(); // a shield came with it
				BeSaved();
			}},
		{"be saved after many refusals", "",
			[&] {
				// After two refusals the help is free. Taking it clears that count, so the next
				// step pays 9 again.
				user.SaveMeOfferDismissCountAfterLastUse(2, true);
				LoseSword();
				BeSaved();
			}},
		{"be saved after none", "gold -9",
			[&] {
				LoseSword();
				BeSaved();
			}},
		{"take swords, as paid for long ago", "SaveMeSword -1",
			[&] {
				// A fresh level, as the earlier steps have used up much of the last one.
				Open(4);
				TakeSwords();
			}},
		{"take swords again", "gold -9", [&] { TakeSwords(); }},
		{"take swords after many refusals", "",
			[&] {
				// Swords have a count of refusals of their own, which works in the same way.
				user.SetOutOfSwordOfferDismissCountAfterLastUse(2, true);
				TakeSwords();
			}},
		{"take swords after none", "gold -9", [&] { TakeSwords(); }},
		{"bring slashes along", "ExtraSlash -1", [&] { Open(3, LevelMode::Ninja); }},
		{"buy slashes", "gold -5", [&] { BuySlashes(); }},
		{"buy slashes again", "gold -5", [&] { BuySlashes(); }},
		{"buy lives", "EnergyNew +3, gold -9",
			[&] {
				Show(PopupManager::CreateEnergyBuyBigPopup("Test"));
				Do("press EnergyPurchase\nwait 1\npress Close\nwait 1");
			}},
		{"leave a level untouched", "",
			[&] {
				// No slash is made, so leaving gives the life back or never takes it.
				Open(1);
				Leave();
			}},
		{"leave a level", "EnergyNew -1",
			[&] {
				Open(1);
				// One slash is enough to make leaving cost a life.
				SlashAt(2.f);
				Leave();
			}},
		{"open a gate", "Casual gates +1, gold -9",
			[&] {
				Show(PopupManager::CreateRoadblock("R1", "Main", LevelMode::Casual));
				Do("press Purchase\nwait 2");
			}},
		{"buy endless lives",
			"Bomb +10, DragonBreath +5, EnergyNew +1, InfiniteEnergy +1, NoAds +1, PowerSlash +10, PremiumPack +1, "
			"Shield +10, Thunderbolt +10, gold +800",
			[&] {
				Show(PopupManager::CreateSpeicalOfferPopup(*Data().storeOfferManager().GetOfferPack("PremiumPack")));
				Do("press Purchase\nuntil popup Practice Purchase\npress Buy\nwait 1\npress Continue\nwait 1");
			}},
		{"leave a level with endless lives", "",
			[&] {
				// The same as two steps earlier, but with endless lives from the pack the slash no
				// longer costs one.
				Open(1);
				SlashAt(2.f);
				Leave();
			}},
	};
	for(const Step &step : steps) {
		SCOPED_TRACE(step.name);
		// Taken anew for each step, so a wrong change shows up in its own step and doesn't spoil
		// the ones after it.
		const Witness::Purse before = Witness::Count();
		step.take();
		EXPECT_EQ(Witness::Difference(before, Witness::Count()), step.change);
	}
	const Witness::Purse left = Witness::Count();
	Restart();
	// Everything gained and spent must have been saved by now.
	EXPECT_EQ(Witness::Count(), left);
}

}
