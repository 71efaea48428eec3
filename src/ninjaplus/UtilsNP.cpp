#include "ninjaplus/UtilsNP.h"

#include "engine/base/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

static void AnimateCoin(const std::string &sprite, vec3 from, vec3 to, float delay)
{
	Object &coin = Object::Create("coin");
	coin.SetLayer(Camera::OverlayLayer);
	coin.SetPosition(from);
	coin.SetScale({0.f, 0.f, 1.f});
	SpriteRenderer &picture = coin.Add<SpriteRenderer>();
	picture.SetSprite(sprite);
	picture.order = 2;
	Sequence(&picture).To(ScaleOf(coin), vec3(1.f), .25f).Ease(Ease::InOutQuad).Delay(delay);
	Sequence(&picture)
		.To(PositionOf(coin), to + vec3(Random::Range(-.1f, .1f), Random::Range(-.1f, .1f), 0.f), .9f)
		.Ease(Ease::InBack)
		.Delay(delay + .5f)
		.Then([&coin] { coin.Destroy(); });
}

void UtilsNP::AnimateCoins(vec3 from, vec3 to, const std::string &sprite)
{
	// In three columns of two.
	constexpr vec2 COLUMNS[] = {{-1.25f, -.5f}, {-.5f, .5f}, {.5f, 1.25f}};
	for(int i = 0; i < 6; ++i) {
		const vec2 column = COLUMNS[i / 2];
		const float y = i % 2 ? Random::Range(.05f, .55f) : Random::Range(-.55f, -.05f);
		AnimateCoin(sprite, from + vec3(Random::Range(column.x, column.y), y, -1.5f), to + vec3(0.f, 0.f, -1.5f),
			float(i) * .075f);
	}
}
