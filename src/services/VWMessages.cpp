#include "services/VWMessages.h"

namespace VWMessages {

namespace {

struct Texts {
	const char *typeCode = "";
	const char *promptTitle = "";
	const char *message = "";
};

Texts TextsOf(MessageType type)
{
	switch(type) {
	case MessageType::LifeRequest:
		return {"LifeRequestMessage", "FACEBOOK/LIFE_REQUEST_PROMPT", "FACEBOOK/LIFE_REQUEST_MESSAGE"};
	case MessageType::LifeSent:
		return {"LifeSentMessage", "FACEBOOK/LIFE_SEND_PROMPT", "FACEBOOK/LIFE_SEND_MESSAGE"};
	case MessageType::RoadBlockRequest:
		return {"RoadPassRequestMessage", "FACEBOOK/RBPASS_REQUEST_PROMPT", "FACEBOOK/RBPASS_REQUEST_MESSAGE"};
	case MessageType::RoadBlockSent:
		return {"RoadPassSentMessage", "FACEBOOK/RBPASS_SEND_PROMPT", "FACEBOOK/RBPASS_SEND_MESSAGE"};
	case MessageType::AppInvite:
		return {"", "Invite to play", "Come play Vorlik!"};
	case MessageType::Unknown:
		break;
	}
	return {};
}

}

std::string Message::GSTypeCode() const
{
	return TextsOf(type).typeCode;
}

std::string Message::PromptTitleTerm() const
{
	return TextsOf(type).promptTitle;
}

std::string Message::MessageTerm() const
{
	return TextsOf(type).message;
}

}
