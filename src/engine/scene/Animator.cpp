/*
 * Binds each track of a clip to a setter for one property of a node, then runs one clip at a time.
 * Play, triggers, flags and Enabled all lead to Start, which shows the first values at once.
 * LateUpdate moves the time on, shows the values and then calls the events that were passed. An
 * event may stop or replace the clip or remove the animator, so the starts counter is compared
 * after each call.
 */
#include "engine/scene/Animator.h"

#include <cmath>
#include <limits>
#include <stdexcept>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Object.h"

namespace {

// The colours of an object's own components.
std::vector<std::pair<Ref<Component>, Color *>> ColorsOf(const Object &object)
{
	// The pointer leads into the component, so the reference beside it has to be checked before
	// each use.
	std::vector<std::pair<Ref<Component>, Color *>> colors;
	for(Component *component : object.Components())
		if(const ComponentType *type = ComponentType::Of(*component))
			if(const ComponentType::Field *field = type->FindField("color"); field && field->color)
				colors.emplace_back(component, field->color(*component));
	return colors;
}

void ForEachBelow(Object &top, const std::function<void(Object &)> &call)
{
	for(Object *child : top.Children()) {
		call(*child);
		ForEachBelow(*child, call);
	}
}

// The opacity of an object's own picture or, where it has none, of all pictures below it as a share of their own.
std::function<void(float)> AlphaSetter(Object &node)
{
	// A colour of its own takes the value as it is. Otherwise the opacities below are remembered
	// at binding and scaled: .5 turns .8 into .4. Pictures added below later are not covered.
	auto colors = ColorsOf(node);
	if(!colors.empty())
		return [colors = std::move(colors)](float value) {
			for(const auto &[component, color] : colors)
				if(component)
					color->a = value;
		};
	ForEachBelow(node, [&colors](Object &child) {
		for(auto &color : ColorsOf(child))
			colors.push_back(std::move(color));
	});
	std::vector<float> full;
	for(const auto &[component, color] : colors)
		full.push_back(color->a);
	return [colors = std::move(colors), full = std::move(full)](float value) {
		for(size_t i = 0; i < colors.size(); ++i)
			if(colors[i].first)
				colors[i].second->a = full[i] * value;
	};
}

struct Property {
	const char *name;
	void (*set)(Object &, float);
};

constexpr Property PROPERTIES[] = {
	{"x",
		[](Object &o, float value) {
			o.SetPosition({value, o.Position().y, o.Position().z});
		}},
	{"y",
		[](Object &o, float value) {
			o.SetPosition({o.Position().x, value, o.Position().z});
		}},
	{"z",
		[](Object &o, float value) {
			o.SetPosition({o.Position().x, o.Position().y, value});
		}},
	{"angle", [](Object &o, float value) { o.SetAngle(value); }},
	{"scale", [](Object &o, float value) { o.SetScale(value); }},
	{"scaleX",
		[](Object &o, float value) {
			o.SetScale({value, o.Scale().y, o.Scale().z});
		}},
	{"scaleY",
		[](Object &o, float value) {
			o.SetScale({o.Scale().x, value, o.Scale().z});
		}},
	{"active", [](Object &o, float value) { o.SetActive(value >= .5f); }},
};

}

void Animator::Describe(Description<Animator> &d)
{
	d.Field("speed", &Animator::speed);
	d.Field("useRealTime", &Animator::useRealTime);
	d.Method("Play", &Animator::Play);
	d.Method("SetTrigger", &Animator::SetTrigger);
	d.Method("Stop", &Animator::Stop);
}

// The fixed names come first, then "alpha", then "Component.field", split at the first point. Only
// a field that gives a number can be bound; the setters do nothing once their target is gone.
Animator::Setter Animator::Bind(Object &node, const std::string &property)
{
	for(const Property &known : PROPERTIES)
		if(known.name == property)
			return [object = Ref<Object>(node), set = known.set](float value) {
				if(object)
					set(*object, value);
			};
	if(property == "alpha")
		return AlphaSetter(node);
	const size_t point = property.find('.');
	for(Component *component : node.Components()) {
		const ComponentType *type = ComponentType::Of(*component);
		if(point == std::string::npos || !type || type->name != property.substr(0, point))
			continue;
		const ComponentType::Field *field = type->FindField(property.substr(point + 1));
		if(field && field->number)
			return [component = Ref<Component>(component), number = field->number(*component)](float value) {
				if(component)
					*number = value;
			};
	}
	throw std::invalid_argument("\"" + node.Name() + "\" has no \"" + property + "\" to animate");
}

