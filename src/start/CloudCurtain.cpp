#include "start/CloudCurtain.h"

#include <algorithm>
#include <cmath>

#include "engine/physics/Collider.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sequence.h"

namespace {

constexpr float CLOSING = .3f, PARTING = .8f;
// Building the new view takes a moment; the clouds wait for it.
constexpr float PAUSE = .06f;
// Some clouds are quicker than others, by up to this share of the way.
constexpr float LAG = .3f;
// Far enough for the widest screen.
constexpr float AWAY = 5.8f;

}

void CloudCurtain::Created()
{
	for(const Object *cloud : Owner().Children())
		places.push_back(cloud->Position());
	Open(1.f);
}

void CloudCurtain::Change(std::function<void()> view)
{
	Sequence(this)
		.Run(CLOSING, [this](float t) { Open(1.f - t); })
		.Ease(Ease::InOutSine)
		.Then([this, view = std::move(view)] {
			Owner().Get<Collider>()->SetEnabled(false);
			view();
		})
		.Wait(PAUSE)
		.Run(PARTING, [this](float t) { Open(t); })
		.Ease(Ease::OutSine)
		.Then([this] { Owner().Destroy(); });
}

void CloudCurtain::Open(float amount)
{
	const std::vector<Object *> clouds = Owner().Children();
	for(size_t i = 0; i < clouds.size(); ++i) {
		const float lag = LAG * float(i * 5 % 7) / 6.f;
		const float way = std::clamp((amount - lag) / (1.f - LAG), 0.f, 1.f);
		clouds[i]->SetPosition(places[i] + vec3(std::copysign(way * AWAY, places[i].x), 0.f, 0.f));
	}
}
