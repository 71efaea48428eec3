/*
 * Draws the streak on the first frame: as a number with a bar, and as a row of powers in which
 * those not held look switched off.
 */
#include "ninjaplus/StreakGroup.h"

#include "engine/scene/Template.h"
#include "ninjaplus/UserDataNP.h"

namespace {

constexpr float BETWEEN_POWERS = 1.56f;
constexpr Color ACTIVE(.26f, .5f, .1f, 1.f);

}

void StreakGroup::Describe(Description<StreakGroup> &d)
{
	d.Field("streakAmount", &StreakGroup::streakAmount);
	d.Field("streakParts", &StreakGroup::streakParts);
}

void StreakGroup::FirstFrame()
{
	const int streak = UserDataNP::GetCurrentStreak();
	streakAmount->SetText(std::to_string(streak) + "/3");
	// A streak of 2 shows parts 0 and 1; one longer than the bar shows them all.
	for(int i = 0; i < int(streakParts.size()); ++i)
		streakParts[i]->Owner().SetActive(i < streak);
}

void StreakPowerItems::FirstFrame()
{
	// Three powers stand at -1.56, 0 and 1.56, which centres them. Another number of powers would
	// need another start.
	float x = -BETWEEN_POWERS;
	for(const StreakPower power : UserDataNP::streakPowers) {
		const bool isActive = UserDataNP::DoesUserHaveStreakPower(power);
		const std::string name(NameOf(power));
		Object &item = *Template::Instantiate("Streak Power", &Owner());
		item.SetPosition({x, 0.f, 0.f});
		item.Find("icon")->Get<SpriteRenderer>()->SetSprite("Streak " + name + (isActive ? "" : " Off"));
		item.Find("check")->SetActive(isActive);
		Label &description = *item.Find("description")->Get<Label>();
		description.SetText("NINJA_PLUS/POWER_" + name);
		if(isActive)
			description.color = ACTIVE;
		x += BETWEEN_POWERS;
	}
}
