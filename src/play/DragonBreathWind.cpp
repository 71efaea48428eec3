/*
 * Plays a timed gust: Init places it at one edge of the screen, lets its emitters blow, stops
 * them, and destroys the component after the last particles had time to leave. A game reset ends
 * it early.
 */
#include "play/DragonBreathWind.h"

#include "core/Device.h"
#include "core/EventManager.h"
#include "engine/scene/Sequence.h"

namespace {

// It ends a little later, and is gone when its last leaf has left the screen.
constexpr float ENDING = .5f, WIND_LEAVING = 3.f;

}

void DragonBreathWind::Describe(Description<DragonBreathWind> &d)
{
	d.Field("emitters", &DragonBreathWind::emitters);
}

void DragonBreathWind::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}

void DragonBreathWind::Init(Direction direction, float duration)
{
	// Forward starts at the left edge, Reverse at the right edge and turned half round.
	const float side = direction == Direction::Forward ? -1.f : 1.f;
	Owner().SetWorldPosition(vec3(side * Device::orthoScreenWidth() * .5f / Device::contentScale(), 0.f, 0.f));
	if(direction == Direction::Reverse)
		Owner().SetAngle(180.f);
	// With a duration of 2, the emitters stop after 2.5 seconds and the end comes at 5.5.
	Sequence(this)
		.Wait(duration + ENDING)
		.Then([this] {
			for(const Ref<ParticleEmitter> &emitter : emitters)
				emitter->Stop();
		})
		.Wait(WIND_LEAVING)
		.Then([this] { Destroy(); })
		.GameTime();
}
