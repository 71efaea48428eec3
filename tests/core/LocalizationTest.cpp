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
	Localization::SetLanguageCode("xx");
	EXPECT_EQ(Localization::LanguageCode(), "de");
	EXPECT_EQ(Localization::ToUpper(Localization::Translate("BUTTON/BACK")), "ZURÜCK");
	EXPECT_EQ(Localization::Translate("12/15"), "12/15");
}
