/*
 * Turns collected lives into icons that fly from one world position to another. Init grows the
 * owner and then launches the icons, and each landing goes to Arrive. The landing of the last icon
 * shrinks the owner, calls the callback and destroys the component.
 */
#include "ui/CollectedEnergyUse.h"

#include "data/DataManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"

void CollectedEnergyUse::Init(vec3 start, vec3 end, std::function<void()> onFinished)
{
	onAnimDidFinish = std::move(onFinished);
	UserData &user = DataManager::Instance()->userData();
	const InGameItem &energy = *user.energyItem();
	// Capped by the room left: 4 collected, a maximum of 5 and 3 held let 2 fly.
	const int count = std::min(user.collectedEnergyCount(), energy.settings()->maxAmount - energy.count());
	Owner().SetWorldPosition(start);
	Owner().SetScale(0.f);
	Sequence(this).To(ScaleOf(Owner()), vec3(1.f), .25f).Delay(.2f).Ease(Ease::OutBack).Then([this, count, end] {
		// The icons are children of the owner, so the world position is converted here, when the
		// owner has grown from scale 0 to full size.
		for(int i = 0; i < count; ++i)
			Launch(i, count, Owner().ToLocal(end));
	});
}

void CollectedEnergyUse::Launch(int number, int total, vec3 end)
{
	Object &icon = *Template::Instantiate("Collected Energy Icon", &Owner());
	icon.SetPosition({Random::Range(-.4f, .4f), Random::Range(-.4f, .4f), -.1f});
	icon.SetScale({.5f, .5f, 1.f});
	Sequence(this)
		.To(PositionOf(icon), end, .3f)
		.Delay(Random::Range(.1f, .15f) * float(number) + .2f)
		.Ease(Ease::InOutSine)
		.Then([this, number, total, icon = Ref(icon)] {
			icon->Destroy();
			Arrive(number == 0, number == total - 1);
		});
}

void CollectedEnergyUse::Arrive(bool isFirst, bool isLast)
{
	if(isFirst)
		DataManager::Instance()->UseCollectedEnergy(-1);
	if(isLast)
		Sequence(this).To(ScaleOf(Owner()), vec3(0.f), .25f).Delay(.1f).Ease(Ease::InBack).Then([this] {
			onAnimDidFinish();
			Destroy();
		});
}
