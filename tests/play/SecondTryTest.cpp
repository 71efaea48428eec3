/*
 * Plays the same level by several ways in and checks that each attempt looks, sounds and counts
 * like the first. Paint walks the tree of objects and writes a line for each thing seen or heard,
 * Note adds these lines to the story under the name of a moment, and ExpectLike compares the story
 * with a kept one, whatever the order. The story has to be cleared before an attempt, since notes
 * only add to it.
 */
#include <algorithm>
#include <gtest/gtest.h>
#include <iterator>

#include "board/bosses/BossAnimator.h"
#include "core/EventManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/platform/Probe.h"
#include "engine/render/Camera.h"
#include "engine/render/Label.h"
#include "engine/render/Light.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Lifecycle.h"
#include "play/PlayedGame.h"
#include "play/SlashTrail.h"

namespace {

// What a player sees and hears, a line for each thing.
using Picture = std::vector<std::string>;

// Rounds to whole hundredths, so .296 and .304 both read 30 and tiny differences between two
// attempts do not count.
std::string Tell(std::initializer_list<float> values)
{
	std::string text;
	for(const float value : values)
		text += " " + std::to_string(std::lround(value * 100.f));
	return text;
}

// How that part of a thing looks or sounds; nothing for most parts.
std::string Tell(const Component &part)
{
	std::string text;
	// These checks are separate and not a chain, so a part that is of several of these kinds adds
	// a word for each.
	if(const auto *look = dynamic_cast<const Renderer *>(&part); look && look->IsLive())
		text += " painted" + Tell({look->color.r, look->color.g, look->color.b, look->color.a});
	if(const auto *picture = dynamic_cast<const SpriteRenderer *>(&part); picture && picture->GetSprite())
		text += " " + picture->GetSprite()->name +
				Tell({picture->shownMin.x, picture->shownMin.y, picture->shownMax.x, picture->shownMax.y});
	if(const auto *label = dynamic_cast<const Label *>(&part))
		text += " \"" + label->Text() + '"';
	if(const auto *light = dynamic_cast<const Light *>(&part))
		text += " shines" + Tell({light->intensity});
	if(const auto *sound = dynamic_cast<const AudioSource *>(&part); sound && sound->IsPlaying())
		text += " plays " + sound->clip->Name() + Tell({sound->Volume(), sound->Pitch()});
	if(dynamic_cast<const Camera *>(&part))
		text += " looks";
	return text;
}

// Returning early drops everything below the object too. The restless flag is passed by value:
// once set it holds for the object and what is below it, but not for its siblings.
void Paint(const Object &object, const std::string &above, bool isRestless, Picture &picture)
{
	// A boss looks about and breathes as he likes.
	if(!object.IsActive() || object.Scale().x == 0.f || object.Get<BossAnimator>())
		return;
	const std::string path = above + "/" + object.Name();
	std::string look;
	for(const Component *part : object.Components())
		look += Tell(*part);
	// What drifts over the board is soon anywhere, but its speed is the level's.
	if(const auto *thing = object.Get<MoveableObject>()) {
		look += " moves" + Tell({thing->currentSpeed()}) + (object.Find("Ice Block") ? " in ice" : "");
		isRestless |= thing->isMoving();
	}
	// Sparks and trails differ from run to run, so their places are left out while their looks are
	// still told.
	isRestless |= object.Get<ParticleEmitter>() || object.Get<SlashTrail>();
	if(!look.empty() && !isRestless) {
		const vec3 place = object.WorldPosition(), scale = object.WorldScale();
		look += " at" + Tell({place.x, place.y, scale.x, scale.y});
	}
	// A thing with nothing to tell gets no line, but its children are still visited.
	if(!look.empty())
		picture.push_back(path + look);
	// Its face changes all the time.
	if(object.Get<Star>())
		return;
	for(const Object *child : object.Children())
		Paint(*child, path, isRestless, picture);
}

// Whoever plays a level or a stage again finds it as it was the first time.
class SecondTryTest : public PlayedGame {
protected:
	// The whole scene, or one thing of it.
	void Note(const std::string &moment, const char *name = nullptr)
	{
		Picture picture;
		if(name)
			Paint(*Object::FindInScene(name), "", false, picture);
		else
			for(const Object *object : Lifecycle::Roots())
				Paint(*object, "", false, picture);
		// The moment in front keeps the same thing at two moments apart once the lines are sorted.
		for(const std::string &line : picture)
			story.push_back(moment + ": " + line);
	}
	void NoteStart(const std::string &stage)
	{
		Do("wait 0.1\nuntil playing");
		Note(stage);
		for(const char *topic : {"level", "powerUps", "tutorial", "popups"})
			story.push_back(stage + ": " + topic + " " + Probe::State()[topic].dump());
		const GameController &level = Level();
		const StageProgress progress = level.Progress();
		story.push_back(stage + ": time" + Tell({Clock::Scale(), level.gameSpeed()}));
		story.push_back(
			stage + ": deeds" +
			Tell({float(level.levelStats().GetTotalSlashCountInLevel()), float(progress.hits),
				float(progress.saveMeCount), float(level.Result().maxCombo), float(level.hasLevelPlayed())}));
		story.push_back(stage + ": sword " + std::string(NameOf(level.slashType())));
	}
	// What he has used up, and what is at work.
	void NotePlayed(const std::string &stage)
	{
		for(const char *name : {"gameBoard", "icons", "Root"})
			Note(stage + " played", name);
	}
	// Takes a copy, so that the caller's picture keeps its order. The story itself is sorted in
	// place.
	void ExpectLike(Picture first)
	{
		std::ranges::sort(first);
		std::ranges::sort(story);
		Picture gone, left;
		// Both sides must be sorted for this. Copies count: a line that was there twice and is now
		// there once turns up once among the gone.
		std::ranges::set_difference(first, story, std::back_inserter(gone));
		std::ranges::set_difference(story, first, std::back_inserter(left));
		// Compared with an empty picture instead of asking for emptiness, so that a failure prints
		// the very lines.
		EXPECT_EQ(gone, Picture());
		EXPECT_EQ(left, Picture());
	}

