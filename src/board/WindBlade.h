#pragma once

#include <array>

#include "board/Machine.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "level/LevelWindBladeData.h"

// A hub with blades that follow each other on a circle around it, each smaller than the one before. The blades hurt.
class WindBlade : public Machine {
public:
	static void Describe(Description<WindBlade> &d);

	void Init(BoardKeeper *keeper, BoundaryShape &board, const LevelWindBladeData &data);

	SlashHit TestSlash(const Slash &slash) const override;
	std::vector<HitShape> HitShapes() const override;
	void Detach() override;

	// Marks how far the blades reach.
	Ref<LineRenderer> line;
	// Flutters behind the last blade.
	Ref<TrailRenderer> ribbon;

protected:
	void UpdateTransform(float delta) override;

private:
	std::array<ShapePoint, 4> OutlineOf(const Object &blade) const;

	float orbit = 1.5f;
	vec2 bladeSize{0.f};             // at scale 1
	std::vector<Ref<Object>> blades; // the leading one first
};
