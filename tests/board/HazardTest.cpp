/*
 * Checks how hazards and special stars move, hurt, freeze and break. Tests add hazards from stage
 * data or place stars, let time pass where it matters, and then ask Hit what a slash would meet or
 * look at the objects themselves. Time runs in frames of 1/64 second, and the waits are chosen to
 * land within a certain phase. The last test compares speeds in the template files with the
 * constants of StageCheck.
 */
#include "BoardTest.h"
#include "level/authoring/StageCheck.h"

#include "board/BaseChainStar.h"
#include "board/DeathStick.h"
#include "board/ElectricPod.h"
#include "board/Flamethrower.h"
#include "board/InnerRingAnimation.h"
#include "board/PowerUpIceBlock.h"
#include "board/WindBlade.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "core/Math.h"

namespace {

class HazardTest : public BoardTest {
protected:
	HazardTest() { Device::InitDeviceData({}); }

	// Rounds to whole frames: 1.9 s are 121.6 frames, so 122.
	static void Seconds(float seconds) { Frames(int(seconds * 64.f + .5f)); }
	// The only hazard of that kind.
	template<class Kind>
	Kind &Only() const
	{
		for(const Ref<MoveableObject> &other : keeper.others())
			if(auto *found = dynamic_cast<Kind *>(other.Get()))
				return *found;
		throw std::runtime_error("no such hazard");
	}
	int CountStars(StarType type) const
	{
		return int(
			std::ranges::count_if(keeper.stars(), [&](const Ref<Star> &star) { return star && star->type() == type; }));
	}
	std::string Hit(const Slash &slash) const
	{
		// The first object in the list that stops the slash gives the name, and its TestSlash
		// counts before its TestBody. No name means a free way.
		for(const Ref<MoveableObject> &object : keeper.Objects().All())
			for(const SlashHit &hit : {object->TestSlash(slash), object->TestBody(slash)})
				if(hit.StopsSlash())
					return hit.name;
		return "";
	}
};

TEST_F(HazardTest, ElectricBeamsComeAndGoBetweenTwoPods)
{
	LevelElectricPodData from, to;
	from.id = 1;
	from.connectId = 2;
	from.position = vec2(-1.f, 0.f);
	from.electricityOn = true;
	from.electricityDurationOn = 2.f;
	from.electricityDurationOff = 1.f;
	to.id = 2;
	to.connectId = -1;
	to.position = vec2(1.f, 0.f);
	stage.electricPods = {from, to};
	keeper.AddHazards(stage);
	const Slash slash{vec2(0, 1), vec2(0, -1)};
	Seconds(.1f);
	EXPECT_EQ(Hit(slash), "Electricity");
	EXPECT_EQ(Hit({vec2(1, 1), vec2(1, -1)}), "Electricity"); // of the beam's end; the pod comes after it
	// The beam is on for 2 s and off for 1 s, so 2.1 s after the start it is dark.
	Seconds(2.f);
	EXPECT_EQ(Hit(slash), "");
	EXPECT_EQ(Hit({vec2(1, 1), vec2(1, -1)}), "ElectricPod");
	// Both pods flash before it comes back.
	std::array<int, 2> dark{}, lit{};
	// The beam is due back at about 3 s, some 58 frames from here, so 64 are enough. Each pod's
	// light is counted while the beam is away.
	for(int frame = 0; frame < 64 && Hit(slash).empty(); ++frame, Frames(1))
		for(size_t pod = 0; pod < 2; ++pod)
			++(keeper.others()[pod]->Owner().Find("light")->IsActive() ? lit : dark)[pod];
	EXPECT_EQ(Hit(slash), "Electricity");
	EXPECT_THAT(lit, testing::Each(testing::AllOf(testing::Gt(15), testing::Lt(30))));
	EXPECT_THAT(dark, testing::Each(testing::Gt(30)));

	// With one end gone there is no beam.
	Cut(vec2(.5, 3), vec2(.5, -3), vec2(-1, 0));
	// One whole cycle, so a beam between two pods would be on again here.
	Seconds(3.f);
	EXPECT_EQ(Hit({vec2(0, 1), vec2(0, -1)}), "");
	EXPECT_EQ(keeper.others().size(), 1u);
}

TEST_F(HazardTest, FlamethrowersWarnBeforeTheyBurn)
{
	LevelFlamethrowerData data;
	data.flameDurationOn = 3.f;
	data.flameDurationOff = 1.f;
	stage.flamethrowers = {data};
	keeper.AddHazards(stage);
	const Slash slash{vec2(.8f, 1), vec2(.8f, -1)};
	// The checks fall at 1.9 s, 2.7 s, 4.1 s and 4.9 s: warning, burning, dying and out.
	Seconds(1.9f);
	EXPECT_EQ(Only<Flamethrower>().flame(), Flamethrower::Flame::Warning);
	EXPECT_EQ(Hit({vec2(.45f, 1), vec2(.45f, -1)}), ""); // through the small flames
	Seconds(.8f);
	EXPECT_EQ(Hit(slash), "FlamehrowersFlame");
	// The flame reaches to the right only, so the same slash on the left is free.
	EXPECT_EQ(Hit({vec2(-.8f, 1), vec2(-.8f, -1)}), "");
	// The last flames hurt, too.
	Seconds(1.4f);
	EXPECT_EQ(Only<Flamethrower>().flame(), Flamethrower::Flame::Dying);
	EXPECT_EQ(Hit(slash), "FlamehrowersFlame");
	Seconds(.8f);
	EXPECT_EQ(Only<Flamethrower>().flame(), Flamethrower::Flame::Out);
}

TEST_F(HazardTest, WindBladesSweepRoundTheirHub)
{
	LevelWindBladeData data;
	data.size = 1.f;
	data.bladeCount = 2;
	// Both turns share the same checks; up mirrors them for the clockwise one.
	for(const auto &[turn, up] : {std::pair(MoveableRotateType::CCW, 1.f), {MoveableRotateType::CW, -1.f}}) {
		data.rotateType = turn;
		stage.windBlades = {data};
		keeper.AddHazards(stage);
		Frames(1);
		EXPECT_EQ(Hit({vec2(.5, 0), vec2(1.5, 0)}), "WindBlade");
		// The smaller one follows.
		EXPECT_EQ(Hit({vec2(.5, -.35 * up), vec2(1.5, -1.05 * up)}), "WindBlade");
		EXPECT_EQ(Hit({vec2(.5, .35 * up), vec2(1.5, 1.05 * up)}), "");
		EXPECT_EQ(Hit({vec2(-.5, 0), vec2(.5, 0)}), "WindBlade_Pod");
		// A second is a quarter turn: from the right to the top, or to the bottom with up = -1.
		Seconds(1.f);
		EXPECT_EQ(Hit({vec2(0, .5 * up), vec2(0, 1.5 * up)}), "WindBlade");
		// The next round must find only its own blade.
		keeper.RemoveObject(Only<WindBlade>());
	}
}

TEST_F(HazardTest, FlamethrowersOnOneSpotBobTogether)
{
	LevelFlamethrowerData data;
	data.unbinded = true;
	data.position = vec2(0.f, 3.f);
	stage.flamethrowers = {data, data, data};
	// Close neighbours, .05 apart, must bob as one, while the one a whole unit off has its own
	// beat.
	stage.flamethrowers[1].position.x = .05f;
	stage.flamethrowers[2].position.x = 1.f;
	keeper.AddHazards(stage);
	// How far the shown place is from the position the object keeps, which is the bobbing alone.
	const auto offset = [&](int i) {
		return vec2(keeper.others()[i]->Owner().Position()) - keeper.others()[i]->position();
	};
	for(int second = 0; second < 3; ++second) {
		Seconds(1.f);
		EXPECT_LT(glm::distance(offset(0), offset(1)), 1e-5f);
		EXPECT_GT(glm::distance(offset(0), offset(2)), 1e-4f);
	}
}

TEST_F(HazardTest, WhatOnlyTurnsStaysBesideTheBoard)
{
	LevelFlamethrowerData data;
	data.unbinded = true;
	data.position = vec2(0.f, 3.f);
	data.rotateType = MoveableRotateType::CW;
	stage.flamethrowers = {data};
	keeper.AddHazards(stage);
	Seconds(.5f);
	EXPECT_EQ(Only<Flamethrower>().position(), data.position);
	// Clockwise angles fall, so half a second takes it below -10.
	EXPECT_LT(Only<Flamethrower>().rotationAngle(), -10.f);
}

TEST_F(HazardTest, WhatFloatsStaysOnTheScreen)
{
	LevelDeathRingData ring;
	ring.angle = 40.f;
	LevelDeathStickData stick;
	stick.length = 2.f;
	stick.angle = 110.f;
	stage.deathRings = {ring};
	stage.deathSticks = {stick};
	stage.dragons.resize(1);
	keeper.AddHazards(stage);
	// A whole minute, checked at every frame, as a short trip off the screen would count, too.
	for(int i = 0; i < 64 * 60; ++i) {
		Frames(1);
		for(const Ref<MoveableObject> &other : keeper.others()) {
			ASSERT_LT(std::abs(other->position().x), 3.2f) << other->Owner().Name();
			ASSERT_LT(std::abs(other->position().y), 5.7f) << other->Owner().Name();
		}
	}
}

TEST_F(HazardTest, APowerSlashBreaksRingsAndSticks)
{
	stage.deathRings.resize(1);
	stage.deathSticks.resize(1);
	keeper.AddHazards(stage);
	// Both take the same line, so only the type makes the difference.
	const Slash slash{vec2(.1f, 4), vec2(0, -4)}, power{slash.from, slash.to, SlashType::PowerSlash};
	EXPECT_EQ(Hit(slash), "DeathRing");
	EXPECT_EQ(Hit(power), "");
	// They break when they are told of the cut, whatever the slash was: Cut passes no type.
	Cut(slash.from, slash.to, vec2(1, 0));
	EXPECT_TRUE(keeper.others().empty());
	EXPECT_THAT(keeper.sliced, ElementsAre("DeathRing", "DeathStick"));
}

TEST_F(HazardTest, AnInvisibleStickFallsApartUnseen)
{
	for(const bool isHidden : {false, true}) {
		stage.deathSticks = {{}};
		stage.deathSticks[0].settings.actionMode = ObjectActionMode::Invisible;
		stage.deathSticks[0].settings.isModeOn = isHidden;
		keeper.AddHazards(stage);
		Only<DeathStick>().CutInAir({vec2(.1f, 4), vec2(0, -4), SlashType::PowerSlash, true});
		Object *part = Object::FindInScene("_Removed_Piece");
		ASSERT_TRUE(part);
		EXPECT_EQ(part->Get<RemovedObstacle>()->GetMeshRenderer().Owner().IsActive(), !isHidden);
		// The next round looks up its piece by the same name, so this one must go first.
		part->Destroy();
	}
}

TEST_F(HazardTest, AChainLosesItsLastLinkFirst)
{
	Star &comet = AddStar(StarType::Comet, vec2(0.f), 30.f);
	EXPECT_EQ(comet.starCount(), 3);
	Seconds(5.f);
	// Freezing the comet takes the last of its three stars off as a star of its own, listed
	// second, and leaves the head unfrozen.
	comet.Freeze(20.f);
	EXPECT_EQ(comet.starCount(), 2);
	ASSERT_EQ(keeper.stars().size(), 2u);
	EXPECT_EQ(keeper.stars()[1]->coreStatus(), StarStatus::Frozen);
	EXPECT_NEAR(glm::length(keeper.stars()[1]->velocity()), glm::length(comet.velocity()), 1e-4);
	EXPECT_EQ(comet.coreStatus(), StarStatus::Normal);
	// At least seven objects must go with the head, so the rest of its chain is not left behind.
	const int objects = World::CountObjects();
	keeper.RemoveObject(comet);
	Frames(2);
	EXPECT_LT(World::CountObjects(), objects - 6);
}

// Ice puts the bursting off, also in the very last second.
TEST_F(HazardTest, AFrozenDoomStarWaits)
{
	Star &doom = AddStar(StarType::Doom, vec2(0.f), 90.f);
	const float speed = doom.currentSpeed();
	// The speed changes shortly before the bursting, so the loop waits for that, 50 s at most.
	for(int i = 0; i < 64 * 50 && doom.currentSpeed() == speed; ++i)
		Frames(1);
	Frames(16);
	doom.Freeze(3.f);
	Frames(64 * 2);
	EXPECT_EQ(CountStars(StarType::Doom), 1);
	// One more second of ice and up to two for the burst itself.
	Frames(64 * 3);
	EXPECT_EQ(CountStars(StarType::DoomChild), 3);
	// They fly apart.
	for(const Ref<Star> &one : keeper.stars())
		for(const Ref<Star> &other : keeper.stars())
			EXPECT_TRUE(one == other || glm::distance(one->position(), other->position()) > .1f);
}

TEST_F(HazardTest, DoomStarsExplodeOneAfterAnother)
{
	AddStar(StarType::Doom, vec2(-1, 0), 90.f);
	AddStar(StarType::Doom, vec2(1, 0), 90.f);
	// The first one needs between 28.5 and 43.5 seconds, the next at least 8.5 more.
	float first = 0.f, second = 0.f;
	for(float time = 0.f; time < 60.f; time += .25f) {
		Seconds(.25f);
		// The time is the start of the quarter second just run, so it lies up to .25 s before the
		// burst; the bounds below leave room for that.
		if(CountStars(StarType::Doom) == 1 && first == 0.f)
			first = time;
		if(CountStars(StarType::Doom) == 0 && second == 0.f)
			second = time;
	}
	EXPECT_GT(first, 28.f);
	EXPECT_LT(first, 45.f);
	EXPECT_GT(second, first + 8.f);
	EXPECT_EQ(CountStars(StarType::DoomChild), 6);
}

TEST_F(HazardTest, MotherStarsCallTheirChildrenHome)
{
	AddStar(StarType::Mother, vec2(0.f), 45.f);
	// All three come, go home, and come again.
	std::vector<int> turns = {0};
	for(int i = 0; i < 70; ++i) {
		Seconds(1.f);
		// Only full sets count: with one or two children they are still coming or going. The list
		// should begin with 0, 3, 0, 3.
		if(const int children = CountStars(StarType::MotherChild); children % 3 == 0 && children != turns.back())
			turns.push_back(children);
	}
	ASSERT_GE(turns.size(), 4u);
	EXPECT_EQ(turns[3], 3);
}

TEST_F(HazardTest, RingsPulseUntilTheirCycleEnds)
{
	Object &object = Object::Create("ring", &world);
	SpriteRenderer &picture = object.Add<SpriteRenderer>();
	auto &ring = object.Add<InnerRingAnimation>();
	ring.delay = .25f;
	ring.Play();
	// Twelve frames, still within the delay of sixteen.
	Seconds(.1875f);
	EXPECT_EQ(picture.color.a, 0.f);
	// Now .375 s into the cycle, its middle: the picture is fully shown at half its size.
	Seconds(.0625f + .375f);
	EXPECT_NEAR(picture.color.a, 1.f, .1f);
	EXPECT_NEAR(object.Scale().x, .5f, .05f);
	// The next cycle begins without the delay; the ring stops with its end.
	Seconds(.375f + .1875f);
	// 1.1875 s since Play less the delay are .9375 s, or .1875 s into the second cycle of .75 s.
	EXPECT_NEAR(picture.color.a, .5f, .1f);
	// Stop lets the cycle go on, so the ring still brightens; Stop(true) below hides it at once.
	ring.Stop();
	Seconds(.1875f);
	EXPECT_GT(picture.color.a, .8f);
	Seconds(1.f);
	EXPECT_EQ(picture.color.a, 0.f);
	ring.Play();
	Seconds(.5f);
	ring.Stop(true);
	EXPECT_EQ(picture.color.a, 0.f);
}

TEST_F(HazardTest, IceThawsUnlessTheStageEnds)
{
	Star &one = AddStar(StarType::Standard, vec2(-1, 0), 90.f), &other = AddStar(StarType::Standard, vec2(1, 0), 90.f);
	one.Freeze(3.f);
	Seconds(2.f);
	EXPECT_EQ(one.currentSpeed(), 0.f);
	EXPECT_TRUE(one.Owner().Find("Ice Block")->Get<PowerUpIceBlock>()->cracks.back()->IsActive());
	Seconds(1.5f);
	EXPECT_EQ(one.coreStatus(), StarStatus::Normal);
	EXPECT_GT(one.currentSpeed(), 0.f);

	other.Freeze(3.f);
	// The end of the stage stops the thawing: five seconds pass, though the ice was for three.
	EventManager::StageCompleted("Main", LevelMode::Casual, 1, 0);
	Seconds(5.f);
	EXPECT_EQ(other.coreStatus(), StarStatus::Frozen);
	// In its ice it falls with the board.
	Cut(vec2(.2, 3), vec2(.2, -3), vec2(-1, 0));
	EXPECT_EQ(other.coreStatus(), StarStatus::Kicked);
}

}

