#pragma once

#include "board/MoveableObject.h"
#include "engine/render/MeshRenderer.h"
#include "level/LevelShapeData.h"

struct Sprite;

// Something pretty that lies loose on the board: a leaf, a petal. It is in nobody's way. A slash cuts it in two, and a
// falling piece takes it along or whirls it up.
class DecorativeObject : public MoveableObject {
public:
	static void Describe(Description<DecorativeObject> &d);

	void Init(BoardKeeper *keeper, BoundaryShape &board, const LevelDecalData &data, const Sprite &picture);

	void OnBoardCut(const BoardCut &cut) override;

private:
	void Slice(const BoardCut &cut);

	Ref<MeshRenderer> model;
};
