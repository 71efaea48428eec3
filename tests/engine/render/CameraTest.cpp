/*
 * Checks how cameras turn the world into pictures: the way between screen and world, visibility,
 * layers, the overlay, colour ramps, saved pictures and drawing in the shade. Most tests place
 * squares in front of the camera that Stage sets up and read the colours back. Tests that set its
 * target to null draw to the screen instead and must read the result from a saved file. The last
 * test needs no stage and decodes pictures from bytes.
 */
#include "Stage.h"
#include "engine/render/ImageFile.h"
#include "support/TempFolder.h"

namespace {

class CameraTest : public Stage {};

// Counts what its object is told.
class Watcher : public Component {
public:
	int visible = 0, invisible = 0;

protected:
	void BecameVisible() override { ++visible; }
	void BecameInvisible() override
	{
		++invisible;
		// Destroying the object from within the hook is the hard case: the caller is still busy
		// with its visibility.
		Destroy();
	}
};

}

TEST_F(CameraTest, ScreenAndWorldAgree)
{
	camera->target = nullptr;
	// A slanted axis turns the view in all three directions, so mixed-up axes cannot cancel out.
	camera->Owner().SetRotation(glm::angleAxis(.2f, glm::normalize(vec3(1.f, 2.f, .5f))));
	for(const bool orthographic : {true, false}) {
		camera->orthographic = orthographic;
		const vec3 world(1.f, -2.f, 3.f);
		const vec3 screen = camera->WorldToScreen(world);
		EXPECT_LT(glm::distance(camera->ScreenToWorld(screen), world), 1e-4f);
		const auto [start, way] = camera->Ray(vec2(screen));
		// The cross product is zero where the place lies on the line of the ray; the dot product
		// below tells that it lies ahead of the start and not behind it.
		EXPECT_LT(glm::length(glm::cross(world - start, way)), 1e-4f) << "the ray misses the place under its pixel";
		EXPECT_GT(glm::dot(world - start, way), 0.f);
	}
}

TEST_F(CameraTest, TellsWhatItSeesEvenWithoutContext)
{
	SpriteRenderer &square = AddSquare(vec3(0.f), WHITE);
	Watcher &watcher = square.Owner().Add<Watcher>();
	const Ref<Object> object = square.Owner();
	// From here until the new start there is no context, yet visibility must still be worked out.
	Graphics::Stop();
	Graphics::DrawFrame();
	Graphics::UpdateVisibility();
	EXPECT_EQ(watcher.visible, 1);
	// The view reaches from -4 to 4, so x 20 is far outside.
	object->SetPosition({20.f, 0.f, 0.f});
	Graphics::UpdateVisibility();
	// The watcher can still be read here, since a destroyed component is freed in a later step of
	// the world.
	EXPECT_EQ(watcher.invisible, 1);
	EXPECT_FALSE(object) << "what is told may destroy itself";
	ASSERT_TRUE(Graphics::StartWithoutWindow());
	AddSquare(vec3(0.f), GREEN);
	Draw();
	EXPECT_COLOR(At(0.f, 0.f), GREEN) << "pictures serve in a new context";
}

TEST_F(CameraTest, DrawsItsLayersAndTheOverlayAboveAll)
{
	AddSquare(vec3(0.f), RED).Owner().SetLayer(3);
	AddSquare({0.f, 0.f, 1.f}, GREEN);
	// Without layer 3 the nearer red square is left out, and the green one behind it shows.
	camera->layers = ~(1u << 3);
	Draw();
	EXPECT_COLOR(At(0.f, 0.f), GREEN);

	Camera::Overlay().target = camera->target;
	Camera::Overlay().halfHeight = 4.f;
	// The blue square is the farthest of the three, so it can win only because the overlay is
	// drawn after the stage's camera.
	AddSquare({0.f, 0.f, 5.f}, BLUE).Owner().SetLayer(Camera::OVERLAY_LAYER);
	Draw();
	EXPECT_COLOR(At(0.f, 0.f), BLUE);

	// Only what has a camera of its own stands above that, such as an advert.
	Camera &advert = Object::Create("advert").Add<Camera>();
	advert.Owner().SetPosition({0.f, 0.f, -10.f});
	advert.target = camera->target;
	advert.halfHeight = 4.f;
	// A greater depth is drawn later. This camera shows layer 3 alone, which brings back the red
	// square that the first camera leaves out.
	advert.depth = Camera::OVERLAY_DEPTH + 1;
	advert.layers = 1u << 3;
	Draw();
	EXPECT_COLOR(At(0.f, 0.f), RED);
}

