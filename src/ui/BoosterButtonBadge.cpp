/*
 * Draws the badge afresh from its stored state whenever a setter changes a part of it, so the
 * setters can come in any order.
 */
#include "ui/BoosterButtonBadge.h"

void BoosterButtonBadge::Describe(Description<BoosterButtonBadge> &d)
{
	d.Field("bgRenderer", &BoosterButtonBadge::bgRenderer);
	d.Field("label", &BoosterButtonBadge::label);
}

void BoosterButtonBadge::SetNumber(int value)
{
	number = value;
	// Also undoes Hide.
	Owner().SetActive(true);
	UpdateSprite();
}

void BoosterButtonBadge::UseSoftCoin(bool use)
{
	usesSoftCoin = use;
	UpdateSprite();
}

void BoosterButtonBadge::UsePassiveBg(bool passive)
{
	usesPassiveBg = passive;
	UpdateSprite();
}

void BoosterButtonBadge::SetIsUsed(bool used)
{
	isUsed = used;
	UpdateSprite();
}

void BoosterButtonBadge::Reset()
{
	usesSoftCoin = false;
	number = 0;
	UpdateSprite();
}

void BoosterButtonBadge::UpdateSprite()
{
	const char *background = "Badge Plus";
	// The first match wins: used, passive, a number, soft coins.
	if(isUsed)
		background = "Badge Ok";
	else if(usesPassiveBg)
		background = "Badge Off";
	else if(number > 0)
		background = "Badge Number";
	else if(usesSoftCoin)
		background = "Badge Soft Coin";
	bgRenderer->SetSprite(background);
	// The text has its own order: passive with 3 left shows "3" on the passive picture, and with
	// none a "+".
	label->SetText(isUsed ? "" : number > 0 ? std::to_string(number) : usesPassiveBg ? "+" : "");
}
