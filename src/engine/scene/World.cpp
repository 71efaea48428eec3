/*
 * Runs the frame and swaps one scene for another. Step goes through physics, hooks, routines and
 * sequences in a fixed order and acts on nextScene only at its end. LoadScene and a finished
 * background load both just leave a name there, so a hook can ask for a new scene without tearing
 * down the one it runs in. The background load is a single slot, polled once a step.
 */
#include "engine/scene/World.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scheduler.h"
#include "engine/scene/Template.h"

using Moment = Routine::Condition::Moment;

Event<float> World::PhysicsStep;

namespace {

float fixedStep = 1.f / 60.f;
std::string sceneName;
std::string nextScene;

// A scene that is being made ready.
struct {
	std::string name;
	std::shared_ptr<World::Loading> state;
	std::vector<World::Preparation> preparations;
} background;
std::vector<std::function<World::Preparation(const std::string &)>> preparers;

std::string TemplateOf(const std::string &scene)
{
	return "Scenes/" + scene;
}

void StepPhysics()
{
	if(Clock::Delta() <= 0.f)
		return;
	// With steps of 1/60 s, a frame of 1/30 s gets two, each half of Delta long. RealDelta sets
	// their number, Delta their length.
	const int steps = std::max(1, int(std::lround(Clock::RealDelta() / fixedStep)));
	for(int i = 0; i < steps; ++i)
		World::PhysicsStep.Raise(Clock::Delta() / float(steps));
}

void PrepareScene()
{
	if(!background.state)
		return;
	float progress = 1.f;
	// The slowest preparation sets the progress. Without any it is 1 at once, and the scene
	// changes in the same step.
	for(const World::Preparation &preparation : background.preparations)
		progress = std::min(progress, preparation());
	background.state->progress = progress;
	if(progress >= 1.f && !background.state->holdBack)
		nextScene = background.name;
}

void DestroyObjects(bool withPersistent)
{
	// Hooks may leave new objects behind.
	for(bool isAnyLeft = true; isAnyLeft;) {
		isAnyLeft = false;
		for(Object *object : std::vector<Object *>(Lifecycle::Roots()))
			if(withPersistent || !object->IsPersistent()) {
				object->Destroy();
				isAnyLeft = true;
			}
		Lifecycle::Bury();
	}
}

void ChangeScene()
{
	// Both requests are taken out before any hook runs, so one that a hook makes during the change
	// survives for a later step. SceneName already gives the new name while the old objects go.
	sceneName = std::exchange(nextScene, {});
	// What was made ready is kept until the scene has taken it.
	const auto prepared = std::exchange(background, {});
	DestroyObjects(false);
	Template::Instantiate(TemplateOf(sceneName));
	if(prepared.state)
		prepared.state->done = true;
	Lifecycle::Settle();
}

// Call a hook that takes more than the component.
template<class Call>
void ForEachLive(Call call)
{
	// Works on a copy, since a call may add or end components; those no longer live are skipped.
	for(const Ref<Component> &component :
		std::vector<Ref<Component>>(Lifecycle::Live().begin(), Lifecycle::Live().end()))
		if(component && component->IsLive())
			call(*component);
}

}

void World::Step()
{
	StepPhysics();
	Lifecycle::StartNewcomers();
	Lifecycle::CallAll(&Component::Update);
	Scheduler::ResumeRoutines(Moment::Frame);
	Scheduler::AdvanceSequences();
	Lifecycle::StartNewcomers();
	Lifecycle::CallAll(&Component::LateUpdate);
	Scheduler::ResumeRoutines(Moment::EndOfFrame);
	Lifecycle::Settle();
	PrepareScene();
	if(!nextScene.empty())
		ChangeScene();
}

void World::LoadScene(const std::string &name)
{
	// Another name drops the background load under way, whose done then stays false; the same name
	// keeps what is ready.
	if(background.name != name)
		background = {};
	if(Template::Exists(TemplateOf(name)))
		nextScene = name;
	else
		Log::Error("There is no scene \"" + name + "\"");
}

std::shared_ptr<World::Loading> World::LoadSceneInBackground(const std::string &name)
{
	if(background.state && background.name == name) {
		background.state->holdBack = false;
		return background.state;
	}
	auto loading = std::make_shared<Loading>();
	// An unknown name leaves an earlier background load running, and the state returned for it
	// does not advance.
	if(!Template::Exists(TemplateOf(name))) {
		Log::Error("There is no scene \"" + name + "\"");
		return loading;
	}
	background = {name, loading, {}};
	for(const auto &preparer : preparers)
		background.preparations.push_back(preparer(TemplateOf(name)));
	return loading;
}

void World::AddPreparer(std::function<Preparation(const std::string &)> preparer)
{
	preparers.push_back(std::move(preparer));
}

const std::string &World::SceneName()
{
	return sceneName;
}

void World::SetFixedStep(float seconds)
{
	fixedStep = seconds;
}

void World::SetPaused(bool paused)
{
	ForEachLive([paused](Component &component) { component.ApplicationPaused(paused); });
}

void World::Quit()
{
	ForEachLive([](Component &component) { component.ApplicationQuit(); });
}

void World::Clear()
{
	background = {};
	DestroyObjects(true);
	nextScene.clear();
	sceneName.clear();
}

int World::CountObjects()
{
	return Lifecycle::CountObjects();
}
