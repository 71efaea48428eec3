/*
 * Shows banners for new achievements one at a time. They queue by polling: in Update, the first to
 * find the map free and the shared slot empty takes it and flies down. If the map is covered
 * before the reading time is over, the banner gives up the slot and rises, to try again later;
 * once read, it rises and is destroyed, which empties the slot.
 */
#include "ui/AchievementBanner.h"

#include "core/Device.h"
#include "engine/scene/Template.h"
#include "stagecraft/SoundManager.h"
#include "ui/Dashboard.h"

// The map stays free for a moment before a banner comes.
constexpr float QUIET_TIME = .5f;
constexpr float FLIGHT_TIME = .35f, READING_TIME = 2.f;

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
	// Twice as far up as the upper edge, out of sight until its turn.
	YOf(Owner()).set(Device::orthoScreenHeight());
}

void AchievementBanner::Update()
{
	static Ref<AchievementBanner> shown;
	// The bar is dark while popups, or anything new on the map, want to be seen.
	const Dashboard *dashboard = Dashboard::Instance();
	const bool isFree = dashboard && dashboard->isActive() && dashboard->status() == DashboardStatus::Visible;
	if(isFree && !shown) {
		shown = this;
		Fly();
	} else if(!isFree && shown.Get() == this && !isRead) {
		shown = nullptr;
		Leave();
	}
}

void AchievementBanner::Fly()
{
	const float scale = Device::contentScale(), top = Device::orthoScreenHeight() / 2.f;
	Owner().SetScale(scale);
	// With a height of 10 and a scale of 1, it starts at 6 and comes to rest at 4.25, less the
	// margin.
	YOf(Owner()).set(top + scale);
	flight.Stop();
	flight = Sequence(this)
				 .Wait(QUIET_TIME)
				 .Then([] {
					 if(SoundManager *sounds = SoundManager::Instance())
						 sounds->Play("Reward Collect");
				 })
				 .To(YOf(Owner()), top - Device::screenMargin().top - .75f * scale, FLIGHT_TIME)
				 .Ease(Ease::OutBack)
				 .Wait(READING_TIME)
				 .Then([this] {
					 // Set before Leave, which destroys the banner only if this is true.
					 isRead = true;
					 Leave();
				 });
}

void AchievementBanner::Leave()
{
	flight.Stop();
	flight = Sequence(this)
				 .To(YOf(Owner()), Device::orthoScreenHeight() / 2.f + Device::contentScale(), FLIGHT_TIME)
				 .Ease(Ease::InSine)
				 .Then([this] {
					 if(isRead)
						 Destroy();
				 });
}
