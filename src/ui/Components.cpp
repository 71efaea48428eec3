/*
 * Ties the user interface's C++ types to the strings under which templates name them.
 * RegisterUiComponents is the entry: it hooks translation into labels, registers the general
 * widgets, has RegisterPopups add the parts of popups, and last maps short element names. No
 * component is created here, so the call has to come before a template that uses one of these
 * names is instantiated. The compiler checks the type in a registration but not the string, so a
 * misspelt string builds without complaint.
 */
#include "ui/Components.h"

#include "core/Localization.h"
#include "engine/scene/Template.h"
#include "ui/AchievementBanner.h"
#include "ui/BoosterButtonBadge.h"
#include "ui/Checkbox.h"
#include "ui/CircleButton.h"
#include "ui/CollectedEnergyUse.h"
#include "ui/Dashboard.h"
#include "ui/EnergyCostLabel.h"
#include "ui/FacebookButton.h"
#include "ui/FlexableLabel.h"
#include "ui/PlayerAvatar.h"
#include "ui/PopupController.h"
#include "ui/PopupTitle.h"
#include "ui/PurchaseButton.h"
#include "ui/QualityPanel.h"
#include "ui/Scroller.h"
#include "ui/SpriteButton.h"
#include "ui/StandardButton.h"
#include "ui/TabButton.h"
#include "ui/TextBadge.h"
#include "ui/WaitIndicator.h"
#include "ui/popups/AboutContent.h"
#include "ui/popups/AchievementsContent.h"
#include "ui/popups/AppUpdatePopupContent.h"
#include "ui/popups/BoosterBuyPopupContent.h"
#include "ui/popups/BoosterUnlockPopupContent.h"
#include "ui/popups/BossBoosterHelperPopupContent.h"
#include "ui/popups/BossBoosterPopupContent.h"
#include "ui/popups/BrokenHeartAnimation.h"
#include "ui/popups/CollectRewardContent.h"
#include "ui/popups/DailyChallengeContent.h"
#include "ui/popups/DailyChallengeHelp.h"
#include "ui/popups/DailyChallengeImage.h"
#include "ui/popups/EnergyBuyBigPopupContent.h"
#include "ui/popups/EnergyBuyPopupContent.h"
#include "ui/popups/ExtraSlashBuyContent.h"
#include "ui/popups/ExtraSwordBuyContent.h"
#include "ui/popups/FacebookConnectContent.h"
#include "ui/popups/FriendInviteContent.h"
#include "ui/popups/FriendInviteRewardContent.h"
#include "ui/popups/FriendListContent.h"
#include "ui/popups/ItemBuyInfoPopupContent.h"
#include "ui/popups/ItemBuyPopupIcon.h"
#include "ui/popups/LeaderboardPopup.h"
#include "ui/popups/LevelCompletePopupContent.h"
#include "ui/popups/LevelFailedContent.h"
#include "ui/popups/LevelModeContent.h"
#include "ui/popups/LevelRewardTutorial.h"
#include "ui/popups/LevelStartPopupContent.h"
#include "ui/popups/LevelStartReqItem.h"
#include "ui/popups/MessagesContent.h"
#include "ui/popups/MessagesContentItem.h"
#include "ui/popups/NewsContent.h"
#include "ui/popups/OfferCountdown.h"
#include "ui/popups/OldPriceTag.h"
#include "ui/popups/PausePopupContent.h"
#include "ui/popups/PracticePurchaseContent.h"
#include "ui/popups/PreboosterContent.h"
#include "ui/popups/RealAndNewPriceTag.h"
#include "ui/popups/RewardSlashRay.h"
#include "ui/popups/RoadblockContent.h"
#include "ui/popups/SaveMeContent.h"
#include "ui/popups/SettingsPopupContent.h"
#include "ui/popups/SpecialOfferContent.h"
#include "ui/popups/StoreCoinContent.h"
#include "ui/popups/StoreCoinItem.h"
#include "ui/popups/StoreContent.h"
#include "ui/popups/StoreOfferContent.h"
#include "ui/popups/StoreOfferContents.h"
#include "ui/popups/StoreOfferIcon.h"
#include "ui/popups/StoreOfferItem.h"
#include "ui/popups/TargetPercentShowcase.h"
#include "ui/popups/TextInfoPopupContent.h"
#include "ui/popups/UserDataSaveFailedPopupContent.h"

