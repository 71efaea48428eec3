#pragma once

#include "ui/PlayerAvatar.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"

// Shows how many friends play already, and how many more earn the player his reward. When he has earned it, it opens
// the popup that gives it.
class FriendInviteContent : public PopupContent {
public:
	static void Describe(Description<FriendInviteContent> &d);

	void Init();

	void OnEnterScreen() override;
	void OnCloseButtonPressed() override;

protected:
	void Enabled() override;

private:
	void InitAvatars();
	void UpdateContent();
	void CheckRewardStatus(float popupOpenDelay);
	void OnRewardPopupClose();
	void On_ButtonUp(Button *button);

	std::vector<Ref<PlayerAvatar>> avatars;
	bool isRewardPopupOpen = false;

	// The mark that the reward was given.
	Ref<Object> collected;
	Ref<Label> labelDesc, labelRewardCount;
	Ref<Object> avatarContainer;
};
