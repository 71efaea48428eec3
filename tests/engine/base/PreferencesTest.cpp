/*
 * Checks that preferences survive a reload, and that damaged files and failed saves do not cost
 * the player more than they must. Reload stands in for a restart: it forgets what is in memory and
 * reads the file again. Saves run through the background writer, so their failure is heard at its
 * next Update.
 */
#include "engine/base/Preferences.h"

#include <gtest/gtest.h>

#include "engine/base/FileWriter.h"
#include "support/TempFolder.h"

TEST(Preferences, ComeBackAfterTheProgramEnds)
{
	const TempFolder folder;
	// Quotes, a line break and a letter beyond ASCII must all survive being written as JSON.
	Preferences::Set("name", "Zoë \"Z\"\n");
	Preferences::Set("count", -7);
	Preferences::Set("gone", 1);
	Preferences::Remove("gone");
	Preferences::Save();
	Preferences::Set("unsaved", 1);
	Preferences::Reload();
	EXPECT_EQ(Preferences::GetText("name"), "Zoë \"Z\"\n");
	EXPECT_EQ(Preferences::GetInt("count"), -7);
	EXPECT_FALSE(Preferences::Has("gone"));
	EXPECT_FALSE(Preferences::Has("unsaved"));
	EXPECT_EQ(Preferences::GetInt("name", 5), 5) << "a text is no number";
}

TEST(Preferences, KeepADamagedFileBesideTheNewOne)
{
	const TempFolder folder;
	// Cut off before the closing brace, so it is not valid JSON.
	const std::string damaged = "{\"coins\": 12";
	ASSERT_TRUE(AtomicFile::Replace(folder / "preferences.json", damaged));
	Preferences::Reload();
	EXPECT_FALSE(Preferences::Has("coins"));
	EXPECT_EQ(Files::Read(folder / "preferences.json.old").content, damaged);
}

TEST(Preferences, GoBackToTheVersionBeforeADamagedOne)
{
	const TempFolder folder;
	for(const int coins : {3, 4}) {
		Preferences::Set("coins", coins);
		ASSERT_TRUE(Preferences::Flush());
	}
	ASSERT_TRUE(AtomicFile::Replace(folder / "preferences.json", "{\"coi"));
	Preferences::Reload();
	// The file with 4 was overwritten by the damaged one, so the version saved before it is the
	// newest one left.
	EXPECT_EQ(Preferences::GetInt("coins"), 3);
}

TEST(Preferences, TryAgainAfterAFailedSave)
{
	const TempFolder folder;
	int failures = 0;
	const Subscription subscription = Preferences::OnSaveFailed.Subscribe([&] { ++failures; });
	Preferences::Set("coins", 3);
	// A folder in the file's place makes the writing fail, whoever runs the test.
	std::filesystem::create_directory(folder / "preferences.json");
	Preferences::Save();
	FileWriter::Finish();
	std::filesystem::remove(folder / "preferences.json");
	FileWriter::Update();
	EXPECT_EQ(failures, 1);
	// Nothing was set since the failure, so this writes only if the value still counts as unsaved.
	Preferences::Save();
	Preferences::Reload();
	EXPECT_EQ(Preferences::GetInt("coins"), 3);
}
