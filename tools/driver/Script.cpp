/*
 * Plays the game from a text script. Play reads line by line, and Do hands each line either to a
 * command of the game itself or to the method listed for its first word. These methods turn the
 * line into touches, waiting, pictures or notes; game frames run only through Frames, so what a
 * command changes shows after the frame that follows it. The finger's pixel is kept between
 * commands, so that down, move and up work together. Differences from stored pictures and the
 * story are gathered on the way and decide at the end whether the run has passed.
 */
#include "Script.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <functional>
#include <iostream>
#include <map>
#include <optional>
#include <stdexcept>

#include "Delivery.h"
#include "LevelView.h"
#include "SensiblePlayer.h"
#include "StoredPicture.h"
#include "core/Utils.h"
#include "engine/audio/Audio.h"
#include "engine/base/Clock.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/platform/Probe.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/scene/World.h"
#include "ui/Button.h"

namespace {

constexpr double FRAME = 1. / Script::FRAME_RATE;
// How long "press" looks out for its button, and "until" for its state unless told otherwise.
constexpr double PATIENCE = 3., LONG_PATIENCE = 20.;
// How long a sensible player may take for a level.
constexpr double WIN_PATIENCE = 300.;
// Where a board of usual thickness has its face, unless the game tells: there, board and overlay units agree.
constexpr float BOARD_FACE = -.16f;

// A missing word and one of the wrong type fail alike; the second argument names the value in the
// message.
template<class T>
T Read(std::istream &words, const char *what)
{
	T value;
	if(!(words >> value))
		throw std::runtime_error(std::string(what) + " is missing or wrong");
	return value;
}

vec2 ReadPoint(std::istream &words)
{
	const float x = Read<float>(words, "x");
	const float y = Read<float>(words, "y");
	return {x, y};
}

// Only a missing time gives the default; a word that is no number is an error.
double ReadSeconds(std::istream &words, double otherwise)
{
	// Blanks are skipped first, or a line that ends in them would not count as ended.
	words >> std::ws;
	return words.eof() ? otherwise : Read<double>(words, "the time in seconds");
}

// Takes all that is left of the line, so it must come last. Blanks inside stay, as in "Save Me";
// those at the end go, along with a carriage return. Nothing left gives an empty text.
std::string ReadRest(std::istream &words)
{
	std::string text;
	std::getline(words >> std::ws, text);
	return text.substr(0, text.find_last_not_of(" \t\r") + 1);
}

// A number at the end of the text, taken away from it.
std::optional<double> TakeLastNumber(std::string &text)
{
	const size_t start = text.find_last_of(" \t") + 1;
	char *end = nullptr;
	const double number = std::strtod(text.c_str() + start, &end);
	// The number must be the whole last word and have a blank before it: " Save Me 10" gives 10
	// and leaves " Save Me", while "10" alone or " 10s" gives nothing and stays as it is.
	if(start == 0 || *end || end == text.c_str() + start)
		return std::nullopt;
	text.resize(text.find_last_not_of(" \t", start - 1) + 1);
	return number;
}

Camera &CameraWithTag(const char *tag)
{
	// A scene without a camera of that tag is seen through its main camera.
	Camera *camera = Camera::Find(tag);
	if(!camera && !(camera = Camera::Main()))
		throw std::runtime_error("this scene has no camera");
	return *camera;
}

vec2 FromOverlay(vec2 point)
{
	return CameraWithTag("MainCamera").WorldToScreen(vec3(point, 0.f));
}

vec2 FromBoard(vec2 point)
{
	// In perspective the pixel depends on the depth, so the point must lie on the board's face and
	// not at 0.
	return CameraWithTag("PerspectiveCamera").WorldToScreen(vec3(point, Probe::State().value("boardFace", BOARD_FACE)));
}

// Climbs from the object through its parents until it meets the top one or runs out of parents.
bool IsOrLiesBelow(const Object &object, const Object &top)
{
	return &object == &top || (object.Parent() && IsOrLiesBelow(*object.Parent(), top));
}

// The pixel on which a finger would press a button of that name, if one can be pressed now.
std::optional<vec2> FindButton(const std::string &name)
{
	const std::vector<Camera *> cameras = Camera::All();
	const vec2 screen = Graphics::ScreenSize();
	for(const Collider *button : Physics::LiveColliders()) {
		const Object &object = button->Owner();
		// The name may be that of the collider's object or of its parent.
		const auto isNamed = [&](const Object *named) { return named && named->Name() == name; };
		const Button *itself = object.Get<Button>();
		if((!isNamed(&object) && !isNamed(object.Parent())) || (itself && itself->isDisabled))
			continue;
		for(const Camera *camera : cameras) {
			const vec2 pixel = camera->WorldToScreen(object.ToWorld(button->center));
			if(pixel.x < 0.f || pixel.y < 0.f || pixel.x >= screen.x || pixel.y >= screen.y)
				continue;
			// The pixel is looked up again as a touch would be: if something else lies over the
			// button, that is found instead and the button does not count. A child of the button
			// does.
			const Object *found = Input::ObjectAt(pixel);
			if(found && IsOrLiesBelow(*found, object))
				return pixel;
		}
	}
	return std::nullopt;
}

}

