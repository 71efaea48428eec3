/*
 * Shows one booster place and drives its refill ring. SetBoosterType clears the state of the
 * former booster, so SetItem or SetNumber must follow it to fill the badge. SetItem also works out
 * the refill times, from which Update turns the ring and asks for the new item when the time is
 * up.
 */
#include "play/powerups/BoosterButton.h"

#include <algorithm>

#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "engine/base/Clock.h"
#include "engine/scene/Animator.h"
#include "stagecraft/SoundManager.h"

void BoosterButton::Describe(Description<BoosterButton> &d)
{
	d.Base<GameBoardButton>();
	d.Field("bg", &BoosterButton::bg);
	d.Field("icon", &BoosterButton::icon);
	d.Field("badge", &BoosterButton::badge);
	d.Field("progress", &BoosterButton::progress);
}

void BoosterButton::Created()
{
	GameBoardButton::Created();
	SetBoosterType(BoosterType::None);
}

void BoosterButton::SetBoosterType(BoosterType newType)
{
	type = newType;
	// An empty place cannot be pressed.
	isDisabled = type == BoosterType::None;
	_isBoosterEnabled = true;
	refillTime = 0.;
	badge->Reset();
	badge->UsePassiveBg(false);
	badge->Hide();
	Owner().SetName(isDisabled ? "No Booster" : std::string(NameOf(type)));
	UpdateSprite();
}

void BoosterButton::SetItem(const InGameItem &item)
{
	badge->SetNumber(item.count());
	const InGameItemTimeCost &refill = item.settings()->timeCost;
	refillStart = double(item.fillStartTime());
	// The ring runs only when none is left, the item refills by itself and a start is known.
	// Otherwise 0 hides it and stops Update early.
	refillTime = item.count() <= 0 && refill.autoFillEnabled() && refillStart > 0. ? double(refill.amount) : 0.;
}

void BoosterButton::SetBoosterEnabled(bool enabled)
{
	// BoosterController calls this every frame, so an unchanged state must cost nothing.
	if(_isBoosterEnabled == enabled)
		return;
	_isBoosterEnabled = enabled;
	badge->UsePassiveBg(!enabled);
	UpdateSprite();
}

void BoosterButton::UpdateSprite()
{
	const bool isOff = !_isBoosterEnabled;
	bg->SetSprite(isDisabled ? "" : isOff ? "Button Booster Off" : "Button Booster");
	icon->SetSprite(isDisabled ? "" : "Booster " + std::string(NameOf(type)) + (isOff ? " Off" : ""));
}

void BoosterButton::Update()
{
	GameBoardButton::Update();
	progress->Owner().SetActive(refillTime > 0.);
	if(refillTime <= 0.)
		return;
	// Started at second 1000 with 600 to go, second 1150 gives .25, which sets the angle to 90
	// degrees. The share passes 1 if the refill ended earlier, hence the clamp below.
	const double share = (double(Clock::GmtMilliseconds()) / 1000. - refillStart) / refillTime;
	progress->startAngle = float(std::clamp(share, 0., 1.)) * 360.f;
	// The game tells of the new one, and this button shows it then.
	if(share >= 1.)
		DataManager::Instance()->FillInGameItem(
			*DataManager::Instance()->GetInGameItem(InGameItemKeys::GetBoosterKey(type)));
}

void BoosterButton::ShowUnlockAnim()
{
	Owner().Get<Animator>()->Play("Unlock");
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("Booster Unlock");
}
