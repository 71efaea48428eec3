/*
 * Presses the buttons of the settings in the running game and checks that each one changes its own
 * value and that the values outlast a restart. Look gathers them from DataManager, Localization
 * and QualityManager into one map, so a single comparison also shows a change to a setting nobody
 * touched.
 */
#include "core/Localization.h"
#include "data/DataManager.h"
#include "play/PlayedGame.h"
#include "stagecraft/QualityManager.h"

namespace {

class SettingsTest : public PlayedGame {
protected:
	// The language outlives the game object, so it is put back for the tests that follow.
	~SettingsTest() override { Localization::SetLanguageCode("en"); }

	using Settings = std::map<std::string, std::string>;
	Settings Look() const
	{
		const auto state = [](bool isOn) { return isOn ? "On" : "Off"; };
		const DataManager &data = services->dataManager;
		return {{"Sound", state(data.isSoundEnabled())}, {"Music", state(data.isMusicEnabled())},
			{"Notifications", state(data.isReminderNotificationsEnabled())},
			{"DebugMode", state(data.isDebugModeEnable())}, {"Language", Localization::LanguageCode()},
			{"Quality", std::string(NameOf(QualityManager::selectedQualityPreset()))}};
	}
	// Press the button of that setting. It changes to the value, and no other does.
	void Change(const std::string &setting, const std::string &value)
	{
		Settings wanted = Look();
		EXPECT_NE(wanted[setting], value);
		wanted[setting] = value;
		Do("press " + setting + "\nwait 0.2");
		EXPECT_EQ(Look(), wanted) << setting;
	}
	void ExpectToBeRemembered()
	{
		const Settings left = Look();
		// Changes the quality without storing it, so that the old value can come back only from
		// what was saved.
		QualityManager::SetQuality(QualityPreset::Medium, false, false);
		Restart();
		Do("until scene Menu\nwait 1");
		EXPECT_EQ(Look(), left);
		// The program asks for it only once.
		EXPECT_EQ(Preferences::GetText("Language"), left.at("Language"));
	}
};

TEST_F(SettingsTest, EachIsRememberedAlone)
{
	Do("until scene Menu\ndebug Off\nwait 1\npress Settings\nuntil popup Settings");
	Change("Sound", "Off");
	Change("Language", "de");
	Change("Quality", "Low");
	Change("DebugMode", "On");
	Do("press Info\nwait 0.2");
	Change("Notifications", "Off");
	ExpectToBeRemembered();

	Open(1);
	// The same settings are also offered by the pause popup within a level.
	Do("back\nuntil popup Pause");
	Change("Sound", "On");
	Change("Music", "Off");
	ExpectToBeRemembered();
}

}