TEST_F(CameraTest, MapsColorsByBrightness)
{
	// The ramp gives brightness i the red value i and no green or blue, so what comes out shows
	// which pixel was looked up.
	PixelBytes ramp(256 * 4, 255);
	for(int i = 0; i < 256; ++i) {
		ramp[i * 4] = uint8_t(i);
		ramp[i * 4 + 1] = ramp[i * 4 + 2] = 0;
	}
	camera->colorRamp = std::make_shared<Texture>(ivec2(256, 1), ramp);
	AddSquare(vec3(0.f), {.5f, .5f, .5f, 1.f});
	camera->rampAmount = 1.f;
	Draw();
	EXPECT_COLOR(At(0.f, 0.f), vec3(.5f, 0.f, 0.f));
	camera->rampAmount = .5f;
	Draw();
	// Half the amount lies midway between the grey (.5, .5, .5) and its ramp colour (.5, 0, 0).
	EXPECT_COLOR(At(0.f, 0.f), vec3(.5f, .25f, .25f));
}

TEST_F(CameraTest, SavesWhatTheScreenShows)
{
	const TempFolder folder;
	Graphics::SetScreenSize({20, 40});
	camera->target = nullptr;
	AddSquare({0.f, 3.f, 0.f}, RED);
	Graphics::DrawFrame();
	ASSERT_TRUE(Graphics::SavePicture(folder / "shot.png"));
	const auto image = ImageFile::Read(folder / "shot.png");
	ASSERT_TRUE(image);
	EXPECT_EQ(image->size, ivec2(20, 40));
	// Forty rows for 8 units make 5 pixels a unit, and rows count from below. The square reaches
	// from y 2 to 4, thus over rows 30 to 39; row 35 is inside it and row 5 is not.
	EXPECT_EQ(image->pixels[(35 * 20 + 10) * 4], 255);
	EXPECT_EQ(image->pixels[(5 * 20 + 10) * 4], 0);
	// The size belongs to Graphics and outlives this test, and TearDown does not reset it.
	Graphics::SetScreenSize({640, 1136});
}

TEST_F(CameraTest, WhatLiesInTheShadeIsDrawnNowAndThen)
{
	Graphics::SetScreenSize({20, 40});
	camera->target = nullptr;
	SpriteRenderer &square = AddSquare({0.f, 0.f, 0.f}, RED);
	const TempFolder folder;
	const auto middle = [&] {
		Graphics::DrawFrame();
		EXPECT_TRUE(Graphics::SavePicture(folder / "shot.png"));
		const auto image = ImageFile::Read(folder / "shot.png");
		const uint8_t *pixel = &image->pixels[(20 * 20 + 10) * 4];
		return Color(pixel[0], pixel[1], pixel[2], pixel[3]) / 255.f;
	};
	Graphics::SetInShade(true);
	EXPECT_COLOR(middle(), RED);
	square.color = GREEN;
	// In the shade the old picture stays until enough time has passed on the clock, which moves
	// only by Advance.
	EXPECT_COLOR(middle(), RED);
	Clock::Advance(.2);
	EXPECT_COLOR(middle(), GREEN);
	square.color = BLUE;
	// Leaving the shade shows the change at once, without the clock moving.
	Graphics::SetInShade(false);
	EXPECT_COLOR(middle(), BLUE);
	Graphics::SetScreenSize({640, 1136});
}

TEST(TextureTest, OnlySoundPicturesComeFromOutside)
{
	const ImageFile::Image image{{3, 2}, PixelBytes(24, 128)};
	const std::string png = ImageFile::EncodePng(image);
	// The second argument is the longest side allowed: 3 just fits this picture, 2 does not.
	const std::shared_ptr<Texture> texture = Texture::Decode(png, 3);
	ASSERT_TRUE(texture);
	EXPECT_EQ(texture->Size(), ivec2(3, 2));
	// 128 * 128 / 255 is about 64.
	EXPECT_EQ(texture->Pixels()[0], 64) << "colours are multiplied with their opacity";

	EXPECT_FALSE(Texture::Decode(png, 2)) << "too large";
	EXPECT_FALSE(Texture::Decode(png.substr(0, png.size() / 2), 100));
	EXPECT_FALSE(Texture::Decode("\xff\xd8\xff\xe0 not a picture", 100));
	EXPECT_FALSE(Texture::Decode("", 100));
}
