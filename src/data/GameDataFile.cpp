/*
 * Keeps one encrypted content file usable while newer versions of it arrive. Three version numbers
 * in the preferences carry the state across restarts: the download that waits, the downloaded copy
 * in use, and the highest version used so far. Download fetches an archive and marks it as
 * waiting; Prepare unpacks and checks it, then puts it where LoadDownloaded looks. Load chooses
 * between that copy and the built-in one, and SetContentVersion records which version the content
 * turned out to have.
 */
#include "data/GameDataFile.h"

#include <limits>
#include <utility>

#include "core/Archive.h"
#include "core/Crypto.h"
#include "core/FileUtils.h"
#include "core/Keys.h"
#include "core/Utils.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "level/LevelXml.h"
#include "services/AnalyticsManager.h"

namespace {

// Why a downloaded file cannot be used, in the words of analytics.
class PrepareError : public std::runtime_error {
public:
	using std::runtime_error::runtime_error;
};

}

// The parameter has been moved from by the time the keys are needed, hence this->kind. That relies
// on kind being declared before the versions in the class.
GameDataFile::GameDataFile(Kind kind)
	: kind(std::move(kind)), waitingVersion(Preferences::GetInt(this->kind.waitingKey, NONE)),
	  lastDownloadedVersion(Preferences::GetInt(this->kind.lastDownloadedKey, NONE)),
	  lastUsedVersion(Preferences::GetInt(this->kind.lastUsedKey, NONE))
{
}

void GameDataFile::Store(int &version, int newVersion, const std::string &key)
{
	if(version == newVersion)
		return;
	version = newVersion;
	Preferences::Set(key, version);
	Preferences::Save();
}

bool GameDataFile::Load(const Reader &read)
{
	// The downloaded copy must be strictly newer. With version 12 built in, a downloaded 12 is
	// passed over and a 13 is tried first, so a game update takes over from older downloads.
	if(kind.builtInVersion < lastDownloadedVersion) {
		if(LoadDownloaded(read))
			return true;
		// So that a working one can be fetched again.
		Store(lastDownloadedVersion, NONE, kind.lastDownloadedKey);
	}
	try {
		const auto text = FileUtils::LoadEncryptedResources("Data/" + kind.name, Keys::GameData());
		if(auto document = text ? LevelXml::Parse(*text) : std::nullopt) {
			read(*document);
			return true;
		}
	} catch(const std::runtime_error &error) {
		Log::Error(error.what());
	}
	Log::Error("File Corrupted: " + kind.name);
	return false;
}

void GameDataFile::LoadFirst(const Reader &read)
{
	if(!Load(read))
		throw FileError("The game is damaged: " + (Files::ResourceFolder() / "Data" / kind.name).string() +
						" cannot be used.\n\nPlease install the game again. Your progress is safe.");
}

bool GameDataFile::LoadDownloaded(const Reader &read) const
{
	try {
		const auto text = FileUtils::LoadEncryptedFile("Data/" + kind.name, Keys::GameData());
		auto document = text ? LevelXml::Parse(*text) : std::nullopt;
		if(document)
			read(*document);
		return document.has_value();
	} catch(const std::runtime_error &error) {
		Log::Warning("The downloaded " + kind.name + " cannot be used: " + error.what());
		return false;
	}
}

void GameDataFile::SetContentVersion(int version)
{
	_contentVersion = version;
	// The highest version only rises. After 9 was used, falling back to 7 sends no event, and
	// neither does a return to 9.
	if(lastUsedVersion >= version)
		return;
	AnalyticsManager::LogEvent("GameData:" + kind.analyticsName + ":StartedUsing:Ver" + std::to_string(version));
	Store(lastUsedVersion, version, kind.lastUsedKey);
}

