/*
 * Makes level sources after a plan: ComposeSection goes through the numbers of a section, copies
 * the levels that stay and has ComposeLevel draft the others. A draft is built stage by stage in
 * XML, read back to check each placed object, and tuned by trial games until it is won about as
 * often as planned. Balance and Decorate repeat only their own step on finished files. The random
 * generator is shared and seeded for each level, so a draw added or moved changes what follows it,
 * even with the same seed.
 */
#include "level/authoring/LevelComposer.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "core/Math.h"
#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "engine/base/WeightedDraw.h"
#include "level/LevelXml.h"
#include "level/authoring/SourceWords.h"
#include "level/authoring/StageCheck.h"
#include "level/authoring/TrialPlayer.h"

using namespace SourceWords;

namespace {

constexpr int BOSS_EVERY = 10;
// The last part of a daily challenge has a boss now and then.
constexpr int DAILY_PARTS = 3;
// Counted in days, not in parts.
constexpr int DAILY_BOSS_EVERY = 4;
constexpr BossType BOSSES[] = {BossType::Time, BossType::Smoke, BossType::Iron, BossType::General};
// So many stages go by until a board comes again.
constexpr size_t MEMORY = 14;
// How many drafts a level gets, and how near to the plan one is good enough.
constexpr int MOST_DRAFTS = 14;
// A share of games won: planned .70 accepts a draft that is won in more than .64 and less than
// .76.
constexpr float TOLERANCE = .06f;
constexpr int GAMES = 100;
// Smaller boards are cut away too soon, those of bosses above all; square units.
constexpr float LEAST_AREA = 8.f;
constexpr float LEAST_BOSS_AREA = 12.f;
// Between these shares of the board a stage can ask for.
constexpr float LEAST_REMAIN = .16f;
constexpr float MOST_REMAIN = .4f;
// Tries to find a place for an object.
constexpr int PLACES = 40;
// What decals and litter need around their middle, and how large decals may be.
constexpr float DECAL_RADIUS = 1.3f;
constexpr float LEAST_DECAL_SIZE = .5f;
constexpr float MOST_DECAL_SIZE = 1.3f;
constexpr float LITTER_RADIUS = .35f;

constexpr const char *HEAD = R"(
	Made by "levels compose" after the plan in Campaign.xml; see Levels.xml for the words. To have a level made anew, change
	its seed and run "levels compose NUMBER". To take it into your own hands, remove the seed.
)";

// Empty entries are dropped, so a missing attribute gives an empty list.
std::vector<std::string> Words(pugi::xml_attribute attribute)
{
	std::vector<std::string> words;
	for(std::string_view word : Utils::Split(attribute.value(), ','))
		if(!word.empty())
			words.emplace_back(word);
	return words;
}

// The list must not be empty. The result refers into the list and lives no longer than it does.
template<class List>
const auto &Pick(const List &list)
{
	return list[Random::Range(0, int(std::size(list)))];
}

bool Chance(float share)
{
	return Random::Value() < share;
}

// As sources show it: not more exact than a designer would be.
std::string Text(float number, float steps = 100.f)
{
	// Adding 0 turns a negative zero into a plain one, so that no "-0" gets into the file. With
	// 100 steps 1.237 becomes 1.24, with 10 steps 1.2.
	return LevelXml::Text(std::round(number * steps) / steps + 0.f);
}

std::string Text(vec2 point, float steps = 100.f)
{
	return Text(point.x, steps) + "," + Text(point.y, steps);
}

// An attribute that exists is changed where it stands and a new one goes to the end, so the order
// of the first calls is the order in the file.
void Set(pugi::xml_node element, const char *name, const std::string &value)
{
	pugi::xml_attribute attribute = element.attribute(name);
	(attribute ? attribute : element.append_attribute(name)).set_value(value.c_str());
}

// One of the elements that the level may have already, by their weights.
pugi::xml_node PickByWeight(pugi::xml_node list, const char *kind, int level)
{
	const auto elements = list.children(kind);
	const auto drawn = Random::Draw(elements, [level](pugi::xml_node element) {
		// Without "since" an element counts as known from the start. Weight 0 keeps later ones out
		// of the draw.
		return element.attribute("since").as_int() <= level ? element.attribute("weight").as_float() : 0.f;
	});
	return drawn != elements.end() ? *drawn : pugi::xml_node();
}

bool Save(const pugi::xml_document &file, const std::filesystem::path &path)
{
	// The whole text is made before the file is touched.
	std::ostringstream text;
	file.save(text, "\t", pugi::format_default, pugi::encoding_utf8);
	std::filesystem::create_directories(path.parent_path());
	return AtomicFile::Replace(path, text.str());
}

