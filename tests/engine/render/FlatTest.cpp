/*
 * Checks what is drawn flat: sprites, lines, trails, particles and clip boxes, along with the
 * order in which they cover each other. A test adds components to the stage, draws, and compares
 * single places of the picture with the colour expected there. Places are chosen away from edges,
 * where colours may mix. Some settings, such as the sorting layers, belong to the engine and not
 * to the stage, so the tests that change them set them back.
 */
#include <thread>

#include "Stage.h"
#include "engine/render/ClipBox.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/render/TrailRenderer.h"

namespace {

using FlatTest = Stage;

// Four pixels: red and green below, blue and white above.
std::shared_ptr<Texture> FourColors()
{
	// Pixels go row by row from the lower left.
	const PixelBytes pixels = {255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 255};
	return std::make_shared<Texture>(ivec2(2), pixels);
}

}

TEST_F(FlatTest, LayersThenOrdersThenDistanceDecideWhatCovers)
{
	Renderer::SetSortingLayers({"Default", "Front"});
	struct Look {
		const char *layer;
		int order;
		float z;
	};
	const struct {
		const char *rule;
		Look below, above;
	} cases[] = {
		{"the layer before all else", {"Default", 9, -5.f}, {"Front", -9, 5.f}},
		{"the order before the distance", {"Default", 1, -5.f}, {"Default", 2, 5.f}},
		{"what is nearer", {"Default", 0, 1.f}, {"Default", 0, -1.f}},
		{"what was made later", {"Default", 0, 0.f}, {"Default", 0, 0.f}},
	};
	for(const auto &one : cases) {
		// The red square must be made first, since the last case is decided by age alone.
		SpriteRenderer &below = AddSquare({0.f, 0.f, one.below.z}, RED),
					   &above = AddSquare({0.f, 0.f, one.above.z}, GREEN);
		std::tie(below.sortingLayer, below.order) = std::tuple(one.below.layer, one.below.order);
		std::tie(above.sortingLayer, above.order) = std::tuple(one.above.layer, one.above.order);
		Draw();
		EXPECT_COLOR(At(0.f, 0.f), GREEN) << one.rule;
		// Both squares must go, or they would still lie in the picture of the next case.
		below.Owner().Destroy();
		above.Owner().Destroy();
	}
	Renderer::SetSortingLayers({"Default"});
}

TEST_F(FlatTest, ABigPictureIsPreparedInManyFrames)
{
	constexpr ivec2 SIZE(512, 1536);
	PixelBytes pixels;
	// Each colour fills a third of the rows, 512 * 512 pixels, with red lowest. A part that was
	// left out or put in the wrong place would show in the picture below.
	for(const auto &color : {RED, GREEN, BLUE})
		for(int i = 0; i < SIZE.x * SIZE.y / 3; ++i)
			for(const float part : {color.r, color.g, color.b, color.a})
				pixels.push_back(uint8_t(part * 255.f));
	const auto texture = std::make_shared<Texture>(SIZE, pixels);
	Graphics::SetWatched(true);
	std::this_thread::sleep_for(std::chrono::milliseconds(20)); // This frame has no time left.
	int frames = 1;
	// No frame is drawn in this loop, so the time of the frame stays used up and each call does
	// only a small part of the work.
	while(!texture->Prepare())
		++frames;
	Graphics::SetWatched(false);
	EXPECT_GE(frames, 3);

	AddSquare({0.f, 0.f, 0.f}, WHITE, 6.f).SetSprite(Sprite::Of(texture));
	Draw();
	// The square is 6 units high, so its thirds meet at y -1 and 1.
	EXPECT_COLOR(At(0.f, -2.f), RED);
	EXPECT_COLOR(At(0.f, 0.f), GREEN);
	EXPECT_COLOR(At(0.f, 2.f), BLUE);
}

