#pragma once

#include <string>

#include "engine/base/NamedEnum.h"

// What friends send each other.
namespace VWMessages {

NAMED_ENUM(MessageType, Unknown, LifeRequest, LifeSent, RoadBlockRequest, RoadBlockSent, AppInvite)

struct Message {
	inline static const std::string AppInviteDataString = "AppInvite";

	MessageType type = MessageType::Unknown;
	// With the prefix of its mode.
	std::string roadBlockId;
	std::string fromFacebookId;
	std::string fromPlayerId;
	std::string messageId;
	std::string displayName;
	bool messageStartedProcessing = false;
	bool messageCompletedProcessing = false;
	bool messageCancelled = false;

	// The kind as the back end calls it, what it brings as the social network calls it, and the terms of the languages
	// for the message and the title above it. Empty for kinds that have none.
	std::string GSTypeCode() const;
	std::string OGObjectId() const;
	std::string PromptTitleTerm() const;
	std::string MessageTerm() const;
	// Both in the player's language.
	std::string PromptTitle() const;
	std::string MessageText() const;
};

}
