/*
 * Decides when a booster may be used, starts its power-up and takes it from the stock. A press on
 * a button leads to a lesson, to the shop or straight to UseBooster, and what works at once ends
 * in BoosterUsed. The thunderbolt takes a longer way: a target is chosen under the confirm panel,
 * and only ConfirmThunderbolt pays for it. isTutorialMode is shared by these steps and keeps
 * lessons from costing anything.
 */
#include "play/powerups/BoosterController.h"

#include <algorithm>

#include "board/ActionModeCycle.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "data/Tutorial.h"
#include "online/GSManager.h"
#include "play/GameController.h"
#include "play/powerups/BoosterButton.h"
#include "ui/Popup.h"
#include "ui/popups/PopupManager.h"

namespace {

// How much a tutorial leaves bright around a button.
constexpr float BUTTON_HOLE = 1.4f;

}

void BoosterController::Describe(Description<BoosterController> &d)
{
	d.Field("gameController", &BoosterController::gameController);
	d.Field("powerUpController", &BoosterController::powerUpController);
	d.Field("confirmPopup", &BoosterController::confirmPopup);
}

void BoosterController::Created()
{
	confirmPopup->onOk = [this] { ConfirmThunderbolt(); };
	confirmPopup->onCancel = [this] { CancelThunderbolt(); };
}

void BoosterController::Enabled()
{
	Listen(EventManager::OnInGameItemChanged, &BoosterController::OnInGameItemChanged);
	Listen(EventManager::OnPopupLayerInvisible, &BoosterController::OnPopupLayerInvisible);
	Listen(EventManager::OnTutorialActionReady, &BoosterController::OnTutorialActionReady);
	// The lesson showed at least one in stock; now the button goes back to the true count.
	Listen(EventManager::OnTutorialActionEnd, [this](TutorialAction *action) {
		if(action->type() == TutorialActionType::Booster)
			ShowStock(static_cast<TutorialBoosterAction *>(action)->boosterType(), 0);
	});
	Listen(EventManager::OnScreenChanged, [this] { confirmPopup->SetWidth(gameController->gameBoard().size().x); });
	Listen(EventManager::OnBossSmokeStart, [this] { isSmoking = true; });
	Listen(EventManager::OnBossSmokeEnd, [this] { isSmoking = false; });
	Listen(EventManager::OnObjectActionFireStatusChanged, [this](MoveableObject *, bool burns) {
		if(!burns)
			return;
		// A new fire gives the breath something to blow out again.
		isBreathSpent = false;
		gameController->TeachOnce(Tutorial::TUTORIAL_FIRE_OBSTACLE_WIND);
	});
	Listen(EventManager::OnGameLateReset, [this] {
		bombUseCountInLevel = 0;
		isSmoking = isBreathSpent = isTutorialMode = false;
		willBoosterPurchase = BoosterType::None;
		for(const auto &[type, name] : EnumValues<BoosterType>)
			ShowStock(type, 0);
		CancelThunderbolt();
	});
	// A choice of target does not outlast a cut, the end of a stage or the start of a lesson. The
	// lambda takes any arguments, since these events pass different ones.
	const auto cancel = [this](auto &&...) { CancelThunderbolt(); };
	Listen(EventManager::OnShapeSliced, cancel);
	Listen(EventManager::OnStageFailed, cancel);
	Listen(EventManager::OnStageCompleted, cancel);
	Listen(EventManager::OnTutorialStart, cancel);
}

void BoosterController::Update()
{
	// Asked anew each frame, because the answer changes with the stars, the iron and the smoke on
	// the board.
	for(const Ref<BoosterButton> &button : gameController->gameBoard().boosterButtons())
		if(button->boosterType() != BoosterType::None)
			button->SetBoosterEnabled(IsOfUse(button->boosterType()));
	confirmPopup->SetInputEnabled(gameController->MayPlayerAct());
}

