#include <benchmark/benchmark.h>
#include <cmath>
#include <filesystem>
#include <fstream>

#include "engine/base/Clock.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Sequence.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace {

class Actor : public Component {
public:
	static void Describe(Description<Actor> &d)
	{
		d.Field("color", &Actor::color);
		d.Field("speed", &Actor::speed);
		d.Field("next", &Actor::next);
	}

private:
	Color color{1.f};
	float speed = 0.f;
	Ref<Actor> next;
};

void Frame()
{
	Clock::Advance(1. / 60.);
	World::Step();
}

Routine Live()
{
	while(true)
		co_await Wait::NextFrame();
}

Routine Sleep()
{
	co_await Wait::Seconds(1e9f);
}

// A frame of so many sequences, each moving an object of its own, and so many routines.
void RunningFrame(benchmark::State &state)
{
	for(int i = 0; i < state.range(0); ++i) {
		Object &object = Object::Create("object");
		Sequence(&object.Add<Actor>())
			.To(PositionOf(object), vec3(1.f), 1.f)
			.Ease(Ease::InOutQuad)
			.Loop(-1, Sequence::Repeat::BackAndForth);
	}
	Actor &actor = Object::Create("actor").Add<Actor>();
	for(int i = 0; i < state.range(1); ++i)
		actor.Run(i % 2 ? Live() : Sleep());
	Frame();
	for(auto _ : state)
		Frame();
	World::Clear();
}
BENCHMARK(RunningFrame)
	->Args({0, 0})
	->Args({1000, 0})
	->Args({0, 200})
	->Args({1000, 200})
	->Unit(benchmark::kMicrosecond);

// For comparison: the sums that 1,000 such movements cannot do without.
void BareMovement(benchmark::State &state)
{
	std::vector<vec3> places(1000);
	float time = 0.f;
	for(auto _ : state) {
		time = std::fmod(time + 1.f / 60.f, 1.f);
		for(vec3 &place : places)
			place = vec3(Ease::InOutQuad(time));
		benchmark::DoNotOptimize(places.data());
	}
}
BENCHMARK(BareMovement)->Unit(benchmark::kMicrosecond);

// A template of eleven objects with a component and some fields each is copied, and the copy destroyed.
void Instantiate(benchmark::State &state)
{
	const auto folder = std::filesystem::temp_directory_path() / "vorlik-bench-templates";
	std::filesystem::create_directories(folder);
	std::ofstream file(folder / "bench.xml");
	file << "<template name='Ten'>";
	for(int i = 0; i < 10; ++i)
		file << "<node id='n" << i << "' component='Actor' x='1.5' y='2' color='#ff8040' speed='3' next='n0'/>";
	file << "</template>";
	file.close();
	RegisterComponent<Actor>("Actor");
	Template::SetFolder(folder);
	for(auto _ : state) {
		Template::Instantiate("Ten")->Destroy();
		Frame();
	}
	World::Clear();
	std::filesystem::remove_all(folder);
}
BENCHMARK(Instantiate)->Unit(benchmark::kMicrosecond);

// An object with ten children is moved, and each child asked where it is.
void MovedTree(benchmark::State &state)
{
	Object &top = Object::Create("top");
	std::vector<Object *> children;
	for(int i = 0; i < 10; ++i)
		children.push_back(&Object::Create("child", &top));
	float x = 0.f;
	for(auto _ : state) {
		top.SetPosition({x += 1.f, 0.f, 0.f});
		for(const Object *child : children) {
			mat4 place = child->ToWorld();
			benchmark::DoNotOptimize(place);
		}
	}
	World::Clear();
}
BENCHMARK(MovedTree)->Unit(benchmark::kMicrosecond);

}
