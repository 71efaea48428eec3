/*
 * Plays chains of timed steps that animate values, call functions or just let time pass. A chain
 * is built through a weak handle while its state lies in the list of fresh sequences;
 * AdvanceSequences starts it, which fixes the times of its steps, and moves it on in later frames.
 * The states share a table that says which step animates which value, so that a newer sequence
 * takes a value over from an older one. The table points into the states, which is why a sequence
 * must give its values back before its state is freed.
 */
#include "engine/scene/Sequence.h"

#include <algorithm>
#include <exception>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scheduler.h"

namespace {

using Key = std::pair<const void *, size_t>;

struct KeyHash {
	size_t operator()(const Key &key) const { return std::hash<const void *>()(key.first) * 31 + key.second; }
};

struct Step {
	float seconds = 0.f;
	Sequence::Begin begin;
	std::function<void()> call;
	// What it animates, if that can be told.
	Key value{};
	std::optional<LifeToken> life;

	float (*curve)(float) = nullptr;
	float delay = 0.f;
	bool isAlong = false;

	// Seconds after the begin of the sequence.
	float start = 0.f, end = 0.f;
	enum class Phase { Before, During, After } phase = Phase::Before;
	bool isCut = false;
	std::function<void(float)> show;

	void ShowAt(float time) const
	{
		if(!show)
			return;
		// A step from 1 to 3 seconds is at 0.5 when the time is 2; one without duration is at its
		// end at once. The curve is left out at 1, so that the last picture gets exactly 1
		// whatever the curve returns there.
		const float progress = seconds > 0.f ? std::clamp((time - start) / seconds, 0.f, 1.f) : 1.f;
		show(curve && progress < 1.f ? curve(progress) : progress);
	}
	bool IsOwnerGone() const { return life && life->expired(); }
};

}

struct Sequence::State {
	LifeToken owner;
	std::vector<Step> steps;
	int playsLeft = 1;
	Repeat repeat = Repeat::Restart;
	bool usesGameTime = false;
	bool isPaused = false;
	int id = 0;
	uint64_t number = 0; // in the order of creation

	bool hasStarted = false;
	bool hasEnded = false;
	// A newer sequence animates one of the values: what runs is played out, and nothing follows.
	bool isOvertaken = false;
	bool goesBack = false;
	float time = 0.f, length = 0.f;

	bool IsOver() const { return hasEnded || owner.expired(); }
	void Start();
	void Advance(float seconds);
	void Finish();
	void End();

private:
	void MoveOn(float to, bool withCalls);
	void MoveBack(float to);
	void TakeValue(Step &step);
	void ReleaseValue(const Step &step);
	void EndIfNothingRuns();
};

namespace {

using Holder = std::pair<Sequence::State *, Step *>;

struct {
	std::vector<std::shared_ptr<Sequence::State>> running;
	// Made since the last frame's sequences began.
	std::vector<std::shared_ptr<Sequence::State>> fresh;
	// Which step animates a value.
	std::unordered_map<Key, Holder, KeyHash> holders;
	uint64_t count = 0;
} all;

// The step for the next call of the chain, or none when the sequence has ended or begun.
Step *NewStep(const std::weak_ptr<Sequence::State> &sequence)
{
	const auto state = sequence.lock();
	if(state && state->hasStarted)
		Log::Error("A sequence that runs already takes no more steps");
	return state && !state->hasStarted ? &state->steps.emplace_back() : nullptr;
}

Step *LastStep(const std::weak_ptr<Sequence::State> &sequence)
{
	const auto state = sequence.lock();
	return state && !state->steps.empty() ? &state->steps.back() : nullptr;
}

template<class Call>
void ForEachWithId(int id, Call call)
{
	std::vector<std::shared_ptr<Sequence::State>> states = all.running;
	states.insert(states.end(), all.fresh.begin(), all.fresh.end());
	for(const auto &state : states)
		if(state->id == id)
			call(*state);
}

}

// Lays the steps out in time. Steps of 0.4 and 0.2 seconds start at 0 and 0.4; a third of 0.1 that
// is along, with a delay of 0.05, starts at 0.45, and the length stays 0.6.
void Sequence::State::Start()
{
	float previousStart = 0.f;
	for(Step &step : steps) {
		step.start = (step.isAlong ? previousStart : length) + step.delay;
		step.end = step.start + step.seconds;
		previousStart = step.start;
		length = std::max(length, step.end);
	}
	// Set before the first step begins, because NewStep then refuses to add more: the table of
	// holders keeps pointers into the vector of steps, which must not grow from here on.
	hasStarted = true;
	MoveOn(0.f, false);
}

