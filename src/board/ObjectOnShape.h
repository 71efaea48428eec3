#pragma once

#include "board/BoardKeeper.h"
#include "engine/scene/Describe.h"

// The base of all that stands on a board, rides on it or floats over it. It lies just in front of the board's face and
// has a soft shadow.
class ObjectOnShape : public Component {
public:
	static void Describe(Description<ObjectOnShape> &d);

	BoundaryShape &boundaryShape() const { return *board; }
	// Before, it is only a template's copy.
	bool isOnBoard() const { return bool(board); }
	// None on the little boards of menus.
	BoardKeeper *keeper() const { return _keeper.Get(); }
	// It floats over the board and does not end at the board's edge.
	bool unbinded() const { return _unbinded; }
	// The model's own measures, in board units.
	vec3 size() const { return modelBounds.Size(); }
	virtual vec2 center() const { return modelBounds.Center(); }

	// The z at which it stands, in the board's space.
	float GetShapeOnZ() const;
	// Where a place on the board is in the world, at the object's upper side.
	vec3 ConvertLocalPointToWorldPoint(vec2 localPoint) const;

	// The gap between it and the board.
	float distanceFromShape = .02f;

protected:
	// Put it on the board, below one of the board's containers.
	void Init(BoardKeeper *keeper, BoundaryShape &shape, Object &parent, vec2 position, float angle, bool unbinded);
	void Created() override;
	// Measure the model again, after it has changed.
	virtual void UpdateSizes();

	// A copy of an effect's template in front of the board. None when there is no such template, which is an error.
	Object *SpawnEffect(const std::string &name, vec2 position, float angle = 0.f) const;
	void PlaySound(const std::string &name) const;

	// What the player sees of it: the first part is the model.
	std::vector<Ref<Object>> parts;
	Ref<Object> shadow;

private:
	Ref<BoardKeeper> _keeper;
	Ref<BoundaryShape> board;
	bool _unbinded = false;
	Bounds modelBounds;
};
