/*
 * Plays short generated tones through the sound components and checks volume, pitch and what was
 * started. Frames and Audio::Update advance together, 64 to a second, so fades can be measured at
 * a chosen moment. Audio::TakePlayed returns the sounds begun since it was last called and empties
 * that list. The settings come in two ways, as stored preferences and as events.
 */
#include "core/EventManager.h"
#include "engine/audio/Audio.h"
#include "engine/audio/Tones.h"
#include "engine/base/Preferences.h"
#include "engine/scene/SceneTest.h"
#include "stagecraft/GameSoundPlayer.h"
#include "stagecraft/MusicManager.h"
#include "stagecraft/SoundManager.h"

namespace {

class SoundsTest : public SceneTest {
protected:
	SoundsTest()
	{
		// The folder must be set before the preferences are read again, or they would come from
		// the former one.
		Files::SetDataFolder(tones.folder / "data");
		Preferences::Reload();
		RegisterComponent<SoundManager>("SoundManager");
		RegisterComponent<MusicManager>("MusicManager");
		RegisterAudio();
		Audio::TakePlayed();
	}
	static void Seconds(float seconds)
	{
		for(int i = 0; i < int(seconds * 64); ++i) {
			Frames(1);
			Audio::Update();
		}
	}

	// The tones have to exist before the clip below is loaded from them.
	const Tones tones{{{"Menu", 2.f}, {"Boss", 2.f}}};
	const std::shared_ptr<AudioClip> clip = AudioClip::Load("Boss");
	Object &object = Object::Create("object");
	AudioSource &source = object.Add<AudioSource>();
};

}

TEST_F(SoundsTest, AThingInALevelFadesItsSound)
{
	GameSoundPlayer &player = object.Add<GameSoundPlayer>();
	player.Stop(1.f);
	// The sound runs silently for half a second and then has its full volume at once, so it counts
	// as playing from the start.
	player.Play(clip, .8f, 0.f, .5f, true);
	EXPECT_TRUE(source.IsPlaying());
	Seconds(.25f);
	EXPECT_EQ(source.Volume(), 0.f);
	Seconds(.5f);
	EXPECT_EQ(source.Volume(), .8f);

	player.Stop(.5f);
	Seconds(.25f);
	EventManager::GamePaused();
	// A pause holds the fade where it is, even for longer than the fade had left.
	const float paused = source.Volume();
	Seconds(1.f);
	EXPECT_EQ(source.Volume(), paused);
	EventManager::GameResumed();
	// A new sound is not silenced by the old one's fade.
	player.Play(clip, 1.f, .5f, .5f, true);
	Seconds(1.25f);
	EXPECT_TRUE(source.IsPlaying());
	EXPECT_EQ(source.Volume(), 1.f);
	EventManager::StageCompleted("Main", LevelMode::Ninja, 1, 0);
	EXPECT_FALSE(source.IsPlaying());

	Preferences::Set("SoundEnabled", 0);
	player.Play(clip, 1.f);
	EXPECT_FALSE(player.IsPlaying());
}

TEST_F(SoundsTest, MusicChangesFadesAndFollowsTheSetting)
{
	UseTemplates(R"(<template name="Music"><component type="AudioSource" volume="0.5"/>
		<component type="MusicManager"/></template>)");
	Preferences::Set("MusicEnabled", 0);
	AudioSource &player = *Template::Instantiate("Music")->Get<AudioSource>();
	MusicManager &music = *MusicManager::Instance();
	music.Play("Menu");
	EXPECT_FALSE(player.IsPlaying());
	// The piece asked for while music was off is remembered and begins now.
	EventManager::MusicStatusChanged(true);
	EXPECT_TRUE(player.IsPlaying());
	EXPECT_EQ(player.Volume(), .5f);
	Audio::TakePlayed();
	music.Play("Menu");
	EXPECT_THAT(Audio::TakePlayed(), IsEmpty());

	music.Mute();
	music.Stop(1.f);
	Seconds(.5f);
	EXPECT_TRUE(player.IsMuted());
	music.UnMute();
	EXPECT_FALSE(player.IsMuted());
	// Half of the fade from .5 is over. It went on while the music was muted.
	EXPECT_NEAR(player.Volume(), .25f, .01f);
	// Asked for again while it fades, it starts anew and stays.
	music.Play("Menu", -1.f, .5f);
	Seconds(1.f);
	EXPECT_TRUE(player.IsPlaying());
	EXPECT_EQ(player.Volume(), .5f);
	music.SetVolume(.1f, .5f);
	Seconds(.25f);
	// Halfway from .5 to .1 is .3.
	EXPECT_NEAR(player.Volume(), .3f, .02f);
	// Another piece begins as loud as ever.
	music.Play("Boss");
	Seconds(.5f);
	EXPECT_EQ(player.Volume(), .5f);
	music.Play("Menu");
	music.Play("Nothing");
	EXPECT_THAT(Log::TakeErrors(), ElementsAre(HasSubstr("\"Nothing\"")));
	music.Play("Boss");
	music.SetPitch(.7f, .25f);
	Seconds(.5f);
	EXPECT_FLOAT_EQ(player.Pitch(), .7f);
	// Menu stands here first because it was begun anew during its fade. The unknown piece adds
	// nothing.
	EXPECT_THAT(Audio::TakePlayed(), ElementsAre("Menu", "Boss", "Menu", "Boss"));
	music.Stop(.25f);
	Seconds(.5f);
	EXPECT_FALSE(player.IsPlaying());
	EXPECT_EQ(music.PlayingMusicName(), "");
}

// The two second piece begins in turn at 0 and at 1, whether 1.25 or only .25 seconds of it were
// heard before.
TEST_F(SoundsTest, MusicGoesOnWithAnotherSection)
{
	MusicManager &music = object.Add<MusicManager>();
	const auto playFor = [&](float seconds) {
		music.Play("Boss");
		const float start = source.Position();
		Seconds(seconds);
		music.Stop();
		return start;
	};
	EXPECT_EQ(playFor(1.25f), 0.f);
	EXPECT_EQ(playFor(.25f), 1.f);
	EXPECT_EQ(playFor(.75f), 0.f);
	EXPECT_EQ(playFor(.75f), 1.f);
}

TEST_F(SoundsTest, EffectsFollowTheSetting)
{
	UseTemplates(R"(<template name="Sounds" component="SoundManager"/>)");
	Template::Instantiate("Sounds");
	SoundManager &sounds = *SoundManager::Instance();
	sounds.Play("Boss", .5f);
	sounds.Play("Doom");
	EXPECT_THAT(Log::TakeErrors(), ElementsAre(HasSubstr("\"Doom\"")));
	// With a clip the pitch comes before the volume, unlike the call by name, where the volume
	// comes right after it.
	sounds.Play(clip, 1.2f, .8f);
	const auto heard = [](float volume, float pitch) {
		return testing::AllOf(
			"Boss", testing::Field(&Audio::Played::volume, volume), testing::Field(&Audio::Played::pitch, pitch));
	};
	EXPECT_THAT(Audio::TakePlayed(), ElementsAre(heard(.5f, 1.f), heard(.8f, 1.2f)));
	EventManager::SoundStatusChanged(false);
	sounds.Play("Boss");
	EXPECT_THAT(Audio::TakePlayed(), IsEmpty());
	sounds.Owner().Destroy();
	EXPECT_EQ(SoundManager::Instance(), nullptr);
}
