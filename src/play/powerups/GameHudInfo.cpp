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
	Listen(EventManager::OnScreenChanged, &GameHudInfo::Fit);
}

void GameHudInfo::Show(std::function<vec2()> aPlace, std::function<bool()> anIsTrue)
{
	place = std::move(aPlace);
	isTrue = std::move(anIsTrue);
	labelSize = label->size;
	wrapWidth = label->wrapWidth;
	Fit();
	label->color.a = 0.f;
	FadeTo(1.f);
}

void GameHudInfo::Fit()
{
	if(isTrue && isTrue())
		Owner().SetPosition(vec3(place(), Owner().Position().z));
	label->size = labelSize * Device::contentScale();
	label->wrapWidth = wrapWidth * Device::contentScale();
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
