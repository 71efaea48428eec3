#pragma once

#include <functional>
#include <memory>

#include "engine/base/Ease.h"
#include "engine/base/Vectors.h"
#include "engine/scene/Component.h"

// A value that a sequence can animate: how to read and write it, whose it is, and which of the owner's values.
template<class T>
struct Track {
	LifeToken life;
	// Two tracks with the same key are the same value: the newer animation takes it over.
	std::pair<const void *, size_t> key;
	std::function<T()> get;
	std::function<void(const T &)> set;
};

// The place of an object, relative to its parent.
Track<vec3> PositionOf(Object &object);
Track<float> XOf(Object &object);
Track<float> YOf(Object &object);
Track<vec3> ScaleOf(Object &object);
Track<float> AngleOf(Object &object);

// A public field of a component: Field(*flames, &ParticleEmitter::rate).
template<class Owner, class Base, class T>
Track<T> Field(Owner &owner, T Base::*field)
{
	T *value = &(owner.*field);
	return {owner.Life(), {value, 0}, [value] { return *value; }, [value](const T &now) { *value = now; }};
}

// An animation of one or more steps that follow each other: each begins when all before it are over. It runs from the
// next frame on, in real time unless told otherwise, and ends with its owner or with a value's owner; nothing more is
// called then.
//
//	Sequence(this)
//		.To(PositionOf(piece), vec3(0, -8, 0), .4f).Ease(Ease::InQuad)
//		.Wait(.2f)
//		.Then([this] { Destroy(); });
class Sequence {
public:
	enum class Repeat { Restart, BackAndForth };

	Sequence() = default;
	explicit Sequence(Component *owner);

	// Animate from the value as it is when the step begins.
	template<class T>
	Sequence &To(Track<T> track, std::type_identity_t<T> target, float seconds)
	{
		return AddStep(seconds, track.life, track.key, [track, target]() -> std::function<void(float)> {
			return [track, target, start = track.get()](
					   float t) { track.set(t == 1.f ? target : T(start + (target - start) * t)); };
		});
	}
	// Call with 0..1 as eased, at the step's begin and each frame.
	Sequence &Run(float seconds, std::function<void(float)> step);
	Sequence &Wait(float seconds);
	Sequence &Then(std::function<void()> call);

	// These concern the step just added.
	Sequence &Ease(float (*curve)(float));
	Sequence &Delay(float seconds);
	// Begin together with the step before it, not after it.
	Sequence &Along();

	// These concern the whole sequence. It is played so many times in all, -1 is for ever; going back makes no calls.
	Sequence &Loop(int times, Repeat repeat = Repeat::Restart);
	Sequence &GameTime();
	Sequence &Id(int id);

	bool IsRunning() const;
	// End it where it is; nothing more is called.
	void Stop();
	// Jump to its end and make all its calls.
	void Finish();
	void SetPaused(bool paused);

	// All sequences with that id.
	static void StopAll(int id);
	static void SetAllPaused(int id, bool paused);

	struct State;
	// Called when a step begins; gives what shows it at 0..1.
	using Begin = std::function<std::function<void(float)>()>;

private:
	Sequence &AddStep(float seconds, LifeToken life, std::pair<const void *, size_t> key, Begin begin);
	std::weak_ptr<State> state;
};