// How far it is from a place on the board to the nearest edge.
float RoomAt(vec2 place, const std::vector<ShapePoint> &outline)
{
	// The distance is the same inside and outside the outline, so callers must test for inside
	// themselves. The modulo below closes the outline from the last corner to the first.
	float room = INFINITY;
	for(size_t i = 0; i < outline.size(); ++i) {
		const vec2 from = outline[i].ToVector2(), to = outline[(i + 1) % outline.size()].ToVector2();
		room = std::min(room, glm::distance(place, Math::ClosestPointToPointOnLine(place, from, to)));
	}
	return room;
}

bool HasShape(pugi::xml_node stage, const std::string &shape)
{
	return stage.attribute("shape").value() == shape;
}

}

// What the plan leaves out becomes 0, an empty text or an empty list. An empty border or litter
// means that stages get none.
LevelComposer::Section::Section(pugi::xml_node element)
	: from(element.attribute("from").as_int()), to(element.attribute("to").as_int()),
	  file(element.attribute("file").value()), set(element.attribute("set").value()),
	  border(element.attribute("border").value()), litter(element.attribute("litter").value()),
	  decals(Words(element.attribute("decals"))), stars(Words(element.attribute("stars"))),
	  groups(Words(element.attribute("groups"))), shapes(Words(element.attribute("shapes")))
{
}

LevelComposer::LevelComposer(const std::filesystem::path &folder) : folder(folder), source(folder)
{
	if(const auto result = plan.load_file((folder / "Campaign.xml").c_str()); !result)
		throw FormatError(std::string("Campaign.xml: ") + result.description());
	daily = Section(plan.document_element().child("daily"));
	// Kept in the order of the plan, which has to be ascending: PlannedWins takes the first
	// section that reaches a level, and the end of the last one counts as the length of the
	// campaign.
	for(pugi::xml_node element : plan.document_element().children("section"))
		sections.emplace_back(element);
}

// The wave starts at level 1 and repeats: with ten entries, level 12 takes the second. It needs at
// least one entry.
float LevelComposer::Tension(int level) const
{
	const std::vector<std::string> wave = Words(plan.document_element().attribute("wave"));
	return Utils::ParseFloat(wave[(level - 1) % wave.size()]);
}

float LevelComposer::PlannedWins(int level) const
{
	const auto section = std::ranges::find_if(sections, [level](const Section &one) { return one.to >= level; });
	// A level between or beyond the sections has no plan and counts as won in each game.
	if(section == sections.end() || level < section->from)
		return 1.f;
	const float inCampaign = float(level) / float(sections.back().to);
	const float inSection = float(level - section->from) / float(section->to - section->from);
	// The weights add up to 1, so hardness stays between 0 and 1 when its parts do. Halfway
	// through campaign and section with tension .5 it is .125 + .075 + .3 = .5; with easy .9 and
	// hard .5 that plans .7 wins.
	const float hardness = .25f * inCampaign + .15f * inSection + .6f * Tension(level);
	const pugi::xml_node campaign = plan.document_element();
	return glm::mix(campaign.attribute("easy").as_float(), campaign.attribute("hard").as_float(), hardness);
}

bool LevelComposer::Compose(int first, int last)
{
	// Sections outside the range count as done. The first one that cannot be saved ends the work,
	// and those after it stay untouched.
	return std::ranges::all_of(sections, [&](const Section &section) {
		return section.to < first || section.from > last || ComposeSection(section, first, last);
	});
}

bool LevelComposer::ComposeDaily(int first, int last)
{
	return ComposeSection(daily, first, last);
}

LevelComposer::Task LevelComposer::CampaignTask(int number) const
{
	Task task{number, Tension(number), PlannedWins(number), {}};
	if(number % BOSS_EVERY == 0) {
		// Level 10 gives index 1, Smoke; level 40 gives 4 % 4 = 0, Time.
		task.boss.type = BOSSES[number / BOSS_EVERY % std::size(BOSSES)];
		// The General's third level is kept for the end of the journey.
		const int levels = task.boss.type == BossType::General ? 2 : 3;
		// Integer division splits the campaign into equal stretches. Of 400 levels, number 200
		// gives 1 + 597 / 400 = 2 and number 400 gives 1 + 1197 / 400 = 3; without the - 1 the
		// last level would give 4.
		task.boss.level = 1 + levels * (number - 1) / sections.back().to;
	}
	return task;
}