// Holds the popups' part of the list; its caller is RegisterUiComponents, and static keeps it out
// of other files. A new popup component needs its header above and a line here. The string repeats
// the class name exactly in every entry, which lets a search for the class find the templates that
// use it.
static void RegisterPopups()
{
	RegisterComponent<AboutContent>("AboutContent");
	// No include is named after this row; the type comes in through another header. Dropping an
	// include that seems to serve one class can therefore break more than one line.
	RegisterComponent<AchievementRow>("AchievementRow");
	RegisterComponent<AchievementsContent>("AchievementsContent");
	RegisterComponent<AppUpdatePopupContent>("AppUpdatePopupContent");
	RegisterComponent<BoosterBuyPopupContent>("BoosterBuyPopupContent");
	RegisterComponent<BoosterUnlockPopupContent>("BoosterUnlockPopupContent");
	RegisterComponent<BossBoosterHelperPopupContent>("BossBoosterHelperPopupContent");
	RegisterComponent<BossBoosterPopupContent>("BossBoosterPopupContent");
	RegisterComponent<BrokenHeartAnimation>("BrokenHeartAnimation");
	RegisterComponent<CollectRewardContent>("CollectRewardContent");
	RegisterComponent<DailyChallengeContent>("DailyChallengeContent");
	RegisterComponent<DailyChallengeHelp>("DailyChallengeHelp");
	RegisterComponent<DailyChallengeImage>("DailyChallengeImage");
	// Three pieces, again without includes of their own names. Each has its own string, so a
	// template can name it separately from DailyChallengeContent.
	RegisterComponent<DailyChallengePartIndicator>("DailyChallengePartIndicator");
	RegisterComponent<DailyChallengeParts>("DailyChallengeParts");
	RegisterComponent<DailyChallengeRewardIcon>("DailyChallengeRewardIcon");
	RegisterComponent<EnergyBuyBigPopupContent>("EnergyBuyBigPopupContent");
	RegisterComponent<EnergyBuyPopupContent>("EnergyBuyPopupContent");
	RegisterComponent<ExtraSlashBuyContent>("ExtraSlashBuyContent");
	RegisterComponent<ExtraSwordBuyContent>("ExtraSwordBuyContent");
	RegisterComponent<FacebookConnectContent>("FacebookConnectContent");
	RegisterComponent<FriendInviteContent>("FriendInviteContent");
	RegisterComponent<FriendInviteRewardContent>("FriendInviteRewardContent");
	RegisterComponent<FriendListContent>("FriendListContent");
	// The list and its item are two entries, since they are two components with separate names.
	RegisterComponent<FriendListContentItem>("FriendListContentItem");
	RegisterComponent<ItemBuyInfoPopupContent>("ItemBuyInfoPopupContent");
	RegisterComponent<ItemBuyPopupIcon>("ItemBuyPopupIcon");
	RegisterComponent<LeaderboardItem>("LeaderboardItem");
	RegisterComponent<LeaderboardPopup>("LeaderboardPopup");
	RegisterComponent<LevelCompletePopupContent>("LevelCompletePopupContent");
	RegisterComponent<LevelFailedContent>("LevelFailedContent");
	RegisterComponent<LevelModeContent>("LevelModeContent");
	RegisterComponent<LevelRewardTutorial>("LevelRewardTutorial");
	RegisterComponent<LevelStartPopupContent>("LevelStartPopupContent");
	RegisterComponent<LevelStartReqItem>("LevelStartReqItem");
	RegisterComponent<LevelStartShowcase>("LevelStartShowcase");
	RegisterComponent<MessagesContent>("MessagesContent");
	RegisterComponent<MessagesContentItem>("MessagesContentItem");
	RegisterComponent<NewsContent>("NewsContent");
	RegisterComponent<OfferCountdown>("OfferCountdown");
	RegisterComponent<OldPriceTag>("OldPriceTag");
	RegisterComponent<PausePopupContent>("PausePopupContent");
	RegisterComponent<PracticePurchaseContent>("PracticePurchaseContent");
	// The capital B here differs from PreboosterContent two lines below. Both strings follow their
	// class names, so evening out the spelling of a string alone would part it from its class and
	// from templates that use it.
	RegisterComponent<PreBoosterButton>("PreBoosterButton");
	RegisterComponent<PreBoosterRow>("PreBoosterRow");
	RegisterComponent<PreboosterContent>("PreboosterContent");
	RegisterComponent<RealAndNewPriceTag>("RealAndNewPriceTag");
	RegisterComponent<RewardSlashRay>("RewardSlashRay");
	RegisterComponent<RoadblockContent>("RoadblockContent");
	RegisterComponent<SaveMeContent>("SaveMeContent");
	RegisterComponent<SettingsPopupContent>("SettingsPopupContent");
	RegisterComponent<SpecialOfferContent>("SpecialOfferContent");
	RegisterComponent<StoreCoinContent>("StoreCoinContent");
	RegisterComponent<StoreCoinItem>("StoreCoinItem");
	RegisterComponent<StoreContent>("StoreContent");
	RegisterComponent<StoreOfferContent>("StoreOfferContent");
	RegisterComponent<StoreOfferContents>("StoreOfferContents");
	RegisterComponent<StoreOfferIcon>("StoreOfferIcon");
	RegisterComponent<StoreOfferItem>("StoreOfferItem");
	RegisterComponent<TargetPercentShowcase>("TargetPercentShowcase");
	RegisterComponent<TextInfoPopupContent>("TextInfoPopupContent");
	RegisterComponent<UserDataSaveFailedPopupContent>("UserDataSaveFailedPopupContent");
}

