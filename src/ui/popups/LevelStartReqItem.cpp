/*
 * Shows an icon with a text and measures both together.
 */
#include "ui/popups/LevelStartReqItem.h"

void LevelStartReqItem::Describe(Description<LevelStartReqItem> &d)
{
	d.Field("icon", &LevelStartReqItem::icon);
	d.Field("label", &LevelStartReqItem::label);
}

void LevelStartReqItem::Init(const std::string &iconSprite, const std::string &text)
{
	icon->SetSprite(iconSprite);
	label->SetText(text);
}

vec2 LevelStartReqItem::GetSize() const
{
	const Bounds picture = icon->WorldBounds(), words = label->WorldBounds();
	// The box around both, gap included: a picture from x 0 to 1 and words from 1.2 to 3 are 3
	// wide.
	return glm::max(picture.max, words.max) - glm::min(picture.min, words.min);
}
