/*
 * Paints boards into textures without a window and judges them by the brightness of single points
 * or by their size. The graphics and the resource folder must be set up before a texture is
 * loaded, and the tests stop the graphics at the end. Places are given as fractions of the
 * picture, in which the four-unit board covers the middle .4.
 */
#include "shape/BoardPainting.h"

#include <glm/gtc/matrix_transform.hpp>
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/render/Graphics.h"
#include "engine/render/Material.h"
#include "engine/render/MeshShapes.h"
#include "engine/render/RenderImage.h"
#include "shape/SquareBoard.h"

namespace {

// How bright a picture is there, 0..1; its lower left corner is (0, 0), its upper right corner (1, 1).
float BrightnessAt(const std::shared_ptr<Texture> &picture, vec2 place)
{
	RenderImage copy(ivec2(1));
	Material material;
	material.texture = picture;
	// So large that one pixel of it is all that can be seen.
	const float size = float(picture->Size().x);
	// Moves the wanted place to .5, the middle of the single pixel. For a picture 1000 wide and
	// the place (.3, .45) the shift is (200.5, 50.5). Just the width is used, so the picture must
	// be square.
	const mat4 toPixel = glm::scale(glm::translate(mat4(1.f), vec3((.5f - place) * size + .5f, 0.f)), vec3(size));
	copy.Draw(MeshShapes::Quad(vec2(1.f)), material, toPixel);
	const PixelBytes pixel = copy.Read();
	// The sum of three bytes is at most 3 * 255 = 765.
	return float(pixel[0] + pixel[1] + pixel[2]) / 765.f;
}

}

TEST(BoardPainting, DrawsInkAlongTheOutline)
{
	Files::SetResourceFolder(BUILD_DIR "/resources");
	ASSERT_TRUE(Graphics::IsRunning() || Graphics::StartWithoutWindow());
	BoardStyle style = BambooStyle();
	const std::shared_ptr<Texture> surface = Texture::Load("Textures/Bamboo");
	// The board reaches from .3 to .7 of the picture.
	const std::shared_ptr<Texture> board = PaintBoard(surface, SquareBoard(), style, vec2(.5f));
	EXPECT_LT(BrightnessAt(board, {.3f, .45f}), .2f);
	EXPECT_LT(BrightnessAt(board, {.55f, .698f}), .2f);
	// Well inside the outline the bamboo must stay bright; the two places above lie at the left
	// and the upper edge.
	EXPECT_GT(BrightnessAt(board, {.45f, .45f}), .3f);
	Graphics::Stop();
}

TEST(BoardPainting, ShowsTheWaysOfWhatMovesOnTheBoardAlone)
{
	Files::SetResourceFolder(BUILD_DIR "/resources");
	ASSERT_TRUE(Graphics::IsRunning() || Graphics::StartWithoutWindow());
	BoardStyle style = BambooStyle();
	style.preset.decalColor = Color(0.f, 0.f, 0.f, 1.f);
	const std::shared_ptr<Texture> surface = Texture::Load("Textures/Bamboo");
	// Samples the middle of the traveller's way: one unit of the board is .1 of the picture, so
	// (0, 1) on the board is found at (.5, .6).
	const auto paint = [&](const LevelStageData &stage) {
		return BrightnessAt(PaintBoard(surface, stage, style, vec2(.5f)), {.5f, .6f});
	};
	LevelObjectData traveller;
	traveller.pathData.points = {vec3(-1.5f, 1.f, 0.f), vec3(1.5f, 1.f, 0.f)};
	traveller.pathData.spline = false;
	LevelStageData machines = SquareBoard(), dragons = SquareBoard();
	// The cast assigns the common base part, path included, and leaves the rest of the new machine
	// at its defaults.
	static_cast<LevelObjectData &>(machines.flamethrowers.emplace_back()) = traveller;
	static_cast<LevelObjectData &>(dragons.dragons.emplace_back()) = traveller;
	const float plain = paint(SquareBoard());
	EXPECT_LT(paint(machines), plain - .1f);
	EXPECT_EQ(paint(dragons), plain);
	Graphics::Stop();
}

// Doubling the screen doubles the painted size up to that of the surface, and low material quality
// halves it again.
TEST(BoardPainting, IsAsFineAsTheScreenAndTheQuality)
{
	Files::SetResourceFolder(BUILD_DIR "/resources");
	ASSERT_TRUE(Graphics::IsRunning() || Graphics::StartWithoutWindow());
	const ivec2 usual = Graphics::ScreenSize();
	BoardStyle style = BambooStyle();
	const std::shared_ptr<Texture> surface = Texture::Load("Textures/Bamboo");
	auto paintedSize = [&] { return PaintBoard(surface, SquareBoard(), style, vec2(.5f))->Size(); };
	EXPECT_EQ(paintedSize(), surface->Size() / 2);
	Graphics::SetScreenSize(usual * 2);
	EXPECT_EQ(paintedSize(), surface->Size());
	style.quality.materialQuality = QualityLevel::Low;
	EXPECT_EQ(paintedSize(), surface->Size() / 2);
	// The screen size is shared state, so it is put back for the tests that follow.
	Graphics::SetScreenSize(usual);
	Graphics::Stop();
}
