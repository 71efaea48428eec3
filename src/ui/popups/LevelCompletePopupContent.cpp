/*
 * Presents the result of a level with two routines side by side, one for the score lines and
 * coins, one for the stars, and then leads on to the map or a new try. Init stores the result and
 * prepares the lines, and OnEnterScreen starts the routines. They collect their animations in
 * running, so that FinishAnimations can stop them and set the final picture while isRunning holds.
 * Next and Restart both go through Leave, which lets one choice through and finishes the
 * animations first.
 */
#include "ui/popups/LevelCompletePopupContent.h"

#include "core/HapticFeedback.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "engine/base/Random.h"
#include "level/Level.h"
#include "services/AnalyticsManager.h"
#include "stagecraft/MusicManager.h"
#include "stagecraft/QualityManager.h"
#include "stagecraft/SoundManager.h"
#include "ui/popups/PopupManager.h"

namespace {

constexpr float TITLE_TIME = .15f, COUNT_TIME = .6f, COIN_TIME = .3f;
// A flight takes .3 seconds at most, so a star has landed before the next one sets off.
constexpr float BETWEEN_STARS = .65f;
// The mean over the stages rounds up, so that what earned nothing has 1 or 2 points. It deserves no line.
constexpr int MIN_LINE_SCORE = 3;

bool IsHighQuality()
{
	return QualityManager::qualitySettings().gameQuality == QualityLevel::High;
}

}

void LevelCompletePopupContent::Describe(Description<LevelCompletePopupContent> &d)
{
	d.Base<PopupContent>();
	d.Field("stars", &LevelCompletePopupContent::stars);
	d.Field("starBgs", &LevelCompletePopupContent::starBgs);
	d.Field("starParticles", &LevelCompletePopupContent::starParticles);
	d.Field("soundStars", &LevelCompletePopupContent::soundStars);
	d.Field("masterSpriteRenderer", &LevelCompletePopupContent::masterSpriteRenderer);
	d.Optional("coinRewardIcon", &LevelCompletePopupContent::coinRewardIcon);
	d.Optional("coinRewardIconClone", &LevelCompletePopupContent::coinRewardIconClone);
	d.Field("scoreTitleLabel", &LevelCompletePopupContent::scoreTitleLabel);
	d.Field("scoreLabel", &LevelCompletePopupContent::scoreLabel);
	d.Optional("coinRewardLabel", &LevelCompletePopupContent::coinRewardLabel);
	d.Optional("finale", &LevelCompletePopupContent::finale);
	d.Field("btnNext", &LevelCompletePopupContent::btnNext);
	d.Method("On_ButtonUp", &LevelCompletePopupContent::On_ButtonUp);
}

void LevelCompletePopupContent::Init(PlayedLevel &level)
{
	gameController = level;
	result = level.Result();
	popup().SetTitleText(Localization::Get("GAMEPLAY/LEVEL_X", level.level()));
	btnNext->SetAttractionAnimation(true);
	if(finale)
		finale->SetActive(level.levelSetName() == Level::mainLevelSetName &&
						  level.level() == DataManager::Instance()->GetTotalLevelCount(Level::mainLevelSetName));

	lines = {{"LEVEL_COMPLETE/SLASH", result.sliceScore}, {"LEVEL_COMPLETE/BONUS_CATCH", result.bonusCatchScore},
		{Localization::Get("LEVEL_COMPLETE/X_COMBO", result.maxCombo), result.comboScore},
		{"LEVEL_COMPLETE/LAST_SLASH", result.lastSliceScore}, {"LEVEL_COMPLETE/EXTRA_MOVE", result.extraMoveScore}};
	// The search starts at the second line, so the slice score stays even when it is 0. Scores of
	// 120, 2, 0, 40 and 3 leave 120, 40 and 3.
	lines.erase(std::remove_if(
					lines.begin() + 1, lines.end(), [](const ScoreLine &line) { return line.score < MIN_LINE_SCORE; }),
		lines.end());

	for(const Ref<SpriteRenderer> &star : stars)
		star->Owner().SetActive(false);
	const std::string who = level.levelMode() == LevelMode::Ninja ? "Ninja" : "Master";
	// Two stars in Ninja mode give "Ninja Success 2". Any other mode uses the Master pictures.
	masterSpriteRenderer->SetSprite(who + " Success " + std::to_string(result.stars));
	scoreLabel->SetText("0");
	SetCoins(0);

	if(MusicManager *music = MusicManager::Instance())
		music->Play("Level Complete");
}

void LevelCompletePopupContent::OnEnterScreen()
{
	PopupContent::OnEnterScreen();
	// Set before the routines start, as FinishAnimations does nothing without it.
	isRunning = true;
	Run(ShowScore(), "score");
	Run(ShowStars(), "stars");
}

