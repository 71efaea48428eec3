/*
 * Shows one board at a time and cuts it where a slash crosses its outline. Touches arrive in
 * Workbench, where Draw gathers the crossings of a slash and Cut turns a pair of them into a piece
 * that stays and one that flies off. Open builds a fresh board whenever another one or another
 * quality is wanted. The main function either leaves the frames to Application::Run or, for a
 * picture, has TakePicture feed in finger movements and step the frames itself.
 */
#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <unistd.h>

#include "core/Math.h"
#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "level/authoring/LevelSource.h"
#include "shape/BoundaryShape.h"
#include "shape/Components.h"
#include "stagecraft/CameraRotater.h"

namespace {

constexpr const char *USAGE = R"(Opens the boards of the game to slash them with the mouse.

usage: board [LEVEL [STAGE]] [--shot FILE.png]

Keys: n and p show the next and the previous board, r the whole board again, u undoes a cut, q changes the quality,
a and d look at it from the sides.
--shot opens no window; it slashes the board three times and saves a picture with the pieces in the air.
)";

// All boards one after another, and a sword.
class Workbench : public Component {
public:
	// Show a board, counted over all stages of all levels.
	void Open(int number);
	void OpenLevel(int level, int stage);
	// Where a place on the board is seen, in pixels.
	vec2 ToScreen(vec2 place) const { return camera->WorldToScreen(vec3(place, board->FrontZ())); }

protected:
	void Created() override;
	void Enabled() override;

private:
	// Both refer into file, which is const and lives as long as the bench, so they stay valid.
	struct Stage {
		const LevelData &level;
		const LevelStageData &data;
	};

	vec2 ToBoard(vec2 screen) const;
	void Draw(const Touch &touch);
	void Cut(const IntersectionPoint &from, const IntersectionPoint &to);
	void PressKey(char32_t key);

	// Has to stay above file, whose initialiser already reads through it.
	LevelSource source{SOURCE_DIR "/resources/data"};
	const LevelFile file = source.ReadMainLevels();
	std::vector<Stage> stages;
	// Index into stages, always within its range once Open has run.
	int shown = 0;
	QualityLevel quality = QualityLevel::High;
	Ref<BoundaryShape> board;
	Ref<Camera> camera;
	float side = 0.f; // from which it is seen, -1..1
	Ref<SpriteRenderer> background;
	Ref<TrailRenderer> trail;
	// Where the touch last was on the board's front plane; the next stretch of the slash starts
	// here.
	vec2 lastPlace{0.f};
	std::vector<IntersectionPoint> crossings; // of the slash so far
};

void Workbench::Created()
{
	for(const LevelData &level : file.levels)
		for(const LevelStageData &stage : level.stages)
			stages.push_back({level, stage});

	camera = Object::Create("camera", &Owner()).Add<Camera>();
	camera->tag = "PerspectiveCamera";
	camera->orthographic = false;
	camera->clears = true;
	camera->Owner().SetPosition(vec3(0.f, 0.f, -10.f));
	camera->Owner().Add<CameraRotater>();

	background = Object::Create("background", &Owner()).Add<SpriteRenderer>();
	background->Owner().SetPosition(vec3(0.f, 0.f, 2.f));
	background->Owner().SetScale(1.4f);
	background->order = -10;
	background->OwnMaterial().shading = Shading::Shadowed;

	trail = Object::Create("trail", &Owner()).Add<TrailRenderer>();
	trail->order = 10;
	trail->startWidth = .12f;
	// Comes last because Open gives the background its sprite. It also needs at least one stage,
	// as it divides by their number.
	Open(0);
}

