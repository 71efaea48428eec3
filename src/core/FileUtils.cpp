/*
 * Loads, saves, renames and deletes files, with names taken from the data folder or, in
 * LoadEncryptedResources, from the resource folder. Work on the disk first waits for FileWriter to
 * finish, so that it meets the latest content. When loading, a failed read throws FileError, while
 * content that does not decipher gives nullopt.
 */
#include "core/FileUtils.h"

#include <filesystem>

#include "core/Crypto.h"
#include "core/Keys.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace fs = std::filesystem;

namespace {

std::optional<std::string> Load(const fs::path &path, const std::string &privateKey)
{
	FileWriter::Finish();
	const ReadResult file = Files::Read(path);
	if(file.status == ReadStatus::Failed)
		throw FileError("cannot read " + path.string());
	return file ? FileUtils::Decrypt(file.content, privateKey) : std::nullopt;
}

}

std::string FileUtils::GetFullPath(const std::string &filename)
{
	return Files::DataFolder().string() + '/' + filename;
}

bool FileUtils::IsFileExists(const std::string &filename)
{
	FileWriter::Finish();
	return Files::Exists(GetFullPath(filename));
}

std::optional<std::string> FileUtils::LoadEncryptedFile(const std::string &filePath, const std::string &privateKey)
{
	return Load(GetFullPath(filePath), privateKey);
}

std::optional<std::string> FileUtils::LoadEncryptedResources(const std::string &filename, const std::string &privateKey)
{
	return Load(Files::ResourceFolder() / filename, privateKey);
}

std::optional<std::string> FileUtils::Decrypt(std::string_view data, const std::string &privateKey)
{
	try {
		return Crypto::Decrypt(data, privateKey);
	} catch(const CryptographicFailure &) {
		return std::nullopt;
	}
}

bool FileUtils::SaveFileAsEncrypted(const std::string &data, const std::string &filename, bool isSourceEncrypted)
{
	// Older content that still waits in line must not come after this.
	FileWriter::Finish();
	// Encrypt runs before Replace, so a failure there leaves the old file untouched. Data that
	// comes encrypted is written as it stands, and the caller answers for its key.
	try {
		return AtomicFile::Replace(
			GetFullPath(filename), isSourceEncrypted ? data : Crypto::Encrypt(data, Keys::UserFiles()));
	} catch(const CryptographicFailure &failure) {
		Log::Error("Cannot encrypt " + filename + ": " + failure.what());
		return false;
	}
}

bool FileUtils::RenameFile(const std::string &filename, const std::string &newFilename, bool force)
{
	if(filename == newFilename)
		return false;
	// IsFileExists also waits for FileWriter, so a write queued earlier cannot bring the old name
	// back after the rename.
	if(!IsFileExists(filename)) {
		Log::Warning("RenameFile: File not found - " + filename);
		return false;
	}
	// With force the test is skipped, and fs::rename replaces the target.
	if(!force && IsFileExists(newFilename)) {
		Log::Warning("RenameFile: File already exists - " + newFilename);
		return false;
	}
	std::error_code error;
	fs::rename(GetFullPath(filename), GetFullPath(newFilename), error);
	if(error)
		Log::Error("Cannot rename " + filename + " to " + newFilename + ": " + error.message());
	return !error;
}

void FileUtils::DeleteFile(const std::string &filename)
{
	// A write still in line would bring the file back.
	FileWriter::Finish();
	std::error_code error;
	// The file named by PreviousOf goes first, so a stop in between leaves the current one. To
	// fs::remove a missing file is no error.
	fs::remove(Files::PreviousOf(GetFullPath(filename)), error);
	fs::remove(GetFullPath(filename), error);
	if(error)
		Log::Error("Cannot delete " + filename + ": " + error.message());
}
