#include "board/bosses/BossSmokeAttack.h"

#include <algorithm>

#include "board/bosses/BossSmokeBomb.h"
#include "core/Config.h"
#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/scene/Sequence.h"
#include "engine/scene/Template.h"

namespace {

// Units a second, and the seconds that a short flight takes.
constexpr float SPEED = 13.f, LEAST_TIME = .4f;
// From the light of the attack to the moment in which the hand lets go.
constexpr float SWING = .25f;
// How high above the straight way it flies.
constexpr float ARC = 1.1f;

// Where the overlay shows a place on the board.
vec3 OnOverlay(vec3 onBoard)
{
	const Camera *board = Camera::Find("PerspectiveCamera"), *overlay = Camera::Main();
	if(!board || !overlay)
		return onBoard;
	return vec3(vec2(overlay->ScreenToWorld(vec3(vec2(board->WorldToScreen(onBoard)), 1.f))), onBoard.z);
}

}

void BossSmokeAttack::Describe(Description<BossSmokeAttack> &d)
{
	d.Field("bomb", &BossSmokeAttack::bomb);
}

void BossSmokeAttack::Enabled()
{
	Listen(EventManager::OnDragonBreathPowerUpUsed, [this](Direction direction, float) { wind = direction; });
	// A cloud that comes too late drifts away in silence.
	Listen(EventManager::OnStageCompleted, [this](auto &&...) { wind = Direction::Forward; });
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}

void BossSmokeAttack::Init(
	BossArena &newArena, Object &hand, vec3 to, float duration, float scale, std::function<void()> newOnCloudGone)
{
	arena = newArena;
	onCloudGone = std::move(newOnCloudGone);
	bomb->SetActive(false);
	Sequence(this)
		.Wait(SWING)
		.Then([this, hand = Ref<Object>(hand), to, duration, scale] {
			if(hand)
				Fly(hand->WorldPosition(), to, duration, scale);
			else
				Destroy();
		})
		.GameTime()
		.Id(Config::tweenIdGame);
}

void BossSmokeAttack::Fly(vec3 from, vec3 to, float duration, float scale)
{
	const vec3 end(vec2(OnOverlay(to)), from.z);
	const float time = std::max(glm::distance(from, end) / SPEED, LEAST_TIME);
	Owner().SetWorldPosition(from);
	bomb->SetActive(true);
	Sequence(this)
		.To(PositionOf(Owner()), end, time)
		.Run(time, [this](float share) { bomb->SetPosition(vec3(0.f, ARC * 4.f * share * (1.f - share), 0.f)); })
		.Along()
		.Then([this, to, duration, scale] { Land(to, duration, scale); })
		.GameTime()
		.Id(Config::tweenIdGame);
}

void BossSmokeAttack::Land(vec3 place, float duration, float scale)
{
	Object *cloud = Template::Instantiate("Boss Smoke Cloud");
	if(!cloud)
		return Destroy();
	cloud->SetWorldPosition(place);
	auto &smoke = *cloud->Get<BossSmokeBomb>();
	smoke.Init(*arena, duration, scale, std::move(onCloudGone));
	if(wind)
		smoke.Dissipate(*wind);
	arena->Shake(.1f, .15f, false);
	HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
	Destroy();
}
