#include "core/Keys.h"

#include <filesystem>
#include <vector>

#include "core/Crypto.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace fs = std::filesystem;

namespace {

constexpr const char *USER_KEY = "key.xml";
constexpr const char *GAME_DATA_KEY = "game-data-key.xml";

// A key that was read from a folder, and again when the folder is another one.
struct KnownKey {
	fs::path folder;
	std::string key;
};

const std::string NO_KEY;

bool IsKey(const std::string &text)
{
	try {
		return Crypto::Decrypt(Crypto::Encrypt("", text), text).empty();
	} catch(const CryptographicFailure &) {
		return false;
	}
}

// False when a file could not be read or renamed: it may be of use later, so its key must not be replaced.
bool SetEncryptedFilesAside(const fs::path &folder)
{
	std::vector<fs::path> files;
	for(const fs::directory_entry &entry : fs::directory_iterator(folder))
		if(entry.is_regular_file())
			files.push_back(entry.path());
	for(const fs::path &path : files) {
		const ReadResult file = Files::Read(path);
		if(!file)
			return false;
		if(!Crypto::IsEncrypted(file.content))
			continue;
		const auto kept = Files::SetAside(path);
		if(!kept)
			return false;
		Log::Warning("The key of " + path.string() + " is lost; the file is kept as " + kept->string());
	}
	return true;
}

std::string ReadOrMakeUserKey(const fs::path &folder)
{
	const fs::path path = folder / USER_KEY;
	const ReadResult file = Files::Read(path);
	if(file && IsKey(file.content)) {
		// All saves hang on it, so there are two.
		if(!Files::Exists(Files::PreviousOf(path)))
			AtomicFile::Replace(Files::PreviousOf(path), file.content);
		return file.content;
	}
	const bool isSetAside = file && Files::SetAside(path);
	const auto makeKey = [&] { return SetEncryptedFilesAside(folder) && AtomicFile::Replace(path, Crypto::MakeKey()); };
	if(isSetAside || (file.status == ReadStatus::Missing && makeKey()))
		return ReadOrMakeUserKey(folder);
	Log::Error("There is no key in " + path.string());
	return {};
}

}

const std::string &Keys::UserFiles()
{
	static KnownKey known;
	const fs::path &folder = Files::DataFolder();
	if(known.key.empty() || known.folder != folder)
		known = {folder, ReadOrMakeUserKey(folder)};
	// Whoever deletes the folder while the game runs must not lose what is saved from then on.
	else if(!Files::Exists(folder / USER_KEY) && !AtomicFile::Replace(folder / USER_KEY, known.key))
		return NO_KEY;
	return known.key;
}

const std::string &Keys::GameData()
{
	static KnownKey known;
	if(known.key.empty() || known.folder != Files::ResourceFolder()) {
		const fs::path path = Files::ResourceFolder() / GAME_DATA_KEY;
		known = {Files::ResourceFolder(), Files::Read(path).content};
		if(known.key.empty())
			Log::Error("Cannot read the key in " + path.string());
	}
	return known.key;
}