void Workbench::Enabled()
{
	Listen(Input::TouchStarted, [this](const Touch &touch) {
		lastPlace = ToBoard(touch.position);
		// A slash that ended inside the board leaves its crossing behind, which must not pair up
		// with one of the new slash.
		crossings.clear();
		trail->Owner().SetWorldPosition(vec3(lastPlace, board->FrontZ() - .1f));
		trail->Clear();
	});
	Listen(Input::TouchHeld, &Workbench::Draw);
	// The release is drawn like a movement, so the last stretch of a slash counts too.
	Listen(Input::TouchEnded, &Workbench::Draw);
	Listen(Input::Typed, &Workbench::PressKey);
}

void Workbench::Open(int number)
{
	// Adding the size first lets one step back from the first board work: with 40 stages, -1
	// becomes 39 and 40 becomes 0.
	shown = (number + int(stages.size())) % int(stages.size());
	if(board)
		board->Destroy();
	const auto &[level, stage] = stages[shown];
	const LevelReferences &references = source.References();
	const BoardStyle style{references.shapePresets[stage.shape.presetId], references.shapeDecals,
		references.shapeBorders, {quality, quality, quality}, LevelMode::Casual};
	background->SetSprite("Bg/" + references.setSettings[level.setId].backgroundName);
	Graphics::SetShadows(quality != QualityLevel::Low);
	board = Object::Create("board", &Owner()).Add<BoundaryShape>();
	board->Init(stage, style);
	board->EnableHistory();
}

// The level is looked up by its id and the stage counts from 1: if the level starts at index 12,
// stage 3 opens 12 + 3 - 1 = 14. A stage past the level's last runs on into the next level, and an
// unknown level leaves the present board.
void Workbench::OpenLevel(int level, int stage)
{
	const auto found = std::ranges::find(stages, level, [](const Stage &stage) { return stage.level.id; });
	if(found != stages.end())
		Open(int(found - stages.begin()) + stage - 1);
}

// Follows the ray from the eye to the plane of the board's front. With the eye at z -10, the front
// at 0 and way.z at 0.5, the ray is stretched by 20. A ray parallel to the board has no such
// place.
vec2 Workbench::ToBoard(vec2 screen) const
{
	const auto [eye, way] = camera->Ray(screen);
	return vec2(eye + way * ((board->FrontZ() - eye.z) / way.z));
}

// A slash cuts as soon as it has crossed the board.
void Workbench::Draw(const Touch &touch)
{
	const vec2 place = ToBoard(touch.position);
	trail->Owner().SetWorldPosition(vec3(place, board->FrontZ() - .1f));
	// Stretches share their end points, so a crossing right there could turn up twice; a repeat of
	// the last index is dropped.
	for(const IntersectionPoint &crossing : board->Outline().GetSegmentIntersectionPoints(lastPlace, place))
		if(crossings.empty() || crossings.back().index != crossing.index)
			crossings.push_back(crossing);
	lastPlace = place;
	// Crossings are kept from one touch event to the next until there are two and the tip is
	// outside again.
	if(crossings.size() < 2 || board->Outline().PointIsInside(place))
		return;
	// Four crossings make the pairs 0-1, 1-2 and 2-3. The outline is fetched anew each time, since
	// a cut just made may have changed it.
	for(size_t i = 0; i + 1 < crossings.size(); ++i)
		if(board->Outline().RunsThrough(crossings[i], crossings[i + 1]))
			Cut(crossings[i], crossings[i + 1]);
	// The same touch can go on to make another cut without being lifted.
	crossings.clear();
}

void Workbench::Cut(const IntersectionPoint &from, const IntersectionPoint &to)
{
	const auto slices = board->Outline().GetSlices(from, to);
	if(!slices)
		return;
	// The larger part stays on the board; if both are equal, the second does.
	const bool firstStays = Math::ShapeArea(slices->first) > Math::ShapeArea(slices->second);
	const vec2 away = -slices->Cut(firstStays).TowardsRemaining();
	BoundaryShape::Push push;
	// With away at (1, 0) and a random 2 this is (2, 1.5, -1.5): sideways, up, and towards the
	// camera, which stands at negative z.
	push.force = vec3(away * Random::Range(1.5f, 2.5f) + vec2(0.f, 1.5f), -1.5f);
	push.torque = vec3(Random::Range(-.03f, .03f), Random::Range(-.03f, .03f), away.x * -.05f);
	push.offset = vec3(away * .05f, 0.f);
	board->CreateSlice(*slices, firstStays, push);
}