void LevelCompletePopupContent::OnWillExitScreen()
{
	PopupContent::OnWillExitScreen();
	FinishAnimations();
}

Routine LevelCompletePopupContent::ShowScore()
{
	int shown = 0;
	for(const ScoreLine &line : lines) {
		ShowTitle(line.title, shown > 0);
		// The animation outlives this pass of the loop, in which shown moves on, so it gets copies
		// of both ends. From 120 with a line of 40, it shows 140 at half time.
		const int from = shown, to = shown + line.score;
		running.push_back(Sequence(this).Run(COUNT_TIME, [this, from, to](float t) {
			scoreLabel->SetText(Localization::Grouped(from + int(std::lround(float(to - from) * t))));
		}));
		shown = to;
		// The animation runs beside the routine, which therefore has to wait for it. The extra
		// TITLE_TIME lets the full number stand for .15 seconds before the next title.
		co_await Wait::RealSeconds(COUNT_TIME + TITLE_TIME);
	}
	ShowTitle("LEVEL_COMPLETE/TOTAL", true);
	// Taken from the result and not from shown, which lacks the points of the lines that Init
	// dropped.
	scoreLabel->SetText(Localization::Grouped(result.TotalScore()));
	co_await Wait::RealSeconds(TITLE_TIME);

	if(result.softCoins > 0)
		FlashCoin();
	// Runs without coins too, counting from 0 to 0, because its end is what clears isRunning.
	running.push_back(Sequence(this)
						  .Run(COIN_TIME, [this](float t) { SetCoins(int(std::lround(float(result.softCoins) * t))); })
						  .Then([this] { isRunning = false; }));
}

// The title appears with a little jump.
void LevelCompletePopupContent::ShowTitle(const std::string &title, bool withAnimation)
{
	scoreTitleLabel->SetText(title);
	if(!withAnimation)
		return;
	scoreTitleLabel->color.a = 0.f;
	scoreTitleLabel->Owner().SetScale({1.3f, 1.3f, 1.f});
	running.push_back(
		Sequence(this)
			.To(ScaleOf(scoreTitleLabel->Owner()), vec3(1.f), TITLE_TIME)
			.To(Field(*scoreTitleLabel, &Label::color), Color(vec3(scoreTitleLabel->color), 1.f), TITLE_TIME)
			.Along());
}

Routine LevelCompletePopupContent::ShowStars()
{
	// The star's number is an index into stars, starParticles and soundStars, so each of them
	// needs at least result.stars entries.
	for(int star = 0; star < result.stars; ++star) {
		FlyIn(star);
		co_await Wait::RealSeconds(BETWEEN_STARS);
	}
	LetStarsBreathe();
}

// From the viewer to its slot, spinning.
void LevelCompletePopupContent::FlyIn(int index)
{
	SpriteRenderer &star = *stars[index];
	Object &object = star.Owner();
	const bool isHigh = IsHighQuality();
	const float time = isHigh ? .3f : .2f;
	object.SetActive(true);
	object.SetScale(vec3(isHigh ? 7.f : 2.5f, isHigh ? 7.f : 2.5f, 1.f));
	object.SetAngle(isHigh ? Random::Range(300.f, 400.f) : 70.f);
	// The star starts invisible and is opaque after half the flight, so the enlarged picture
	// doesn't pop up at once.
	star.color.a = 0.f;
	// Land is part of the sequence, so a flight that is stopped brings no particles, shaking or
	// sound.
	running.push_back(Sequence(this)
						  .To(ScaleOf(object), vec3(1.f), time)
						  .Ease(Ease::OutSine)
						  .To(AngleOf(object), 0.f, time)
						  .Ease(Ease::InOutSine)
						  .Along()
						  .To(Field(star, &SpriteRenderer::color), Color(1.f), time / 2.f)
						  .Along()
						  .Then([this, index] { Land(index); }));
}

void LevelCompletePopupContent::Land(int star)
{
	starParticles[star]->Emit(IsHighQuality() ? 150 : 50);
	popup().Shake(.075f, .35f, 0.f);
	// The star's number doubles as the kind of impact: the first star gives the value 0, the third
	// gives 2.
	HapticFeedback::Impact(HapticFeedback::ImpactType(star));
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play(soundStars[star]);
}

// One after the other, for ever.
void LevelCompletePopupContent::LetStarsBreathe()
{
	for(size_t i = 0; i < starBgs.size(); ++i) {
		// What is added to the first wait is taken from the last, so that a round takes 2 + .3 +
		// .2 + .3 + 3.4 = 6.2 seconds for any star, and the third stays .4 seconds behind the
		// first. These loops are not in running, so FinishAnimations doesn't stop them there.
		const float stagger = .2f * float(i);
		Sequence(this)
			.Wait(2.f + stagger)
			.To(ScaleOf(*starBgs[i]), vec3(1.03f, 1.03f, 1.f), .3f)
			.Wait(.2f)
			.To(ScaleOf(*starBgs[i]), vec3(1.f), .3f)
			.Wait(3.4f - stagger)
			.Loop(-1);
	}
}