LevelComposer::Task LevelComposer::DailyTask(int part, int number) const
{
	const pugi::xml_node element = plan.document_element().child("daily");
	const auto ofPart = [&](const char *name) { return Utils::ParseFloat(Words(element.attribute(name)).at(part)); };
	// The number of the last campaign level stands in for the daily's own, so whatever the
	// campaign has introduced by its end may appear.
	Task task{sections.back().to, ofPart("tension"), ofPart("wins"), {}};
	// Counted from 0, number 14 is the last part of day 4: 4 / 4 % 4 = 1, a Smoke boss.
	if(const int day = number / DAILY_PARTS; part == DAILY_PARTS - 1 && day % DAILY_BOSS_EVERY == 0) {
		task.boss.type = BOSSES[day / DAILY_BOSS_EVERY % std::size(BOSSES)];
		task.boss.level = 1;
	}
	return task;
}

// A daily challenge borrows boards and looks from the campaign sections in turn. The test compares
// addresses, so callers have to pass the member daily itself; a copy would be taken for a campaign
// section.
const LevelComposer::Section &LevelComposer::HomeOf(const Section &section, int number) const
{
	return &section == &daily ? sections[number % sections.size()] : section;
}

bool LevelComposer::ComposeSection(const Section &section, int first, int last)
{
	const std::filesystem::path path = folder / section.file;
	pugi::xml_document before, after;
	// The result is not looked at: with no file yet, nothing is found below and each level is made
	// new. Comments are parsed because those of kept levels are copied.
	before.load_file(path.c_str(), pugi::parse_default | pugi::parse_comments);
	after.append_child(pugi::node_declaration).append_attribute("version") = "1.0";
	after.first_child().append_attribute("encoding") = "UTF-8";
	after.append_child(pugi::node_comment).set_value(HEAD);
	pugi::xml_node levels = after.append_child("levels");
	const auto find = [&](int number) {
		return before.document_element().find_child_by_attribute("number", std::to_string(number).c_str());
	};
	// A level without a seed is handmade and stays even inside the range. One that does not exist
	// is composed even outside it, so the file has no gaps.
	const auto stays = [&](pugi::xml_node level, int number) {
		return level && (!level.attribute("seed") || number < first || number > last);
	};
	// Each section starts with an empty memory, so its boards do not depend on which sections were
	// composed before it.
	lastShapes.clear();
	for(int number = section.from; number <= section.to; ++number) {
		const pugi::xml_node old = find(number);
		const pugi::xml_attribute seed = old.attribute("seed");
		pugi::xml_node level;
		if(stays(old, number)) {
			// Only a comment directly above a kept level goes along with it.
			if(const pugi::xml_node comment = old.previous_sibling(); comment.type() == pugi::node_comment)
				levels.append_copy(comment);
			level = levels.append_copy(old);
		} else {
			level = levels.append_child("level");
			Set(level, "number", std::to_string(number));
			// Empty for now, to hold its place after the number; ComposeLevel fills it in once the
			// stages are known.
			Set(level, "name", "");
			const Section &home = HomeOf(section, number);
			Set(level, "set", home.set);
			const int part = (number - section.from) % DAILY_PARTS;
			const bool isDaily = &section == &daily;
			if(isDaily)
				Set(level, "part", std::to_string(part));
			Set(level, "seed", seed ? seed.value() : std::to_string(number));
			nextShapes.clear();
			// Only neighbours that stay matter here. Those still to be composed will find this
			// level's boards in lastShapes.
			for(int next = number + 1; next <= number + 3; ++next)
				if(const pugi::xml_node neighbour = find(next); stays(neighbour, next))
					for(pugi::xml_node stage : neighbour.children("stage"))
						nextShapes.push_back(stage.attribute("shape").value());
			// Seed right before composing, so that the draws do not depend on how many levels were
			// made before.
			Random::Seed(level.attribute("seed").as_ullong());
			ComposeLevel(level, home, isDaily ? DailyTask(part, number) : CampaignTask(number));
		}
		for(pugi::xml_node stage : level.children("stage"))
			lastShapes.push_back(stage.attribute("shape").value());
		while(lastShapes.size() > MEMORY)
			lastShapes.pop_front();
	}
	return Save(after, path);
}

template<class Change>
bool LevelComposer::ForEachComposed(const Section &section, Change change)
{
	const std::filesystem::path path = folder / section.file;
	pugi::xml_document file;
	// Declaration and comments are parsed as well, or saving would lose them. Unlike in
	// ComposeSection, a file that cannot be read is an error, as there is nothing to work on.
	if(const auto result =
			file.load_file(path.c_str(), pugi::parse_default | pugi::parse_comments | pugi::parse_declaration);
		!result)
		throw FormatError(section.file + ": " + result.description());
	for(pugi::xml_node level : file.document_element().children("level"))
		if(level.attribute("seed"))
			change(level, level.attribute("number").as_int());
	return Save(file, path);
}

