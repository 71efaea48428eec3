/*
 * Fills one row of the achievement list from an achievement and whether the player has it. The
 * texts are terms made from the enum's name, and the picture comes from a fixed table. The
 * template's look is that of an achieved row, and Init only ever dims it. A row is therefore meant
 * to be filled once, not used again for another achievement.
 */
#include "ui/popups/AchievementRow.h"

#include <map>

namespace {

constexpr float ACHIEVEMENT_PICTURE_SIZE = .62f;
// Of what is not achieved yet: the whole row, and the picture.
const Color PALE(1.f, 1.f, 1.f, .45f), SHADE(.25f, .18f, .3f, .55f);

// An achievement without an entry here keeps the picture that the row already has.
const std::map<Achievement, const char *> PICTURES = {
	{Achievement::SUPER_SLASH, "ExtraSlash Item Icon"},
	{Achievement::ASSASSIN, "Hourglass"},
	{Achievement::CLEAN_SLASHER, "ExtraSword Item Icon"},
	{Achievement::IRON_SLASHER, "Thunderbolt Item Icon"},
	{Achievement::OVER_SLASHER, "ExtraBamboo Item Icon"},
	{Achievement::NAMELESS_HERO, "SaveMe Item Icon"},
	{Achievement::NEW_MASTER, "Casual Avatar"},
	{Achievement::QUICK_DRAW, "Smoke Boss Avatar"},
	{Achievement::TIME_STOPPER, "Time Boss Avatar"},
	{Achievement::IRON_STRIKER, "Iron Boss Avatar"},
	{Achievement::NIGHT_HUNTER, "Stage Boss Smoke"},
	{Achievement::TIMELESS, "Stage Boss Time"},
	{Achievement::BLACKSMITH, "Stage Boss Iron"},
	{Achievement::NINJA, "Ninja Avatar"},
	{Achievement::LEGEND, "Star Big On"},
	{Achievement::ARMORED_WARRIOR, "Shield Item Icon"},
	{Achievement::ENERGIZER, "EnergyNew Item Icon"},
	{Achievement::WINDMAKER, "DragonBreath Item Icon"},
	{Achievement::GHOST_HUNTER, "Star Ghost"},
	{Achievement::BOMB_SQUAD, "Star Doom"},
	{Achievement::SAW_KILLER, "Star Saw"},
	{Achievement::TIME_BENDER, "Bonus Buddha"},
	{Achievement::NEED_NO_TOYS, "Bonus Bomb"},
	{Achievement::CRAZY_SLASHER, "PowerSlash Item Icon"},
	{Achievement::PSYCHO_SLASHER, "General Boss Avatar"},
};

}

void AchievementRow::Describe(Description<AchievementRow> &d)
{
	d.Field("background", &AchievementRow::background);
	d.Field("disc", &AchievementRow::disc);
	d.Field("picture", &AchievementRow::picture);
	d.Field("check", &AchievementRow::check);
	d.Field("nameLabel", &AchievementRow::nameLabel);
	d.Field("textLabel", &AchievementRow::textLabel);
}

void AchievementRow::Init(Achievement achievement, bool isAchieved)
{
	// The name's term also starts the description's, so both must exist for each achievement that
	// is listed: for NINJA, "ACHIEVEMENT/NINJA" and "ACHIEVEMENT/NINJA_TEXT".
	const std::string term = "ACHIEVEMENT/" + std::string(NameOf(achievement));
	nameLabel->SetText(term);
	textLabel->SetText(term + "_TEXT");
	if(const auto known = PICTURES.find(achievement); known != PICTURES.end())
		picture->SetSprite(known->second);
	// Measured after the sprite is set, then scaled so that the longer side is .62 and the
	// proportions stay. A picture of 2 by 1 is scaled by .31 and becomes .62 by .31.
	const vec2 size = picture->ShownSize();
	picture->size = size * (ACHIEVEMENT_PICTURE_SIZE / std::max(size.x, size.y));
	check->Owner().SetActive(isAchieved);
	if(isAchieved)
		return;
	disc->SetSprite("Circle Off");
	background->color = PALE;
	picture->color = SHADE;
}
