/*
 * Checks translation, the filling in of values and the choice of the first language, against the
 * game's real resource files.
 */
#include "core/Localization.h"

#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "support/TempFolder.h"

TEST(Localization, SpeaksThePlayersLanguage)
{
	const TempFolder folder;
	Files::SetResourceFolder(SOURCE_DIR "/resources");
	Localization::SetLanguageCode("en");
	EXPECT_EQ(Localization::Translate("BUTTON/NEXT"), "Next");
	EXPECT_EQ(Localization::Get("GAMEPLAY/LEVEL_X", 12), "Level 12");
	EXPECT_EQ(Localization::Get("LIFE/MORE_IN_XX_YY", "04", 59), "Next life in 04:59");
	Localization::SetLanguageCode("de");
	// An unknown code leaves the language as it was.
	Localization::SetLanguageCode("xx");
	EXPECT_EQ(Localization::LanguageCode(), "de");
	EXPECT_EQ(Localization::ToUpper(Localization::Translate("BUTTON/BACK")), "ZURÜCK");
	// A text without a translation comes back unchanged, even if its slash makes it look like a
	// key.
	EXPECT_EQ(Localization::Translate("12/15"), "12/15");
}

// The program asks for it only once, so each player starts one of his own.
TEST(Localization, SpeaksTheChosenLanguageBeforeTheDesktops)
{
	// In this style each EXPECT_EXIT starts the test program afresh, so its child has not yet
	// settled on a language. A plain fork would inherit the one set by an earlier test.
	testing::FLAGS_gtest_death_test_style = "threadsafe";
	Files::SetResourceFolder(SOURCE_DIR "/resources");
	constexpr struct {
		const char *chosen, *desktop, *spoken;
	} PLAYERS[] = {
		{"de", "en_GB.UTF-8", "de"}, {"en", "de_DE.UTF-8", "en"}, {"", "de_AT.UTF-8", "de"}, {"", "fr_FR.UTF-8", "en"}};
	for(const auto &[chosen, desktop, spoken] : PLAYERS) {
		const auto isSpoken = [&] {
			const TempFolder folder;
			for(const char *variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
				setenv(variable, desktop, true);
			Preferences::Set("Language", chosen);
			return Localization::LanguageCode() == spoken;
		};
		// The child exits with 0 when the language is right. Its TempFolder is gone by then,
		// because isSpoken returns before _Exit, which runs no destructors of its own.
		EXPECT_EXIT(std::_Exit(!isSpoken()), testing::ExitedWithCode(0), "") << chosen << " on " << desktop;
	}
}