bool LevelComposer::Balance(int first, int last)
{
	return std::ranges::all_of(sections, [&](const Section &section) {
		return section.to < first || section.from > last ||
			   ForEachComposed(section, [&](pugi::xml_node level, int number) {
				   if(number < first || number > last)
					   return;
				   const float planned = PlannedWins(number);
				   const float wins = Balance(level, planned);
				   // Ninja is planned to be won less often by 20 points: .7 for Casual means .5
				   // here.
				   BalanceNinja(level, planned - .2f);
				   std::printf("%3d planned %3.0f%%, is %3.0f%%\n", number, 100.f * planned, 100.f * wins);
			   });
	});
}

bool LevelComposer::Decorate()
{
	const auto decorate = [this](const Section &section) {
		return ForEachComposed(
			section, [&](pugi::xml_node level, int number) { Decorate(level, HomeOf(section, number)); });
	};
	// Without a file in the plan there are no daily challenges to decorate.
	return std::ranges::all_of(sections, decorate) && (daily.file.empty() || decorate(daily));
}

void LevelComposer::ComposeLevel(pugi::xml_node element, const Section &section, const Task &task)
{
	const float tension = task.tension;
	const float planned = task.wins;
	const bool hasBoss = task.boss.type != BossType::None;
	// The more objects, the harder.
	float fullness = tension;
	// Farther than two shares can lie apart, so the first draft without problems is taken in
	// either case.
	float bestDistance = 2.f;
	pugi::xml_document best;
	for(int draft = 0; draft < MOST_DRAFTS && bestDistance > TOLERANCE; ++draft) {
		// Drafts are built in a document of their own, so a rejected one leaves nothing behind in
		// the real level.
		pugi::xml_document sheet;
		pugi::xml_node level = sheet.append_child("level");
		Set(level, "set", section.set);
		// With tension .5, a second stage comes with a chance of .7 and a further one with .2. A
		// boss level has one or two stages before that of the boss.
		const int stages = hasBoss ? 1 + Chance(.5f) : 1 + Chance(tension + .2f) + Chance(tension * .4f);
		for(int i = 0; i < stages; ++i)
			ComposeStage(level.append_child("stage"), section, task, fullness);
		if(hasBoss)
			ComposeBossStage(level.append_child("stage"), section, task);
		if(!StageCheck::FindProblems(Read(level)).empty())
			continue;
		// This also leaves the balanced "remain" in the stages of the draft, from where it is
		// copied along with them.
		const float wins = Balance(level, planned);
		// Won too often means too easy, so the next draft gets more objects. With .8 wins for a
		// planned .7, fullness goes from .5 to .7.
		fullness = std::clamp(fullness + (wins > planned ? .2f : -.2f), 0.f, 1.6f);
		if(std::abs(wins - planned) < bestDistance) {
			bestDistance = std::abs(wins - planned);
			// A deep copy, since the sheet ends with this round.
			best.reset(sheet);
		}
	}
	for(pugi::xml_node stage : best.document_element().children())
		element.append_copy(stage);
	// The order counts: BalanceNinja starts from the "remain" that came with the stages, NameOf
	// looks at the last stage, and Decorate seeds the generator anew, which would change the draws
	// of anything after it.
	BalanceNinja(element, planned - .2f);
	Set(element, "name", NameOf(element));
	Decorate(element, section);
	std::printf("%3s %-30s planned %3.0f%%, off by %2.0f%%\n", element.attribute("number").value(),
		element.attribute("name").value(), 100.f * planned, 100.f * bestDistance);
}

void LevelComposer::ComposeStage(pugi::xml_node stage, const Section &section, const Task &task, float fullness)
{
	constexpr const char *DIFFICULTIES[] = {"Steady", "Lively", "Tense", "Fierce"};
	ChooseBoard(stage, section, false);
	// Tension .6 gives index 2, "Tense"; the min catches a tension of 1, which would give 4.
	Set(stage, "difficulty", DIFFICULTIES[std::min(3, int(task.tension * 4.f))]);
	if(!section.border.empty())
		Set(stage, "border", section.border);
	// The iron comes before groups and stars, so that these are placed with regard to it.
	if(Chance(.3f))
		AddRim(stage, task.number);
	// Above a fullness of .4 the first group is certain to be tried; a second one then has a
	// chance of .14 or more.
	const int groups = Chance(.6f + fullness) + Chance(fullness * .35f);
	for(int i = 0; i < groups; ++i)
		AddGroup(stage, section, task.number);
	// Fullness 1 asks for three or four stars. AddStars also counts a failed try as one, so the
	// loop ends even on a board with no room left.
	for(int stars = 1 + int(fullness * 2.2f + Random::Value()); stars > 0;)
		stars -= AddStars(stage, section, task.number, stars);
}

