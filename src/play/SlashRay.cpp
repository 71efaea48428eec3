/*
 * Places a cut's flash at the mean depth of its two ends, starts it by activating its object, and
 * discards it on a game reset.
 */
#include "play/SlashRay.h"

#include "core/EventManager.h"

void SlashRay::Describe(Description<SlashRay> &d)
{
	d.Base<RewardSlashRay>();
	d.Field("type", &SlashRay::type);
}

void SlashRay::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Discard(); });
}

void SlashRay::Show(vec3 point1, vec3 point2)
{
	z = (point1.z + point2.z) / 2.f;
	Init(point1, point2);
	// Its clip starts by itself.
	Owner().SetActive(true);
}
