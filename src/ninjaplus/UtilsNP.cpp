/*
 * Makes coin sprites and lets tweens carry them from one place to another. Both flights start from
 * the same object builder, and the last step of each tween destroys the object, so nobody has to
 * keep or free it. The burst of six staggers its coins by a growing delay.
 */
#include "ninjaplus/UtilsNP.h"

#include "engine/base/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

namespace {

SpriteRenderer &CreateCoin(const std::string &sprite, vec3 place, int layer)
{
	Object &coin = Object::Create("coin");
	coin.SetLayer(layer);
	coin.SetPosition(place);
	SpriteRenderer &picture = coin.Add<SpriteRenderer>();
	picture.SetSprite(sprite);
	picture.order = 2;
	return picture;
}

void AnimateCoin(const std::string &sprite, vec3 from, vec3 to, float delay)
{
	SpriteRenderer &picture = CreateCoin(sprite, from, Camera::OVERLAY_LAYER);
	Object &coin = picture.Owner();
	// Flat in x and y, the coin stays unseen until its delay is over and it starts to grow.
	coin.SetScale({0.f, 0.f, 1.f});
	Sequence(&picture).To(ScaleOf(coin), vec3(1.f), .25f).Ease(Ease::InOutQuad).Delay(delay);
	// Growing ends at delay + .25 and the flight begins at delay + .5, so the coin rests at full
	// size for a quarter of a second.
	Sequence(&picture)
		.To(PositionOf(coin), to + vec3(Random::Range(-.1f, .1f), Random::Range(-.1f, .1f), 0.f), .9f)
		.Ease(Ease::InBack)
		.Delay(delay + .5f)
		.Then([&coin] { coin.Destroy(); });
}

}

void UtilsNP::Fly(const std::string &sprite, vec3 from, vec3 to)
{
	SpriteRenderer &picture = CreateCoin(sprite, from, 0);
	Sequence(&picture).To(PositionOf(picture.Owner()), to, .5f).Ease(Ease::InBack).Then([&picture] {
		picture.Destroy();
	});
}

void UtilsNP::AnimateCoins(vec3 from, vec3 to, const std::string &sprite)
{
	// In three columns of two.
	constexpr vec2 COLUMNS[] = {{-1.25f, -.5f}, {-.5f, .5f}, {.5f, 1.25f}};
	for(int i = 0; i < 6; ++i) {
		// Halving i picks the column and its parity the row: i = 3 is the upper coin of the middle
		// column, .225 seconds after the first.
		const vec2 column = COLUMNS[i / 2];
		const float y = i % 2 ? Random::Range(.05f, .55f) : Random::Range(-.55f, -.05f);
		AnimateCoin(sprite, from + vec3(Random::Range(column.x, column.y), y, -1.5f), to + vec3(0.f, 0.f, -1.5f),
			float(i) * .075f);
	}
}
