/*
 * Judges what a player did and turns it into achievements and running counts. Stage, level and
 * bonus events come in as calls; each compares the deed with its limits and hands what is earned
 * to ReportAchievement, which keeps the first time only. The map holds each earned achievement
 * with its confirmed flag, while newOnes collects those that TakeNew has not yet handed out. Some
 * counts are saved with the player, and others belong to the running stage and are cleared by
 * StageStarted.
 */
#include "online/AchievementData.h"

#include <algorithm>
#include <utility>

#include "data/XmlNodes.h"

namespace {

// As much of the board that it still counts as close. Shares that were computed differ in their last digits.
constexpr float CLOSE = .1f + 1e-5f;
constexpr float ASSASSIN_SECONDS = 3.f, BOSS_SECONDS = 10.f;
constexpr int BOSSES = 10, BREATHS = 10, CRAZY_SLASHES = 10000, PSYCHO_SLASHES = 25000;
// More than any achievement asks for. Whatever a file says, there is room to count on.
constexpr int MOST_COUNTED = 1'000'000'000;
// What the game services want to hear of an achievement that is reached.
constexpr int PERCENT = 100;

// One boss with the achievement for beating it often and the one for beating it quickly or, for
// Time, without being attacked.
struct BossDeeds {
	BossType boss;
	Achievement often;
	Achievement fast;
};
constexpr BossDeeds BOSS_DEEDS[] = {
	{BossType::Smoke, Achievement::NIGHT_HUNTER, Achievement::QUICK_DRAW},
	{BossType::Time, Achievement::TIMELESS, Achievement::TIME_STOPPER},
	{BossType::Iron, Achievement::BLACKSMITH, Achievement::IRON_STRIKER},
};

std::string BeatName(std::string_view boss)
{
	return "bossBeat_" + std::string(boss);
}

// Iron counts whether it is on the edge of the shape or among the obstacles.
bool HasIron(const LevelStageData &stage)
{
	return !stage.shape.ironEdgeSettings.empty() ||
		   std::ranges::any_of(stage.obstacles, [](const LevelObstacleData &obstacle) {
			   return obstacle.type == ObstacleType::Iron || obstacle.type == ObstacleType::FlatIron;
		   });
}

}

AchievementData::AchievementData(pugi::xml_node player)
{
	// The sent list is read last, so an achievement that stands in both lists ends up as
	// confirmed.
	for(const bool isSent : {false, true})
		for(pugi::xml_node node : player.child(isSent ? "sent" : "unsent").children())
			if(const auto achievement = ParseEnum<Achievement>(node.name()))
				achievements[*achievement] = isSent;
	// A missing node reads as 0 and a negative count becomes 0. The upper limit of 1000000000 lies
	// well below what an int holds, so later additions to a huge saved count have room.
	const auto countOf = [player](const std::string &name) {
		return std::clamp(player.child(name.c_str()).text().as_int(), 0, MOST_COUNTED);
	};
	// A boss with no wins gets no entry; BossBeaten creates it when it is needed.
	for(const auto &[boss, name] : EnumValues<BossType>)
		if(const int count = countOf(BeatName(name)))
			bossBeatCount[boss] = count;
	slashCount = countOf("slashCount");
	dragonBreathSmoke = countOf("dragonBreathSmoke");
}

void AchievementData::SaveIntoNode(pugi::xml_node player) const
{
	for(const bool isSent : {true, false}) {
		pugi::xml_node list = XmlNodes::Open(player, isSent ? "sent" : "unsent");
		// Known names are taken out of both lists before the current ones are added. That way an
		// achievement confirmed since the last save leaves the unsent list, and entries with
		// unknown names stay untouched.
		for(const auto &[achievement, name] : EnumValues<Achievement>)
			list.remove_child(std::string(name).c_str());
		for(const auto &[achievement, wasSent] : achievements)
			if(wasSent == isSent)
				XmlNodes::AppendValueToParent(list, std::string(NameOf(achievement)), PERCENT);
	}
	for(const auto &[boss, count] : bossBeatCount)
		XmlNodes::ChangeNodeValue(player, BeatName(NameOf(boss)), count);
	XmlNodes::ChangeNodeValue(player, "slashCount", slashCount);
	XmlNodes::ChangeNodeValue(player, "dragonBreathSmoke", dragonBreathSmoke);
}

void AchievementData::ReportAchievement(Achievement achievement)
{
	// An existing entry is left as it is, so earning something again neither clears its confirmed
	// flag nor announces it twice.
	if(achievements.emplace(achievement, false).second)
		newOnes.push_back(achievement);
}

std::vector<Achievement> AchievementData::TakeNew()
{
	// Handing over the list empties it, so the caller must deal with what it gets. Unsent still
	// knows those that were not confirmed.
	return std::exchange(newOnes, {});
}

std::vector<Achievement> AchievementData::Unsent() const
{
	std::vector<Achievement> unsent;
	for(const auto &[achievement, isSent] : achievements)
		if(!isSent)
			unsent.push_back(achievement);
	return unsent;
}