void LevelComposer::ComposeBossStage(pugi::xml_node stage, const Section &section, const Task &task)
{
	ChooseBoard(stage, section, true);
	Set(stage, "difficulty", "Tense");
	pugi::xml_node boss = stage.append_child("boss");
	// The leading :: is needed, because the member NameOf hides the function for enums.
	Set(boss, "kind", std::string(::NameOf(task.boss.type)));
	Set(boss, "level", std::to_string(task.boss.level));
	if(task.number > 100 && Chance(.5f))
		AddGroup(stage, section, task.number);
	// Called once only: of two stars asked for, the second comes just as the twin of the first on
	// a mirrored board.
	AddStars(stage, section, task.number, 1 + Chance(.6f));
}

// Clears the stage, so it must run before anything else is put into it. It goes on until a board
// fits.
void LevelComposer::ChooseBoard(pugi::xml_node stage, const Section &section, bool isBoss)
{
	const auto isKnown = [&](const std::string &shape) {
		// Known are the boards of the latest stages, of kept levels just ahead, and of the other
		// stages in this level. The sections together must offer more shapes than that, or the
		// search below does not end.
		return std::ranges::find(lastShapes, shape) != lastShapes.end() ||
			   std::ranges::find(nextShapes, shape) != nextShapes.end() ||
			   std::ranges::any_of(stage.parent().children(),
				   [&](pugi::xml_node other) { return other != stage && HasShape(other, shape); });
	};
	// Now and then a board comes from elsewhere.
	do {
		std::string shape;
		do
			shape = Pick(Chance(.65f) ? section.shapes : Pick(sections).shapes);
		while(isKnown(shape));
		// A board that did not fit has left its stretch, place and knobs behind.
		stage.remove_attributes();
		stage.remove_children();
		Set(stage, "shape", shape);
		// Holds only while the board is fitted; both callers then set their own.
		Set(stage, "difficulty", "Steady");
		VaryBoard(stage);
	} while(!FitBoard(stage, isBoss));
}

void LevelComposer::VaryBoard(pugi::xml_node stage)
{
	// Repeated entries raise the odds: the width stays as it is in half of the cases, the height
	// in two of five.
	constexpr float WIDTHS[] = {1.f, 1.f, .92f, .86f};
	constexpr float HEIGHTS[] = {1.f, 1.f, .93f, .86f, 1.08f};
	const bool isMirrored = IsMirrored(stage);
	if(Chance(.25f)) {
		// Round knobs on the rim, or bites out of it.
		const char *const change = Chance(.5f) ? "join" : "bite";
		const std::string size = Text(Random::Range(.18f, .28f));
		vec2 place = Pick(source.ReadStage(stage).shape.points).point;
		// Close to the middle, two knobs would run into each other, so one goes exactly on the
		// axis.
		if(isMirrored && std::abs(place.x) < 1.f)
			place.x = 0.f;
		for(float side : {1.f, -1.f}) {
			pugi::xml_node round = stage.append_child(change);
			Set(round, "shape", "Melon");
			Set(round, "size", size);
			Set(round, "at", Text(vec2(place.x * side, place.y)));
			// The second round is for the other side of a mirrored board only.
			if(!isMirrored || place.x == 0.f)
				break;
		}
	}
	if(const vec2 stretch(Pick(WIDTHS), Pick(HEIGHTS)); stretch != vec2(1.f))
		Set(stage, "stretch", Text(stretch));
	// Flipping a mirrored shape would show no difference.
	if(!isMirrored && Chance(.5f))
		Set(stage, "flip", "yes");
}

