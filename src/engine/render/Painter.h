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

	// The light in which the next lists are drawn, and what it sees if that is to cast shadows.
	void SetLight(const LightValues &values, const DrawList *casters);
	// Draw into the bound picture of that size. Its depths must be clear.
	void Draw(const DrawList &list, ivec2 size);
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
		Edges = 512    // smooths a mesh, see MeshEdges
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
	void Draw(const DrawList::Batch &batch, const Shader &shader, size_t &firstIndex);
	void DrawEdges(const DrawList::Batch &batch, const Viewpoint &seen);

	std::map<unsigned, Program> programs;
	const Shader rampShader{"whole.vert", "ramp.frag"};
	const Shader softenShader{"whole.vert", "soften.frag"};
	int view = 0; // counts them

	GpuMesh stream; // the vertices of the list being drawn

	LightValues light;
	ShadowMap shadowMap;
	mat4 toShadowMap{1.f};
	bool hasShadows = false;

	GpuObject copy{GpuObject::Kind::Texture};
	ivec2 copySize{0};
	int calls = 0;
};