void Sequence::State::Advance(float seconds)
{
	if(IsOver())
		return End();
	float left = seconds;
	// Each pass plays to the end of the current play at most and carries the rest over. With a
	// length of 1, a time of 0.9 and a frame of 0.3, it stops at 1 and 0.2 is left for the next
	// play. A length of 0 gets one play a frame, or an endless loop would never leave here.
	do {
		if(goesBack) {
			const float to = time - left;
			MoveBack(std::max(to, 0.f));
			left = -to;
		} else {
			const float to = time + left;
			MoveOn(std::min(to, length), true);
			left = to - length;
		}
		if(IsOver() || left < 0.f)
			break;
		if(isOvertaken || (playsLeft > 0 && --playsLeft == 0))
			return End();
		if(repeat == Repeat::BackAndForth)
			goesBack = !goesBack;
		else {
			time = 0.f;
			for(Step &step : steps)
				step.phase = Step::Phase::Before;
		}
	} while(left > 0.f && length > 0.f);
	if(isOvertaken)
		EndIfNothingRuns();
}

// Completes only the play under way, in its present direction; plays that would follow are
// dropped.
void Sequence::State::Finish()
{
	if(!hasStarted)
		Start();
	if(goesBack)
		MoveBack(0.f);
	else
		MoveOn(length, true);
	End();
}

// Steps that a long frame passes entirely still begin and show their end here, in the order of the
// chain. Whatever calls out may stop the sequence or end its owner, hence the checks of IsOver
// after it.
void Sequence::State::MoveOn(float to, bool withCalls)
{
	time = to;
	for(Step &step : steps) {
		if(step.isCut || step.phase == Step::Phase::After || step.start > to)
			continue;
		if(step.phase == Step::Phase::Before) {
			if(isOvertaken)
				continue;
			if(step.call) {
				// Returns rather than skips, so that no later step begins before this call has
				// been made.
				if(!withCalls)
					return;
				// Marked before the call, so that it is not made twice if the function finishes
				// this same sequence.
				step.phase = Step::Phase::After;
				step.call();
				if(IsOver())
					return;
				continue;
			}
			if(step.IsOwnerGone())
				return End();
			step.phase = Step::Phase::During;
			// Only the first play reads the value to start from. Later plays reuse show, and so
			// begin from that same value again.
			if(step.begin && !step.show) {
				TakeValue(step);
				if(step.isCut)
					continue;
				step.show = step.begin();
			}
		}
		if(step.IsOwnerGone())
			return End();
		step.ShowAt(to);
		if(IsOver())
			return;
		if(to >= step.end) {
			step.phase = Step::Phase::After;
			// If more plays follow, the value stays held, since a step does not take it a second
			// time.
			if(playsLeft == 1)
				ReleaseValue(step);
		}
	}
}

// Goes through the steps from last to first and makes no calls. A step behind the new time gets
// back to Before, so that the next play forward begins it anew, calls included.
void Sequence::State::MoveBack(float to)
{
	time = to;
	for(auto step = steps.rbegin(); step != steps.rend(); ++step) {
		if(step->isCut || step->phase == Step::Phase::Before || to >= step->end)
			continue;
		if(step->IsOwnerGone())
			return End();
		step->ShowAt(to);
		if(IsOver())
			return;
		step->phase = to <= step->start ? Step::Phase::Before : Step::Phase::During;
	}
}

void Sequence::State::TakeValue(Step &step)
{
	if(!step.value.first)
		return;
	Holder &holder = all.holders[step.value];
	const auto [other, otherStep] = holder;
	// An older sequence whose step begins late finds the value held by a newer one: it gives up
	// this step and begins no others.
	if(other && other->number > number) {
		step.isCut = isOvertaken = true;
		return;
	}
	// Replaced before the other sequence may end, as its ReleaseValue then finds a step that is
	// not its own and leaves the entry alone.
	holder = {this, &step};
	if(!other)
		return;
	otherStep->isCut = true;
	if(other != this) {
		other->isOvertaken = true;
		other->EndIfNothingRuns();
	}
}

void Sequence::State::ReleaseValue(const Step &step)
{
	const auto held = all.holders.find(step.value);
	if(held != all.holders.end() && held->second.second == &step)
		all.holders.erase(held);
}

void Sequence::State::EndIfNothingRuns()
{
	if(std::ranges::none_of(steps, [](const Step &step) { return !step.isCut && step.phase == Step::Phase::During; }))
		End();
}

// Only marks the sequence and frees its values; AdvanceSequences takes it off the list later, so
// this may be called in the middle of a step.
void Sequence::State::End()
{
	hasEnded = true;
	for(const Step &step : steps)
		ReleaseValue(step);
}

Sequence::Sequence(Component *owner)
{
	// Without a state, the calls of the chain find nothing to lock and do nothing.
	if(!owner || owner->IsGone())
		return;
	auto made = std::make_shared<State>();
	made->owner = owner->Life();
	made->number = ++all.count;
	state = made;
	all.fresh.push_back(std::move(made));
}

