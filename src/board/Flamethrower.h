#pragma once

#include "board/Machine.h"
#include "board/OnOffCycle.h"
#include "engine/render/ParticleEmitter.h"
#include "level/LevelFlamethrowerData.h"

// A little turret that spits a stream of fire where it looks. It warns with small flames first; then every flame in the
// stream hurts, until the last one is out.
class Flamethrower : public Machine {
public:
	static void Describe(Description<Flamethrower> &d);

	void Init(BoardKeeper *keeper, BoundaryShape &board, const LevelFlamethrowerData &data);

	enum class Flame { Out, Warning, Burning, Dying };
	Flame flame() const { return _flame; }

	SlashHit TestSlash(const Slash &slash) const override;
	std::vector<HitShape> HitShapes() const override;
	void Detach() override;

	// Where the fire comes out.
	Ref<ParticleEmitter> fire;

protected:
	void UpdateLogic(float delta) override;

private:
	struct HotSpot {
		vec2 center;
		float radius;
	};
	// The flames that hurt now.
	std::vector<HotSpot> HotSpots() const;
	void Spit(int count, float size, float lifetime, float speed);

	float reach = 1.5f;
	OnOffCycle cycle;
	Flame _flame = Flame::Out;
	float warningTime = 0.f;
	float owed = 0.f; // flames
};
