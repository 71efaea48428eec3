#pragma once

#include "ui/Button.h"
#include "ui/PlayerAvatar.h"
#include "ui/TextBadge.h"

// The player's corner of the map screen: his picture, the stars that he has on this map, and how many messages from
// friends wait for him. A press on his picture asks for the messages, where the device knows a social network.
class MapPlayerInfo : public Component {
public:
	static void Describe(Description<MapPlayerInfo> &d);

	void SetCurrentStarCount(int count);
	void SetButtonActive(bool active) { avatarButton->SetActive(active); }

protected:
	void Enabled() override;
	void FirstFrame() override;

private:
	void UpdatePlayer();
	void UpdateBadge();

	Ref<Button> avatarButton;
	Ref<PlayerAvatar> playerAvatar;
	Ref<TextBadge> playerBadge;
	Ref<Label> starLabel;
};
