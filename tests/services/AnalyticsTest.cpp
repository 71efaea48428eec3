/*
 * Hands the analytics manager a receiver that turns events into lines of text, then compares those
 * lines and their order exactly.
 */
#include <gmock/gmock.h>

#include "services/AnalyticsManager.h"

using namespace AnalyticsManager;
using testing::ElementsAre;

TEST(Analytics, NamesOfEvents)
{
	std::vector<std::string> sent;
	// Ends every text with a bar and adds the value cut to a whole number, or "none": level 7
	// gives "start|Casual|Level 0007|none".
	Init([&](EventKind, const std::vector<std::string> &texts, std::optional<float> value) {
		std::string event;
		for(const std::string &text : texts)
			event += text + '|';
		sent.push_back(event + (value ? std::to_string(int(*value)) : "none"));
	});
	LevelStarted("Main", LevelMode::Casual, 7);
	LevelCompleted("Spring", LevelMode::Ninja, 430, 21000);
	LevelStageStarted("Main", LevelMode::Casual, 7, 3);
	LevelFailCountBeforeComplete("Main", LevelMode::Ninja, 12, 4);
	GainResource(ResourceCurrency::Energy, 5, ResourceItemType::Reward, "VideoAd");
	LoseResource(ResourceCurrency::HardCoin, 12, ResourceItemType::PreBooster, "ExtraBamboo");
	// Takes the receiver away, so the event logged next must not appear in the list.
	Init();
	LogEvent("UI:Home:Play");
	EXPECT_THAT(sent, ElementsAre("start|Casual|Level 0007|none", "complete|Spring_Ninja|Level 0430|21000",
						  "Gameplay:LevelStageStarted:Casual:Level_0007:Stage_03|none",
						  "Gameplay:LevelFailCountBeforeFinish:Ninja:Level_0012|4", "source|Energy|Reward|VideoAd|5",
						  "sink|HardCoin|PreBooster|ExtraBamboo|12"));
}
