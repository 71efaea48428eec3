/*
 * Checks encrypted saving and loading, renaming, and what becomes of key and saves when the key
 * file is damaged, gone or unreadable. Each test has a TempFolder of its own, where key.xml lies
 * beside the saves. A key once read is kept in memory, so a test that has used the key calls
 * Restart before it looks at what the disk gives.
 */
#include "core/FileUtils.h"

#include <gtest/gtest.h>

#include "core/Crypto.h"
#include "core/Keys.h"
#include "support/TempFolder.h"

namespace fs = std::filesystem;

namespace {

// As after a new start of the game: the key is read from the disk again.
void Restart()
{
	static const std::string otherKey = Crypto::MakeKey();
	const fs::path folder = Files::DataFolder();
	// Asking for the key in another folder pushes the first one out of memory. A failed ASSERT
	// leaves only this function, and the data folder would then stay at "elsewhere".
	Files::SetDataFolder(folder / "elsewhere");
	ASSERT_TRUE(AtomicFile::Replace(Files::DataFolder() / "key.xml", otherKey));
	ASSERT_EQ(Keys::UserFiles(), otherKey);
	Files::SetDataFolder(folder);
}

}

TEST(FileUtils, SavesWhatOnlyThePlayersKeyOpens)
{
	const TempFolder folder;
	ASSERT_TRUE(FileUtils::SaveFileAsEncrypted("<user/>", "UserData_1"));
	// The content is encrypted already, and the last argument has it stored as it is. Encrypted
	// twice, it would not open to the same text below.
	ASSERT_TRUE(FileUtils::SaveFileAsEncrypted(Files::Read(folder / "UserData_1").content, "Copy", true));
	Restart();
	EXPECT_EQ(FileUtils::LoadEncryptedFile("UserData_1", Keys::UserFiles()), "<user/>");
	EXPECT_EQ(FileUtils::LoadEncryptedFile("Copy", Keys::UserFiles()), "<user/>");
	EXPECT_EQ(FileUtils::LoadEncryptedFile("UserData_2", Keys::UserFiles()), std::nullopt);
	EXPECT_EQ(fs::status(folder / "key.xml").permissions(), fs::perms::owner_read | fs::perms::owner_write);
}

TEST(FileUtils, RenamesAndReplaces)
{
	const TempFolder folder;
	ASSERT_TRUE(AtomicFile::Replace(folder / "a", "A"));
	ASSERT_TRUE(AtomicFile::Replace(folder / "b", "B"));
	// A file is not renamed onto itself, even when replacing is allowed. The steps below still
	// need "a".
	EXPECT_FALSE(FileUtils::RenameFile("a", "a", true));
	EXPECT_FALSE(FileUtils::RenameFile("none", "b", true));
	EXPECT_FALSE(FileUtils::RenameFile("a", "b", false));
	EXPECT_EQ(Files::Read(folder / "b").content, "B");
	EXPECT_TRUE(FileUtils::RenameFile("a", "b", true));
	EXPECT_EQ(Files::Read(folder / "b").content, "A");
	EXPECT_FALSE(FileUtils::IsFileExists("a"));
	FileUtils::DeleteFile("b");
	// Deleting a file that is already gone must pass quietly.
	FileUtils::DeleteFile("b");
	EXPECT_FALSE(FileUtils::IsFileExists("b"));
}

TEST(Keys, ThereAreTwo)
{
	const TempFolder folder;
	const std::string key = Keys::UserFiles();
	// The key has to come back from its second copy, and more than once, as the second round
	// damages the file again.
	for(const char *damage : {"", "half a key"}) {
		ASSERT_TRUE(AtomicFile::Replace(folder / "key.xml", damage));
		Restart();
		EXPECT_EQ(Keys::UserFiles(), key);
	}
}

// Without its key a saved game is of no use now, but it must not be overwritten: the key may turn up again.
TEST(Keys, LostKeyLeavesTheSavesAside)
{
	for(const bool damaged : {false, true}) {
		const TempFolder folder;
		ASSERT_TRUE(FileUtils::SaveFileAsEncrypted("<user/>", "UserData_1"));
		ASSERT_TRUE(AtomicFile::Replace(folder / "readable", "text"));
		const std::string oldKey = Keys::UserFiles();
		// Both copies have to go, or the key would be recovered as in the test above.
		for(const fs::path &key : {folder / "key.xml", Files::PreviousOf(folder / "key.xml")})
			if(damaged)
				ASSERT_TRUE(AtomicFile::Replace(key, oldKey.substr(0, 900)));
			else
				fs::remove(key);
		Restart();
		EXPECT_NE(Keys::UserFiles(), oldKey);
		EXPECT_FALSE(FileUtils::IsFileExists("UserData_1"));
		// The save has moved aside unchanged, so the old key still opens it.
		EXPECT_EQ(FileUtils::LoadEncryptedFile("UserData_1.old", oldKey), "<user/>");
		EXPECT_TRUE(FileUtils::IsFileExists("readable"));
		// A damaged key is put aside as well, while a removed one leaves nothing to keep.
		EXPECT_EQ(FileUtils::IsFileExists("key.xml.old"), damaged);
	}
}

TEST(Keys, UnreadableKeyIsNotReplaced)
{
	const TempFolder folder;
	// A folder in the key's place exists but cannot be read as a file. No new key may take its
	// place, and without a key nothing is saved.
	fs::create_directory(folder / "key.xml");
	EXPECT_EQ(Keys::UserFiles(), "");
	EXPECT_FALSE(FileUtils::SaveFileAsEncrypted("<user/>", "UserData_1"));
	EXPECT_TRUE(fs::is_directory(folder / "key.xml"));
}