bool Script::Play(std::istream &script, const std::string &name)
{
	// Stored pictures, stories and deliveries are looked for relative to the script.
	folder = std::filesystem::path(name).parent_path();
	std::string line;
	bool isDone = true;
	// The line number is a member, as notes pass it on to the story.
	for(lineNumber = 1; std::getline(script, line); ++lineNumber) {
		try {
			Do(line);
		} catch(const std::exception &error) {
			std::cerr << name << ':' << lineNumber << ": " << line << "\n    " << error.what() << std::endl;
			isDone = false;
			if(!goesOn)
				break;
		}
	}
	if(looksDifferent && !renews)
		std::cerr << "Look at these pictures: stored on the left, new on the right, differences framed.\n"
				  << "If all of it is meant, store the new ones: build/driver --renew " << name << std::endl;
	// The story is checked only after a run without failed lines: a broken run may lack notes, and
	// with renews set its incomplete story would be stored.
	return isDone && CheckStory(name) && (!looksDifferent || renews);
}

bool Script::CheckStory(const std::string &name) const
{
	// A script without notes needs no stored story.
	if(story.IsEmpty())
		return true;
	// The story bears the script's own file name, in the folder stories beside it.
	const std::filesystem::path file = folder / "stories" / std::filesystem::path(name).filename();
	if(renews) {
		story.SaveTo(file);
		return true;
	}
	const std::string changes = story.CompareWith(file);
	if(!changes.empty())
		std::cerr << "The game tells something else than in " << file.string() << ":\n"
				  << changes << "If all of it is meant, store it: build/driver --renew " << name << std::endl;
	return changes.empty();
}

void Script::StepDate(int64_t start)
{
	// The beginning is captured once, when the source is set. After 2.5 s on the clock the date is
	// start + 2, as fractions are cut off.
	Clock::SetGmtSource([start, begin = Clock::RealTime()] { return start + int64_t(Clock::RealTime() - begin); });
}

int64_t Script::Noon()
{
	std::tm noon{};
	// The structure counts years from 1900 and months from 0, so 5 is the sixth month.
	noon.tm_year = 2026 - 1900;
	noon.tm_mon = 5;
	noon.tm_mday = 16;
	noon.tm_hour = 12;
	return Utils::GetTimeStampInSeconds(noon);
}

ivec2 Script::ReadSize(const std::string &text)
{
	ivec2 size(0);
	char excess;
	// The last field catches whatever follows the height: "640x1136" fills two fields and is
	// accepted, "640x1136p" fills three and "640" one, and both give 0.
	return std::sscanf(text.c_str(), "%dx%d%c", &size.x, &size.y, &excess) == 2 ? size : ivec2(0);
}

