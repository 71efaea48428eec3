#pragma once

#include "board/ActionModeCycle.h"
#include "board/MoveableObject.h"
#include "board/ObstacleShape.h"
#include "board/SurfacePlaces.h"

// A solid slab on a board, which stops slashes. It may burn or vanish by turns; a burning one hurts the player. A cut
// takes off the part of it that lies on the falling piece.
class BaseObstacle : public MoveableObject {
public:
	static void Describe(Description<BaseObstacle> &d);

	ObstacleShape &shape() const { return *_shape; }
	bool isBurning() const { return cycle->isBurning(); }
	bool isInvisible() const { return cycle->isInvisible(); }

	SlashHit TestSlash(const Slash &slash) const override;
	SlashHit TestBody(const Slash &slash) const override;
	bool IsSliceableIron() const override { return obstacleForBlade && !isInvisible(); }
	void Detach() override;

	// Show as a target of the thunderbolt, or no longer.
	void StartBlink();
	void StopBlink();
	// Be struck, and burst into pieces.
	void DestroyByThunderbolt();
	// Appear in a flash.
	void ShowWithElectricityAnim();

	// Stars and electric pods bounce off it.
	bool obstacleForObject = true;
	// It stops slashes. What does not, is cut by them.
	bool obstacleForBlade = true;

protected:
	void Created() override;
	void UpdateLogic(float delta) override;
	void UpdatePositionAndRotation(vec2 newPosition, float newAngle) override;

	// Build it from a clockwise outline around its place, and put it there.
	void Init(BoardKeeper *keeper, BoundaryShape &board, Object &parent, const LevelObjectData &start,
		const std::vector<vec3> &points, float angle, const LevelObjectActionSettings &settings);
	// Whether a slash can meet it at all, and where.
	bool IsMetBy(const Slash &slash, vec3 &place) const;
	// What the statistics call it: "FireObstacle" or "FireEdge" while it burns.
	virtual std::string Name() const = 0;
	virtual std::string BurningName() const = 0;
	virtual DynamicShape::Materials MakeMaterials(const BoundaryShape &board) const;
	// Cut off what lies on the falling piece. Gives the cut-off part.
	RemovedObstacle *Slice(const BoardCut &cut);
	// Throw a cut-off part after the falling piece.
	static void KnockOff(RemovedObstacle &part, const BoardCut &cut, vec2 torqueShare);
	using MoveableObject::KnockOff;
	// Cut it where it floats beside the board. Whether something came off, which then flies away.
	bool CutOffInAir(const Slash &slash);
	// Force and torque for what is cut in the air.
	static std::pair<vec3, vec3> RandomPush();

	Ref<ActionModeCycle> cycle;
	MeshCreatorSettings meshSettings{.1f, 0.f, .04f, .03f, 0.f, .02f};

private:
	void SetHeight(float height) { meshSettings.upperHeight = height; }
	void Shatter();
	void MeasureSurface();
	// A slash took that part off.
	void OnSliced(RemovedObstacle &part);
	void Burst(const std::string &effect) const;

	Ref<ObstacleShape> _shape;
	SurfacePlaces surface;
	std::string material = "Iron";
};
