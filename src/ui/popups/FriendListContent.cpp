/*
 * Builds a scrolling list with a checkable row for each friend and keeps the two buttons in step
 * with the checkboxes. Init picks the texts by action and fills the list; a changed friends list
 * fills it again. A button press starts the waiting state, checks or clears the rows, or just
 * refreshes the buttons. The outcome of sending arrives as an event: success closes the popup,
 * failure or cancelling unlocks it.
 */
#include "ui/popups/FriendListContent.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "services/AnalyticsManager.h"
#include "services/GSEventManager.h"
#include "services/SocialManager.h"

constexpr int LONGEST_FRIEND_NAME = 20;

// By FriendListAction.
constexpr struct {
	const char *popupTitle, *title, *description, *icon;
} TEXTS[] = {
	{"LIFE/TITLE", "MESSAGES/GIFT_LIFE", "MESSAGES/SEND_LIFE_FREE", "EnergyNew Item Icon"},
	{"LIFE/TITLE", "MESSAGES/REQUEST_HELP", "MESSAGES/ASK_LIFE_FREE", "EnergyNew Item Icon"},
	{"ROADBLOCK/NAME", "MESSAGES/REQUEST_PASS", "MESSAGES/ASK_PASS_FREE", "Roadblock Item Icon"},
};

void FriendListContentItem::Describe(Description<FriendListContentItem> &d)
{
	d.Base<FriendRow>();
	d.Field("checkbox", &FriendListContentItem::checkbox);
}

void FriendListContent::Describe(Description<FriendListContent> &d)
{
	d.Base<PopupContent>();
	d.Field("labelTitle", &FriendListContent::labelTitle);
	d.Field("labelDesc", &FriendListContent::labelDesc);
	d.Field("iconRenderer", &FriendListContent::iconRenderer);
	d.Field("scroller", &FriendListContent::scroller);
	d.Field("scrollContent", &FriendListContent::scrollContent);
	d.Field("btnSend", &FriendListContent::btnSend);
	d.Field("btnSelect", &FriendListContent::btnSelect);
	d.Method("On_ButtonUp", &FriendListContent::On_ButtonUp);
}

void FriendListContent::Enabled()
{
	Listen(GSEventManager::OnFriendsListUpdated, &FriendListContent::InitFriends);
	Listen(GSEventManager::OnMessageSendSuccess, [this] { popup().Close(true, true); });
	Listen(GSEventManager::OnMessageSendFail, [this] { SetSending(false); });
	Listen(GSEventManager::OnMessageSendCancel, [this] { SetSending(false); });
}

void FriendListContent::Init(ActionType anActionType, const std::string &aRefererInfo)
{
	actionType = anActionType;
	refererInfo = aRefererInfo;
	// The action's number is the index, so TEXTS needs one row per action in the order of the
	// enum: RequestPass, the third, takes the roadblock texts.
	const auto &texts = TEXTS[int(actionType)];
	popup().SetTitleText(texts.popupTitle);
	labelTitle->SetText(texts.title);
	labelDesc->SetText(texts.description);
	iconRenderer->SetSprite(texts.icon);
	InitFriends();
	Log("Open");
}

void FriendListContent::InitFriends()
{
	// The member is emptied before its rows are destroyed. The checks go with them, so a list that
	// is updated while the player chooses starts anew.
	for(const Ref<FriendListContentItem> &item : std::exchange(friendItems, {}))
		item->Owner().Destroy();
	std::vector<FriendRow *> rows;
	for(const FriendProfile &profile : SocialManager::Instance().friendProfiles()) {
		Object *row = Template::Instantiate("Friend List Item", scrollContent.Get());
		friendItems.push_back(row->Get<FriendListContentItem>());
		friendItems.back()->InitFriend(profile.facebookId, profile.displayName, LONGEST_FRIEND_NAME);
		rows.push_back(friendItems.back().Get());
	}
	scroller->SetContentSize(FriendRow::ArrangeDown(rows));
	UpdateButtons();
}

bool FriendListContent::AreAllSelected() const
{
	// True for an empty list as well. UpdateButtons hides the select button in that case.
	return std::ranges::all_of(friendItems, [](const auto &item) { return item->isChecked(); });
}

void FriendListContent::UpdateButtons()
{
	const bool areAllSelected = AreAllSelected();
	// On_ButtonUp reads this name, so it decides what the next press does. With 2 of 3 friends
	// checked it is SelectAll, with 3 of 3 it is SelectNone.
	btnSelect->Owner().SetName(areAllSelected ? "SelectNone" : "SelectAll");
	btnSelect->SetText(areAllSelected ? "MESSAGES/SELECT_NONE" : "MESSAGES/SELECT_ALL");
	btnSelect->Owner().SetActive(!friendItems.empty());
	// Nothing can be sent to nobody.
	const bool isAnySelected = std::ranges::any_of(friendItems, [](const auto &item) { return item->isChecked(); });
	btnSend->isDisabled = !isAnySelected;
	btnSend->SetButtonType(isAnySelected ? ButtonType::Green : ButtonType::Off);
}

void FriendListContent::On_ButtonUp(Button *button)
{
	const std::string &name = button->buttonName();
	if(name == "Send") {
		SetSending(true);
		Log("Send");
	} else if(name == "SelectAll" || name == "SelectNone")
		SelectAll(name == "SelectAll");
	else
		UpdateButtons();
}

void FriendListContent::SelectAll(bool isChecked)
{
	for(const Ref<FriendListContentItem> &item : friendItems)
		item->SetChecked(isChecked);
	UpdateButtons();
}

void FriendListContent::SetSending(bool sending)
{
	for(Button *button : Owner().GetAllBelow<Button>())
		button->isDisabled = sending;
	scroller->inputEnabled = !sending;
	// The loop has just enabled the send button too, even if nobody is checked. UpdateButtons must
	// follow to set it right.
	if(!sending)
		UpdateButtons();
}

void FriendListContent::OnCloseButtonPressed()
{
	PopupContent::OnCloseButtonPressed();
	Log("Close");
}

void FriendListContent::Log(const std::string &event) const
{
	// The referrer brings its own colon, so that an empty one leaves no colon at the end.
	AnalyticsManager::LogEvent(
		"Social:" + std::string(NameOf(actionType)) + ":" + event + (refererInfo.empty() ? "" : ":" + refererInfo));
}
