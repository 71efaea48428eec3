#pragma once

#include "engine/base/NamedEnum.h"
#include "services/VWMessages.h"
#include "ui/StandardButton.h"
#include "ui/popups/FriendRow.h"

NAMED_ENUM(MessageItemStatus, Ready, Progressing, ProgressCompleted)

// A friend's message: what he asks for or gives, and the button that answers it.
class MessagesContentItem : public FriendRow {
public:
	static void Describe(Description<MessagesContentItem> &d);

	void Init(const VWMessages::Message &message);
	MessageItemStatus status() const { return _status; }

private:
	MessageItemStatus _status = MessageItemStatus::Ready;
	Ref<Label> labelTitle;
	Ref<StandardButton> button;
	// Shown while it is being answered, and when that is done.
	Ref<Object> progressIndicator, progressCompleteIcon;
};