bool LevelComposer::FitBoard(pugi::xml_node stage, bool isBoss)
{
	// Reads the stage anew each time, because its attributes change between the calls.
	const auto measure = [&] {
		const std::vector<ShapePoint> outline = source.ReadStage(stage).shape.Outline();
		return Math::GetBound(outline);
	};
	try {
		// The margin takes up the rounding of the written numbers. Under a boss, the board has to
		// end below his feet.
		const vec2 low = StageCheck::BOARD_MIN + .05f;
		const vec2 high(
			StageCheck::BOARD_MAX.x - .05f, isBoss ? StageCheck::BOSS_FEET - .1f : StageCheck::BOARD_MAX.y - .05f);
		Rect bound = measure();
		// Boards are only made smaller, never larger. One whose height would shrink below .6 is
		// given up.
		const vec2 scale = glm::min(vec2(1.f), (high - low) / vec2(bound.width, bound.height));
		if(scale.y < .6f)
			return false;
		if(scale != vec2(1.f)) {
			// Boards keep their proportions, more or less.
			const vec2 kept(std::min(scale.x, scale.y * 1.3f), scale.y);
			// The factor goes on top of what VaryBoard chose. Taking off .005 makes the rounding
			// go down: .928 is written as .92, where .93 would be too large again.
			Set(stage, "stretch", Text(Point(stage.attribute("stretch"), vec2(1.f)) * kept - .005f));
			bound = measure();
		}
		const vec2 middle = vec2(bound.x, bound.y) + vec2(bound.width, bound.height) / 2.f;
		vec2 move = (isBoss ? (low + high) / 2.f : vec2(0.f, -.05f)) - middle;
		// The upper edge goes right under the boss, instead of the board being centred in height.
		if(isBoss)
			move.y = high.y - bound.y - bound.height;
		if(glm::length(move) > .1f)
			Set(stage, "at", Text(move));
		const std::vector<ShapePoint> outline = source.ReadStage(stage).shape.Outline();
		return IsSound(stage) && Math::ShapeArea(outline) > (isBoss ? LEAST_BOSS_AREA : LEAST_AREA);
	} catch(const FormatError &) {
		return false;
	}
}

void LevelComposer::AddRim(pugi::xml_node stage, int number)
{
	const std::vector<LevelShapePointData> corners = source.ReadStage(stage).shape.points;
	const pugi::xml_node kind = PickByWeight(plan.document_element(), "rim", number);
	const auto add = [&](vec2 from, vec2 to) {
		pugi::xml_node iron = stage.append_child("iron");
		Set(iron, "from", Text(from));
		Set(iron, "to", Text(to));
		for(const char *action : {"burns", "vanishes"})
			if(kind.attribute(action))
				Set(iron, action, kind.attribute(action).value());
	};
	const bool isMirrored = IsMirrored(stage);
	const bool isAcross = Chance(.4f);
	for(int i = 0; i < PLACES; ++i) {
		const size_t begin = Random::Range(0, int(corners.size()));
		// Up to a third of the edges: with 12 corners, one to four. The end may pass the last
		// corner, so corners are taken modulo their number.
		const size_t end = begin + Random::Range(1, int(corners.size()) / 3 + 1);
		const vec2 from = corners[begin].point, to = corners[end % corners.size()].point;
		float length = 0.f;
		for(size_t k = begin; k < end; ++k)
			length += glm::distance(corners[k % corners.size()].point, corners[(k + 1) % corners.size()].point);
		// On alike halves the iron is alike as well: along the middle of the rim, or on both sides.
		const bool isBalanced = !isMirrored || (isAcross ? glm::distance(from, to * vec2(-1.f, 1.f)) < .05f
														 : from.x * to.x > 0.f && length < 2.5f);
		if(length < 1.2f || length > 5.f || !isBalanced)
			continue;
		add(from, to);
		// Mirroring reverses the direction along the rim, so the ends are swapped as well: (1,0)
		// to (2,1) gets the twin (-2,1) to (-1,0).
		if(isMirrored && !isAcross)
			add(to * vec2(-1.f, 1.f), from * vec2(-1.f, 1.f));
		if(IsSound(stage))
			return;
		// Takes away the twin too. When no try succeeds, the stage stays without a rim.
		while(stage.remove_child("iron"))
			continue;
	}
}

void LevelComposer::AddGroup(pugi::xml_node stage, const Section &section, int number)
{
	// What the section is known for, or anything that has come up so far.
	std::vector<std::string> choices;
	const bool isSignature = Chance(.6f);
	for(const auto &[name, group] : source.Groups()) {
		const int since = group.attribute("since").as_int();
		const bool isKnown = std::ranges::find(section.groups, name) != section.groups.end();
		// A group without "since" is not drawn here. With a chance of .6 only the section's own
		// groups are choices, otherwise only the others.
		if(since > 0 && since <= number && isKnown == isSignature)
			choices.push_back(name);
	}
	if(choices.empty())
		return;
	const std::string &name = Pick(choices);
	// The same group comes at most once in a stage.
	if(stage.find_child_by_attribute("group", "name", name.c_str()))
		return;
	pugi::xml_node group = stage.append_child("group");
	Set(group, "name", name);
	const bool isFixed = IsYes(source.Groups().at(name).attribute("fixed"));
	// A fixed group brings its own place, so it is only checked there; the others are moved about
	// until they fit.
	if(isFixed ? !IsSound(stage) : !Settle(stage, group))
		stage.remove_child(group);
}

