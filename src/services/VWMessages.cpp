/*
 * Maps each kind of message to its fixed codes and terms. TextsOf holds the whole table; the
 * methods of Message each pick one column of it, and the last two pass their term on to
 * Localization.
 */
#include "services/VWMessages.h"

#include "core/Localization.h"

namespace VWMessages {

namespace {

// What the social network knows lives and gate passes by. They stand for those that an account there would give.
constexpr const char *LIFE_OBJECT = "vorlik-wardens-life", *ROADBLOCK_OBJECT = "vorlik-wardens-gate-pass";

// The defaults are empty texts, not null, because the methods below build strings from them.
struct Texts {
	const char *typeCode = "";
	const char *objectId = "";
	const char *promptTitle = "";
	const char *message = "";
};

// There is no default case, so a compiler can warn when a new kind has no entry.
Texts TextsOf(MessageType type)
{
	switch(type) {
	case MessageType::LifeRequest:
		return {"LifeRequestMessage", LIFE_OBJECT, "FACEBOOK/LIFE_REQUEST_PROMPT", "FACEBOOK/LIFE_REQUEST_MESSAGE"};
	case MessageType::LifeSent:
		return {"LifeSentMessage", LIFE_OBJECT, "FACEBOOK/LIFE_SEND_PROMPT", "FACEBOOK/LIFE_SEND_MESSAGE"};
	case MessageType::RoadBlockRequest:
		return {"RoadPassRequestMessage", ROADBLOCK_OBJECT, "FACEBOOK/RBPASS_REQUEST_PROMPT",
			"FACEBOOK/RBPASS_REQUEST_MESSAGE"};
	case MessageType::RoadBlockSent:
		return {"RoadPassSentMessage", ROADBLOCK_OBJECT, "FACEBOOK/RBPASS_SEND_PROMPT", "FACEBOOK/RBPASS_SEND_MESSAGE"};
	case MessageType::AppInvite:
		// An invite has no code and no object, and its two texts are plain English instead of
		// terms.
		return {"", "", "Invite to play", "Come play Vorlik!"};
	case MessageType::Unknown:
		break;
	}
	// Unknown ends here, with all four texts empty.
	return {};
}

}

std::string Message::GSTypeCode() const
{
	return TextsOf(type).typeCode;
}

std::string Message::OGObjectId() const
{
	return TextsOf(type).objectId;
}

std::string Message::PromptTitleTerm() const
{
	return TextsOf(type).promptTitle;
}

std::string Message::MessageTerm() const
{
	return TextsOf(type).message;
}

std::string Message::PromptTitle() const
{
	return Localization::Translate(PromptTitleTerm());
}

std::string Message::MessageText() const
{
	return Localization::Translate(MessageTerm());
}

}
