#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "Witness.h"

// What the game told a player at some moments of a script: a text that is kept to notice when it says something else.
// Each moment tells only what is new since the player last saw that place.
class Story {
public:
	// Add a moment with a title of its own, and the line of the script to which it belongs.
	void Add(const std::string &title, int line);
	bool IsEmpty() const { return moments.empty(); }

	// What differs from the stored text, moment by moment; empty when nothing does.
	std::string CompareWith(const std::filesystem::path &file) const;
	// Store this one.
	void SaveTo(const std::filesystem::path &file) const;

private:
	struct Moment {
		std::string title;
		int scriptLine = 0;
		std::vector<std::string> lines;
	};
	struct Thing {
		std::string look;
		bool isThere = false;
	};
	static std::vector<Moment> Read(const std::filesystem::path &file);
	void TellPlace(const Witness::Place &place, std::vector<std::string> &lines);

	std::vector<Moment> moments;
	std::map<std::string, std::map<std::string, Thing>> seen; // by place and name
	std::string onScreen, music;
	Witness::Purse purse;
	size_t reported = 0;
};
