/*
 * Builds a text of what changed from moment to moment and compares it with one saved earlier. Add
 * asks Witness, LevelView and Audio for the present state and keeps what differs from the state
 * that the previous call remembered, so the order of calls shapes the text. SaveTo and Read share
 * one format: a title after "# ", then its lines, with empty lines ignored.
 */
#include "Story.h"

#include <algorithm>
#include <fstream>
#include <set>
#include <stdexcept>
#include <utility>

#include "LevelView.h"
#include "engine/audio/Audio.h"

namespace {

void Append(std::string &names, const std::string &name)
{
	names += (names.empty() ? "" : ", ") + name;
}

// Each once, without the music. Of those that come in several versions, chance picks one; and buttons always click.
std::string TakeEffects()
{
	std::set<std::string> effects;
	// Spaces and digits at the end of a name fall away: "Slash 2" and "Slash 13" both become
	// "Slash", and the set keeps one.
	for(const Audio::Played &sound : Audio::TakePlayed())
		if(!sound.name.starts_with("Button ") && !AudioClip::Load(sound.name)->IsLong())
			effects.insert(sound.name.substr(0, sound.name.find_last_not_of(" 0123456789") + 1));
	std::string names;
	for(const std::string &name : effects)
		Append(names, name);
	return names;
}

}

void Story::Add(const std::string &title, int line)
{
	// CompareWith finds a stored moment by its title, so a second one with the same title would be
	// compared with the wrong lines.
	if(std::ranges::find(moments, title, &Moment::title) != moments.end())
		throw std::runtime_error("another moment has that title");
	std::vector<std::string> lines;
	const auto tell = [&lines](const char *what, const std::string &news) {
		if(!news.empty())
			lines.push_back(std::string(what) + ": " + news);
	};
	std::string places;
	const std::vector<Witness::Place> view = Witness::See();
	for(const Witness::Place &place : view)
		Append(places, place.name);
	if(std::exchange(onScreen, places) != places)
		tell("On the screen", places);

	std::string heard = Witness::Hear();
	if(std::exchange(music, heard) != heard)
		tell("Music", heard.empty() ? "none" : heard);
	tell("Sounds", TakeEffects());
	tell("Appeared", LevelView::TakeAppeared());

	// The purse starts empty, so the first moment tells everything owned as a gain.
	Witness::Purse now = Witness::Count();
	tell("Owns", Witness::Difference(purse, now));
	purse = std::move(now);

	tell("Reports", Witness::TakeReports(reported));

	for(const Witness::Place &place : view)
		TellPlace(place, lines);
	moments.push_back({title, line, std::move(lines)});
}

void Story::TellPlace(const Witness::Place &place, std::vector<std::string> &lines)
{
	std::map<std::string, Thing> &known = seen[place.name];
	std::string gone, back;
	// A thing that is gone keeps its look here, so that its return can be recognised. In a covered
	// place nothing counts as gone, because the buttons there are left out while the popup lies
	// over them.
	for(auto &[name, thing] : known)
		if(thing.isThere && !place.isCovered && !place.things.contains(name)) {
			thing.isThere = false;
			Append(gone, name);
		}
	for(const auto &[name, look] : place.things) {
		// An empty look means out of sight: the entry kept the thing from being marked as gone
		// above, and what is known of it stays as it was.
		if(look.empty())
			continue;
		Thing &thing = known[name];
		// A changed look is told in full, a return with the same look just by name. A button that
		// shows "Play", goes and comes back is told with its look, then under "gone", then under
		// "as before".
		if(thing.look != look)
			lines.push_back(place.name + " > " + name + ": " + look);
		else if(!thing.isThere)
			Append(back, name);
		thing = {look, true};
	}
	if(!back.empty())
		lines.push_back(place.name + " > as before: " + back);
	if(!gone.empty())
		lines.push_back(place.name + " > gone: " + gone);
}

// A file that cannot be opened gives no moments, and CompareWith then tells all of them as new.
// Lines before the first title are skipped.
std::vector<Story::Moment> Story::Read(const std::filesystem::path &path)
{
	std::vector<Moment> moments;
	std::ifstream file(path);
	for(std::string line; std::getline(file, line);)
		if(line.starts_with("# "))
			moments.push_back({line.substr(2), 0, {}});
		else if(!line.empty() && !moments.empty())
			moments.back().lines.push_back(line);
	return moments;
}

std::string Story::CompareWith(const std::filesystem::path &file) const
{
	const std::vector<Moment> stored = Read(file);
	std::string text;
	const auto tellMissing = [&text](const char *sign, const auto &lines, const auto &others) {
		for(const std::string &line : lines)
			if(std::ranges::find(others, line) == others.end())
				text += sign + line + '\n';
	};
	for(const Moment &moment : moments) {
		const auto found = std::ranges::find(stored, moment.title, &Moment::title);
		const std::vector<std::string> old = found == stored.end() ? std::vector<std::string>() : found->lines;
		// The order counts too: the same lines in another order give the title with nothing below
		// it, since tellMissing searches the whole of the other list.
		if(found != stored.end() && old == moment.lines)
			continue;
		text += "line " + std::to_string(moment.scriptLine) + ": " + moment.title + '\n';
		tellMissing("    - ", old, moment.lines);
		tellMissing("    + ", moment.lines, old);
	}
	return text;
}

void Story::SaveTo(const std::filesystem::path &path) const
{
	std::ofstream file(path);
	for(const Moment &moment : moments) {
		file << (&moment == &moments.front() ? "# " : "\n# ") << moment.title << '\n';
		for(const std::string &line : moment.lines)
			file << line << '\n';
	}
	if(!file.flush())
		throw std::runtime_error(path.string() + " cannot be written");
}
