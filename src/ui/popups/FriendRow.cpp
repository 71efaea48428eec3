/*
 * Fills a row with a friend's picture and shortened name, and stacks rows downwards for the lists
 * that use them.
 */
#include "ui/popups/FriendRow.h"

#include "core/StringUtils.h"

constexpr int PICTURE_SIZE = 57;

void FriendRow::Describe(Description<FriendRow> &d)
{
	d.Field("size", &FriendRow::size);
	d.Field("playerAvatar", &FriendRow::playerAvatar);
	d.Field("labelName", &FriendRow::labelName);
}

void FriendRow::InitFriend(const std::string &facebookId, const std::string &displayName, int longestName)
{
	playerAvatar->Init(facebookId, PICTURE_SIZE, PICTURE_SIZE);
	labelName->SetText(StringUtils::TrimPlayerName(displayName, longestName));
}

float FriendRow::ArrangeDown(const std::vector<FriendRow *> &rows)
{
	constexpr float SPACE = .1f, MARGIN = .15f;
	float y = -MARGIN;
	for(FriendRow *row : rows) {
		// A row is placed by its centre, while y is its upper edge. Two rows of size 1 come to
		// -.65 and -1.75.
		row->Owner().SetPosition({0.f, y - row->size / 2.f, 0.f});
		y -= row->size + SPACE;
	}
	return SPACE + MARGIN - y;
}
