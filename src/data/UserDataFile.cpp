/*
 * Opens, checks and writes one XML document of a player. Init loads the file or begins a new
 * document, then hands over to the derived class through OnXmlLoaded or OnXmlCreated. Save turns
 * the whole document back into text and gives it to UserDataIO, whose answer comes back through
 * OnSaved. The file name is built from the player id, so the id has to be set before anything is
 * loaded or saved.
 */
#include "data/UserDataFile.h"

#include "data/UserDataIO.h"
#include "engine/base/Event.h"
#include "engine/base/Log.h"

namespace {

// A name or password of spaces only is a text like any other.
constexpr unsigned PARSING = pugi::parse_default | pugi::parse_ws_pcdata_single;

// Where the numbers stand that matter most to a player, and which of them cannot be read.
constexpr const char *GARBLED_NUMBERS =
	"(Resources/* | InGameItems/*/* | VGoods/* | LevelsProgress/*/*/* | LevelsStatus/LastFinishedLevels/*"
	" | LevelsStatus/IsCurrentLevelJustUnlocked/* | LevelsStatus/LastUnlockedChest/* | Rewards/Timed/*/startTime"
	" | SpecialOffers/*/*[name() != 'status'] | Statistics/*/* | cur/id | cur/exp)"
	"[string(.) and number(.) != number(.)]";

// XPath turns text that is no number into NaN, which differs even from itself: "12a" matches, "12"
// does not. An empty element passes, because string(.) is then false.
bool HasGarbledNumbers(pugi::xml_node root)
{
	return bool(root.select_node(GARBLED_NUMBERS));
}

bool IsPreviousSound(const std::string &filename, std::string_view rootNodeName)
{
	const std::optional<std::string> text = UserDataIO::LoadPrevious(filename);
	pugi::xml_document previous;
	return text && previous.load_buffer(text->data(), text->size(), PARSING) &&
		   rootNodeName == previous.document_element().name() && !HasGarbledNumbers(previous.document_element());
}

struct TextWriter : pugi::xml_writer {
	std::string text;
	void write(const void *data, size_t size) override { text.append(static_cast<const char *>(data), size); }
};

}

void UserDataFile::Init(const std::string &playerId, const char *rootNodeName)
{
	_playerId = playerId;
	if(Load(rootNodeName))
		OnXmlLoaded();
	else
		Create(playerId, rootNodeName);
}

bool UserDataFile::Load(std::string_view rootNodeName)
{
	const std::optional<std::string> text = UserDataIO::LoadFile(GetFilename());
	if(!text)
		return false;
	const pugi::xml_parse_result result = document.load_buffer(text->data(), text->size(), PARSING);
	const bool isThisFile = result && rootNodeName == Root().name();
	// Whoever has no better one keeps what can be read.
	if(isThisFile && (!HasGarbledNumbers(Root()) || !IsPreviousSound(GetFilename(), rootNodeName)))
		return true;
	const char *trouble = !result ? result.description() : isThisFile ? "garbled numbers" : "this is another file";
	Log::Error(title + " XML Parse Error: " + trouble);
	// Each round moves a file out of the way or throws, so the recursion ends with a document that
	// is accepted or with no file at all, and then Init creates one.
	UserDataIO::ReplaceDamaged(GetFilename(), "Parse_Error");
	return Load(rootNodeName);
}

void UserDataFile::Create(const std::string &playerId, const char *rootNodeName)
{
	_playerId = playerId;
	document.reset();
	document.append_child(rootNodeName);
	OnXmlCreated();
}

std::string UserDataFile::Markup() const
{
	TextWriter writer;
	document.save(writer, "", pugi::format_raw | pugi::format_no_declaration);
	// The last guard against a file that no start of the game could open again.
	const pugi::xml_parse_result result =
		pugi::xml_document().load_buffer(writer.text.data(), writer.text.size(), PARSING);
	if(result)
		return std::move(writer.text);
	Log::Error("Cannot save " + GetFilename() + ", which holds an error: " + result.description());
	return {};
}

void UserDataFile::Save()
{
	// The write can outlast this object, so the token is tested before any member is touched. The
	// flag is set before OnSaved, so an override that calls SaveAgainIfFailed goes by the new
	// result.
	const auto onDone = [this, alive = LifeToken(life)](bool written) {
		if(alive.expired())
			return;
		hasFailed = !written;
		OnSaved(written);
	};
	const std::string markup = Markup();
	if(markup.empty())
		onDone(false);
	else
		UserDataIO::SaveFile(markup, GetFilename(), onDone);
}

void UserDataFile::SaveAgainIfFailed()
{
	if(hasFailed)
		Save();
}

bool UserDataFile::CopyToPlayer(const std::string &otherPlayerId)
{
	const std::string filename = GetFilename(otherPlayerId);
	const std::string markup = Markup();
	// The order matters: the other player's file is moved only once there is markup to take its
	// place, and nothing is written when it could not be moved.
	return !markup.empty() && UserDataIO::MakeRoom(filename) && UserDataIO::SaveFile(markup, filename);
}
