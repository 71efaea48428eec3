/*
 * Runs one offer of help from its opening to the player's choice. A derived class calls Init with
 * the offer; OnEnterScreen then starts the way of declining that HowToDecline gives. Button, back
 * key, touch and countdown meet in Dismissed, while a purchase ends in Accept. Both set hasChosen,
 * after which neither a refusal nor the purchase button has an effect here. They also call the
 * derived class's hooks, which can use CallWhenClosed to choose what the level does afterwards.
 */
#include "ui/popups/GameHelperContent.h"

#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/base/Log.h"
#include "services/AnalyticsManager.h"
#include "stagecraft/SoundManager.h"
#include "ui/PopupController.h"

constexpr int COUNTDOWN_TIME = 5;

void GameHelperContent::Describe(Description<GameHelperContent> &d)
{
	d.Base<CoinPurchaseContent>();
	d.Field("titleLabel", &GameHelperContent::titleLabel);
	d.Optional("percentShowcase", &GameHelperContent::percentShowcase);
	d.Field("purchaseButton", &GameHelperContent::purchaseButton);
	d.Field("skipButton", &GameHelperContent::skipButton);
	d.Field("skipLabel", &GameHelperContent::skipLabel);
	d.Field("countDownContainer", &GameHelperContent::countDownContainer);
	d.Field("countDownLabel1", &GameHelperContent::countDownLabel1);
	d.Field("countDownLabel2", &GameHelperContent::countDownLabel2);
	d.Method("On_ButtonUp", &GameHelperContent::On_ButtonUp);
}

void GameHelperContent::Enabled()
{
	CoinPurchaseContent::Enabled();
	Listen(Input::TouchStarted, &GameHelperContent::OnTouchStart);
	Listen(EventManager::OnScreenChanged, &GameHelperContent::PlaceSkipButton);
}

void GameHelperContent::Init(PlayedLevel &level, const Offer &offer)
{
	gameController = level;
	// The player still sees his board, and clearly when it's the board that he weighs.
	popup().backgroundAlpha = percentShowcase ? .65f : .78f;
	// Item and free flag come first, because the check, the price and the logged key further down
	// are read back from the base class.
	SetItem(offer.itemKey, false);
	SetFree(offer.isFree);
	if(offer.isFree && !item())
		Log::Error("In Game Item has not set!");
	titleLabel->SetText(offer.title);
	purchaseButton->SetPrice(cost().cost, cost().coinType);
	purchaseButton->SetText(offer.purchaseButtonText);
	purchaseButton->SetAttractionAnimation(true, offer.isFree);
	skipButton->SetText(offer.skipButtonText);
	skipButton->Owner().SetActive(false);
	countDownContainer->SetActive(false);
	if(percentShowcase) {
		const StageProgress progress = level.Progress();
		percentShowcase->Owner().SetActive(offer.showTargetPercentBar);
		if(offer.showTargetPercentBar && progress.isBoss)
			percentShowcase->InitHitPointBar(progress.leftPercent);
		else if(offer.showTargetPercentBar)
			percentShowcase->InitBambooBar(progress.shapePercent, progress.targetPercent);
	}
	Log("Open");
}

// Entering, touches and a stopped purchase each ask again, so an override must keep to one way
// while the popup lives. If it changed from Timer to another, a countdown stopped for a purchase
// would not go on.
GameHelperContent::Declining GameHelperContent::HowToDecline() const
{
	const auto settings = DataManager::Instance()->basicSettings();
	return {settings->forceUserToPurchase, settings->skipButtonAppearTimeInSeconds};
}

void GameHelperContent::OnEnterScreen()
{
	CoinPurchaseContent::OnEnterScreen();
	switch(HowToDecline().way) {
	case ForcePurchaseType::SkipButton:
		// Whoever gets help for nothing still has the back key.
		if(cost().cost > 0)
			Sequence(this).Wait(HowToDecline().buttonDelay).Then([this] { ShowSkipButton(); });
		break;
	case ForcePurchaseType::DontShowButton:
		skipLabel->SetText("GAME_HELPER/SKIP");
		break;
	case ForcePurchaseType::Timer:
		StartTimer(COUNTDOWN_TIME);
		break;
	}
}

void GameHelperContent::OnWillExitScreen()
{
	CoinPurchaseContent::OnWillExitScreen();
	// A countdown left running would go on beeping and could call Dismissed while the popup
	// leaves.
	countDown.Stop();
	skipLabel->SetText("");
}