void Script::Do(const std::string &line)
{
	static const std::map<std::string, void (Script::*)(std::istream &)> commands{
		{"scene", &Script::Scene},
		{"wait", &Script::Wait},
		{"until", &Script::Until},
		{"slash", &Script::Slash},
		{"strike", &Script::Strike},
		{"win", &Script::Win},
		{"pass", &Script::Pass},
		{"lose", &Script::Lose},
		{"down", &Script::Down},
		{"move", &Script::Move},
		{"up", &Script::Up},
		{"press", &Script::Press},
		{"back", &Script::Back},
		{"close", &Script::Close},
		{"lose-focus", &Script::LoseFocus},
		{"resize", &Script::Resize},
		{"deliver", &Script::Deliver},
		{"shot", &Script::Shot},
		{"compare", &Script::Compare},
		{"note", &Script::Note},
		{"state", &Script::State},
	};
	// Whatever follows a # is a comment; a line with nothing before it does nothing.
	std::istringstream words(line.substr(0, line.find('#')));
	std::string name;
	if(!(words >> name))
		return;
	// Once the game has ended no frame runs any more, but a state can still be asked for.
	if(Application::IsQuitting() && name != "until")
		throw std::runtime_error("the game has ended");
	// The game's own commands are looked up first and so win over one of the same name in the
	// table. They get all remaining words, so nothing can be left over.
	if(const auto *command = Probe::FindCommand(name)) {
		std::vector<std::string> arguments;
		for(std::string argument; words >> argument;)
			arguments.push_back(argument);
		(*command)(arguments);
		// What it changes takes effect with the next frame; the lines that follow must not see the state before.
		return Frames(FRAME);
	}
	const auto found = commands.find(name);
	if(found == commands.end())
		throw std::runtime_error("there is no such command");
	(this->*found->second)(words);
	// The command has already run by now; this catches words it did not read.
	if(!(words >> std::ws).eof())
		throw std::runtime_error("there is more than the command needs");
}

void Script::Scene(std::istream &rest)
{
	World::LoadScene(Read<std::string>(rest, "the scene's name"));
	Frames(FRAME);
}

void Script::Wait(std::istream &rest)
{
	Frames(Read<double>(rest, "the time in seconds"));
}

void Script::Until(std::istream &rest)
{
	const std::string name = Read<std::string>(rest, "the state");
	// The blank in front lets a number that is the only word be taken as well: "until playing 5"
	// gives " 5", thus 5 s and an empty argument.
	std::string argument = " " + ReadRest(rest);
	const double patience = TakeLastNumber(argument).value_or(LONG_PATIENCE);
	argument.erase(0, argument.find_first_not_of(' '));
	const auto *isTrue = Probe::FindCondition(name);
	if(!isTrue)
		throw std::runtime_error("the game has no such state");
	// A state that already holds costs no frame. The time waited grows even when Frames does
	// nothing after the game has ended, so the loop ends in any case.
	for(double waited = 0.; !(*isTrue)(argument); waited += FRAME) {
		if(waited >= patience)
			throw std::runtime_error("not reached in time: " + Probe::State().dump());
		Frames(FRAME);
	}
}

void Script::Slash(std::istream &rest)
{
	const vec2 from = ReadPoint(rest);
	const vec2 to = ReadPoint(rest);
	// The usual .2 s are 12 moves of the finger.
	DrawSlash(from, to, ReadSeconds(rest, .2));
}

void Script::Strike(std::istream &rest)
{
	const std::string name = ReadRest(rest);
	// The place is taken once, before the finger comes down; a moving thing goes on during the
	// slash.
	const std::optional<vec2> place = LevelView::Find(name);
	if(!place)
		throw std::runtime_error("there is no " + name + " on the board");
	SlashThrough(*place);
}

void Script::Win(std::istream &rest)
{
	PlayUntil([] { return (*Probe::FindCondition("level-complete"))({}); }, ReadSeconds(rest, WIN_PATIENCE));
}

void Script::Pass(std::istream &rest)
{
	const auto stage = [] { return Probe::State()["level"]["stage"]; };
	// The first stage is read once, when the lambda is made; play ends as soon as the stage is
	// another one.
	PlayUntil([&, first = stage()] { return stage() != first; }, ReadSeconds(rest, WIN_PATIENCE));
}