void Workbench::PressKey(char32_t key)
{
	if(key == 'n' || key == 'p')
		Open(shown + (key == 'n' ? 1 : -1));
	else if(key == 'r')
		board->Reset();
	else if(key == 'u')
		board->GetBackRemovedPiece();
	else if(key == 'a' || key == 'd') {
		// Each press is an eighth of the way between the two ends, and further presses at an end
		// change nothing.
		side = std::clamp(side + (key == 'a' ? .25f : -.25f), -1.f, 1.f);
		camera->Owner().Get<CameraRotater>()->Rotate(side);
	} else if(key == 'q') {
		// Goes round the three values 0, 1 and 2. The style is handed over only when a board is
		// built, so the board is opened again, which also discards its cuts.
		quality = QualityLevel((int(quality) + 1) % 3);
		Open(shown);
	}
}

// Each frame is handed a fixed step instead of measured time, so six frames stand for a tenth of a
// second.
void Frames(int count)
{
	for(int i = 0; i < count; ++i)
		Application::Frame(1. / 60.);
}

// Slash as a finger would, and take a picture of the falling pieces.
bool TakePicture(const Workbench &bench, const std::string &file)
{
	// Start and end of each slash in board coordinates; ToScreen makes them pixels.
	constexpr std::pair<vec2, vec2> SLASHES[] = {
		{{-3.5f, 1.2f}, {3.5f, 2.2f}}, {{-1.6f, 4.5f}, {-2.2f, -4.5f}}, {{3.5f, -.6f}, {-.5f, -4.5f}}};
	Frames(5);
	for(const auto &[from, to] : SLASHES) {
		Input::FingerDown(bench.ToScreen(from));
		Frames(2);
		// Step 3 of 6 is halfway. A frame after every move lets the slash arrive in short
		// stretches, as it does from a real finger.
		for(int step = 1; step <= 6; ++step) {
			Input::FingerMove(bench.ToScreen(glm::mix(from, to, float(step) / 6.f)));
			Frames(1);
		}
		Input::FingerUp(bench.ToScreen(to));
		Frames(6);
	}
	return Graphics::SavePicture(file);
}

}

int main(int count, char **words)
{
	int level = 0, stage = 0;
	std::string picture;
	for(int i = 1; i < count; ++i) {
		const std::string word = words[i];
		// As the last word, --shot has no file name and falls through to the number check, where
		// atoi makes it 0 and the usage is printed. Numbers fill level first, then stage, because
		// a level of 0 means not given yet.
		if(word == "--shot" && i + 1 < count)
			picture = words[++i];
		else if(int &number = level ? stage : level; (number = std::atoi(word.c_str())) < 1) {
			std::cerr << USAGE;
			return 1;
		}
	}
	// The game itself may be running beside this.
	Files::SetDataFolder(std::filesystem::temp_directory_path() / ("vorlik-boards-" + std::to_string(getpid())));
	if(!Application::Start({.title = "Boards", .window = picture.empty(), .sound = picture.empty()}))
		return 1;
	RegisterShapeComponents();
	Workbench &bench = Object::Create("workbench").Add<Workbench>();
	// A number that was not given is still 0 and becomes 1.
	bench.OpenLevel(std::max(level, 1), std::max(stage, 1));
	bool done = true;
	if(picture.empty())
		Application::Run();
	else
		done = TakePicture(bench, picture);
	Application::Stop();
	// The folder carries this process's id, so removing it leaves other runs alone.
	std::filesystem::remove_all(Files::DataFolder());
	return done ? 0 : 1;
}
