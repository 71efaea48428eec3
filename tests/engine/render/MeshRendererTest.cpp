/*
 * Checks solid shapes and their materials: depth, light, shadows, smooth edges, masks, fire, and
 * drawing straight into a picture. AddMesh makes a shape from its description and gives it a
 * material of its own, which the tests then adjust. Light depends on the shading, so lit places
 * are compared with each other rather than with fixed colours.
 */
#include "engine/render/MeshRenderer.h"
#include "Stage.h"
#include "engine/render/MeshShapes.h"

namespace {

class MeshRendererTest : public Stage {
protected:
	MeshRenderer &AddMesh(const char *shape, vec3 place, Color color, Shading shading = Shading::Lit)
	{
		MeshRenderer &renderer = Add<MeshRenderer>(place);
		EXPECT_TRUE(renderer.SetShape(shape));
		Material &material = renderer.OwnMaterial();
		material.shading = shading;
		material.color = color;
		// Casting is set for each mesh, but shadows appear only once Graphics has them switched
		// on.
		material.castsShadow = true;
		return renderer;
	}
	static float Brightness(Color color) { return color.r + color.g + color.b; }
};

}

TEST_F(MeshRendererTest, SolidThingsHideEachOtherByDepth)
{
	// The bar pierces the box, so neither covers the other as a whole.
	AddMesh("Box 2 2 2", {0.f, 0.f, 0.f}, RED);
	AddMesh("Box 6 .5 .5", {0.f, 0.f, -.5f}, GREEN)
		.Owner()
		.SetRotation(glm::angleAxis(glm::radians(30.f), vec3(0.f, 1.f, 0.f)));
	SpriteRenderer &behind = AddSquare({0.f, .8f, 1.5f}, BLUE, 1.f);
	Draw();
	// The box's front is at z -1. The turned bar's front is at about -1.3 at x .9, before the box,
	// and at about -.4 at x -.7, inside it. So one place shows the bar and the other the box.
	const Color left = At(-.7f, 0.f), right = At(.9f, 0.f);
	EXPECT_NE(left.r > left.g, right.r > right.g);
	EXPECT_GT(At(0.f, .8f).r, .3f) << "the picture behind the box is hidden";

	// The order is weighed before the depth, so the picture now covers a box that stands nearer.
	behind.order = 1;
	Draw();
	EXPECT_COLOR(At(0.f, .8f), BLUE) << "a later order covers whatever the depth";
}

TEST_F(MeshRendererTest, LightFallsFromTheUpperLeft)
{
	AddMesh("Sphere 2.5", vec3(0.f), WHITE);
	Draw();
	// Both places are equally far from the middle, so they differ only in where the surface faces.
	EXPECT_GT(Brightness(At(-1.f, 1.f)), Brightness(At(1.f, -1.f)) + .5f);
	EXPECT_GT(Brightness(At(0.f, 0.f)), 1.5f);
}

TEST_F(MeshRendererTest, ShadowsFallWhenTheyAreOn)
{
	AddMesh("Box 7 7 .2", {0.f, 0.f, 0.f}, WHITE);
	AddMesh("Box 1 1 .2", {0.f, 1.f, -1.f}, WHITE);
	Draw();
	// This place is on the plate, just right of and below the small box, where light from the
	// upper left throws the shadow.
	const float lit = Brightness(At(.6f, .2f));
	Graphics::SetShadows(true);
	Draw();
	EXPECT_LT(Brightness(At(.6f, .2f)), lit * .85f);
	// A place far from the box must stay as it was; otherwise the whole picture may have darkened.
	EXPECT_NEAR(Brightness(At(-2.5f, -2.5f)), lit, .15f);
}

TEST_F(MeshRendererTest, OutlinesAreSmooth)
{
	AddMesh("Box 4 4 1", vec3(0.f), WHITE).Owner().SetAngle(20.f);
	AddSquare({0.f, 0.f, 2.f}, BLUE, 9.f);
	Draw();
	int between = 0;
	// The ground has no red, so a value between nothing and the red of the box's middle belongs to
	// a pixel that both share. The tilt makes the edge cross pixels unevenly.
	for(float x = -3.9f; x < 0.f; x += .1f)
		between += At(x, 0.f).r > .1f && At(x, 0.f).r < .9f * At(0.f, 0.f).r;
	EXPECT_GE(between, 1);
}

TEST_F(MeshRendererTest, MaterialsMaskAndBurn)
{
	// The left pixel is opaque and the right one is clear, so the mask shows the left half and,
	// once inverted, the right.
	const PixelBytes halves = {255, 255, 255, 255, 0, 0, 0, 0};
	MeshRenderer &masked = AddMesh("Quad 4 2", {0.f, 2.f, 0.f}, GREEN, Shading::Masked);
	masked.OwnMaterial().textures["maskTexture"] = std::make_shared<Texture>(ivec2(2, 1), halves);
	// Lower left corner, then size, in the world: exactly the quad at (0, 2), 4 wide and 2 high.
	masked.OwnMaterial().vectors["maskRect"] = {-2.f, 1.f, 4.f, 2.f};
	MeshRenderer &burning = AddMesh("Quad 4 2", {0.f, -2.f, 0.f}, BLUE, Shading::FireBlend);
	burning.OwnMaterial().textures["fireTexture"] = std::make_shared<Texture>(ivec2(1), PixelBytes(4, 255));
	Draw();
	EXPECT_COLOR(At(-1.8f, 2.f), GREEN);
	EXPECT_COLOR(At(1.8f, 2.f), BLACK);
	EXPECT_COLOR(At(0.f, -2.f), BLUE);

	masked.OwnMaterial().floats["maskInverted"] = 1.f;
	burning.OwnMaterial().floats["fire"] = 1.f;
	Draw();
	EXPECT_COLOR(At(-1.8f, 2.f), BLACK);
	EXPECT_COLOR(At(1.8f, 2.f), GREEN);
	EXPECT_GT(At(0.f, -2.f).r, .8f);
}

TEST_F(MeshRendererTest, PicturesAreBakedInPlace)
{
	RenderImage image(ivec2(10));
	image.Clear(BLUE);
	Material paint;
	paint.color = RED;
	// A tenth of the picture a unit, with the origin in its middle.
	mat4 place(1.f);
	// The picture reaches from 0 to 1. The quad's edges at -2 and 2 become .3 and .7, thus pixels
	// 3 to 6 of 10: pixel 5 is painted and pixel 2 keeps the blue.
	place[0].x = place[1].y = .1f;
	place[3] = {.5f, .5f, .5f, 1.f};
	image.Draw(MeshShapes::Quad(vec2(4.f)), paint, place);
	const PixelBytes pixels = image.Read();
	EXPECT_EQ(pixels[(5 * 10 + 5) * 4], 255);
	EXPECT_EQ(pixels[(5 * 10 + 2) * 4], 0);
	EXPECT_EQ(pixels[(5 * 10 + 2) * 4 + 2], 255);
}
