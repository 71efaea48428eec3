#pragma once

#include <map>

#include "engine/render/DrawList.h"
#include "engine/render/GpuMesh.h"
#include "engine/render/Light.h"
#include "engine/render/RenderImage.h"
#include "engine/render/ShadowMap.h"

// Draws with OpenGL what draw lists hold. It lives as long as its context.
class Painter {
public:
	Painter();
	~Painter();
	// The painter of the running context, or none.
	static Painter *Running();

	// What casts shadows: as the light sees it, and the space that it takes.
	struct Casters {
		DrawList list;
		Bounds space;
	};
	// The light in which the next lists are drawn, with or without shadows.
	void SetLight(const LightValues &values, const Casters *casters);

	// How many of a list's first batches are there already, all but the shadows on the last one, and a picture of them.
	struct Present {
		size_t count = 0;
		const Texture *picture = nullptr;
	};
	// Draw into the bound picture of that size. Its depths must be clear.
	void Draw(const DrawList &list, ivec2 size, Present present);
	// Draw only the first batches, without shadows.
	void DrawFirst(const DrawList &list, ivec2 size, size_t count);
	// Map the bound picture's colours by their brightness.
	void ApplyRamp(const Texture &ramp, float amount, ivec2 size);

	// The drawing calls so far.
	int Calls() const { return calls; }

private:
	// What a surface can do, as bits. Each combination in use is a shader of its own.
	enum Ability : unsigned {
		Plain = 0,
		Textured = 1,
		Text = 2,
		Lit = 4,
		NormalMapped = 8,
		Shadowed = 16,
		Shadows = 32, // some fall
		Fire = 64,
		Masked = 128,
		Casting = 256, // a shadow
		Edges = 512,   // smooths a mesh, see MeshEdges
		Copied = 1024  // from the same place of a picture as large as this one
	};
	// A shader, and the last view it was told about.
	struct Program {
		Shader shader;
		int view = 0;
	};

	unsigned AbilitiesOf(const DrawList::Fill &fill) const;
	const Shader &UseShader(unsigned abilities, const Viewpoint &view);
	void SetFill(const Shader &shader, const DrawList::Fill &fill) const;
	void Upload(const DrawList &list);
	void Begin(const DrawList &list, ivec2 size);
	static void End();
	void Draw(const DrawList::Batch &batch, const Viewpoint &seen, ivec2 size, size_t &firstIndex);
	void Draw(const DrawList::Batch &batch, const Shader &shader, size_t &firstIndex);
	void DrawShadows(
		const DrawList::Batch &batch, const DrawList &list, ivec2 size, const Texture &copy, size_t &firstIndex);
	// The part of the screen in which shadows can fall on a flat batch.
	ScreenArea ShadeOn(const DrawList::Batch &batch, const DrawList &list) const;
	void DrawEdges(const DrawList::Batch &batch, const Viewpoint &seen);

	std::map<unsigned, Program> programs;
	const Shader rampShader{"whole.vert", "ramp.frag"};
	const Shader softenShader{"whole.vert", "soften.frag"};
	int view = 0; // counts them

	GpuMesh stream; // the vertices of the list being drawn

	LightValues light;
	ShadowMap shadowMap;
	mat4 toShadowMap{1.f};
	Bounds casterSpace;
	bool hasShadows = false;

	GpuObject copy{GpuObject::Kind::Texture};
	ivec2 copySize{0};
	int calls = 0;
};