void GameDataFile::Download(Downloads &downloads, const HandShakeData::Download &newer, std::function<void()> onReady)
{
	// Kept in 64 bits until the range check below has passed, since the cast to int comes after
	// it. A missing version counts as -1.
	const int64_t version = newer.version.value_or(NONE);
	// One download at a time, and only for something newer than both the content in use and the
	// waiting file: with 5 in use and 7 waiting, 7 is refused and 8 is fetched.
	if(downloadingVersion != NONE || version <= std::max(_contentVersion, waitingVersion) ||
		version > std::numeric_limits<int>::max() || newer.url.empty())
		return;
	// Anybody could have sent it otherwise.
	if(!newer.url.starts_with("https://")) {
		Log::Error("Not a safe address for game data: " + newer.url);
		return;
	}
	downloadingVersion = int(version);
	// Both callbacks hold this object, so it must outlive the download.
	downloads.DownloadFile(
		newer.url, DownloadPath(),
		[this, onReady](const std::string &) {
			// Frees the slot before anything else, so that onReady may already start another
			// download.
			const int version = std::exchange(downloadingVersion, NONE);
			Store(waitingVersion, version, kind.waitingKey);
			AnalyticsManager::LogEvent(kind.downloadedEvent + std::to_string(version));
			onReady();
		},
		[this](const std::string &) {
			const int version = std::exchange(downloadingVersion, NONE);
			AnalyticsManager::LogError(
				"GameData:" + kind.analyticsName + ":DownloadFailed:Ver" + std::to_string(version));
		});
}

std::string GameDataFile::Unpack() const
{
	const ReadResult download = Files::Read(FileUtils::GetFullPath(DownloadPath()));
	if(!download)
		throw PrepareError("DownloadedFileNotFound:Ver");
	auto content = FileUtils::Decrypt(download.content, Keys::GameData());
	if(!content)
		throw PrepareError("DecryptFailed:Ver");
	const Archive archive(std::move(*content));
	const std::string file = kind.name + ".xml";
	// An archive that did not open passes this check, so that the missing file is not blamed for
	// it.
	if(archive && !archive.Has(file))
		throw PrepareError("PlainFileNotFound:Ver");
	auto text = archive.Read(file);
	if(!text)
		throw PrepareError("UnzipFailed:Ver ");
	return std::move(*text);
}

bool GameDataFile::Prepare(const Reader &check)
{
	const int version = waitingVersion;
	if(version == NONE)
		return false;
	// Forgotten, and saved so, before the work begins: even a crash halfway does not bring the
	// same file back at the next start.
	Store(waitingVersion, NONE, kind.waitingKey);
	const std::string name = "GameData:" + kind.analyticsName;
	bool isReady = false;
	try {
		const std::string text = Unpack();
		auto document = LevelXml::Parse(text);
		if(!document)
			throw FormatError("no XML");
		// The reader throws here if the content does not fit, while the copy in use is still
		// untouched.
		check(*document);
		// The archive is gone by now: what gets encrypted is the bare XML, the form that
		// LoadDownloaded parses.
		const std::string blob = Crypto::Encrypt(text, Keys::GameData());
		isReady = AtomicFile::Replace(FileUtils::GetFullPath("Data/" + kind.name), blob);
		if(!isReady)
			throw PrepareError("EncryptFailed:Ver ");
		AnalyticsManager::LogEvent(name + ":PrepareFinished:Ver" + std::to_string(version));
		// Recorded only once the file is in place, because this number makes Load prefer it.
		Store(lastDownloadedVersion, version, kind.lastDownloadedKey);
	} catch(const PrepareError &error) {
		// The reasons end in "Ver" so that the number can follow: version 8 gives
		// "DecryptFailed:Ver8". This handler must stand before the one for runtime_error, its base
		// class, which would catch it otherwise.
		AnalyticsManager::LogError(name + ":Prepare:" + error.what() + std::to_string(version));
	} catch(const std::runtime_error &error) {
		AnalyticsManager::LogError(name + ":Prepare:ReadFailed:Ver" + std::to_string(version) + ":" + error.what());
	}
	FileUtils::DeleteFile(DownloadPath());
	return isReady;
}
