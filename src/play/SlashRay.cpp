#include "play/SlashRay.h"

#include "core/EventManager.h"
#include "core/Math.h"
#include "engine/scene/Object.h"

void SlashRay::Describe(Description<SlashRay> &d)
{
	d.Field("type", &SlashRay::type);
	d.Field("scaleFactor", &SlashRay::scaleFactor);
	d.Field("minScale", &SlashRay::minScale);
	d.Method("OnSlashAnimDidFinish", &SlashRay::OnSlashAnimDidFinish);
}

void SlashRay::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { OnSlashAnimDidFinish(); });
}

void SlashRay::Show(vec3 point1, vec3 point2)
{
	const vec3 way = point1 - point2;
	Owner().SetPosition((point1 + point2) * .5f);
	Owner().SetAngle(Math::Angle2D(1.f, 0.f, way.x, way.y));
	Owner().SetScale(vec3(glm::max(minScale, glm::length(way) * scaleFactor), 1.f));
	// Its clip starts by itself.
	Owner().SetActive(true);
}

void SlashRay::OnSlashAnimDidFinish()
{
	Owner().SetActive(false);
}
