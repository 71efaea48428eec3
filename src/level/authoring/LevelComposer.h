#pragma once

#include <deque>

#include "level/authoring/LevelSource.h"

// Makes the levels that nobody draws by hand, as the plan in Campaign.xml asks for: it combines outlines and groups of
// objects, and sets the share that must remain so that a trial player wins each level as often as planned. What it
// writes are sources like any other. A level's seed decides how it turns out.
class LevelComposer {
public:
	explicit LevelComposer(const std::filesystem::path &folder);

	// Compose these levels anew and write their sections' files. Levels without a seed stay. False when the disk fails.
	bool Compose(int first, int last);
	// The same for the daily challenge.
	bool ComposeDaily(int first, int last);
	// Find anew how much of these levels must remain, and leave the rest as it is. For after a hazard has changed.
	bool Balance(int first, int last);
	// Lay out the decals of all levels with a seed anew, and leave the rest as it is.
	bool Decorate();
	// How often a hasty player should win the level, 0..1.
	float PlannedWins(int level) const;

private:
	struct Section {
		explicit Section(pugi::xml_node element);

		int from, to;
		std::string file, set, border, litter;
		std::vector<std::string> decals, stars, groups, shapes;
	};

	// What a level shall be like.
	struct Task {
		// It may have what players know from this level on.
		int number;
		float tension;
		float wins;
		LevelBossData boss;
	};

	float Tension(int level) const;
	Task CampaignTask(int number) const;
	Task DailyTask(int part, int number) const;
	// Change each level with a seed in a section's file.
	template<class Change>
	bool ForEachComposed(const Section &section, Change change);
	bool ComposeSection(const Section &section, int first, int last);
	// Where the level is at home. Those of the daily challenge come from everywhere.
	const Section &HomeOf(const Section &section, int number) const;
	void ComposeLevel(pugi::xml_node element, const Section &section, const Task &task);
	void ComposeStage(pugi::xml_node stage, const Section &section, const Task &task, float fullness);
	void ComposeBossStage(pugi::xml_node stage, const Section &section, const Task &task);
	void ChooseBoard(pugi::xml_node stage, const Section &section, bool isBoss);
	void VaryBoard(pugi::xml_node stage);
	// Bring the board into the middle of the room it has. False when it does not fit.
	bool FitBoard(pugi::xml_node stage, bool isBoss);
	void AddRim(pugi::xml_node stage, int number);
	void AddGroup(pugi::xml_node stage, const Section &section, int number);
	// Gives how many of the wanted stars are done with.
	int AddStars(pugi::xml_node stage, const Section &section, int number, int most);
	// Find a place where the object spoils nothing.
	bool Settle(pugi::xml_node stage, pugi::xml_node object);
	// The level as the game would have it, by itself in a list.
	std::vector<LevelData> Read(pugi::xml_node level);
	// Set the share that must remain, and tell how often a hasty player then wins.
	float Play(pugi::xml_node level, LevelMode mode, float remain);
	// Find the share with which he wins as often as planned. Gives how often that is.
	float Balance(pugi::xml_node level, float planned);
	// A ninja has few slashes, so more may remain.
	void BalanceNinja(pugi::xml_node level, float planned);
	std::string NameOf(pugi::xml_node level);
	// Paint a picture where the board has the most room for it, and scatter litter.
	void Decorate(pugi::xml_node level, const Section &section);

	// So far.
	bool IsSound(pugi::xml_node stage);
	bool IsMirrored(pugi::xml_node stage) const;

	std::filesystem::path folder;
	LevelSource source;
	pugi::xml_document plan;
	std::vector<Section> sections;
	Section daily{pugi::xml_node()};
	// The boards of the stages before, and of levels behind that stay, so that neighbours never look alike.
	std::deque<std::string> lastShapes;
	std::vector<std::string> nextShapes;
};
