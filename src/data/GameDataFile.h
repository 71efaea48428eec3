#pragma once

#include <functional>
#include <string>

#include <pugixml.hpp>

#include "data/Downloads.h"
#include "services/HandShakeData.h"

// One of the files with the game's content. There is a copy that came with the game, and maybe a newer one that was
// downloaded. That one is used only after it has proved readable, and given up when it no longer is.
class GameDataFile {
public:
	// Takes the content out of a document. Throws FormatError, and has changed nothing, when that does not fit.
	using Reader = std::function<void(pugi::xml_document &document)>;

	struct Kind {
		std::string name;
		std::string analyticsName;
		int builtInVersion;
		// In the preferences.
		std::string waitingKey;
		std::string lastDownloadedKey;
		std::string lastUsedKey;
		// What analytics hear of a finished download.
		std::string downloadedEvent;
	};

	explicit GameDataFile(Kind kind);

	// Read the newest copy that can be read. False, with the reason in the log, when there is none.
	bool Load(const Reader &read);
	// The same at the start of the game, which needs it: throws FileError, with words for the player.
	void LoadFirst(const Reader &read);
	// The content that was read has this version. Its first use on this device is told to analytics.
	void SetContentVersion(int version);
	int contentVersion() const { return _contentVersion; }

	// Fetch a newer version, if the back end has one, and tell when it is there.
	void Download(Downloads &downloads, const HandShakeData::Download &newer, std::function<void()> onReady);
	// Turn what was downloaded into the copy to be used, if the reader accepts it. There is only one attempt.
	bool Prepare(const Reader &check);

private:
	static constexpr int NONE = -1;

	bool LoadDownloaded(const Reader &read) const;
	// The plain text inside the downloaded archive.
	std::string Unpack() const;
	void Store(int &version, int newVersion, const std::string &key);
	std::string DownloadPath() const { return "Data/" + kind.name + "_Downloaded"; }

	Kind kind;
	int _contentVersion = 0;
	int downloadingVersion = NONE;
	int waitingVersion;
	int lastDownloadedVersion;
	// The highest version ever used on this device.
	int lastUsedVersion;
};