void Animator::AddClip(std::shared_ptr<const Clip> clip, const std::vector<Object *> &nodes)
{
	// Setter i belongs to track i, so there must not be more nodes than tracks. All are bound
	// before the clip is stored, so a failed binding adds nothing.
	std::vector<Setter> setters;
	for(size_t i = 0; i < nodes.size(); ++i)
		setters.push_back(Bind(*nodes[i], clip->tracks[i].property));
	clips.push_back(std::make_unique<const BoundClip>(std::move(clip), std::move(setters)));
}

const Animator::BoundClip *Animator::Find(std::string_view clip) const
{
	for(const auto &bound : clips)
		if(bound->clip->name == clip)
			return bound.get();
	return nullptr;
}

std::vector<std::string> Animator::ClipNames() const
{
	std::vector<std::string> names;
	for(const auto &bound : clips)
		names.push_back(bound->clip->name);
	return names;
}

// Clips are tried in the order in which they were added, and the first that starts itself wins.
void Animator::Enabled()
{
	for(const auto &bound : clips)
		if(bound->clip->startsItself)
			return Start(*bound);
}

void Animator::Play(const std::string &clip)
{
	if(const BoundClip *found = Find(clip))
		Start(*found);
	else
		Log::Error("\"" + Owner().Name() + "\" has no clip \"" + clip + "\"");
}

void Animator::SetTrigger(const std::string &trigger)
{
	for(const auto &bound : clips)
		if(bound->clip->trigger == trigger)
			return Start(*bound);
	Play(trigger);
}

void Animator::SetFlag(std::string_view flag, bool value)
{
	// A flag not seen before counts as false, so clearing it at first starts nothing, while
	// setting it does.
	bool &known = flags[std::string(flag)];
	if(known == value)
		return;
	known = value;
	for(const auto &bound : clips)
		if(bound->clip->flag == flag && bound->clip->flagValue == value)
			return Start(*bound);
}

bool Animator::IsPlaying(std::string_view clip) const
{
	return running && running->clip->name == clip;
}

// The nodes keep the values shown last. Counting up tells a running MakeCalls that its clip has
// ended.
void Animator::Stop()
{
	running = nullptr;
	++starts;
}

void Animator::Start(const BoundClip &clip)
{
	running = &clip;
	time = 0.f;
	++starts;
	Show();
}

void Animator::Show()
{
	const BoundClip &shown = *running;
	for(size_t i = 0; i < shown.setters.size(); ++i)
		shown.setters[i](shown.clip->tracks[i].ValueAt(time));
}

// The begin is included and the end is not, so an event on the border of two frames is called
// once. After a call that changed the clip, going on would call events of one that no longer runs.
bool Animator::MakeCalls(float from, float to)
{
	const int start = starts;
	for(const Clip::Event &event : running->clip->events)
		if(event.time >= from && event.time < to) {
			if(!Owner().Send(event.method))
				Log::Error("\"" + Owner().Name() + "\" has no method \"" + event.method + "\" for its clip");
			if(IsGone() || starts != start)
				return false;
		}
	return true;
}

void Animator::LateUpdate()
{
	if(!running)
		return;
	float to = time + speed * (useRealTime ? Clock::RealDelta() : Clock::Delta());
	const Clip &clip = *running->clip;
	if(clip.isLooping && clip.length > 0.f)
		while(to >= clip.length) {
			// Infinity also catches events at or after the clip's length. With length 1, time .9
			// and a step of .3, this calls what is left from .9 on, and the rest of the frame runs
			// from 0 to .2.
			if(!MakeCalls(time, std::numeric_limits<float>::infinity()))
				return;
			time = 0.f;
			to -= clip.length;
		}
	const bool isOver = !clip.isLooping && to >= clip.length;
	// The new time is stored before the events, because one of them may start a clip that sets the
	// time itself.
	const float from = std::exchange(time, std::min(to, clip.length));
	Show();
	if(!MakeCalls(from, isOver ? std::numeric_limits<float>::infinity() : to) || !isOver)
		return;
	// Stopping first leaves the animator at rest when no clip follows. The clip still belongs to
	// the list, so its next name can be read.
	Stop();
	if(!clip.next.empty())
		Play(clip.next);
}