// Returns how many of the wanted stars are used up, which is 1 even when none could be placed.
int LevelComposer::AddStars(pugi::xml_node stage, const Section &section, int number, int most)
{
	std::string kind = PickByWeight(plan.document_element(), "star", number).attribute("kind").value();
	// The section's favourite is drawn in any case but used in a quarter of them, and only if the
	// level may have that kind already.
	if(const std::string &known = Pick(section.stars); Chance(.25f)) {
		const pugi::xml_node star = plan.document_element().find_child_by_attribute("star", "kind", known.c_str());
		if(star.attribute("since").as_int() <= number)
			kind = known;
	}
	pugi::xml_node star = stage.append_child("star");
	Set(star, "kind", kind);
	if(!Settle(stage, star)) {
		stage.remove_child(star);
		return 1;
	}
	// On alike halves, stars come in pairs.
	const vec2 place = Point(star.attribute("at"), vec2(0.f));
	if(most < 2 || place.x == 0.f || !IsMirrored(stage))
		return 1;
	// The twin gets no search of its own: where its mirrored place does not fit, the first star
	// stays alone.
	pugi::xml_node twin = stage.append_child("star");
	Set(twin, "kind", kind);
	Set(twin, "at", Text(place * vec2(-1.f, 1.f)));
	if(IsSound(stage))
		return 2;
	stage.remove_child(twin);
	return 1;
}

bool LevelComposer::Settle(pugi::xml_node stage, pugi::xml_node object)
{
	constexpr float ANGLES[] = {0.f, 0.f, 90.f, 45.f, -45.f};
	const bool isGroup = object.name() == std::string_view("group");
	const bool isMirrored = IsMirrored(stage);
	const std::vector<ShapePoint> outline = source.ReadStage(stage).shape.Outline();
	const Rect bound = Math::GetBound(outline);
	for(int i = 0; i < PLACES; ++i) {
		vec2 place(Random::Range(bound.x, bound.x + bound.width), Random::Range(bound.y, bound.y + bound.height));
		// Groups nearly always go on the axis of a mirrored board, because they get no twin; stars
		// often stay beside it and can form a pair.
		if(isMirrored && Chance(isGroup ? .9f : .4f))
			place.x = 0.f;
		if(!Math::PointInPolygon(place, outline))
			continue;
		// Rounded before the check, so that IsSound judges exactly the place that is written.
		Set(object, "at", Text(place, 10.f));
		object.remove_attribute("turn");
		// On mirrored boards only the first three angles are drawn, 0 twice and 90, as slanted
		// groups would break the symmetry.
		if(const float angle = ANGLES[Random::Range(0, isMirrored ? 3 : 5)]; isGroup && angle != 0.f)
			Set(object, "turn", Text(angle));
		if(IsSound(stage))
			return true;
	}
	// The object still has the last place tried; the caller must remove it.
	return false;
}

std::vector<LevelData> LevelComposer::Read(pugi::xml_node level)
{
	std::vector<LevelData> levels = {source.ReadLevel(level)};
	source.References().Resolve(levels);
	return levels;
}

// Not only a measurement: the share stays written in the stages, so the last call decides what the
// file holds. Boss stages ask for no share and are left out.
float LevelComposer::Play(pugi::xml_node level, LevelMode mode, float remain)
{
	for(pugi::xml_node stage : level.children())
		if(!stage.child("boss"))
			Set(stage, mode == LevelMode::Casual ? "remain" : "ninja", Text(remain));
	return TrialPlayer::Play(Read(level)[0].stages, mode, GAMES).wins;
}

float LevelComposer::Balance(pugi::xml_node level, float planned)
{
	// Halving relies on wins rising with the share that may remain. If .28 is won too rarely, the
	// search goes on from .28 to .4; if .34 is then enough, from .28 to .34, until about .015 is
	// left.
	float low = LEAST_REMAIN, high = MOST_REMAIN;
	while(high - low > .015f) {
		const float middle = (low + high) / 2.f;
		(Play(level, LevelMode::Casual, middle) < planned ? low : high) = middle;
	}
	// Played once more, because the last step may have written the lower share into the stages.
	return Play(level, LevelMode::Casual, high);
}