void Script::PlayUntil(const std::function<bool()> &isOver, double patience)
{
	const auto isTrue = [](const char *state) { return (*Probe::FindCondition(state))({}); };
	// Time is read from the clock and not counted by turns, as a turn takes more or fewer frames
	// depending on what is done in it.
	for(double start = Clock::RealTime(); !isOver();) {
		if(isTrue("level-failed"))
			throw std::runtime_error("lost: " + Probe::State()["level"].dump());
		if(Clock::RealTime() - start > patience)
			throw std::runtime_error("not won in time: " + Probe::State()["level"].dump());
		// One snapshot serves the whole turn, so that popups, tutorial and board belong to the
		// same moment.
		const nlohmann::json state = Probe::State();
		const bool isPlaying = isTrue("playing");
		// Whoever is hit shortly before the end is offered help. The first time it is free.
		if(isPlaying && state["popups"] == nlohmann::json::array({"Save Me"})) {
			std::istringstream button("Purchase");
			Press(button);
			Frames(1.);
			continue;
		}
		// Any other popup would need a decision that only the script can make, so it ends the
		// command.
		if(isPlaying && !state["popups"].empty())
			throw std::runtime_error("not won without " + state["popups"].dump() + ": " + state["level"].dump());
		const nlohmann::json &tutorial = state["tutorial"];
		const std::string lesson = isPlaying && tutorial.is_object() ? tutorial["button"].get<std::string>() : "";
		const auto slash = isPlaying ? SensiblePlayer::PickSlash(state["board"]) : std::nullopt;
		// A button that the tutorial asks for goes before a slash, even when a good one was found.
		if(!lesson.empty()) {
			Frames(.5); // to look at it
			std::istringstream button(lesson);
			Press(button);
		} else if(slash)
			DrawSlash(slash->from, slash->to, .1);
		// These 9 frames run even if nothing could be done, so that the game gets on and the time
		// runs out at last.
		Frames(.15);
	}
	// How exactly he slashed doesn't belong to the story.
	if(!story.IsEmpty())
		Audio::TakePlayed();
}

void Script::Lose(std::istream &rest)
{
	const double patience = ReadSeconds(rest, WIN_PATIENCE);
	const auto isTrue = [](const char *state) { return (*Probe::FindCondition(state))({}); };
	// An open popup ends it too, such as the offer of help that comes before the level is lost.
	for(double start = Clock::RealTime(); !isTrue("level-failed") && Probe::State()["popups"].empty();) {
		if(Clock::RealTime() - start > patience)
			throw std::runtime_error("not lost in time: " + Probe::State()["level"].dump());
		// While the level is not being played the board stays null, and the turn only lets time
		// pass.
		const nlohmann::json board = isTrue("playing") ? Probe::State()["board"] : nlohmann::json();
		// Stars are hit on purpose here, the first one each turn. Its first two numbers are its
		// place.
		if(board.is_object() && !board["stars"].empty()) {
			SlashThrough({board["stars"][0][0], board["stars"][0][1]});
		} else if(board.is_object()) {
			// Friendly stars do no harm and are gone; the next board may have others.
			if(const auto slash = SensiblePlayer::PickSlash(board))
				DrawSlash(slash->from, slash->to, .1);
		}
		Frames(.15);
	}
}

void Script::Down(std::istream &rest)
{
	finger = FromOverlay(ReadPoint(rest));
	Input::FingerDown(finger);
	Frames(FRAME);
}

void Script::Move(std::istream &rest)
{
	const vec2 to = FromOverlay(ReadPoint(rest));
	// Without a time the finger jumps there in a single frame.
	MoveFinger(to, ReadSeconds(rest, 0.));
}

void Script::Up(std::istream &)
{
	Input::FingerUp(finger);
	Frames(FRAME);
}

void Script::Press(std::istream &rest)
{
	const std::string name = ReadRest(rest);
	std::optional<vec2> pixel;
	// The button is searched for anew in each frame, as it may still be moving or covered. The
	// pixel used is that of the frame in which it could be pressed.
	for(double waited = 0.; !(pixel = FindButton(name)); waited += FRAME) {
		if(waited >= PATIENCE)
			throw std::runtime_error("no button \"" + name + "\" can be pressed");
		Frames(FRAME);
	}
	finger = *pixel;
	Input::FingerDown(finger);
	Frames(.1);
	Input::FingerUp(finger);
	Frames(2 * FRAME);
}

void Script::Back(std::istream &rest)
{
	const double seconds = ReadSeconds(rest, FRAME);
	Input::HoldBack(true);
	Frames(seconds);
	Input::HoldBack(false);
	Frames(FRAME);
}

