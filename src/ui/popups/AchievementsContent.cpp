/*
 * Collects the achievements that can be had, moves those of the player to the front and builds one
 * row for each, from the top down. The same split gives the count above the list and the look of
 * each row. Init adds rows without removing earlier ones, so it is to be called once.
 */
#include "ui/popups/AchievementsContent.h"

#include <algorithm>
#include <vector>

#include "core/Localization.h"
#include "engine/scene/Template.h"
#include "online/AchievementManager.h"
#include "online/AdManager.h"
#include "ui/popups/AchievementRow.h"

namespace {

constexpr float ROW_HEIGHT = 1.08f;

// Nobody can be blind yet, and some devices have no videos.
bool IsWithinReach(Achievement achievement)
{
	// Once achieved it stays in the list, even when no video is ready.
	if(achievement == Achievement::ENERGIZER)
		return AchievementManager::IsAchieved(achievement) ||
			   AdManager::IsRewardedVideoReady(AdManager::RewardedVideoLocation::EnergyRefill);
	return achievement != Achievement::BLIND_WARRIOR;
}

}

void AchievementsContent::Describe(Description<AchievementsContent> &d)
{
	d.Base<PopupContent>();
	d.Field("countLabel", &AchievementsContent::countLabel);
	d.Field("scroller", &AchievementsContent::scroller);
	d.Field("content", &AchievementsContent::content);
}

void AchievementsContent::Init()
{
	std::vector<Achievement> achievements;
	for(const auto &[achievement, name] : EnumValues<Achievement>)
		if(IsWithinReach(achievement))
			achievements.push_back(achievement);
	// Both groups keep the order of the enum. The result points at the first missing one, so its
	// distance from the start is the number achieved.
	const auto missing = std::ranges::stable_partition(achievements, AchievementManager::IsAchieved).begin();
	countLabel->SetText(Localization::Get("ACHIEVEMENT/X_OF_Y", missing - achievements.begin(), achievements.size()));

	// Rows are placed by their middle: the first at -.54, the next at -1.62. Ten rows end with one
	// at -10.26 and need a height of 10.8.
	float y = -ROW_HEIGHT / 2.f;
	for(auto achievement = achievements.begin(); achievement != achievements.end(); ++achievement) {
		Object *row = Template::Instantiate("Achievement Row", content.Get());
		row->SetPosition({0.f, y, 0.f});
		row->Get<AchievementRow>()->Init(*achievement, achievement < missing);
		y -= ROW_HEIGHT;
	}
	scroller->SetContentSize(ROW_HEIGHT * float(achievements.size()));
}
