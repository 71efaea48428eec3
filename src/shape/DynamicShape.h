#pragma once

#include <array>

#include "engine/base/NamedEnum.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "geometry/MeshCreator.h"
#include "geometry/ShapeOutline.h"

NAMED_ENUM(ShapeColliderType, None, BoxCollider, MeshCollider)

// A solid slab in the scene that a slash can cut: the board, a piece that came off it, an obstacle. Its outline is what
// the rules see, its slab what the player sees. The object "Shape" below its own shows the slab.
class DynamicShape : public Component {
public:
	// By MCMaterialType.
	using Materials = std::array<std::shared_ptr<Material>, 3>;

	// Build the slab from a clockwise outline. It shows any part of its surface texture, or the middle at its origin.
	void Init(std::vector<ShapePoint> points, Materials someMaterials, const MeshCreatorSettings &meshSettings,
		bool isTextureCentred = false);
	// Become the piece that the last cut took off another shape. That cut must have succeeded.
	void Init(std::vector<ShapePoint> points, DynamicShape &cutShape);

	const ShapeOutline &Outline() const { return outline; }
	const MeshCreator &Slab() const { return meshCreator; }
	MeshRenderer &GetMeshRenderer() const { return *meshRenderer; }

	// Whether a cut goes through the slab; only then does CutShape do anything.
	bool DoesAllowCut(const CutLine &cut) const { return meshCreator.DoesAllowCut(cut); }
	// Cut the slab and make the outline that stays this shape's own. The piece that comes off is there for Init until
	// the next cut.
	bool CutShape(const ShapeOutline::Slices &slices, bool firstStays);

	// Let the shape be touched and hit. The collider follows the slab from then on; a second call does nothing.
	void AddCollider(ShapeColliderType type);
	Collider *GetCollider() const { return collider.Get(); }

protected:
	// Show the slab as it is now.
	void UpdateMesh();
	void UpdateCollider();

	ShapeOutline outline;
	MeshCreator meshCreator;
	Materials materials;

private:
	void CreateShape();

	Ref<MeshRenderer> meshRenderer;
	Ref<Collider> collider;
};