Sequence &Sequence::AddStep(float seconds, LifeToken life, Key key, Begin begin)
{
	if(Step *step = NewStep(state)) {
		step->seconds = seconds;
		step->life = std::move(life);
		step->value = key;
		step->begin = std::move(begin);
	}
	return *this;
}

Sequence &Sequence::Run(float seconds, std::function<void(float)> show)
{
	if(Step *step = NewStep(state)) {
		step->seconds = seconds;
		step->show = std::move(show);
	}
	return *this;
}

Sequence &Sequence::Wait(float seconds)
{
	return Run(seconds, nullptr);
}

Sequence &Sequence::Then(std::function<void()> call)
{
	if(Step *step = NewStep(state))
		step->call = std::move(call);
	return *this;
}

Sequence &Sequence::Ease(float (*curve)(float))
{
	if(Step *step = LastStep(state))
		step->curve = curve;
	return *this;
}

Sequence &Sequence::Delay(float seconds)
{
	if(Step *step = LastStep(state))
		step->delay = seconds;
	return *this;
}

Sequence &Sequence::Along()
{
	if(Step *step = LastStep(state))
		step->isAlong = true;
	return *this;
}

Sequence &Sequence::Loop(int times, Repeat repeat)
{
	// Only a count above zero is counted down, so -1 goes on until something ends the sequence.
	if(const auto live = state.lock()) {
		live->playsLeft = times;
		live->repeat = repeat;
	}
	return *this;
}

Sequence &Sequence::GameTime()
{
	if(const auto live = state.lock())
		live->usesGameTime = true;
	return *this;
}

Sequence &Sequence::Id(int id)
{
	if(const auto live = state.lock())
		live->id = id;
	return *this;
}

bool Sequence::IsRunning() const
{
	const auto live = state.lock();
	return live && !live->IsOver();
}

void Sequence::Stop()
{
	if(const auto live = state.lock())
		live->End();
}

void Sequence::Finish()
{
	if(IsRunning())
		state.lock()->Finish();
}

void Sequence::SetPaused(bool paused)
{
	if(const auto live = state.lock())
		live->isPaused = paused;
}

void Sequence::StopAll(int id)
{
	ForEachWithId(id, [](State &state) { state.End(); });
}

void Sequence::SetAllPaused(int id, bool paused)
{
	ForEachWithId(id, [paused](State &state) { state.isPaused = paused; });
}

void Scheduler::AdvanceSequences()
{
	const auto guard = [](Sequence::State &state, auto call) {
		try {
			call();
		} catch(const std::exception &error) {
			Log::Error(std::string("Sequence: ") + error.what());
			state.End();
		}
	};
	// New ones show their first picture in this frame and take over their values before older ones go on.
	const auto startFresh = [guard] {
		while(!all.fresh.empty())
			for(const auto &state : std::exchange(all.fresh, {})) {
				all.running.push_back(state);
				if(!state->IsOver())
					guard(*state, [&state] { state->Start(); });
			}
	};
	// Counted before the fresh ones join, so that those show their first picture but do not
	// advance by this frame's time as well.
	const size_t count = all.running.size();
	startFresh();
	for(size_t i = 0; i < count; ++i) {
		Sequence::State &state = *all.running[i];
		if(!state.hasEnded && !state.isPaused)
			guard(state, [&state] { state.Advance(state.usesGameTime ? Clock::Delta() : Clock::RealDelta()); });
		startFresh();
	}
	std::erase_if(all.running, [](const auto &state) { return state->hasEnded; });
}

Track<vec3> PositionOf(Object &object)
{
	return {object.Life(), {&object, 0}, [&object] { return object.Position(); },
		[&object](const vec3 &value) { object.SetPosition(value); }};
}

// Axes 0 and 1 give the keys 1 and 2, so x and y can be animated side by side; the setter reads
// the current position to keep the other axes. Neither key is that of PositionOf, so the whole
// position and one axis do not take each other over.
template<int AXIS>
static Track<float> AxisOf(Object &object)
{
	return {object.Life(), {&object, 1 + AXIS}, [&object] { return object.Position()[AXIS]; },
		[&object](float value) {
			vec3 position = object.Position();
			position[AXIS] = value;
			object.SetPosition(position);
		}};
}

Track<float> XOf(Object &object)
{
	return AxisOf<0>(object);
}

Track<float> YOf(Object &object)
{
	return AxisOf<1>(object);
}

Track<vec3> ScaleOf(Object &object)
{
	return {object.Life(), {&object, 4}, [&object] { return object.Scale(); },
		[&object](const vec3 &value) { object.SetScale(value); }};
}

Track<float> AngleOf(Object &object)
{
	return {object.Life(), {&object, 5}, [&object] { return object.Angle(); },
		[&object](float value) { object.SetAngle(value); }};
}
