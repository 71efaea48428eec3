/*
 * Gives the board tests a bare board and a keeper that lists what stands on it. Tests add stars,
 * obstacles or hazards through the keeper, which makes them from the game's templates, and then
 * run frames or call Cut. Cut splits the board for real and tells the listed objects, and the
 * keeper's lists and sliced names show what came of it.
 */
#pragma once

#include "board/BoardKeeper.h"
#include "board/Components.h"
#include "board/Hazards.h"
#include "board/IronEdge.h"
#include "board/Obstacle.h"
#include "board/Star.h"
#include "core/Math.h"
#include "engine/base/Files.h"
#include "engine/render/Elements.h"
#include "engine/scene/SceneTest.h"
#include "shape/SquareBoard.h"
#include "stagecraft/Components.h"

// Keeps a board for tests: no rules of the game, only the lists.
class TestKeeper : public Component, public BoardKeeper {
public:
	Ref<BoundaryShape> board;
	// What objects reported through ObjectSliced, in that order.
	std::vector<std::string> sliced;

	BoundaryShape &boundaryShape() const override { return *board; }
	Star *AddStar(StarType type, vec2 position, float angle, const PathData &path, bool changing, float scale) override
	{
		Star &star = *Template::Instantiate("Star " + std::string(NameOf(type)))->Get<Star>();
		LevelObjectData start;
		start.position = position;
		start.pathData = path;
		star.Init(this, *board, start, angle, changing, scale);
		objects.stars.push_back(star);
		return &star;
	}
	void AddStar(Star &star) override { objects.stars.push_back(star); }
	Obstacle &AddObstacle(const LevelObstacleData &data, float speed = 1.f, float rotationSpeed = 60.f)
	{
		Obstacle &obstacle = *Template::Instantiate("Obstacle " + std::string(NameOf(data.type)))->Get<Obstacle>();
		obstacle.Init(this, *board, data, speed, rotationSpeed);
		objects.obstacles.push_back(obstacle);
		return obstacle;
	}
	IronEdge &AddIronEdge(int corner, const LevelObjectActionSettings &settings = {})
	{
		IronEdge &edge = *Template::Instantiate("Iron Edge")->Get<IronEdge>();
		edge.Init(this, *board, corner, settings);
		objects.ironEdges.push_back(edge);
		return edge;
	}
	void AddHazards(const LevelStageData &stage)
	{
		// The :: is needed: without it the member of this name would hide the free function that
		// makes the hazards.
		for(const Ref<MoveableObject> &hazard : ::AddHazards(*this, stage))
			objects.others.push_back(hazard);
	}
	void List(MoveableObject &other) { objects.others.push_back(other); }
	// Only unlists the object, which lives on; RemoveObject destroys it as well.
	void DetachObject(MoveableObject &object) override { objects.Remove(object); }
	void RemoveObject(MoveableObject &object) override
	{
		objects.Remove(object);
		object.Destroy();
	}
	void ObjectSliced(const std::string &name) override { sliced.push_back(name); }
	void Shake(float, float, bool, float, bool) override {}
	const BoardObjects &Objects() const { return objects; }
};

// A square board of four units with nothing on it, in a scene without a window.
class BoardTest : public SceneTest {
protected:
	BoardTest() : world(Object::Create("world")), keeper(world.Add<TestKeeper>())
	{
		Files::SetResourceFolder(BUILD_DIR "/resources");
		RegisterRendering();
		RegisterStagecraftComponents();
		RegisterBoardComponents();
		MakeBoard();
	}

	// A test that changes stage can call this again to build the board anew.
	void MakeBoard()
	{
		if(keeper.board)
			keeper.board->Destroy();
		keeper.board = Object::Create("board", &world).Add<BoundaryShape>();
		keeper.board->Init(stage, BambooStyle());
	}

	Star &AddStar(StarType type, vec2 position, float angle = 0.f)
	{
		return *keeper.AddStar(type, position, angle, {}, false, 1.f);
	}

	// Cut the board, as if the player had slashed there, and tell everything on it. The side of that place stays.
	void Cut(vec2 from, vec2 to, vec2 staying, vec3 force = vec3(0.f, 6.f, 0.f))
	{
		BoundaryShape &board = *keeper.board;
		// Only the first two crossings count. A failed ASSERT leaves just Cut, not the test that
		// called it.
		const auto crossings = board.Outline().GetSegmentIntersectionPoints(from, to);
		ASSERT_GE(crossings.size(), 2u);
		const auto slices = board.Outline().GetSlices(crossings[0], crossings[1]);
		ASSERT_TRUE(slices);
		// The place given decides which of the two slices stays, whichever comes first.
		const bool firstStays = ShapeOutline(slices->first).PointIsInside(staying);
		const vec2 point1 = crossings[0].ToVector2(), point2 = crossings[1].ToVector2();
		RemovedShape *piece = board.CreateSlice(*slices, firstStays, {force, vec3(.1f), vec3(0.f)});
		ASSERT_TRUE(piece);
		// Carries the outline of the side that falls, the opposite of what stayed.
		const BoardCut cut{point1, point2, Math::MakeSlicePlane(point1, point2, 10.f), *piece,
			firstStays ? slices->second : slices->first, force, vec3(.1f), vec3(0.f)};
		// Being told may destroy an object, so each Ref is tested before it is used.
		for(const Ref<MoveableObject> &object : keeper.Objects().All())
			if(object)
				object->OnBoardCut(cut);
	}

	// World, stage, keeper: members are set up in this order, and the keeper is added to the
	// world.
	Object &world;
	LevelStageData stage = SquareBoard();
	TestKeeper &keeper;
};