bool BoosterController::IsOfUse(BoosterType type) const
{
	const auto settings = DataManager::Instance()->powerUpSettings();
	// A limit of 0 or less means no limit.
	const auto isBelow = [](int count, int limit) { return limit <= 0 || count < limit; };
	switch(type) {
	case BoosterType::Bomb:
		// Stars already aimed at are not counted twice: of 3 explodable stars with 2 aimed at, 1
		// is left, too few if 2 are needed.
		return isBelow(bombUseCountInLevel, settings->bombBoosterMaxUseCountInLevel) &&
			   gameController->explodableStarCount() - powerUpController->aimedStarCount() >=
				   settings->bombBoosterNeededMinStarCount;
	case BoosterType::Shield:
		return isBelow(powerUpController->shieldCount(), settings->shieldBoosterMaxUseCountSameTime);
	case BoosterType::Thunderbolt:
		return gameController->removeableIronObjectCount() > 0;
	case BoosterType::PowerSlash:
		return gameController->sliceableIronObjectCount() > 0 &&
			   powerUpController->activeBooster() != BoosterType::PowerSlash;
	case BoosterType::DragonBreath:
		// Smoke alone is enough, even after a breath. Without it, something on the board must burn
		// at times, and no breath may have been spent since the last fire.
		return isSmoking ||
			   (!isBreathSpent && std::ranges::any_of(gameController->AllObjects(), [](const auto &object) {
				   const auto *cycle = object->Owner().template Get<ActionModeCycle>();
				   return cycle && cycle->burnsAtTimes();
			   }));
	default:
		return false;
	}
}

void BoosterController::BoosterButtonPressed(const BoosterButton &button)
{
	const BoosterType type = button.boosterType();
	const InGameItem *item = DataManager::Instance()->GetInGameItem(InGameItemKeys::GetBoosterKey(type));
	// A new press drops the wish left by an earlier one, even if this press comes to nothing.
	willBoosterPurchase = BoosterType::None;
	// The panel slides over these buttons, so the second tap of a double one could land here.
	if(!item || confirmPopup->wasJustPressed())
		return;
	TutorialManager &tutorials = gameController->tutorialManager();
	// In its lesson a booster is used without asking for stock or use. isTutorialMode must be set
	// before UseBooster, because BoosterUsed reads it to leave the stock alone.
	if(IsTaught(type)) {
		isTutorialMode = true;
		UseBooster(type);
		tutorials.CurrentActionCompleted(true);
		// The thunderbolt has more to learn.
		isTutorialMode = tutorials.hasActiveTutorial();
	} else if(tutorials.currentAction()) {
		// While a lesson waits for something else, boosters do not respond.
		return;
	} else if(item->count() <= 0) {
		// The wish is kept only if the booster would do something now. OnInGameItemChanged then
		// notes whether one was bought, and OnPopupLayerInvisible uses it once the popups are
		// gone.
		willBoosterPurchase = IsOfUse(type) ? type : BoosterType::None;
		willBoosterPurchaseOk = false;
		if(Popup *popup = PopupManager::CreateBoosterBuyPopup(type, false, false))
			popup->Show(true, true);
	} else if(IsOfUse(type)) {
		UseBooster(type);
	}
}

bool BoosterController::IsTaught(BoosterType type) const
{
	const TutorialAction *action = gameController->tutorialManager().currentAction();
	return action && action->type() == TutorialActionType::Booster &&
		   static_cast<const TutorialBoosterAction *>(action)->boosterType() == type;
}

void BoosterController::OnTutorialActionReady(TutorialAction *action)
{
	if(action->type() == TutorialActionType::Booster) {
		auto *booster = static_cast<TutorialBoosterAction *>(action);
		booster->SetProperties(gameController->gameBoard().GetBoosterPosition(booster->boosterType()), BUTTON_HOLE);
		// A player who has none still sees a 1 to press.
		ShowStock(booster->boosterType(), 1);
	} else if(action->name() == "ThunderboltIronSelect") {
		static_cast<TutorialTouchAction *>(action)->SetProperties(
			powerUpController->FirstObstaclePoint(), 0.f, BUTTON_HOLE);
	} else if(action->name() == "ThunderboltConfirm") {
		ShowConfirmPopup(false);
		// OkPosition gives the resting place, so the hole is right although the panel is still
		// sliding in.
		static_cast<TutorialTouchAction *>(action)->SetProperties(confirmPopup->OkPosition(), 180.f, BUTTON_HOLE);
	}
}

void BoosterController::ShowStock(BoosterType type, int least)
{
	const InGameItem *item = DataManager::Instance()->GetInGameItem(InGameItemKeys::GetBoosterKey(type));
	for(const Ref<BoosterButton> &button : gameController->gameBoard().boosterButtons())
		if(item && button->boosterType() == type)
			button->SetNumber(std::max(item->count(), least));
}