void LevelComposer::BalanceNinja(pugi::xml_node level, float planned)
{
	float remain = LEAST_REMAIN;
	// Ninja starts no lower than the highest share of the Casual stages; a boss stage has none and
	// counts as 0.
	for(pugi::xml_node stage : level.children())
		remain = std::max(remain, Number(stage.attribute("remain"), 0.f));
	// Play comes first in the condition, because it also writes the share: the final one has to be
	// played even when the limit of .5 ends the loop.
	while(Play(level, LevelMode::Ninja, remain) < planned && remain < .5f)
		remain += .03f;
}

std::string LevelComposer::NameOf(pugi::xml_node level)
{
	constexpr const char *CALM[] = {"Quiet", "Sunny", "Gentle", "Sleepy", "Silver", "Old", "Lonely", "Little"};
	constexpr const char *OWNERS[] = {"", "Kuro's", "Toki's", "Tetsu's", "Vorlik's"};
	// The last stage names the level, so a boss always comes before a group.
	pugi::xml_node stage = level.last_child();
	std::string word;
	// The names are indexed by the value of the boss type and must keep its order.
	if(const pugi::xml_node boss = stage.child("boss"))
		word = OWNERS[int(Kind<BossType>(boss.attribute("kind")))];
	else if(const pugi::xml_node group = stage.child("group"))
		word = source.Groups().at(group.attribute("name").value()).attribute("called").value();
	else
		word = Pick(CALM);
	std::string shape = stage.attribute("shape").value();
	// tolower is undefined for negative values, hence the unsigned char.
	std::transform(shape.begin(), shape.end(), shape.begin(), [](unsigned char c) { return char(std::tolower(c)); });
	return word + " " + shape;
}

void LevelComposer::Decorate(pugi::xml_node level, const Section &section)
{
	// The same seed gives the same decoration, whether it follows composing or is run alone on a
	// finished file.
	Random::Seed(level.attribute("seed").as_ullong());
	for(pugi::xml_node stage : level.children("stage")) {
		// Earlier decoration goes first, so that repeated runs do not pile it up.
		for(const char *kind : {"decal", "litter"})
			stage.remove_child(kind);
		const std::vector<ShapePoint> outline = source.ReadStage(stage).shape.Outline();
		const Rect bound = Math::GetBound(outline);
		std::vector<vec2> free;
		// 400 random places, of which those with enough room inside are kept; both the decal and
		// the litter choose from them.
		for(int i = 0; i < 10 * PLACES; ++i) {
			const vec2 place =
				vec2(bound.x, bound.y) + vec2(bound.width * Random::Value(), bound.height * Random::Value());
			if(Math::PointInPolygon(place, outline) && RoomAt(place, outline) > LITTER_RADIUS)
				free.push_back(place);
		}
		if(free.empty())
			continue;

		vec2 middle = *std::ranges::max_element(free, {}, [&](vec2 place) { return RoomAt(place, outline); });
		if(IsMirrored(stage) && std::abs(middle.x) < .5f)
			middle.x = 0.f;
		// Measured after the move to the axis, which may have changed the room. A room of 1.04
		// gives size .8, one of 2.6 gives 2 and is cut to 1.3 below.
		const float size = RoomAt(middle, outline) / DECAL_RADIUS;
		if(!section.decals.empty() && size > LEAST_DECAL_SIZE && Chance(.75f)) {
			pugi::xml_node decal = stage.append_child("decal");
			Set(decal, "name", Pick(section.decals));
			Set(decal, "at", Text(middle, 10.f));
			Set(decal, "size", Text(std::min(size, MOST_DECAL_SIZE), 10.f));
		}
		if(section.litter.empty() || Chance(.4f))
			continue;
		std::string places;
		// Two to four places, drawn independently, so one may come twice.
		for(int left = Random::Range(2, 5); left > 0; --left)
			places += (places.empty() ? "" : " ") + Text(Pick(free), 10.f);
		pugi::xml_node litter = stage.append_child("litter");
		Set(litter, "name", section.litter);
		Set(litter, "at", places);
	}
}

// Made for stages still being built: a bare board passes with one problem, while one with a star
// must have none.
bool LevelComposer::IsSound(pugi::xml_node stage)
{
	const LevelStageData data = source.ReadStage(stage);
	// Without a star, that alone is missing.
	return StageCheck::FindProblems(data).size() == (data.stars[0].empty() ? 1 : 0);
}

// Only the shape itself counts, not what has been joined to it, bitten out or placed on it.
bool LevelComposer::IsMirrored(pugi::xml_node stage) const
{
	return source.IsMirrored(stage.attribute("shape").value());
}