void Script::Close(std::istream &)
{
	// From here on Frames runs nothing, and Do accepts only "until".
	Application::Quit();
}

void Script::LoseFocus(std::istream &)
{
	// Nothing runs in between.
	Application::SetPaused(true);
	Application::SetPaused(false);
	Frames(FRAME);
}

void Script::Resize(std::istream &rest)
{
	const ivec2 size = ReadSize(Read<std::string>(rest, "the size"));
	// This also catches text that is no size, for which ReadSize gives 0.
	if(size.x < 1 || size.y < 1)
		throw std::runtime_error("the size is wrong");
	Graphics::SetScreenSize(size);
	Frames(FRAME);
}

void Script::Deliver(std::istream &rest)
{
	Delivery::Send(folder / ReadRest(rest));
	Frames(FRAME);
}

void Script::Shot(std::istream &rest)
{
	Photograph(ReadRest(rest));
}

void Script::Compare(std::istream &rest)
{
	const std::filesystem::path name = ReadRest(rest);
	const std::filesystem::path shot = Photograph(name);
	const StoredPicture picture(folder / name, shot);
	if(const size_t cells = picture.CountChanges()) {
		// The sheet lies beside the shot: map.png gets map-old-new.png.
		const std::filesystem::path sheet = shot.parent_path() / (shot.stem().string() + "-old-new.png");
		picture.SaveBothTo(sheet);
		std::cerr << sheet.string() << ": " << cells << " cells look different" << std::endl;
		// Only remembered, not thrown, so that one run shows all pictures that differ; Play turns
		// it into a failure at the end.
		looksDifferent = true;
	}
	// Also where nobody sees the difference, or many small ones would add up.
	if(renews)
		picture.Renew();
	// So that a change of this scene alone does not change the chance of those that follow.
	Random::Seed(1);
}

void Script::Note(std::istream &rest)
{
	story.Add(ReadRest(rest), lineNumber);
	// Like "compare".
	Random::Seed(1);
}

void Script::State(std::istream &)
{
	std::cout << Probe::State().dump() << std::endl;
}

std::filesystem::path Script::Photograph(const std::string &name) const
{
	// The folder shots lies beside the resource folder. The name may hold folders of its own,
	// which are created below.
	const std::filesystem::path file = Files::ResourceFolder().parent_path() / "shots" / name;
	std::filesystem::create_directories(file.parent_path());
	Application::Draw();
	if(!Graphics::SavePicture(file))
		throw std::runtime_error("the picture cannot be written");
	return file;
}

void Script::DrawSlash(vec2 from, vec2 to, double seconds)
{
	finger = FromBoard(from);
	Input::FingerDown(finger);
	Frames(FRAME);
	// The end is converted only now, after the frame of the touch, by the camera as it then
	// stands.
	MoveFinger(FromBoard(to), seconds);
	Input::FingerUp(finger);
	Frames(FRAME);
}

void Script::SlashThrough(vec2 place)
{
	// Five board units to either side: a place at (1, 2) is crossed from (-4, 2) to (6, 2).
	DrawSlash(place - vec2(5.f, 0.f), place + vec2(5.f, 0.f), .1);
}

void Script::Frames(double seconds)
{
	// Rounded to whole frames, but at least one: .1 s are 6 frames and 0 s is 1. It stops early
	// when the game quits.
	for(int left = std::max(1, int(std::lround(seconds / FRAME))); left > 0 && !Application::IsQuitting(); --left) {
		// Frames are much shorter here than a disk takes, and every run is to be the same.
		FileWriter::Finish();
		Application::Frame(FRAME, false);
		onFrame();
	}
}

void Script::MoveFinger(vec2 to, double seconds)
{
	const vec2 from = finger;
	const int steps = std::max(1, int(std::lround(seconds / FRAME)));
	for(int step = 1; step <= steps; ++step) {
		// Each point is reckoned from the fixed start, so errors do not add up, and the last share
		// is 1, which puts the finger on its goal.
		finger = glm::mix(from, to, float(step) / float(steps));
		Input::FingerMove(finger);
		Frames(FRAME);
	}
}
