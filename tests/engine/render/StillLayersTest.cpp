/*
 * Checks that a screen drawn with the help of earlier frames looks the same as one drawn from
 * nothing. The camera draws to the screen instead of the stage's picture, and each Draw saves the
 * screen to a file and reads it back into pixels, so At works as usual. One test compares frames
 * with those of a freshly started context; the other changes one thing after another and expects
 * to see it in the very next frame.
 */
#include "Stage.h"
#include "engine/render/ImageFile.h"
#include "engine/render/MeshRenderer.h"
#include "support/TempFolder.h"

namespace {

// What is on the screen itself. Other pictures are always drawn as a whole.
class StillLayersTest : public Stage {
protected:
	void SetUp() override
	{
		// The stage comes first, since it starts Graphics and makes the camera.
		Stage::SetUp();
		camera->target = nullptr;
		usualSize = Graphics::ScreenSize();
		// At counts on rows of 80 pixels.
		Graphics::SetScreenSize(ivec2(80));
	}
	void TearDown() override
	{
		Graphics::SetScreenSize(usualSize);
		Stage::TearDown();
	}

	// Hides the Draw of Stage, which would read the camera's target, and here that is null.
	void Draw()
	{
		Graphics::DrawFrame();
		ASSERT_TRUE(Graphics::SavePicture(folder / "screen.png"));
		const std::optional<ImageFile::Image> image = ImageFile::Read(folder / "screen.png");
		ASSERT_TRUE(image);
		pixels = image->pixels;
	}
	void DrawAnew()
	{
		// A new context has nothing left from earlier frames, so the whole screen must be drawn.
		Graphics::Stop();
		ASSERT_TRUE(Graphics::StartWithoutWindow());
		Draw();
	}

	const TempFolder folder;
	ivec2 usualSize{0};
};

}

TEST_F(StillLayersTest, LookAsIfTheyWereDrawnAnew)
{
	const PixelBytes colors = {90, 160, 220, 255, 240, 200, 120, 255, 60, 90, 50, 255, 250, 250, 250, 255};
	// Larger than the view of 8 units, so the bird moves before a ground that differs from place
	// to place and can take its shadow.
	SpriteRenderer &sky = AddSquare({0.f, 0.f, 1.4f}, WHITE, 9.f);
	sky.SetSprite(Sprite::Of(std::make_shared<Texture>(ivec2(2), colors)));
	sky.OwnMaterial().shading = Shading::Shadowed;
	sky.order = -1;
	MeshRenderer &bird = Add<MeshRenderer>(vec3(0.f));
	ASSERT_TRUE(bird.SetShape("Box 1.4 .8 .3"));
	bird.OwnMaterial().shading = Shading::Lit;
	bird.OwnMaterial().castsShadow = true;
	for(const bool hasShadows : {false, true}) {
		Graphics::SetShadows(hasShadows);
		for(const vec3 place : {vec3(-3.f, 2.f, 0.f), {0.f, 0.f, -1.f}, {2.5f, -2.f, 0.f}, {1.f, 3.f, -2.f}}) {
			bird.Owner().SetPosition(place);
			// The first frame follows the move; the second has seen no change, so it can reuse the
			// most.
			Draw();
			Draw();
			const PixelBytes copied = pixels;
			DrawAnew();
			int worst = 0;
			for(size_t i = 0; i < pixels.size(); ++i)
				worst = std::max(worst, std::abs(pixels[i] - copied[i]));
			// Two steps of 255 are allowed for rounding.
			EXPECT_LE(worst, 2) << "with the bird at " << place.x << ", " << place.y;
		}
	}
}

TEST_F(StillLayersTest, ShowEveryChangeAtOnce)
{
	SpriteRenderer &square = AddSquare(vec3(0.f), WHITE);
	const auto expectSoon = [&](Color color, const char *what) {
		// One frame is not enough: a stale picture may be kept in the first frame and show only in
		// a later one.
		for(int frame = 0; frame < 3; ++frame) {
			Draw();
			EXPECT_COLOR(At(0.f, 0.f), color) << what << ", frame " << frame;
		}
	};
	expectSoon(WHITE, "a new square");
	square.color = RED;
	expectSoon(RED, "another colour");
	square.color = WHITE;
	for(const Color &color : {BLUE, GREEN, RED}) {
		// The new texture mostly takes the place of the old one in memory.
		square.SetSprite("");
		square.SetSprite(Plain(color));
		expectSoon(color, "another picture");
	}
	RenderImage painting(ivec2(4));
	square.SetSprite(Sprite::Of(painting.Picture()));
	for(const Color &color : {GREEN, BLUE}) {
		// The sprite and its texture stay the same objects here; only the content changes.
		painting.Clear(color);
		expectSoon(color, "a picture that was drawn into");
	}
	AddSquare({0.f, 0.f, -1.f}, RED, .5f);
	expectSoon(RED, "something before it");
	camera->background = GREEN;
	Draw();
	EXPECT_COLOR(At(3.f, 3.f), GREEN);
	// One more frame without a change, so that the move of the camera meets a view that has come
	// to rest.
	Draw();
	camera->Owner().SetPosition({3.f, 3.f, -10.f});
	Draw();
	EXPECT_COLOR(At(0.f, 0.f), GREEN) << "the view moved";
	// At counts from the middle of the picture, now world (3, 3), so the small red square at the
	// world's origin appears at (-3, -3).
	EXPECT_COLOR(At(-3.f, -3.f), RED) << "the view moved";
}