// The tools that judge levels read no templates.
TEST(Hazards, AreAsFastAsLevelsExpect)
{
	// The constants of StageCheck must match the templates, or it would judge levels by other
	// speeds than the game has.
	const struct {
		const char *file, *name, *field;
		float value;
	} numbers[] = {
		{"hazards", "Electric Pod", "speed", StageCheck::MACHINE_SPEED},
		{"hazards", "Flamethrower", "speed", StageCheck::MACHINE_SPEED},
		{"hazards", "Wind Blade", "speed", StageCheck::MACHINE_SPEED},
		{"hazards", "Flamethrower", "rotationSpeed", StageCheck::FLAMETHROWER_TURN},
		{"hazards", "Wind Blade", "rotationSpeed", StageCheck::WIND_BLADE_TURN},
		{"hazards", "Death Stick", "rotationSpeed", StageCheck::STICK_TURN},
		{"stars", "Dragon", "speed", StageCheck::DRAGON_SPEED},
	};
	for(const auto &number : numbers) {
		pugi::xml_document file;
		ASSERT_TRUE(
			file.load_file((SOURCE_DIR "/resources/templates/board/" + std::string(number.file) + ".xml").c_str()));
		// A missing template or attribute reads as 0 in pugixml instead of throwing, so it shows
		// up as a wrong number.
		const pugi::xml_node hazard = file.document_element().find_child_by_attribute("template", "name", number.name);
		EXPECT_EQ(hazard.attribute(number.field).as_float(), number.value) << number.name << ' ' << number.field;
	}
}
