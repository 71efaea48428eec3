#include "play/powerups/GameHudInfo.h"

#include "core/Device.h"
#include "core/EventManager.h"

void GameHudInfo::Describe(Description<GameHudInfo> &d)
{
	d.Field("label", &GameHudInfo::label);
}

void GameHudInfo::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}

void GameHudInfo::Show(vec2 place, std::function<bool()> anIsTrue)
{
	isTrue = std::move(anIsTrue);
	Owner().SetPosition(vec3(place, Owner().Position().z));
	label->size *= Device::contentScale();
	label->wrapWidth *= Device::contentScale();
	label->color.a = 0.f;
	FadeTo(1.f);
}

void GameHudInfo::Update()
{
	if(!isTrue || isTrue())
		return;
	isTrue = nullptr;
	FadeTo(0.f);
	fading.Then([this] { Destroy(); });
}

void GameHudInfo::FadeTo(float alpha)
{
	fading = Sequence(this).To(Field(*label, &Label::color), Color(vec3(label->color), alpha), 1.f);
}