void RegisterUiComponents()
{
	// What is stored is the function, not a translated text, so the translation is looked up when
	// a label calls it. It is set ahead of the registrations, so labels made from templates
	// afterwards find it in place.
	Label::translate = &Localization::Translate;

	RegisterComponent<AchievementBanner>("AchievementBanner");
	RegisterComponent<BoosterButtonBadge>("BoosterButtonBadge");
	// The base class is registered as well as classes built on it, such as CircleButton, so a
	// template can name either.
	RegisterComponent<Button>("Button");
	RegisterComponent<Checkbox>("Checkbox");
	RegisterComponent<CircleButton>("CircleButton");
	// Dashboard::CheckCollectedEnergy instantiates a template and at once calls Init on this
	// component of it, so this entry has to exist before lives can fly in.
	RegisterComponent<CollectedEnergyUse>("CollectedEnergyUse");
	// The dashboard, its cells and its timer are three components that meet through the fields
	// Dashboard describes, so a working dashboard needs this entry and the two below.
	RegisterComponent<Dashboard>("Dashboard");
	RegisterComponent<DashboardCell>("DashboardCell");
	RegisterComponent<DashboardTimer>("DashboardTimer");
	RegisterComponent<EnergyCostLabel>("EnergyCostLabel");
	RegisterComponent<FacebookButton>("FacebookButton");
	RegisterComponent<FlexableLabel>("FlexableLabel");
	RegisterComponent<LoaderAnimation>("LoaderAnimation");
	RegisterComponent<NumberBadge>("NumberBadge");
	RegisterComponent<PlayerAvatar>("PlayerAvatar");
	RegisterComponent<Popup>("Popup");
	RegisterComponent<PopupContent>("PopupContent");
	RegisterComponent<PopupController>("PopupController");
	RegisterComponent<PopupTitle>("PopupTitle");
	RegisterComponent<PurchaseButton>("PurchaseButton");
	RegisterComponent<QualityPanel>("QualityPanel");
	RegisterComponent<Scroller>("Scroller");
	RegisterComponent<ScrollerItem>("ScrollerItem");
	RegisterComponent<SpriteButton>("SpriteButton");
	RegisterComponent<StandardButton>("StandardButton");
	RegisterComponent<TabButton>("TabButton");
	RegisterComponent<TextBadge>("TextBadge");
	RegisterComponent<WaitIndicator>("WaitIndicator");
	// Called from here rather than by the program's start, so both lists are filled by one call.
	RegisterPopups();

	// An element is a second, shorter name. The right-hand strings repeat names registered above,
	// so renaming StandardButton means changing its entry and this line together. The element
	// "button" leads to StandardButton, not to the plain Button, which keeps its own component
	// name.
	Template::RegisterElement("button", "StandardButton");
	Template::RegisterElement("priceButton", "PurchaseButton");
	// One element serves all three kinds of round button: whether it is a plain button, a switch
	// or a changer is a property of the CircleButton, not of the element.
	Template::RegisterElement("circleButton", "CircleButton");
	Template::RegisterElement("tabButton", "TabButton");
}
