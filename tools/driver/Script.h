#pragma once

#include <filesystem>
#include <functional>
#include <iosfwd>
#include <sstream>
#include <string>

#include "Story.h"
#include "engine/base/Vectors.h"

// A script that plays the game: one command a line, in frames of 1/60 s that nobody has to wait for. Each command
// throws std::runtime_error, with the reason, when it cannot be done.
class Script {
public:
	static constexpr int FRAME_RATE = 60;
	// Called after each frame.
	std::function<void()> onFrame = [] {};

	// Play to the end. False when a line failed; the line and the reason are on standard error.
	bool Play(std::istream &script, const std::string &name);

	// Whether a line that fails leaves the rest to be played.
	bool goesOn = false;
	// Whether what differs from a stored picture or story is right, and stored from now on.
	bool renews = false;

	// Let the date move on from there with the frames, however long the machine takes.
	static void StepDate(int64_t start = Noon());
	// Of the same day in every run: what ends at midnight must not change what a new player meets.
	static int64_t Noon();
	// Pixels written as 640x1136; 0 when it is none.
	static ivec2 ReadSize(const std::string &text);

private:
	void Do(const std::string &line);

	void Scene(std::istream &rest);
	void Wait(std::istream &rest);
	void Until(std::istream &rest);
	void Slash(std::istream &rest);
	void Strike(std::istream &rest);
	void Win(std::istream &rest);
	void Pass(std::istream &rest);
	// Slash sensibly, or throw when that takes too many seconds.
	void PlayUntil(const std::function<bool()> &isOver, double patience);
	void Lose(std::istream &rest);
	void Down(std::istream &rest);
	void Move(std::istream &rest);
	void Up(std::istream &rest);
	void Press(std::istream &rest);
	void Back(std::istream &rest);
	void Close(std::istream &rest);
	void LoseFocus(std::istream &rest);
	void Resize(std::istream &rest);
	void Deliver(std::istream &rest);
	void Shot(std::istream &rest);
	void Compare(std::istream &rest);
	void Note(std::istream &rest);
	void State(std::istream &rest);

	// What a player would see, below shots/; says which file that is.
	std::filesystem::path Photograph(const std::string &name) const;
	// Whether the noted moments are as they are stored; says what is not.
	bool CheckStory(const std::string &name) const;
	void DrawSlash(vec2 from, vec2 to, double seconds);
	// From the left to the right, right over the board.
	void SlashThrough(vec2 place);
	void Frames(double seconds);
	void MoveFinger(vec2 to, double seconds);

	vec2 finger{0.f};             // in pixels
	std::filesystem::path folder; // of the script
	int lineNumber = 0;
	bool looksDifferent = false; // some scene from its stored picture
	Story story;
};
