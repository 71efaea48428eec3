#include "ui/AchievementBanner.h"

#include <algorithm>

#include "core/Device.h"
#include "engine/base/Clock.h"
#include "engine/scene/Template.h"
#include "stagecraft/SoundManager.h"

static constexpr float FLIGHT_TIME = .35f, READING_TIME = 2.f;

void AchievementBanner::Describe(Description<AchievementBanner> &d)
{
	d.Field("row", &AchievementBanner::row);
}

void AchievementBanner::Show(Achievement achievement)
{
	// When the last one will have left, in real time.
	static double freeFrom = 0.;
	const double now = Clock::RealTime(), start = std::max(freeFrom, now);
	freeFrom = start + READING_TIME + 2. * FLIGHT_TIME;
	Object *object = Template::Instantiate("Achievement Banner");
	object->Persist();
	AchievementBanner *banner = object->Get<AchievementBanner>();
	banner->row->Init(achievement, true);
	banner->Fly(start - now);
}

void AchievementBanner::Fly(double delay)
{
	const float scale = Device::contentScale(), top = Device::orthoScreenHeight() / 2.f;
	const vec3 outside(0.f, top + scale, Owner().Position().z);
	Owner().SetScale(scale);
	Owner().SetPosition(outside);
	Sequence(this)
		.Wait(float(delay))
		.Then([] {
			if(SoundManager *sounds = SoundManager::Instance())
				sounds->Play("Reward Collect");
		})
		.To(YOf(Owner()), top - Device::screenMargin().top - .75f * scale, FLIGHT_TIME)
		.Ease(Ease::OutBack)
		.Wait(READING_TIME)
		.To(YOf(Owner()), outside.y, FLIGHT_TIME)
		.Ease(Ease::InSine)
		.Then([this] { Destroy(); });
}
