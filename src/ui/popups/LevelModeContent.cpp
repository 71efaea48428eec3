/*
 * Fills a popup with news about the Ninja mode, the daily challenge or a special event. Init turns
 * the level set into a kind and looks up texts and picture by kind and news. For a wait it hands
 * the text to CountDown, which rewrites the label until the time is over; otherwise it fills in
 * the number of missing stars once.
 */
#include "ui/popups/LevelModeContent.h"

#include <algorithm>
#include <cstdio>

#include "core/Localization.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/rewards/DailyChallengeManager.h"
#include "level/Level.h"
#include "online/AchievementManager.h"

namespace {

// Localization keys for one message. The first index of TEXTS is the kind worked out in Init, the
// second the value of LevelModeNews, so the columns must keep the order of that enum.
struct Texts {
	const char *title, *headline, *text, *button;
};
// By kind of set: the main one, which stands for the Ninja mode, the daily challenge, and events. Then by news.
constexpr Texts TEXTS[3][3] = {
	{
		{"LEVEL_MODE/LOCKED_TITLE", "LEVEL_MODE/NINJA_MODE", "LEVEL_MODE/NINJA_MODE_TO_UNLOCK_TEXT_WITH_STAR",
			"BUTTON/OK"},
		{"LEVEL_MODE/UNLOCKED_TITLE", "LEVEL_MODE/NINJA_MODE", "LEVEL_MODE/NINJA_MODE_UNLOCK_TEXT",
			"LEVEL_MODE/TRY_IT_NOW"},
		{"LEVEL_MODE/SOON_TITLE", "LEVEL_MODE/NEW_LEVELS_SOON_TITLE", "LEVEL_MODE/NEW_LEVELS_SOON_DESC", "BUTTON/OK"},
	},
	{
		{"LEVEL_MODE/LOCKED_TITLE", "LEVEL_MODE/DAILY_CHALLENGE/TITLE", "LEVEL_MODE/DAILY_CHALLENGE/TO_UNLOCK_TEXT",
			"BUTTON/OK"},
		{"LEVEL_MODE/UNLOCKED_TITLE", "LEVEL_MODE/DAILY_CHALLENGE/TITLE", "LEVEL_MODE/DAILY_CHALLENGE/UNLOCK_TEXT",
			"BUTTON/OK"},
		{"LEVEL_MODE/SOON_TITLE", "LEVEL_MODE/DAILY_CHALLENGE/TITLE",
			"LEVEL_MODE/DAILY_CHALLENGE/NEW_LEVELS_SOON_DESC_XX_YY", "BUTTON/OK"},
	},
	{
		{"SPECIAL_EVENT/REQ_POPUP_TITLE", "SPECIAL_EVENT/REQ_POPUP_SPECIAL_EVENT",
			"SPECIAL_EVENT/REQ_POPUP_DESC_WITH_STAR", "BUTTON/OK"},
		{"LEVEL_MODE/UNLOCKED_TITLE", "SPECIAL_EVENT/REQ_POPUP_SPECIAL_EVENT", "SPECIAL_EVENT/REQ_POPUP_UNLOCK_TEXT",
			"BUTTON/OK"},
		{"LEVEL_MODE/SOON_TITLE", "LEVEL_MODE/NEW_LEVELS_SOON_TITLE", "LEVEL_MODE/NEW_LEVELS_SOON_DESC", "BUTTON/OK"},
	},
};
// Indexed by the same kind as TEXTS.
constexpr const char *IMAGES[] = {"Mode Ninja", "Challenge Picture", "Mode Event"};

// The star count that opens the set. A set that is neither the main one nor the daily challenge is
// looked up as an event, and an unknown event asks for 0.
int RequiredStars(const DataManager &data, const std::string &levelSetName)
{
	if(levelSetName == Level::mainLevelSetName)
		return data.basicSettings()->ninjaModeReqLevelStars;
	if(levelSetName == DailyChallenge::generalSetName)
		return data.gameSettings()->dailyChallenge.requiredLevelStars;
	const SpecialEventData *event = data.GetSpecialEvent(levelSetName);
	return event ? event->GetRequiredLevelStars() : 0;
}

// Expects the headline as a key but the text already translated, since the callers fill in or keep
// its placeholders in different ways.
std::string WithHeadline(const std::string &headline, const std::string &text)
{
	return "<#d9531e>" + Localization::Translate(headline) + "</color>\n\n" + text;
}

}

void LevelModeContent::Describe(Description<LevelModeContent> &d)
{
	d.Base<PopupContent>();
	d.Field("textLabel", &LevelModeContent::textLabel);
	d.Field("image", &LevelModeContent::image);
	d.Field("challenge", &LevelModeContent::challenge);
	d.Field("buttonOk", &LevelModeContent::buttonOk);
}

void LevelModeContent::Init(LevelModeNews news, const std::string &levelSetName, int64_t expireTime)
{
	const bool isNinjaMode = levelSetName == Level::mainLevelSetName;
	const int kind = isNinjaMode ? 0 : levelSetName == DailyChallenge::generalSetName ? 1 : 2;
	const Texts &shown = TEXTS[kind][int(news)];
	popup().SetTitleText(shown.title);
	// Kept for OnEnterScreen, which reports the achievement once the popup is on screen.
	opensNinjaMode = isNinjaMode && news == LevelModeNews::Unlocked;
	// The way on leads through the tutorial.
	popup().ShowCloseButton(!opensNinjaMode);
	buttonOk->SetText(shown.button);
	buttonOk->SetAttractionAnimation(news == LevelModeNews::Unlocked);
	image->SetSprite(IMAGES[kind]);
	challenge->Owner().SetActive(levelSetName == DailyChallenge::generalSetName);
	challenge->Init(DataManager::Instance()->userData().currentLevelMode());

	if(news == LevelModeNews::Wait) {
		// The placeholders stay in the text here; CountDown fills them anew on every round.
		Run(CountDown(WithHeadline(shown.headline, Localization::Translate(shown.text)), expireTime));
		return;
	}
	const DataManager &data = *DataManager::Instance();
	// Stars are counted in the main set, whichever set the news is about.
	const int stars = data.GetBigestLevelStarCountInSet(Level::mainLevelSetName);
	// With 60 stars required, a player with 45 misses 15, and one with 70 misses 0 rather than
	// -10.
	const int missing = std::max(RequiredStars(data, levelSetName) - stars, 0);
	textLabel->SetText(WithHeadline(shown.headline, Localization::Get(shown.text, missing)));
}

void LevelModeContent::OnEnterScreen()
{
	PopupContent::OnEnterScreen();
	if(opensNinjaMode)
		AchievementManager::ReportAchievement(Achievement::NINJA);
}

// Takes the format by value because the coroutine keeps its own copy across each co_await; a
// reference to the temporary string from Init would dangle after the first one.
Routine LevelModeContent::CountDown(std::string format, int64_t endTime)
{
	while(true) {
		const int64_t now = Utils::GetGMTInSeconds();
		const Utils::HoursMinutesSeconds left = Utils::GetTime(endTime - now);
		std::vector<std::string> numbers;
		for(const int number : {left.hours, left.minutes, left.seconds}) {
			char digits[8];
			// Pads to two digits, so 7 seconds read 07.
			std::snprintf(digits, sizeof digits, "%02d", number % 100);
			numbers.push_back(digits);
		}
		textLabel->SetText(Localization::Fill(format, numbers));
		// Tested after the text is set, so a wait that is already over still shows its text once.
		if(endTime <= now)
			co_return;
		// Much shorter than a second, so a change of the seconds shows with little delay.
		co_await Wait::RealSeconds(.1f);
	}
}
