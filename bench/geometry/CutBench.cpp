#include <cmath>

#include <benchmark/benchmark.h>

#include "core/Math.h"
#include "geometry/MeshCreator.h"
#include "geometry/ShapeOutline.h"

namespace {

constexpr MeshCreatorSettings SLAB{.12f, 0.f, .06f, .06f, 0.f, .05f};

// A wavy board, clockwise.
std::vector<ShapePoint> Board(int corners)
{
	std::vector<ShapePoint> points;
	for(int i = 0; i < corners; ++i) {
		const float angle = -Math::PI_X2 * float(i) / float(corners), radius = 2.2f + .4f * std::sin(5 * angle);
		points.push_back({radius * std::cos(angle), radius * std::sin(angle), ShapePointType::Normal, i, 0});
	}
	return points;
}

// One accepted slash from the finger's way to the falling piece: split the outline, ask the slab, cut it, build the
// meshes and the hulls of both pieces. The slashes turn around the board.
void WholeCut(benchmark::State &state)
{
	const ShapeOutline board(Board(int(state.range(0))));
	MeshCreator whole;
	whole.Create(board.points, SLAB);
	float angle = 0.f;
	for(auto _ : state) {
		state.PauseTiming();
		MeshCreator slab = whole;
		angle += 2.4f;
		const vec2 way(std::cos(angle) * 5.f, std::sin(angle) * 5.f), aside(way.y * .1f, way.x * -.1f);
		state.ResumeTiming();

		const std::vector<IntersectionPoint> crossings = board.GetSegmentIntersectionPoints(aside - way, aside + way);
		const IntersectionPoint &from = crossings[0], &to = crossings[1];
		const std::optional<ShapeOutline::Slices> slices = board.GetSlices(from, to);
		const bool firstStays = Math::ShapeArea(slices->first) > Math::ShapeArea(slices->second);
		if(!slab.DoesAllowCut(slices->Cut(firstStays)) || !slab.Cut(*slices, firstStays))
			state.SkipWithError("The slab refused a slash");
		MeshCreator piece;
		piece.Create(slab);
		benchmark::DoNotOptimize(slab.HullPoints());
		benchmark::DoNotOptimize(piece.HullPoints());

		state.PauseTiming();
		slab = {};
		piece = {};
		state.ResumeTiming();
	}
}
BENCHMARK(WholeCut)->Arg(25)->Arg(50)->Arg(100)->Arg(200)->Unit(benchmark::kMicrosecond);

}
