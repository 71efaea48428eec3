/*
 * Reads a tutorial from XML text and checks which actions come out of it and with which values,
 * then checks the names that tie boosters to their tutorials. Most cases are odd input: spelling
 * in the wrong case, missing numbers, unknown names.
 */
#include "data/TutorialData.h"

#include <gtest/gtest.h>

#include "core/Utils.h"
#include "data/Tutorial.h"

// The document is gone when this returns, so the tests see only what the tutorial has kept for
// itself.
static TutorialData Read(const std::string &xml)
{
	pugi::xml_document document;
	document.load_string(xml.c_str());
	return TutorialData(document.document_element());
}

TEST(TutorialData, ReadsItsSteps)
{
	const TutorialData tutorial =
		Read("<tutorialData name='T' level='3' levelMode='Ninja' alwaysShow='True'>"
			 "<actions><a type='Wait'>1</a></actions><actions>"
			 "<a type='Slash' name='cut'>1.5,-2,0.5,3</a><a type='Slash'>1.5,-2,0.5,3,0.5</a><a type='slash'>1</a>"
			 "<a type='Point' sortingLayer='GameGUI' mask='off'>1,2,3,4,arrow</a>"
			 "<a type='Bonus'>Nothing</a><a type='Bonus'>\n\tIce </a><a type='Booster'>5</a></actions></tutorialData>");
	EXPECT_FALSE(tutorial.forCasualMode());
	// "True" with a capital does not count as true.
	EXPECT_FALSE(tutorial.alwaysShow());
	// Of the eight actions written above, "Wait" and the lower-case "slash" are dropped. The
	// indices below count only the six that remain.
	ASSERT_EQ(tutorial.actions().size(), 6u);
	const auto &cut = dynamic_cast<TutorialSlashAction &>(*tutorial.actions()[0]);
	EXPECT_EQ(cut.point2(), vec2(.5f, 3.f));
	// Without a fifth number the tolerance is 0.3; the next slash brings its own 0.5.
	EXPECT_FLOAT_EQ(cut.tolerance(), .3f);
	EXPECT_FLOAT_EQ(dynamic_cast<TutorialSlashAction &>(*tutorial.actions()[1]).tolerance(), .5f);
	const auto &point = dynamic_cast<TutorialPointAction &>(*tutorial.actions()[2]);
	EXPECT_TRUE(point.useArrowSprite());
	EXPECT_FALSE(point.isMaskEnabled);
	EXPECT_EQ(point.sortingLayerName, "Game GUI");
	const auto bonus = [&](size_t i) {
		return dynamic_cast<TutorialBonusAction &>(*tutorial.actions()[i]).bonusType();
	};
	// An unknown name gives None, while blanks and line breaks around "Ice" do no harm.
	EXPECT_EQ(bonus(3), BonusType::None);
	EXPECT_EQ(bonus(4), BonusType::Ice);
	EXPECT_EQ(dynamic_cast<TutorialBoosterAction &>(*tutorial.actions()[5]).boosterType(), BoosterType::DragonBreath);
	// Two numbers are too few for a point, and this is an error, not an action to be dropped.
	EXPECT_THROW(Read("<t name='T' level='1'><actions><a type='Point'>1,2</a></actions></t>"), FormatError);
}

TEST(Tutorial, KnowsBoostersByTheirTutorials)
{
	EXPECT_EQ(Tutorial::GetBoosterTutorialName(BoosterType::Shield), "ShieldBooster");
	EXPECT_EQ(Tutorial::GetBoosterTutorialName(BoosterType::DragonBreath), "");
	EXPECT_EQ(Tutorial::GetBoosterType("BombBooster"), BoosterType::Bomb);
	EXPECT_FALSE(Tutorial::IsBoosterTutorial("SmokeBomb"));
}