TEST_F(FlatTest, PicturesThatShareATextureAreJoinedWithoutChangingWhatCovers)
{
	// Plain makes a new texture with each call, so these two look the same but cannot share a draw
	// call as they are.
	const std::shared_ptr<const Sprite> shared = Plain(WHITE), other = Plain(WHITE);
	// These squares are .8 wide and stand 1 apart. They touch nothing, so they may be drawn in
	// another order although their textures alternate.
	for(int i = 0; i < 6; ++i)
		AddSquare({-3.f + i, -3.f, 0.f}, BLUE, .8f).SetSprite(i % 2 ? shared : other);
	// These three are 2 wide and overlap. Red and blue share a texture, but green must be drawn
	// between them.
	AddSquare({0.f, 1.f, 0.f}, RED).SetSprite(shared);
	AddSquare({.5f, 1.f, 0.f}, GREEN).SetSprite(other);
	AddSquare({1.f, 1.f, 0.f}, BLUE).SetSprite(shared);
	Draw();
	EXPECT_COLOR(At(-.8f, 1.f), RED);
	EXPECT_COLOR(At(-.2f, 1.f), GREEN);
	EXPECT_COLOR(At(.7f, 1.f), BLUE);
	// Four calls are enough for nine squares: the row's three with the one texture, its other
	// three together with red, then green, then blue.
	EXPECT_LE(Graphics::DrawCalls(), 4);
}

TEST_F(FlatTest, SpritesKeepTheirBordersAndShowAPart)
{
	Sprite framed;
	framed.texture = FourColors();
	framed.size = vec2(2.f);
	// The picture has one pixel a unit, so these borders are one pixel wide. They keep that width
	// while the rest is stretched to 6 units.
	framed.border = {1.f, 1.f, 0.f, 0.f};
	SpriteRenderer &sprite = Add<SpriteRenderer>({0.f, 0.f, 0.f});
	sprite.SetSprite(std::make_shared<Sprite>(framed));
	sprite.size = {6.f, 6.f};
	Draw();
	EXPECT_COLOR(At(-2.7f, -2.7f), RED);
	EXPECT_COLOR(At(2.5f, -2.7f), GREEN);
	EXPECT_COLOR(At(-2.7f, 2.5f), BLUE);
	EXPECT_COLOR(At(2.5f, 2.5f), WHITE);

	// The left half is shown and then mirrored, so it covers x 0 to 3 with its red corner at the
	// far right, and nothing is left at x -.5.
	sprite.shownMax = {.5f, 1.f};
	sprite.flipX = true;
	Draw();
	EXPECT_COLOR(At(2.7f, -2.7f), RED);
	EXPECT_COLOR(At(-.5f, -2.7f), BLACK);
}

TEST_F(FlatTest, RepeatedSpritesStartAnewAfterEachLength)
{
	Sprite striped;
	striped.texture = FourColors();
	striped.size = vec2(2.f);
	SpriteRenderer &sprite = Add<SpriteRenderer>({0.f, 0.f, 0.f});
	sprite.SetSprite(std::make_shared<Sprite>(striped));
	sprite.size = {6.f, 2.f};
	sprite.fill = SpriteFill::Repeat;
	Draw();
	// A length of 6 holds three copies of 2 units, which start at -3, -1 and 1. Stretching would
	// give one red and one green half instead.
	for(const float left : {-3.f, -1.f, 1.f}) {
		EXPECT_COLOR(At(left + .2f, -.8f), RED);
		EXPECT_COLOR(At(left + 1.8f, -.8f), GREEN);
	}
}

TEST_F(FlatTest, ClipBoxesCutOffAllBelowThem)
{
	Object &list = Object::Create("List");
	// The box cuts at x -1 and 1, while the square below it would reach from -3 to 3.
	list.Add<ClipBox>().size = {2.f, 8.f};
	AddSquare({0.f, 0.f, 0.f}, RED, 6.f).Owner().SetParent(&list);
	AddSquare({0.f, 3.f, 0.f}, GREEN, 1.f);
	Draw();
	EXPECT_COLOR(At(.8f, 0.f), RED);
	EXPECT_COLOR(At(1.2f, 0.f), BLACK);
	EXPECT_COLOR(At(.3f, 3.f), GREEN);
}

TEST_F(FlatTest, ColorsBlendAndAdd)
{
	AddSquare({0.f, 0.f, 0.f}, RED, 4.f);
	AddSquare({-1.f, 0.f, -1.f}, {0.f, 0.f, 1.f, .5f}, 1.f);
	SpriteRenderer &glow = AddSquare({1.f, 0.f, -1.f}, {0.f, 1.f, 0.f, .5f}, 1.f);
	glow.OwnMaterial().shading = Shading::Additive;
	Draw();
	// Blending takes half of the red away and puts half of the blue in its place. Adding, on the
	// next line, keeps the red whole.
	EXPECT_COLOR(At(-1.f, 0.f), vec3(.5f, 0.f, .5f));
	EXPECT_COLOR(At(1.f, 0.f), vec3(1.f, .5f, 0.f));
}

