#pragma once

#include "engine/base/NamedEnum.h"
#include "ui/Checkbox.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/popups/FriendRow.h"

// What friends are chosen for.
NAMED_ENUM(FriendListAction, SendEnergy, RequestEnergy, RequestPass)

// A friend who can be chosen.
class FriendListContentItem : public FriendRow {
public:
	static void Describe(Description<FriendListContentItem> &d);

	bool isChecked() const { return checkbox->isChecked(); }
	void SetChecked(bool checked) { checkbox->SetChecked(checked); }

private:
	Ref<Checkbox> checkbox;
};

// Lets the player choose friends to send a life to, or to ask for one or for a gate pass. It closes when the social
// network has sent the message.
class FriendListContent : public PopupContent {
public:
	static void Describe(Description<FriendListContent> &d);

	using ActionType = FriendListAction;

	void Init(ActionType actionType, const std::string &refererInfo);

	void OnButtonStatusChanged(bool enabled) override { scroller->inputEnabled = enabled; }
	void OnCloseButtonPressed() override;

protected:
	void Enabled() override;

private:
	void InitFriends();
	void On_ButtonUp(Button *button);
	void SelectAll(bool isChecked);
	bool AreAllSelected() const;
	// Sending takes a while, in which nothing else can be done.
	void SetSending(bool sending);
	void UpdateButtons();
	void Log(const std::string &event) const;

	ActionType actionType = ActionType::SendEnergy;
	std::string refererInfo;
	std::vector<Ref<FriendListContentItem>> friendItems;

	Ref<Label> labelTitle, labelDesc;
	Ref<SpriteRenderer> iconRenderer;
	Ref<Scroller> scroller;
	Ref<Object> scrollContent;
	Ref<StandardButton> btnSend, btnSelect;
};