void AchievementData::StageStarted()
{
	shieldBonusUseCount = destroyedSawStarCount = destroyedGhostStarCount = 0;
}

void AchievementData::LevelStageCompleted(const StageFeat &feat)
{
	const LevelStageData &stage = feat.stage;
	if(stage.boss.type != BossType::None)
		BossBeaten(feat);

	// Each row is tested by itself, so one stage can earn several. For OVER_SLASHER, a target of
	// .5 with .39 left gives .11, which is above CLOSE; with .45 left the .05 is not enough.
	const std::pair<Achievement, bool> deeds[] = {
		{Achievement::SUPER_SLASH, feat.slashes == 1},
		{Achievement::ASSASSIN, feat.playTime < ASSASSIN_SECONDS},
		{Achievement::IRON_SLASHER, !stage.shape.ironEdgeSettings.empty() && feat.ironEdgesLeft == 0},
		{Achievement::OVER_SLASHER, stage.GetTargetPercent(feat.levelMode) - feat.remainingShape > CLOSE},
		{Achievement::TIME_BENDER, feat.activeBonus == BonusType::Buddha},
		{Achievement::LEGEND,
			feat.levelMode == LevelMode::Ninja && stage.slashCount >= 1 && feat.remainingSlashes == 3},
		{Achievement::NEED_NO_TOYS, feat.bonusesThrown >= 3 && feat.bonusesUsed == 0},
	};
	for(const auto &[achievement, isDone] : deeds)
		if(isDone)
			ReportAchievement(achievement);
}

void AchievementData::BossBeaten(const StageFeat &feat)
{
	const BossType boss = feat.stage.boss.type;
	// The map starts a new boss at 0, so the first win counts as 1.
	const int beaten = ++bossBeatCount[boss];
	const auto deeds = std::ranges::find(BOSS_DEEDS, boss, &BossDeeds::boss);
	if(feat.bonusesUsed == 0 && feat.boostersUsed == 0)
		ReportAchievement(Achievement::NEW_MASTER);
	// A boss without a row in the table can earn NEW_MASTER only, which is why that one is judged
	// before this return.
	if(deeds == std::end(BOSS_DEEDS))
		return;
	if(beaten >= BOSSES)
		ReportAchievement(deeds->often);
	// Time itself is beaten when it never gets to act.
	if(boss == BossType::Time ? feat.bossAttacks == 0 : feat.playTime < BOSS_SECONDS)
		ReportAchievement(deeds->fast);
}

// With a target of .5 and .58 left, the player missed by .08, which is within CLOSE and earns the
// achievement.
void AchievementData::LevelStageFailed(const StageFeat &feat)
{
	if(feat.remainingShape - feat.stage.GetTargetPercent(feat.levelMode) <= CLOSE)
		ReportAchievement(Achievement::NAMELESS_HERO);
}

void AchievementData::LevelCompleted(const LevelFeat &feat)
{
	constexpr std::string_view IRON[] = {
		"IronEdge", "FireEdge", "IronObstacle", "IronObstacleStand", "FlatIronObstacle", "FireObstacle"};
	// The level must hold iron in at least one stage, otherwise any level without it would count
	// as clean. A hit on just one of the listed names spoils it.
	if(std::ranges::any_of(feat.level.stages, HasIron) &&
		std::ranges::none_of(IRON, [&](std::string_view name) { return feat.collidedObjects.Contains(name); }))
		ReportAchievement(Achievement::CLEAN_SLASHER);

	slashCount += feat.slashes;
	// The higher limit is asked first, so from 25000 slashes on only PSYCHO_SLASHER is reported
	// here.
	if(slashCount >= PSYCHO_SLASHES)
		ReportAchievement(Achievement::PSYCHO_SLASHER);
	else if(slashCount >= CRAZY_SLASHES)
		ReportAchievement(Achievement::CRAZY_SLASHER);
}

void AchievementData::StarDestroyedByBonus(StarType type)
{
	if(type == StarType::Doom)
		ReportAchievement(Achievement::BOMB_SQUAD);
	// The type is tested before the count goes up, so other stars leave it alone. The second ghost
	// star on one stage earns the achievement.
	if(type == StarType::Ghost && ++destroyedGhostStarCount >= 2)
		ReportAchievement(Achievement::GHOST_HUNTER);
	if(type == StarType::Saw && ++destroyedSawStarCount >= 2)
		ReportAchievement(Achievement::SAW_KILLER);
}

void AchievementData::ShieldBonusUsed()
{
	if(++shieldBonusUseCount >= 3)
		ReportAchievement(Achievement::ARMORED_WARRIOR);
}

void AchievementData::DragonBreathUsed()
{
	// This count is saved and goes on over stages and runs. After the tenth time it reports at
	// each use, which ReportAchievement ignores.
	if(++dragonBreathSmoke >= BREATHS)
		ReportAchievement(Achievement::WINDMAKER);
}
