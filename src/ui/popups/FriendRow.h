#pragma once

#include <vector>

#include "engine/render/Label.h"
#include "ui/PlayerAvatar.h"
#include "ui/Scroller.h"

// A friend in a list: his picture and his name. Lists of friends, messages and scores add what they need.
class FriendRow : public ScrollerItem {
public:
	static void Describe(Description<FriendRow> &d);

	void InitFriend(const std::string &facebookId, const std::string &displayName, int longestName);

	// New rows replace all others in a list that runs down. Gives the content's height.
	static float ArrangeDown(const std::vector<FriendRow *> &rows);

private:
	Ref<PlayerAvatar> playerAvatar;
	Ref<Label> labelName;
};
