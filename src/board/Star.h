#pragma once

#include "board/MoveableObject.h"

NAMED_ENUM(StarStatus, Normal, Frozen, Kicked, Changing)

// The enemy: a small creature that roams the board. A slash that touches it costs the player a sword, and the piece on
// which it stands always stays.
class Star : public MoveableObject {
public:
	static void Describe(Description<Star> &d);

	// Put it on the board, heading in the direction of that angle. A star that takes another one's place grows out of
	// it.
	virtual void Init(BoardKeeper *keeper, BoundaryShape &shape, const LevelObjectData &start, float velocityAngle,
		bool changing = false, float scale = 1.f);

	StarType type() const { return _type; }
	StarStatus coreStatus() const { return _coreStatus; }
	float radius() const { return _radius; }
	// How near a slash may come; and how near a cut must come to split it.
	float hitRadius() const { return _radius * hitRadiusMultiplier; }
	virtual float radiusForSlice() const { return _radius; }
	// With all that follow it.
	virtual int starCount() const { return 1; }
	bool sliceable() const { return _sliceable; }
	bool explodable() const { return _explodable; }
	bool freezable() const { return _freezable; }
	bool changableToBamboo() const { return _changableToBamboo; }

	bool IsCollideWithSegment(vec2 point1, vec2 point2, vec2 &place) const;
	SlashHit TestSlash(const Slash &slash) const override;
	std::vector<HitShape> HitShapes() const override;
	void OnBoardCut(const BoardCut &cut) override;

	void SetScale(float scale);
	void SetHitRadiusMultiplier(float multiplier) { hitRadiusMultiplier = multiplier; }
	// Blow it up. It is gone when the effect says so.
	virtual void Explode();
	// Come to rest in a block of ice, for so many seconds. A Normal star only.
	virtual void Freeze(float duration);
	void Thaw();
	// Become another kind, in the same place and going the same way.
	virtual void ChangeTo(StarType newType);
	void KnockOff(vec3 force, vec3 torque) override;

protected:
	void UpdateSizes() override;
	// What the statistics call it: "FastStar".
	virtual std::string Name() const { return std::string(NameOf(_type)) + "Star"; }
	// A cut went through it. Only some kinds can be cut.
	virtual void Slice(const BoardCut &) {}

private:
	void GrowOut();

	StarType _type = StarType::Standard;
	StarStatus _coreStatus = StarStatus::Normal;
	float _radius = 0.f;
	float hitRadiusMultiplier = 1.f;
	float scale = 1.f;
	bool _sliceable = false;
	bool _explodable = true;
	bool _freezable = true;
	bool _changableToBamboo = true;
};
