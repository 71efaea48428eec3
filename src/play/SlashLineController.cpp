/*
 * Shows marks out of two pools, one for rays and one for dashed lines. A mark whose object is
 * inactive counts as free, and a pool grows only when no free one fits. Init must come first, as
 * it sets the parent and the depth for both kinds.
 */
#include "play/SlashLineController.h"

#include <algorithm>

#include "core/Config.h"
#include "engine/scene/Sequence.h"
#include "engine/scene/Template.h"

namespace {

constexpr int BLINKS = 8;
constexpr float BLINK_TIME = .035f;
// The dashed line keeps away from the board's edge.
constexpr float DASHLINE_MARGIN = .075f;

// The first that is hidden and of use, or a new one.
template<class T, class IsOfUse>
T *FindFree(std::vector<Ref<T>> &all, const std::string &prefab, Object *parent, IsOfUse isOfUse)
{
	for(const Ref<T> &one : all)
		if(one && !one->Owner().IsActive() && isOfUse(*one))
			return one.Get();
	Object *object = Template::Instantiate(prefab, parent);
	T *created = object ? object->Get<T>() : nullptr;
	// Only an object with a T joins the pool; otherwise callers get null and must check for it.
	if(created)
		all.emplace_back(created);
	return created;
}

}

void SlashLineController::Init(Object &container, float z)
{
	fxContainer = container;
	rayZ = z;
	// The old ones end with their board.
	rays.clear();
	dashlines.clear();
}

void SlashLineController::ShowSlashRay(SlashType type, vec2 point1, vec2 point2)
{
	// The type picks both the prefab and the free ray, so a ray is used again only for its own
	// type.
	const std::string prefab = "Slash Ray " + std::string(NameOf(type));
	if(SlashRay *ray =
			FindFree(rays, prefab, fxContainer.Get(), [type](const SlashRay &free) { return free.type == type; }))
		ray->Show(vec3(point1, rayZ), vec3(point2, rayZ));
}

void SlashLineController::ShowWarningLine(vec2 point1, vec2 point2)
{
	LineRenderer *line = FindFree(dashlines, "Slash Dashline", fxContainer.Get(), [](const auto &) { return true; });
	if(!line)
		return;
	const vec2 way = point2 - point1;
	// Points that coincide have no direction to normalize. Otherwise a line from 0 to 1 is drawn
	// from .075 to .925.
	const vec2 margin = glm::length(way) > 1e-5f ? glm::normalize(way) * DASHLINE_MARGIN : vec2(0.f);
	line->points = {vec3(point1 + margin, rayZ - .15f), vec3(point2 - margin, rayZ - .15f)};
	line->Owner().SetActive(true);
	Sequence(line)
		.Then([line] { line->color.a = 1.f; })
		.Wait(BLINK_TIME)
		.Then([line] { line->color.a = 0.f; })
		.Wait(BLINK_TIME)
		.Loop(BLINKS)
		.Id(Config::tweenIdGame);
	// A sequence of its own, without the id of the blinking, switches the line off after 2 * .035
	// * 8 = .56 seconds, which frees it for FindFree.
	Sequence(line).Wait(2.f * BLINK_TIME * BLINKS).Then([line] { line->Owner().SetActive(false); });
}
