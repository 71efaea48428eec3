#include "engine/base/Ease.h"

#include <string_view>

#include "engine/base/Tweens.h"

float Ease::Linear(float t)
{
	return Tweens::Linear(t);
}

float Ease::InSine(float t)
{
	return Tweens::SineEaseIn(t);
}

float Ease::OutSine(float t)
{
	return Tweens::SineEaseOut(t);
}

float Ease::InOutSine(float t)
{
	return Tweens::SineEaseInOut(t);
}

float Ease::InQuad(float t)
{
	return Tweens::QuadEaseIn(t);
}

float Ease::OutQuad(float t)
{
	return Tweens::QuadEaseOut(t);
}

float Ease::InOutQuad(float t)
{
	return Tweens::QuadEaseInOut(t);
}

float Ease::InCubic(float t)
{
	return Tweens::CubicEaseIn(t);
}

float Ease::OutCubic(float t)
{
	return Tweens::CubicEaseOut(t);
}

float Ease::InOutCubic(float t)
{
	return Tweens::CubicEaseInOut(t);
}

float Ease::InExpo(float t)
{
	return Tweens::ExpoEaseIn(t) / .999f;
}

float Ease::OutExpo(float t)
{
	return Tweens::ExpoEaseOut(t);
}

float Ease::InCirc(float t)
{
	return Tweens::CircEaseIn(t);
}

float Ease::OutCirc(float t)
{
	return Tweens::CircEaseOut(t);
}

float Ease::InBack(float t)
{
	return Tweens::BackEaseIn(t);
}

float Ease::OutBack(float t)
{
	return Tweens::BackEaseOut(t);
}

float Ease::InOutBack(float t)
{
	return Tweens::BackEaseInOut(t);
}

float Ease::OutBounce(float t)
{
	return Tweens::BounceEaseOut(t);
}

float Ease::OutElastic(float t)
{
	return Tweens::ElasticEaseOut(t);
}

Ease::Curve Ease::Find(const char *name)
{
	struct Entry {
		std::string_view name;
		Curve curve;
	};
	static constexpr Entry CURVES[] = {
		{"Linear", Linear},
		{"InSine", InSine},
		{"OutSine", OutSine},
		{"InOutSine", InOutSine},
		{"InQuad", InQuad},
		{"OutQuad", OutQuad},
		{"InOutQuad", InOutQuad},
		{"InCubic", InCubic},
		{"OutCubic", OutCubic},
		{"InOutCubic", InOutCubic},
		{"InExpo", InExpo},
		{"OutExpo", OutExpo},
		{"InCirc", InCirc},
		{"OutCirc", OutCirc},
		{"InBack", InBack},
		{"OutBack", OutBack},
		{"InOutBack", InOutBack},
		{"OutBounce", OutBounce},
		{"OutElastic", OutElastic},
	};
	for(const Entry &entry : CURVES)
		if(entry.name == name)
			return entry.curve;
	return nullptr;
}