// The number and the coin, centred together.
void LevelCompletePopupContent::SetCoins(int count)
{
	// Only the label is checked, so a scene that has it must have both icons as well.
	if(!coinRewardLabel)
		return;
	constexpr float GAP = .1f;
	// The text has to be set before it is measured, since its width changes while the coins are
	// counted.
	coinRewardLabel->SetText(std::to_string(count));
	const float text = coinRewardLabel->TextSize().x;
	const float icon = coinRewardIcon->ShownSize().x * coinRewardIcon->Owner().Scale().x;
	const float half = (text + GAP + icon) / 2.f;
	// Positions are centres. A text 1 wide and an icon .5 wide make half = .8: the text is centred
	// at -.3 and the icon at .55, which leaves the gap from .2 to .3.
	XOf(coinRewardLabel->Owner()).set(text / 2.f - half);
	XOf(coinRewardIcon->Owner()).set(half - icon / 2.f);
	XOf(coinRewardIconClone->Owner()).set(half - icon / 2.f);
}

void LevelCompletePopupContent::FlashCoin()
{
	Object &clone = coinRewardIconClone->Owner();
	clone.SetActive(true);
	coinRewardIconClone->color = Color(1.f);
	running.push_back(Sequence(this)
						  .To(ScaleOf(clone), vec3(1.75f, 1.75f, 1.f), .6f)
						  .To(Field(*coinRewardIconClone, &SpriteRenderer::color), Color(1.f, 1.f, 1.f, 0.f), .6f)
						  .Along());
}

// Tells whether it cut anything short; Leave makes a pause of that.
bool LevelCompletePopupContent::FinishAnimations()
{
	if(!isRunning)
		return false;
	// Cleared at once, so that the call from OnWillExitScreen does nothing after one from Leave.
	isRunning = false;
	// Stopping the animations alone would not do, as the routines would go on adding new ones.
	StopRoutines();
	for(Sequence &animation : running)
		animation.Stop();
	// Covers stars stopped in flight as well as those that had not set off, so visibility, scale,
	// angle and colour are all set.
	for(int i = 0; i < result.stars; ++i) {
		Object &star = stars[i]->Owner();
		star.SetActive(true);
		star.SetScale(1.f);
		star.SetAngle(0.f);
		stars[i]->color = Color(1.f);
	}
	ShowTitle("LEVEL_COMPLETE/TOTAL", false);
	// Without animation ShowTitle changes just the text, and a stopped jump may have left the
	// title enlarged and half transparent.
	scoreTitleLabel->color.a = 1.f;
	scoreTitleLabel->Owner().SetScale(1.f);
	scoreLabel->SetText(Localization::Grouped(result.TotalScore()));
	if(coinRewardIconClone)
		coinRewardIconClone->Owner().SetActive(false);
	SetCoins(result.softCoins);
	return true;
}

void LevelCompletePopupContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "Next")
		Next();
	else if(button->buttonName() == "Restart")
		Restart();
	else
		button->ReportUnknown();
}

void LevelCompletePopupContent::Next()
{
	const int total = DataManager::Instance()->GetTotalLevelCount(gameController->levelSetName());
	// Stays within the level set: after level 40 of 40 the map is given 40, not 41.
	const int next = std::min(gameController->level() + 1, total);
	Leave("Next", [this, next] { gameController->GoBackToMap(next, true); });
}

void LevelCompletePopupContent::Restart()
{
	// Without enough energy hasChosen stays false, so the player can still press either button.
	if(!PopupManager::HasEnergyFor(gameController->levelSetName(), gameController->level(), "LevelReStart")) {
		FinishAnimations();
		return;
	}
	Leave("Restart", [this] {
		gameController->ResetLevel();
		// The callback must be set before Close, so that the stage starts again once the popup is
		// gone.
		popup().SetCloseCallBack(*gameController, &PlayedLevel::ReStartStage);
		popup().Close(true, true);
	});
}

void LevelCompletePopupContent::Leave(const std::string &event, std::function<void()> go)
{
	// The popup stays during the pause below, in which a second press must not start another way
	// out.
	if(hasChosen)
		return;
	hasChosen = true;
	AnalyticsManager::LogEvent("UI:LevelComplete:" + event);
	// If the animations were cut short, the final numbers stand for half a second; otherwise there
	// is no pause. The action is moved into the sequence because it runs after this method has
	// returned.
	Sequence(this).Wait(FinishAnimations() ? .5f : 0.f).Then(std::move(go));
}
