/*
 * Gives rendering tests a small world with a camera that draws into a picture in memory. A test
 * adds things with Add or AddSquare, calls Draw, and then asks At for colours; At reads the copy
 * made by the last Draw, so later changes do not show until the next one. The graphics context is
 * started once and shared by the tests that follow, while the world is cleared after each.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/World.h"

inline constexpr Color BLACK{0.f, 0.f, 0.f, 1.f}, WHITE{1.f}, RED{1.f, 0.f, 0.f, 1.f}, GREEN{0.f, 1.f, 0.f, 1.f},
	BLUE{0.f, 0.f, 1.f, 1.f};

// A small picture, 8 units a side and 10 pixels a unit, that is drawn without a window and can be asked for its
// colours.
class Stage : public testing::Test {
protected:
	void SetUp() override
	{
		ASSERT_TRUE(Graphics::IsRunning() || Graphics::StartWithoutWindow());
		camera = Add<Camera>({0.f, 0.f, -10.f});
		// Half a height of 4 shows 8 units on 80 pixels, which is where the 10 pixels a unit in At
		// come from.
		camera->halfHeight = 4.f;
		camera->clears = true;
		camera->target = std::make_shared<RenderImage>(ivec2(80));
	}
	void TearDown() override
	{
		// Shadows are a setting of Graphics and would otherwise last into the next test.
		Graphics::SetShadows(false);
		World::Clear();
	}

	template<class T>
	T &Add(vec3 place)
	{
		Object &object = Object::Create("Thing");
		object.SetPosition(place);
		return object.Add<T>();
	}
	SpriteRenderer &AddSquare(vec3 place, Color color, float size = 2.f)
	{
		SpriteRenderer &square = Add<SpriteRenderer>(place);
		square.SetSprite(Plain(WHITE));
		square.size = vec2(size);
		square.color = color;
		return square;
	}
	static std::shared_ptr<const Sprite> Plain(Color color)
	{
		const PixelBytes pixel = {
			uint8_t(color.r * 255), uint8_t(color.g * 255), uint8_t(color.b * 255), uint8_t(color.a * 255)};
		return Sprite::Of(std::make_shared<Texture>(ivec2(1), pixel));
	}

	void Draw()
	{
		Graphics::DrawFrame();
		pixels = camera->target->Read();
	}
	// The colour at a place of the world.
	Color At(float x, float y) const
	{
		// At(0, 0) reads pixel (40, 40). Both values must be at least -4 and below 4: an x of 4
		// would give column 80, which is the start of the next row.
		const ivec2 pixel((vec2(x, y) + 4.f) * 10.f);
		const uint8_t *four = &pixels[size_t(pixel.y * 80 + pixel.x) * 4];
		return Color(four[0], four[1], four[2], four[3]) / 255.f;
	}

	Ref<Camera> camera;
	PixelBytes pixels;
};

// Opacity is not compared. If the check fails, the actual value is worked out again for the
// message, so a call that draws would draw twice.
#define EXPECT_COLOR(actual, expected)                                                                                 \
	EXPECT_LT(glm::distance(vec3(actual), vec3(expected)), .03f) << testing::PrintToString(vec3(actual))