void BoosterController::OnInGameItemChanged(InGameItem *item)
{
	// The last change counts: should the stock be back at 0 when the popups close, nothing is
	// used.
	if(willBoosterPurchase != BoosterType::None && item->key() == InGameItemKeys::GetBoosterKey(willBoosterPurchase))
		willBoosterPurchaseOk = item->count() > 0;
}

void BoosterController::OnPopupLayerInvisible()
{
	// Whoever leaves without buying did not want it after all.
	const BoosterType type = std::exchange(willBoosterPurchase, BoosterType::None);
	// The wish is already cleared above, so closing another popup later cannot use the booster a
	// second time.
	if(type != BoosterType::None && willBoosterPurchaseOk && gameController->status() == GameStatus::Playing)
		UseBooster(type);
}

void BoosterController::UseBooster(BoosterType type)
{
	switch(type) {
	case BoosterType::Bomb:
		// Where a power-up reports false, the method leaves before BoosterUsed, and the player
		// keeps the booster.
		if(!powerUpController->UseBombPowerUp(false, gameController->gameBoard().GetBoosterPosition(type)))
			return;
		++bombUseCountInLevel;
		break;
	case BoosterType::PowerSlash:
		if(!powerUpController->UsePowerSlashPowerUp())
			return;
		break;
	case BoosterType::Shield:
		powerUpController->AddShieldPowerUp(false);
		break;
	case BoosterType::Thunderbolt:
		// Who learns it first chooses a target.
		if(powerUpController->UseThunderboltPowerUp(!isTutorialMode) && !isTutorialMode)
			ShowConfirmPopup(true);
		// Leaves without BoosterUsed: it is paid for when the target is confirmed. In the lesson
		// the panel waits for the ThunderboltConfirm action.
		return;
	case BoosterType::DragonBreath:
		gameController->OnDragonBreathPowerUpUsed();
		// The breath clears the smoke as well as the fire, so IsOfUse turns false until either
		// comes back.
		isSmoking = false;
		isBreathSpent = true;
		break;
	default:
		return;
	}
	BoosterUsed(type);
}

void BoosterController::BoosterUsed(BoosterType type)
{
	// In a lesson only the event goes out; stock, user data and level statistics stay as they are.
	if(isTutorialMode)
		return EventManager::BoosterUsed(type);
	DataManager &data = *DataManager::Instance();
	InGameItem &item = *data.GetInGameItem(InGameItemKeys::GetBoosterKey(type));
	// Never goes below 0, even if the count is already there.
	data.ChangeInGameItemCount(item, std::max(item.count() - 1, 0), true);
	data.userData().BoosterUsed(type);
	GSManager::Instance()->BoosterUsed(std::string(NameOf(type)), 1);
	gameController->levelStats().BoosterUsed(gameController->stage(), type);
	EventManager::VGoodUsed(item.key(), 1);
	EventManager::BoosterUsed(type);
}

void BoosterController::UsePreBooster(BoosterType type, vec3 target, bool dropItemCount)
{
	// Effect and payment both wait for the callback. Any type other than ExtraSlash gives the
	// extra bamboo, and without dropItemCount neither the stock nor the statistics change.
	powerUpController->ShowPowerUp(type, target, [this, type, dropItemCount] {
		if(type == BoosterType::ExtraSlash)
			gameController->OnExtraSlashPowerUpUsed(true);
		else
			gameController->OnExtraBambooPowerUpUsed();
		if(dropItemCount)
			BoosterUsed(type);
	});
}

void BoosterController::ShowConfirmPopup(bool canCancel)
{
	confirmPopup->SetWidth(gameController->gameBoard().size().x);
	confirmPopup->Show(canCancel);
}

void BoosterController::ConfirmThunderbolt()
{
	// If the power-up does not accept the choice, nothing is paid, but the panel closes all the
	// same.
	if(powerUpController->ConfirmThunderboltPowerUpSelection())
		BoosterUsed(BoosterType::Thunderbolt);
	confirmPopup->Hide();
	// Cleared only after BoosterUsed has read it, and before the lesson is told, so that whatever
	// follows is paid for again.
	if(std::exchange(isTutorialMode, false))
		gameController->tutorialManager().CurrentActionCompleted(true);
}

// Also reached by cuts and resets when no target is being chosen; Hide then returns at once.
void BoosterController::CancelThunderbolt()
{
	powerUpController->CancelThunderboltPowerUp();
	confirmPopup->Hide();
}
