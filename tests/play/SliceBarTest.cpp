/*
 * Compares the edges of neighbouring parts of the display after the window has been resized to a
 * narrow, a wide and a middling shape, so that none covers the other.
 */
#include "engine/render/MeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "play/PlayedGame.h"

namespace {

using SliceBarTest = PlayedGame;

}

TEST_F(SliceBarTest, ALivingBossHasLifeBesideHisPortraitOnEveryScreen)
{
	Open(10);
	WinStage();
	Do("wait 1\nuntil playing");
	// Leaves a hundredth of his life, the shortest the bar gets here, when the portrait could most
	// easily hide it.
	Level().boss()->Hit(Level().boss()->hitPoint() * .99f, 0.f);
	const float scarcelySeen = .05f;
	for(const char *screen : {"640x1136", "852x1136", "512x1136"}) {
		Do("wait 0.6\nresize " + std::string(screen) + "\nwait 0.6");
		const float life = Object::FindInScene("Boss Bar")->Find("bar")->Get<MeshRenderer>()->WorldBounds().max.x;
		const float portrait = Object::FindInScene("Boss Panel")->Get<SpriteRenderer>()->WorldBounds().max.x;
		EXPECT_GT(life, portrait + scarcelySeen) << screen;
	}
}

TEST_F(SliceBarTest, TheRibbonHangsBesideTheMarksOfTheStages)
{
	for(int level : {78, 325}) {
		Open(level);
		// Raising the target moves the ribbon to the right, towards the marks; the wait lets it
		// arrive.
		Level().OnExtraBambooPowerUpUsed();
		Do("wait 3");
		for(const char *screen : {"640x1136", "852x1136", "512x1136"}) {
			Do("resize " + std::string(screen) + "\nwait 0.6");
			const float ribbon =
				Object::FindInScene("Ribbon")->Find("silk")->Get<SpriteRenderer>()->WorldBounds().max.x;
			const float mark = Object::FindInScene("point")->Get<SpriteRenderer>()->WorldBounds().min.x;
			EXPECT_GT(mark, ribbon) << level << " on " << screen;
		}
	}
}
