#include <cmath>

#include <benchmark/benchmark.h>

#include "core/Math.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "shape/BoundaryShape.h"

namespace {

// What a slash costs in the game: the cut in the scene with a new object for the piece, and a step of the physics,
// which needs the convex hulls.
void SliceInScene(benchmark::State &state)
{
	LevelStageData stage;
	const int corners = int(state.range(0));
	for(int i = 0; i < corners; ++i) {
		const float angle = -Math::PI_X2 * float(i) / float(corners), radius = 2.2f + .4f * std::sin(5 * angle);
		stage.shape.points.push_back({vec2(std::cos(angle), std::sin(angle)) * radius});
	}
	stage.shape.meshSettings = {.12f, 0.f, .06f, .06f, 0.f, .05f};
	BoardStyle style;
	style.preset = {};
	BoundaryShape &board = Object::Create("board").Add<BoundaryShape>();
	board.Init(stage, style);
	float angle = 0.f;
	for(auto _ : state) {
		angle += 2.4f;
		const vec2 way(std::cos(angle) * 5.f, std::sin(angle) * 5.f), aside(way.y * .1f, way.x * -.1f);
		const auto crossings = board.Outline().GetSegmentIntersectionPoints(aside - way, aside + way);
		const auto slices = board.Outline().GetSlices(crossings[0], crossings[1]);
		const bool firstStays = Math::ShapeArea(slices->first) > Math::ShapeArea(slices->second);
		RemovedShape *piece = board.CreateSlice(*slices, firstStays, {.force = vec3(1.f, 1.f, 0.f)});
		Physics::Step(1.f / 60.f);

		state.PauseTiming();
		piece->Destroy();
		board.Reset();
		World::Step();
		state.ResumeTiming();
	}
	World::Clear();
}
BENCHMARK(SliceInScene)->Arg(25)->Arg(50)->Arg(100)->Arg(200)->Unit(benchmark::kMicrosecond);

}