// Runs again when the screen changes, since the height depends on it. With a screen height of 10,
// no margin and a content scale of 1, y is .83 - 5 = -4.17.
void GameHelperContent::PlaceSkipButton()
{
	// Near the lower edge of the screen. The container's scale may not be at rest.
	const float y = (.83f + Device::screenMargin().bottom - Device::orthoScreenHeight() / 2.f) / Device::contentScale();
	YOf(skipButton->Owner()).set(y);
}

void GameHelperContent::ShowSkipButton()
{
	Object &button = skipButton->Owner();
	PlaceSkipButton();
	button.SetActive(true);
	// The button's own scale is the target of the animation, so it must be read before it is set
	// to 0.
	const vec3 scale = button.Scale();
	button.SetScale(0.f);
	Sequence(this).To(ScaleOf(button), scale, .15f).Ease(Ease::OutSine);
}

void GameHelperContent::OnTouchStart(const Touch &touch)
{
	const bool isButton = touch.picked && touch.picked->Get<Button>();
	// A touch on a button is left to that button; otherwise touching Purchase would decline before
	// the button is released. Being the top popup matters too, so that a touch meant for a popup
	// above this one is no refusal.
	if(HowToDecline().way == ForcePurchaseType::DontShowButton && !isButton &&
		popup().status() == PopupStatus::Visible && PopupController::Instance()->TopPopup() == &popup())
		Dismissed();
}

void GameHelperContent::StartTimer(int seconds)
{
	countDownSeconds = seconds;
	countDownContainer->SetActive(true);
	ShowSecondsLeft();
}

void GameHelperContent::ShowSecondsLeft()
{
	countDownLabel1->SetText(std::to_string(countDownSeconds));
	countDownLabel2->SetText(std::to_string(countDownSeconds));
	// The copy is still large and transparent from the second before, so it is reset before it
	// swells again.
	countDownLabel2->color = Color(1.f);
	countDownLabel2->Owner().SetScale(1.f);
	swelling = Sequence(this)
				   .To(ScaleOf(countDownLabel2->Owner()), vec3(2.f), .35f)
				   .Ease(Ease::OutSine)
				   .To(Field(*countDownLabel2, &Label::color), Color(1.f, 1.f, 1.f, 0.f), .35f)
				   .Along();
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("Countdown Beep");
	// Zero is shown for a second as well: a start at 5 shows 5, 4, 3, 2, 1 and 0, and declines
	// after six seconds.
	countDown = Sequence(this).Wait(1.f).Then([this] {
		if(countDownSeconds <= 0)
			return Dismissed();
		--countDownSeconds;
		ShowSecondsLeft();
	});
}

void GameHelperContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "Skip")
		return Dismissed();
	if(button->buttonName() != "Purchase")
		return button->ReportUnknown();
	// After a purchase the popup may stay for a moment, and a second press must not buy again.
	if(hasChosen)
		return;
	// If the time ran out during the purchase, Dismissed would refuse and nothing would start the
	// countdown again.
	countDown.Stop();
	Purchase();
}

void GameHelperContent::Dismissed()
{
	// The order counts: during a purchase hasChosen must stay false, so that the player can still
	// decline if the purchase is stopped.
	if(isPurchasing() || std::exchange(hasChosen, true))
		return;
	// The hook comes before closing, since a callback that it sets has to be in place by then.
	OnItemPurchaseDismissed();
	ClosePopup();
}

void GameHelperContent::Accept()
{
	hasChosen = true;
	OnItemSuccesfulyPurchased();
}

void GameHelperContent::OnPurchased(const InGameItemCost &, Popup *infoPopup)
{
	Accept();
	// With an info popup open, closing is not started here.
	if(!infoPopup)
		Sequence(this).Wait(.3f).Then([this] { ClosePopup(); });
}

void GameHelperContent::OnPurchaseStopped()
{
	// Goes on with the number at which On_ButtonUp stopped the countdown, not from the full time.
	if(HowToDecline().way == ForcePurchaseType::Timer)
		StartTimer(countDownSeconds);
}

void GameHelperContent::CallWhenClosed(void (PlayedLevel::*method)())
{
	popup().SetCloseCallBack(*gameController, method);
}

void GameHelperContent::Log(const std::string &event) const
{
	AnalyticsManager::LogEvent("Purchase:" + itemKey() + ":" + event);
}
