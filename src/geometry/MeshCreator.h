#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "core/ShapePoint.h"
#include "engine/base/MeshData.h"
#include "geometry/MeshCreatorHelper.h"
#include "geometry/MeshCreatorSettings.h"
#include "geometry/ShapeOutline.h"

// What the parts of a slab's mesh show: its back, its front with the walls around it, and the faces made by cuts.
enum MCMaterialType { Bottom, Top, Cut };

// The rings of corners that make up a slab, from the outline at its back to the rim of its front. All run clockwise.
enum ShapeLayer { SubLayer, UpperLayer, SupperLayer };

// Joins a corner of one ring to a corner of the ring in front of it.
struct MCEdge {
	int v1; // places of the corners in their rings
	int v2;
	bool cut; // whether the wall from here to the next edge was made by a cut
};

// All that a slab's shape rests on. The edges go once around each pair of neighbouring rings, in order and without a
// gap, so the walls between them close the slab. The piece cut off a thin rim may lack the rings in front.
struct MeshSnapShot {
	std::array<std::vector<vec3>, 3> vertices; // by ShapeLayer
	std::array<std::vector<MCEdge>, 2> edges;  // edges[i] join ring i to ring i + 1
};

// A solid slab with a bevelled rim. It can be cut along a slash again and again, and gives each piece that comes off
// with exactly the faces that it lost itself.
class MeshCreator {
public:
	// Extrude a clockwise outline. The base height of the settings becomes 0.
	void Create(std::span<const ShapePoint> outline, const MeshCreatorSettings &someSettings);
	// Become the piece that the last cut took off the other slab. False when there is none.
	bool Create(MeshCreator &mainMeshCreator);

	// Whether a cut, from one crossing with the outline to the next, goes through the slab.
	bool DoesAllowCut(const CutLine &line) const;
	// Cut the slab, so that both pieces show their outlines. False when the cut does not go through and nothing has
	// changed.
	bool Cut(const ShapeOutline::Slices &slices, bool firstStays);

	const MeshSnapShot &GetSnapShot() const { return rings; }
	// Go back to an earlier shape. The mesh shows it after BuildFacesOverVertices.
	void LoadSnapShot(const MeshSnapShot &snapShot) { rings = snapShot; }
	void BuildFacesOverVertices();

	const MeshData &Mesh() const { return mesh; }
	const MeshCreatorSettings &Settings() const { return settings; }
	// The corners of the slab's convex hull, and some more.
	std::vector<vec3> HullPoints() const;

	// One texture goes straight through the slab, so that its sides show what lies along the outline. Its place on the
	// board is chosen once, between the limits that keep the texture's rim off the slab.
	void InitMainShapeExtraTextureOffset(vec2 anExtraTextureOffset);
	vec2 MinTextureOffset() const { return minTextureOffset; }
	vec2 MaxTextureOffset() const { return maxTextureOffset; }
	// Where the middle of the board lies in the texture; one board unit is TEXTURE_SCALE.
	vec2 TotalTextureOffset() const { return vec2(.5f) + extraTextureOffset; }
	static constexpr float TEXTURE_SCALE = .1f;

private:
	void AddFace(std::span<const vec3> ring, vec3 normal, MCMaterialType material);
	void AddWalls(std::span<const vec3> lower, std::span<const vec3> higher, std::span<const MCEdge> edges);
	void SetTextureCoordinates();
	float Depth(ShapeLayer layer) const;

	MeshCreatorSettings settings;
	MeshSnapShot rings;
	std::optional<MeshSnapShot> removed; // by the last cut
	MeshData mesh;
	vec2 minTextureOffset{0.f};
	vec2 maxTextureOffset{0.f};
	vec2 extraTextureOffset{0.f};
	bool textureOffsetSet = false;
};
