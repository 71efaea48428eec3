/*
 * Builds a small swinging board for each stage of a level and picks the avatar and caption to go
 * with them. Init creates the shapes first and then has Arrange measure them, lay them out in a
 * centred row and scale their container to fit the room.
 */
#include "ui/popups/LevelStartShowcase.h"

#include "board/IronEdge.h"
#include "board/Obstacle.h"
#include "data/DataManager.h"
#include "engine/scene/Sequence.h"
#include "engine/scene/Template.h"
#include "shape/BoundaryShape.h"

namespace {

// SWING is in degrees to either side, and SWING_TIME is the time for one way across.
constexpr float SCALE = .125f, SWING = 15.f, SWING_TIME = 3.f;
constexpr float GAP = .2f;
// The room for the miniatures. Few small ones grow up to this scale.
constexpr vec2 ROOM{4.f, 1.9f};
constexpr float MOST_GROWTH = 2.3f;

// What stands still on the board.
void AddObstacles(BoundaryShape &board, const LevelStageData &stage)
{
	// Obstacles that are unbinded or have path points are left out.
	for(const LevelObstacleData &data : stage.obstacles)
		if(!data.unbinded && data.pathData.points.empty()) {
			Object *obstacle =
				Template::Instantiate("Obstacle " + std::string(NameOf(data.type)), &board.ObstacleContainer());
			obstacle->Get<Obstacle>()->Init(nullptr, board, data, 0.f, 0.f);
		}
	// The index of the point tells the edge where on the board it belongs.
	for(size_t i = 0; i < stage.shape.points.size(); ++i)
		if(stage.shape.points[i].type == ShapePointType::Iron)
			Template::Instantiate("Iron Edge", &board.IronEdgeContainer())
				->Get<IronEdge>()
				->Init(nullptr, board, int(i));
}

}

void LevelStartShowcase::Describe(Description<LevelStartShowcase> &d)
{
	d.Field("shapeContainer", &LevelStartShowcase::shapeContainer);
	d.Field("avatar", &LevelStartShowcase::avatar);
	d.Field("label", &LevelStartShowcase::label);
}

void LevelStartShowcase::Init(const LevelData &level, LevelMode levelMode)
{
	bool hasSeveral = false;
	const BossType boss = level.GetBossType(hasSeveral);
	// A boss takes the place of the mode's avatar.
	avatar->SetSprite(boss == BossType::None ? std::string(NameOf(levelMode)) + " Avatar"
											 : std::string(NameOf(boss)) + " Boss Avatar");
	label->SetText(level.stages.size() > 1 ? "LEVEL_START/SLASH_THEM_ALL" : "LEVEL_START/SLASH_THE_SHAPE");
	std::vector<Object *> shapes;
	for(const LevelStageData &stage : level.stages)
		shapes.push_back(&CreateShape(stage));
	Arrange(shapes);
}

Object &LevelStartShowcase::CreateShape(const LevelStageData &stage)
{
	Object &object = Object::Create("BoundaryShape", shapeContainer.Get());
	BoardStyle style;
	if(const auto preset = DataManager::Instance()->GetShapeSettings(stage.shape.presetId))
		style.preset = *preset;
	BoundaryShape &board = object.Add<BoundaryShape>();
	board.Init(stage, style, true);
	AddObstacles(board, stage);
	object.SetScale(SCALE);
	// Turns about the vertical axis from -15 degrees at t = 0 through 0 at .5 to 15 at 1, then
	// back. The sequence is tied to this component and not to the shape, so the lambda holds a Ref
	// and checks it in case the shape is gone.
	Sequence(this)
		.Run(SWING_TIME,
			[swinging = Ref(object)](float t) {
				if(swinging)
					swinging->SetRotation(glm::angleAxis(glm::radians(SWING * (2.f * t - 1.f)), vec3(0.f, 1.f, 0.f)));
			})
		.Ease(Ease::InOutSine)
		.Loop(-1, Sequence::Repeat::BackAndForth);
	return object;
}

// Side by side, and a few small ones further apart.
void LevelStartShowcase::Arrange(const std::vector<Object *> &shapes) const
{
	if(shapes.empty())
		return;
	// Bounds are measured in the world, while positions are set locally; dividing by this scale
	// converts them.
	const float count = float(shapes.size()), scale = Owner().WorldScale().x;
	std::vector<float> widths;
	std::vector<vec3> middles;
	float total = GAP * (count - 1.f), height = 0.f;
	for(const Object *shape : shapes) {
		const Bounds bounds = shape->Get<BoundaryShape>()->WorldBounds();
		const vec3 size = bounds.Size() / scale;
		// How far the middle of the shape lies from its own origin. It is subtracted below so that
		// the visible shape is centred, not the origin.
		middles.push_back((bounds.Center() - shape->WorldPosition()) / scale);
		widths.push_back(size.x);
		total += size.x;
		height = std::max(height, size.y);
	}
	// The least width of the row. For a single shape it is 0, so the division by count - 1 below
	// is not reached with a zero.
	const float least = count > 2.f ? 2.f : count == 2.f ? 1.5f : 0.f;
	float gap = GAP;
	if(total < least) {
		// Two shapes of width .4 make a total of 1, short of 1.5. The one gap grows from .2 to .7,
		// and the shapes end up centred at -.55 and .55.
		gap += (least - total) / (count - 1.f);
		total = least;
	}
	float x = -total / 2.f;
	for(size_t i = 0; i < shapes.size(); ++i) {
		shapes[i]->SetPosition({x + widths[i] / 2.f - middles[i].x, -middles[i].y, 0.f});
		x += widths[i] + gap;
	}
	// The tightest limit wins. A row 1.5 wide and .5 high could grow 2.67 or 3.8 times and stops
	// at 2.3; one 5 wide and 1 high shrinks to .8.
	shapeContainer->SetScale(std::min({ROOM.x / total, ROOM.y / height, MOST_GROWTH}));
}
