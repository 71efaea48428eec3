// A frame full of small things beside one that only fills the screen three times. The first may take three times as
// long as the second.

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/Label.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/World.h"

namespace {

// The object lands at a random place in the plane z = 0, and the caller gets the new component to
// fill in. Call Begin first, which seeds the places.
template<class T>
T &Put(const char *name)
{
	Object &object = Object::Create(name);
	object.SetPosition({Random::Range(-3.f, 3.f), Random::Range(-5.f, 5.f), 0.f});
	return object.Add<T>();
}

void Begin()
{
	// The library may call a benchmark several times in one process, so graphics that already run
	// are kept.
	if(!Graphics::IsRunning())
		Graphics::StartWithoutWindow();
	// A fixed seed puts the objects at the same places in every run, so that overlap does not
	// change the result.
	Random::Seed(1);
	Object &object = Object::Create("Camera");
	object.SetPosition({0.f, 0.f, -10.f});
	object.Add<Camera>().clears = true;
}

void RunFrame()
{
	Clock::Advance(1. / 60.);
	World::Step();
	Graphics::DrawFrame();
	// Waits until OpenGL has carried out the frame. Without it the clock could stop while drawing
	// is still queued.
	glFinish();
}

void RunFrames(benchmark::State &state)
{
	RunFrame(); // loads the pictures
	for(auto _ : state)
		RunFrame();
	state.counters["calls"] = Graphics::DrawCalls();
	World::Clear();
}

void ThreeFullScreens(benchmark::State &state)
{
	Begin();
	for(int i = 0; i < 3; ++i) {
		SpriteRenderer &sprite = Put<SpriteRenderer>("Background");
		// Replaces the random place from Put, so that the three pictures lie exactly on each
		// other.
		sprite.Owner().SetPosition(vec3(0.f));
		sprite.SetSprite("Bg/Bamboo");
		sprite.size = {6.4f, 11.36f};
	}
	RunFrames(state);
}
BENCHMARK(ThreeFullScreens)->Unit(benchmark::kMillisecond)->UseRealTime();

void FullOfSmallThings(benchmark::State &state)
{
	Begin();
	const char *pictures[] = {"Star Standard", "Star Fast", "Heart", "Soft Coin Icon", "Icon Gift"};
	for(int i = 0; i < 300; ++i) {
		SpriteRenderer &sprite = Put<SpriteRenderer>("Sprite");
		// The pictures take turns, 60 sprites each: sprite 7 gets pictures[2], the heart.
		sprite.SetSprite(std::string(pictures[i % 5]));
		sprite.size = vec2(.6f);
	}
	for(int i = 0; i < 100; ++i) {
		Label &label = Put<Label>("Label");
		label.SetText("Level " + std::to_string(i));
		label.outline = .07f;
		label.outlineColor = {.1f, .1f, .2f, 1.f};
	}
	for(int i = 0; i < 10; ++i) {
		ParticleEmitter &emitter = Put<ParticleEmitter>("Particles");
		emitter.SetSprite("Particles/Glow");
		emitter.burst = emitter.most = 200;
		// So long a life that no particle should run out while the clock advances by 1/60 a frame,
		// which keeps the load even.
		emitter.lifetime = vec2(1e6f);
		emitter.speed = {.0f, .02f};
		emitter.size = {.1f, .3f};
		emitter.shape = EmitterShape::Circle;
		emitter.shapeSize = vec2(1.f);
		emitter.spin = {-90.f, 90.f};
		emitter.additive = true;
	}
	RunFrames(state);
}
BENCHMARK(FullOfSmallThings)->Unit(benchmark::kMillisecond)->UseRealTime();

}
