#include "engine/scene/World.h"
#include "play/PlayedGame.h"

namespace {

using SoakTest = PlayedGame;

// On every board of the game, for ten seconds or as long as VORLIK_SOAK_SECONDS says.
TEST_F(SoakTest, TenStarsStayOnTheBoardAndNothingLeaks)
{
	const char *wanted = std::getenv("VORLIK_SOAK_SECONDS");
	const float seconds = wanted ? float(std::atof(wanted)) : 10.f;
	for(int level = 1; level <= 30; ++level) {
		Open(level);
		GameController &controller = Level();
		for(bool isLast = false; !isLast;) {
			isLast = controller.stage() + 1 == int(controller.levelData().stages.size());
			// What a boss throws is meant to come and go.
			if(controller.boss())
				controller.boss()->SetEnabled(false);
			for(int i = int(controller.stars().size()); i < 10; ++i)
				controller.AddStar(
					StarType::Standard, controller.stars().front()->position(), 37.f * float(i), {}, false, 1.f);
			Wait(3.f); // for what the last slash threw
			const int objects = World::CountObjects();
			Wait(seconds);
			EXPECT_EQ(World::CountObjects(), objects);
			for(const Ref<Star> &star : controller.stars())
				EXPECT_TRUE(controller.boundaryShape().Outline().PointIsInside(star->position()))
					<< "level " << level << ", stage " << controller.stage();
			WinStage();
			if(!isLast)
				Do("until playing");
		}
	}
}

}
