#pragma once

#include <memory>
#include <string>
#include <string_view>

#include <pugixml.hpp>

// One of the player's files: an XML document that is changed in place and written whole. What a newer version of the
// game put into it stays there.
class UserDataFile {
public:
	virtual ~UserDataFile() = default;
	UserDataFile(const UserDataFile &) = delete;
	UserDataFile &operator=(const UserDataFile &) = delete;

	// Whose file it is.
	const std::string &playerId() const { return _playerId; }
	// "<kind>_<player id>", in the data folder; the kind alone for a file of all players.
	std::string GetFilename() const { return GetFilename(_playerId); }
	std::string GetFilename(const std::string &playerId) const
	{
		return playerId.empty() ? kind : kind + '_' + playerId;
	}

	// Write the document, beside the game. When that fails, the file on the disk stays as it was.
	void Save();
	// Write it again if the last attempt failed. Called with later saves, and when the game pauses or ends.
	void SaveAgainIfFailed();

	// Write the document at once as another player's file. One that this player has already is set aside. False when
	// the disk fails.
	bool CopyToPlayer(const std::string &otherPlayerId);
	// From now on the document is this player's.
	void SetPlayer(const std::string &playerId) { _playerId = playerId; }

protected:
	// The title names it in the log.
	UserDataFile(std::string kind, std::string title) : kind(std::move(kind)), title(std::move(title)) {}

	// Open the player's file, or begin a document with a root of that name. Called by the derived class's constructor.
	// A damaged file is set aside, and its previous version is opened. Throws FileError when the file is there but
	// cannot be read or set aside.
	void Init(const std::string &playerId, const char *rootNodeName);

	// The root of a new document is there: add what belongs into it.
	virtual void OnXmlCreated() {}
	// The document was read: take the values out of it.
	virtual void OnXmlLoaded() = 0;
	// What became of a Save.
	virtual void OnSaved(bool /*written*/) {}

	pugi::xml_node Root() const { return document.document_element(); }
	// Forget the document and begin a new one for this player.
	void Create(const std::string &playerId, const char *rootNodeName);

	std::string _playerId;

private:
	bool Load(std::string_view rootNodeName);
	// The markup, or an empty text, with the reason in the log, when it could not be read again.
	std::string Markup() const;

	std::string kind;
	std::string title;
	pugi::xml_document document;
	bool hasFailed = false;
	// Expires with this object, so that a late result finds nobody.
	std::shared_ptr<void> life = std::make_shared<int>();
};