TEST_F(FlatTest, LinesRunThroughTheirPoints)
{
	LineRenderer &line = Add<LineRenderer>({0.f, 0.f, 0.f});
	line.points = {{-2.f, -2.f, 0.f}, {-2.f, 2.f, 0.f}, {2.f, 2.f, 0.f}, {2.f, -2.f, 0.f}};
	line.widths = {.6f};
	Draw();
	// With a width of .6 the two legs end at y 2 and x -2, so neither covers this place by itself.
	EXPECT_COLOR(At(-2.15f, 2.15f), WHITE); // the mitre fills the corner
	EXPECT_COLOR(At(0.f, 2.f), WHITE);
	EXPECT_COLOR(At(0.f, -2.f), BLACK);
	line.closed = true;
	Draw();
	EXPECT_COLOR(At(0.f, -2.f), WHITE);
	EXPECT_COLOR(At(0.f, 0.f), BLACK);

	line.closed = false;
	line.smoothness = 8;
	Draw();
	// A straight line would end at y 2.3.
	EXPECT_GT(At(0.f, 2.45f).g, .9f) << "the curve swings out between its points";
	const MeshData mesh = line.ToMesh();
	// Three stretches of 8 steps have 25 points, with a vertex on either side of each. The uvs run
	// from 0 to 1 along the whole line.
	EXPECT_EQ(mesh.positions.size(), 2 * (3 * 8 + 1u));
	EXPECT_EQ(mesh.uvs.back().x, 1.f);
}

TEST_F(FlatTest, TrailsFollowAndFade)
{
	TrailRenderer &trail = Add<TrailRenderer>({-2.f, 0.f, 0.f});
	trail.startWidth = 1.f;
	trail.lifetime = .5f;
	auto pass = [](int frames) {
		for(int i = 0; i < frames; ++i) {
			Clock::Advance(.05);
			World::Step();
		}
	};
	// The trail must note its first place before the object jumps, or there would be nothing to
	// draw a line from.
	pass(1);
	trail.Owner().SetPosition({2.f, 0.f, 0.f});
	pass(1);
	Draw();
	EXPECT_GT(At(1.f, 0.f).r, .5f);
	// Twenty steps of .05 make one second, twice the lifetime.
	pass(20);
	Draw();
	EXPECT_COLOR(At(1.f, 0.f), BLACK);
}

TEST_F(FlatTest, EmittersMakeParticlesAndLetThemDie)
{
	ParticleEmitter &emitter = Add<ParticleEmitter>({0.f, 0.f, 0.f});
	emitter.rate = 60.f;
	emitter.burst = 5;
	emitter.duration = .5f;
	emitter.startDelay = .25f;
	emitter.lifetime = {1.f, 1.f};
	emitter.Simulate(.24f);
	EXPECT_EQ(emitter.Particles().size(), 0u);
	emitter.Simulate(.52f);
	// The time is now .76, just past the delay and duration of .75: 60 * .5 = 30 particles and the
	// burst of 5. None has yet reached its lifetime of 1.
	EXPECT_NEAR(emitter.Particles().size(), 35., 2.);
	EXPECT_FALSE(emitter.IsPlaying());
	// The last particles were made by .75 and die by 1.75; the time is now 1.86.
	emitter.Simulate(1.1f);
	EXPECT_EQ(emitter.Particles().size(), 0u);

	// Particles can be added by hand even when the emitter no longer plays.
	emitter.Emit({.position = {3.f, 3.f, 0.f}, .color = GREEN, .size = 1.f});
	Draw();
	EXPECT_COLOR(At(3.f, 3.f), GREEN);
}

TEST_F(FlatTest, OnlyTheOutlineOfAPictureIsDrawn)
{
	// The left half below, narrowing to nothing at the upper edge.
	const auto picture = std::make_shared<Sprite>(*Plain(RED));
	picture->outline = {{0.f, .5f}, {0.f, 0.f}};
	SpriteRenderer &square = AddSquare({0.f, 0.f, 0.f}, WHITE, 4.f);
	square.SetSprite(picture);
	Draw();
	EXPECT_COLOR(At(-1.5f, -1.5f), RED);
	// At this height the outline has narrowed to about x -1.75, so the place lies outside it
	// although it is in the left half.
	EXPECT_COLOR(At(-.5f, 1.5f), BLACK);
	EXPECT_COLOR(At(1.5f, -1.5f), BLACK);
	square.flipX = true;
	Draw();
	EXPECT_COLOR(At(1.5f, -1.5f), RED);
	EXPECT_COLOR(At(-1.5f, -1.5f), BLACK);
}
