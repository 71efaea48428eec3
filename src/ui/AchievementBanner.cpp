#include "ui/AchievementBanner.h"

#include <algorithm>

#include "core/Device.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "stagecraft/SoundManager.h"

static constexpr float FLIGHT_TIME = .35f, READING_TIME = 2.f;

void AchievementBanner::Describe(Description<AchievementBanner> &d)
{
	d.Field("row", &AchievementBanner::row);
}

void AchievementBanner::Show(Achievement achievement)
{
	Object *object = Template::Instantiate("Achievement Banner");
	object->Persist();
	object->Get<AchievementBanner>()->row->Init(achievement, true);
}

void AchievementBanner::Created()
{
	YOf(Owner()).set(Device::orthoScreenHeight());
}

void AchievementBanner::Update()
{
	static Ref<AchievementBanner> shown;
	constexpr std::string_view BUSY[] = {"Game", "GameNP", "Loader"};
	if(shown || std::ranges::find(BUSY, World::SceneName()) != std::end(BUSY))
		return;
	shown = this;
	Fly();
}

void AchievementBanner::Fly()
{
	const float scale = Device::contentScale(), top = Device::orthoScreenHeight() / 2.f;
	const vec3 outside(0.f, top + scale, Owner().Position().z);
	Owner().SetScale(scale);
	Owner().SetPosition(outside);
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play("Reward Collect");
	Sequence(this)
		.To(YOf(Owner()), top - Device::screenMargin().top - .75f * scale, FLIGHT_TIME)
		.Ease(Ease::OutBack)
		.Wait(READING_TIME)
		.To(YOf(Owner()), outside.y, FLIGHT_TIME)
		.Ease(Ease::InSine)
		.Then([this] { Destroy(); });
}
