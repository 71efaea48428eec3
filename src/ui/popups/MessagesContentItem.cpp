/*
 * Fills one row of the message list from a friend's message. The message type picks the title and
 * button text from a table, and the two processing flags become one status that decides which of
 * button, progress indicator and finished icon is shown.
 */
#include "ui/popups/MessagesContentItem.h"

#include "core/Localization.h"

constexpr int LONGEST_SENDER_NAME = 22;

// By MessageType, up to those that the popup knows.
constexpr struct {
	const char *title, *button;
} TEXTS[] = {{"", ""}, {"MESSAGES/LIFE_REQUEST", "BUTTON/SEND"}, {"MESSAGES/PLUS_X_LIFE", "BUTTON/COLLECT"},
	{"MESSAGES/PASS_REQUEST", "BUTTON/SEND"}, {"MESSAGES/PLUS_X_PASS", "BUTTON/COLLECT"}, {"", ""}};

void MessagesContentItem::Describe(Description<MessagesContentItem> &d)
{
	d.Base<FriendRow>();
	d.Field("labelTitle", &MessagesContentItem::labelTitle);
	d.Field("button", &MessagesContentItem::button);
	d.Field("progressIndicator", &MessagesContentItem::progressIndicator);
	d.Field("progressCompleteIcon", &MessagesContentItem::progressCompleteIcon);
}

void MessagesContentItem::Init(const VWMessages::Message &message)
{
	using enum MessageItemStatus;
	// The enum value is the index, so the entries of TEXTS must keep the order of MessageType.
	const auto &texts = TEXTS[int(message.type)];
	InitFriend(message.fromFacebookId, message.displayName, LONGEST_SENDER_NAME);
	labelTitle->SetText(Localization::Get(texts.title, 1));
	button->SetText(texts.button);
	// Completed is asked first, so a message with both flags set counts as done.
	_status = message.messageCompletedProcessing ? ProgressCompleted
			  : message.messageStartedProcessing ? Progressing
												 : Ready;
	// A type with an empty button text gets no button, even when it is ready.
	button->Owner().SetActive(_status == Ready && *texts.button);
	progressIndicator->SetActive(_status == Progressing);
	progressCompleteIcon->SetActive(_status == ProgressCompleted);
}
