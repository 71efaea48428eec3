#pragma once

#include "data/BasicGameSettings.h"
#include "engine/platform/Input.h"
#include "ui/PurchaseButton.h"
#include "ui/StandardButton.h"
#include "ui/popups/CoinPurchaseContent.h"
#include "ui/popups/PlayedLevel.h"
#include "ui/popups/TargetPercentShowcase.h"

// Offers help to a player who is about to lose a stage. He takes it or declines, and the level hears of it when the
// popup has left. The settings say how to decline: by a button that comes a little later, by a touch beside the offer,
// or by letting a countdown run out.
class GameHelperContent : public CoinPurchaseContent {
public:
	static void Describe(Description<GameHelperContent> &d);

	// Declining works once, and not while something is being bought.
	virtual void Dismissed();

	void OnEnterScreen() override;
	void OnWillExitScreen() override;
	void OnPhysicalBackButtonPressed() override { Dismissed(); }

protected:
	struct Offer {
		std::string itemKey;
		std::string title;
		std::string purchaseButtonText;
		std::string skipButtonText;
		bool isFree = false;
		// Show how little was left.
		bool showTargetPercentBar = false;
	};
	void Init(PlayedLevel &level, const Offer &offer);
	// How the player declines, and after how many seconds a button for it appears.
	struct Declining {
		ForcePurchaseType way;
		float buttonDelay;
	};
	virtual Declining HowToDecline() const;
	void Enabled() override;

	virtual void On_ButtonUp(Button *button);
	// What the level shall do when the popup has left.
	virtual void OnItemSuccesfulyPurchased() = 0;
	virtual void OnItemPurchaseDismissed() = 0;
	void CallWhenClosed(void (PlayedLevel::*method)());
	// The player has what he needs, by whatever way.
	void Accept();

	void OnPurchased(const InGameItemCost &cost, Popup *infoPopup) override;
	void OnPurchaseStopped() override;
	const char *SoftCoinWarning() const override { return "User trying purchase Game Helper via Soft Coin!"; }
	void Log(const std::string &event) const override;

	Ref<PlayedLevel> gameController;
	Ref<PurchaseButton> purchaseButton;

private:
	void ShowSkipButton();
	void PlaceSkipButton();
	void OnTouchStart(const Touch &touch);
	void StartTimer(int seconds);
	void ShowSecondsLeft();

	int countDownSeconds = 0;
	bool hasChosen = false;
	Sequence countDown, swelling;

	Ref<Label> titleLabel;
	Ref<TargetPercentShowcase> percentShowcase;
	Ref<StandardButton> skipButton;
	Ref<Label> skipLabel;
	// The number, and a copy of it that swells and fades.
	Ref<Object> countDownContainer;
	Ref<Label> countDownLabel1, countDownLabel2;
};
