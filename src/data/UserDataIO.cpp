/*
 * Moves the text of the player's files to and from the disk, encrypted, and keeps a checksum for
 * each file in the Keychain under the file's name plus a suffix. Loading tells a missing file,
 * which gives no text, from an unreadable one, which throws, so that existing progress is not
 * mistaken for a new game. Whatever renames or deletes a file here does the same to its checksum.
 */
#include "data/UserDataIO.h"

#include <algorithm>

#include "core/Crypto.h"
#include "core/FileUtils.h"
#include "core/Keychain.h"
#include "core/Keys.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

const std::string checksumSubFix = "_CheckSum";

// What the player reads when the game must not go on.
FileError Trouble(const std::string &what)
{
	return FileError(what + ".\n\nYour progress is in there, so the game stops here and leaves it as it is. Make sure "
							"that the file and its folder belong to you, then start the game again.");
}

// The key, or an exception: without it every file would look damaged.
const std::string &UserKey()
{
	const std::string &key = Keys::UserFiles();
	if(key.empty())
		throw Trouble("Cannot read the key of the saved games in " + Files::DataFolder().string());
	return key;
}

// The checksum has always been taken of the bytes as plain text, in which anything else is a question mark.
std::string Checksum(std::string bytes)
{
	std::ranges::replace_if(
		bytes, [](char c) { return c < 0; }, '?');
	return Keychain::CreateChecksumForString(bytes);
}

// Turns a failed encryption into an empty result, so that both ways of saving can report it as a
// save that failed instead of throwing.
std::optional<std::string> Encrypt(std::string_view data, const std::string &filename)
{
	try {
		return Crypto::Encrypt(data, Keys::UserFiles());
	} catch(const std::runtime_error &error) {
		Log::Error("Cannot save " + filename + ": " + error.what());
		return std::nullopt;
	}
}

}

// The id becomes part of a file name, so a path separator or a space rules it out: "ab-1.x"
// passes, "a/b" does not, nor does an id of 129 characters. The lambda takes an unsigned char
// because std::isalnum must not be given a negative value.
bool UserDataIO::IsPlayerId(std::string_view playerId)
{
	constexpr size_t LONGEST = 128;
	const auto isPlain = [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_' || c == '.'; };
	return !playerId.empty() && playerId.size() <= LONGEST && std::ranges::all_of(playerId, isPlain);
}

std::optional<std::string> UserDataIO::LoadFile(const std::string &filename)
{
	// A write may still be queued; without waiting for it, an older state would be read.
	FileWriter::Finish();
	const ReadResult file = Files::Read(FileUtils::GetFullPath(filename));
	if(file.status == ReadStatus::Missing)
		return std::nullopt;
	if(!file)
		throw Trouble("Cannot read " + FileUtils::GetFullPath(filename));
	// Asked for only after the file was found, so a player without a file gets past this point
	// even when there is no key.
	const std::string &key = UserKey();
	// Reading the key can itself set files aside that only an older key opens.
	if(auto text = FileUtils::Decrypt(file.content, key); text || !FileUtils::IsFileExists(filename))
		return text;
	// Still there but not decryptable: set it aside and try again with what is left under this
	// name. A failed rename throws, so this cannot go round forever on the same file.
	ReplaceDamaged(filename, "Cyrpto_Error");
	return LoadFile(filename);
}

std::optional<std::string> UserDataIO::LoadPrevious(const std::string &filename)
{
	const ReadResult file = Files::Read(Files::PreviousOf(FileUtils::GetFullPath(filename)));
	return file ? FileUtils::Decrypt(file.content, UserKey()) : std::nullopt;
}

void UserDataIO::ReplaceDamaged(const std::string &filename, const std::string &backupReason)
{
	if(!BackupData(filename, backupReason))
		throw Trouble("Cannot rename the damaged " + FileUtils::GetFullPath(filename));
}

bool UserDataIO::SaveFile(std::string_view data, const std::string &filename)
{
	// Queued writes go first; otherwise an older one could land on top of this one.
	FileWriter::Finish();
	const std::optional<std::string> blob = Encrypt(data, filename);
	if(!blob || !AtomicFile::Replace(FileUtils::GetFullPath(filename), *blob))
		return false;
	// Stored only after the file was replaced, so that after a failure the old file still has its
	// own checksum.
	Keychain::SaveChecksum(Checksum(*blob), filename + checksumSubFix);
	return true;
}

void UserDataIO::SaveFile(std::string_view data, const std::string &filename, std::function<void(bool)> done)
{
	std::optional<std::string> blob = Encrypt(data, filename);
	if(!blob)
		return done(false);
	// Has to be taken before the blob is moved into the writer on the next line.
	std::string checksum = Checksum(*blob);
	FileWriter::Replace(FileUtils::GetFullPath(filename), std::move(*blob),
		[filename, checksum = std::move(checksum), done = std::move(done)](bool written) {
			if(written)
				Keychain::SaveChecksum(checksum, filename + checksumSubFix);
			done(written);
		});
}

bool UserDataIO::RenameFile(const std::string &filename, const std::string &newFilename, bool force)
{
	if(!FileUtils::RenameFile(filename, newFilename, force))
		return false;
	Keychain::RenameChecksumKey(filename + checksumSubFix, newFilename + checksumSubFix);
	return true;
}

void UserDataIO::DeleteFile(const std::string &filename)
{
	FileUtils::DeleteFile(filename);
	Keychain::DeleteChecksum(filename + checksumSubFix);
}

bool UserDataIO::BackupData(const std::string &filename, const std::string &backupReason)
{
	// The first copy for a reason keeps its name, and later ones share a second name. For "A_7"
	// and "Parse_Error" these are "A_7_Parse_Error" and then "A_7_Parse_Error_Last", so the
	// earliest copy is not overwritten.
	std::string backup = filename + '_' + backupReason;
	if(FileUtils::IsFileExists(backup))
		backup += "_Last";
	const bool isKept = RenameFile(filename, backup, true);
	if(isKept)
		Log::Warning("Kept " + filename + " as " + backup);
	return isKept;
}

bool UserDataIO::MakeRoom(const std::string &filename)
{
	if(!FileUtils::IsFileExists(filename))
		return true;
	const bool isFree = BackupData(filename, "Replaced");
	// Otherwise the old game could come back under this name if the new file were damaged later.
	if(isFree)
		FileUtils::DeleteFile(filename); // its previous version
	return isFree;
}
