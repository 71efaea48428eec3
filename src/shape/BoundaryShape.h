#pragma once

#include "level/LevelStageData.h"
#include "shape/BoardStyle.h"
#include "shape/DynamicShape.h"
#include "shape/RemovedShape.h"
#include "shape/ShapeRegeneraionFx.h"
#include "stagecraft/Shake.h"

// The board of a stage, which the player slashes down. It carries everything that stands and moves on it, and knows how
// much of it is left. Who cuts it decides which piece stays; the other one falls away.
class BoundaryShape : public DynamicShape {
public:
	// Build the stage's board. A small one for a menu has neither paint nor shadow and cannot be touched.
	void Init(const LevelStageData &stage, const BoardStyle &style, bool isDemo = false);

	// How a piece comes off: by where it jumps, and how it is pushed and turned.
	struct Push {
		vec3 force{0.f};
		vec3 torque{0.f};
		vec3 offset{0.f};
	};
	// Cut the board; firstStays says which of the two outlines remains. Gives the falling piece, or none when the cut
	// does not go through and the board is as it was.
	RemovedShape *CreateSlice(const ShapeOutline::Slices &slices, bool firstStays, const Push &push);

	float CurrentArea() const { return currentArea; }
	float OriginalArea() const { return originalArea; }
	// The share of the board that is left, 0..1.
	float AreaPercentage() const { return currentArea / originalArea; }
	// z of the board's front, where things on it stand.
	float FrontZ() const;
	// Whether shadows are real ones. Where they are too costly, they are painted below things.
	bool HasRealShadow() const { return !shadow; }
	// The materials for something solid on the board, as good as the board's own: the surface of that name, and its
	// " Inside".
	Materials MaterialsLike(const std::string &name) const;
	Bounds WorldBounds() const { return GetMeshRenderer().WorldBounds(); }

	// Parents for what belongs on the board.
	Object &StarContainer() const { return *starContainer; }
	Object &ObstacleContainer() const { return *obstacleContainer; }
	Object &IronEdgeContainer() const { return *ironEdgeContainer; }
	Object &OthersContainer() const { return *othersContainer; }
	Object &FxContainer() const { return *fxContainer; }

	// The edge that starts at that corner is of iron from now on, also when a cut beside it is undone.
	void ArmourEdge(int corner) { outline.points[corner].type = ShapePointType::Iron; }

	// Remember all cuts from now on, so that they can be undone.
	void EnableHistory();
	// Whether a cut can be undone now: there is one, and no piece is on its way back.
	bool IsReadyForGetBackPiece() const;
	bool IsHistoryEmpty() const { return history.empty(); }
	// Undo the last cut: its piece flies back into place. False when that cannot be done now.
	bool GetBackRemovedPiece();
	// Raised when a piece has arrived.
	Event<> OnPieceReturned;

	// While pieces are ghosts, those that fall and all that come off are half transparent.
	void SetPiecesAreGhosts(bool value);

	void Shake(float magnitude, float time, float maxMagnitudeTime = 0.f, bool useUnscaledTime = false);
	// Tilt to the left or right, -1..1.
	void Rotate(float ratio);
	// Slide in from the right edge of the screen to where the board is, or out over the left edge.
	void SwipeInAnimation(float time, float delay);
	void SwipeOutAnimation(float time, bool destroy);

	// The whole board again, as when the stage began.
	void Reset();
	void Destroy();

private:
	// What undoing a cut needs.
	struct PastCut {
		ShapeOutline::Slices slices;
		bool firstStays = false;
		std::vector<ShapePoint> outlineBefore;
		MeshSnapShot slabBefore;
	};

	Object &CreateContainer(const std::string &name);
	void CreateShadow();
	void UpdateShadow();
	void ForgetRegeneratedPiece();
	void OnRegenerationDidFinish();

	std::vector<ShapePoint> originalShapePoints;
	float currentArea = 0.f;
	float originalArea = 0.f;
	int removedShapeIndex = 0;
	std::vector<Ref<RemovedShape>> pieces; // those that still fall, and some that are gone
	std::string qualitySuffix;             // of material names
	Materials transparentMaterials;
	bool piecesAreGhosts = false;

	bool hasHistory = false;
	std::vector<PastCut> history;
	Ref<DynamicShape> regenerated; // the piece that flies back
	Ref<ShapeRegeneraionFx> regenerationFx;

	Ref<MeshRenderer> shadow;
	Ref<::Shake> shake;
	Ref<Object> starContainer, obstacleContainer, ironEdgeContainer, othersContainer, fxContainer;
};
