#include "ui/SpriteButton.h"

void SpriteButton::Describe(Description<SpriteButton> &d)
{
	d.Base<Button>();
	d.Field("activeSprite", &SpriteButton::activeSprite);
	d.Field("deactiveSprite", &SpriteButton::deactiveSprite);
	d.Field("activeSpriteColor", &SpriteButton::activeSpriteColor);
	d.Field("deactiveSpriteColor", &SpriteButton::deactiveSpriteColor);
}

void SpriteButton::Created()
{
	scaleAnimation = false;
	spriteRenderer = Owner().Get<SpriteRenderer>();
	normalSprite = spriteRenderer->GetSprite();
	Button::Created();
}

void SpriteButton::Update()
{
	Button::Update();
	const bool isPressed = buttonState() == ButtonState::Down;
	const auto &sprite = isPressed ? activeSprite : isActive() ? normalSprite : deactiveSprite;
	spriteRenderer->SetSprite(sprite ? sprite : normalSprite);
	spriteRenderer->color = isPressed ? activeSpriteColor : isActive() ? Color(1.f) : deactiveSpriteColor;
}