	// Three good cuts at once: a combo, or time won back from the Buddha.
	static void CutFast()
	{
		// Only the event is raised, three times without a frame between; no finger is moved.
		for(int i = 0; i < 3; ++i)
			EventManager::ShapeSliced(.2f);
	}
	void Catch(const std::string &bonus) { Do("bonus " + bonus + "\nwait 0.6\npress Bonus\nwait 1"); }
	// Use all that there is in a level whose stages have stars, iron and a boss, as far as the fight.
	void PlayEverything()
	{
		story.clear();
		NoteStart("Stage 1");
		// Three bombs follow, and a bomb leaves the last star alone, so there have to be plenty.
		for(int i = 0; i < 7; ++i)
			Level().AddStar(StarType::Standard, {0.f, 1.f}, 0.f, {}, false, .5f);
		for(const std::string bonus : {"Ice", "Bamboo", "Bomb", "Shield"})
			Catch(bonus);
		Do("press Shield\nwait 1\npress Bomb\nwait 1\npress Bomb\nwait 1\npress Bomb\nwait 1");
		CutFast();
		NotePlayed("Stage 1");
		// In Ninja mode the slashes can run out, which leads through one more purchase.
		if(Level().levelMode() == LevelMode::Ninja) {
			WasteSlashes();
			Do("until popup Extra Slash Buy\nwait 0.5\npress Purchase\nwait 2\nuntil playing");
		}
		WinStage();

		NoteStart("Stage 2");
		// The Thunderbolt asks first, hence the Ok.
		Do("press Thunderbolt\nwait 0.2\npress Ok\nwait 1\npress PowerSlash\nwait 1\npress DragonBreath\nwait 1");
		Catch("Buddha");
		CutFast();
		Do("wait 0.5");
		NotePlayed("Stage 2");
		WinStage();

		NoteStart("Fight");
		// Nothing is noted after this. Booster and Buddha are left at work, so that the next way
		// in has something to get rid of.
		Level().SetBossBooster(2);
		Catch("Buddha");
	}
	void LoseSword()
	{
		Do("until playing");
		Hit();
		Do("wait 3");
		// The popup does not have to appear, so it is cancelled only when found.
		if(Object::FindInScene("Popup - Boss Booster Helper"))
			Do("press Cancel\nwait 0.5");
	}
	void LoseLevel()
	{
		// The check for a fatal failure ends the loop when the swords no longer go down because a
		// step has failed.
		while(Level().swordCount() > 0 && !HasFatalFailure())
			LoseSword();
		// The first offer is taken and the second declined, so the level ends with a purchase
		// behind it and the Level Failed popup open.
		Do("until popup Extra Sword Buy\nwait 0.5\npress Purchase\nwait 1\nuntil playing");
		while(Level().swordCount() > 0 && !HasFatalFailure())
			LoseSword();
		Do("until popup Extra Sword Buy\nwait 0.5\nback\nuntil popup Level Failed\nwait 1");
	}
	Picture story;
};

TEST_F(SecondTryTest, ALevelGoesLikeTheFirstTime)
{
	const std::string pause = "press Pause\nuntil popup Pause\nwait 0.5\n";
	Do("until scene Menu\nfinish 60\nfinish 60 3 1"); // combos count by now
	for(const LevelMode mode : {LevelMode::Casual, LevelMode::Ninja}) {
		const std::string open = "scene Game level_set_name=Main level=430 level_mode=" + std::to_string(int(mode));
		Picture first;
		// The order matters. The first way ends on the Level Failed popup, where the second one
		// presses Restart; the later ones set out from the middle of a fight and go through the
		// pause.
		for(const std::string &way : {open, std::string("press Restart"), pause + "press Restart",
				pause + "press End Game\nuntil popup Level Failed\nwait 0.5\npress Cancel\nuntil scene Menu\nwait 1\n" +
					open}) {
			SCOPED_TRACE(std::string(NameOf(mode)) + ": " + way);
			// Filled up before each way, since purchases and boosters of the last attempt would
			// otherwise show in the counts.
			for(const std::string item : {"Shield", "PowerSlash", "Bomb", "Thunderbolt", "DragonBreath", "ExtraSlash",
					"ExtraBamboo", "hardCoins"})
				Do("own " + item + " 99");
			Do(way);
			PlayEverything();
			// Empty only on the first way of each mode, which becomes the measure for the others.
			if(!first.empty()) {
				ExpectLike(first);
				continue;
			}
			first = story;
			LoseLevel();
			// Whatever comes to his help late belongs to the level that is over.
			PowerUps().AddShieldPowerUp(true);
		}
	}
}

TEST_F(SecondTryTest, AStageBeginsAsBeforeTheLostSword)
{
	Do("until scene Menu");
	Open(430, LevelMode::Ninja);
	const auto noteStart = [this] {
		for(const std::string item : {"Shield", "Bomb", "Thunderbolt", "PowerSlash", "DragonBreath"})
			Do("own " + item + " 99");
		Do("until playing\nwait 1");
		story.clear();
		Note("");
		// The swords are meant to differ after a loss, so their button is left out of the
		// comparison.
		std::erase_if(story, [](const std::string &line) { return line.find("swordButton") != std::string::npos; });
		return story;
	};
	for(int stage = 0; stage < 3; ++stage) {
		SCOPED_TRACE("stage " + std::to_string(stage));
		const Picture first = noteStart();
		Catch("Ice");
		Catch("Buddha");
		// The last Thunderbolt gets no answer, so the sword is lost while its panel still waits.
		if(stage == 1)
			Do("press Thunderbolt\nwait 0.2\npress Ok\nwait 1\npress DragonBreath\nwait 0.5\npress Thunderbolt");
		if(stage == 2)
			Level().SetBossBooster(2);
		Do("slash -4 3 4 2.8");
		if(stage == 0)
			WasteSlashes(2);
		LoseSword();
		// The result is not needed, as ExpectLike reads the story that this call has just filled.
		noteStart();
		ExpectLike(first);
		// Keeps a loss in each of the three stages from adding up to a lost level.
		Level().OnExtraSwordPowerUpUsed();
		WinStage();
	}
}

}
