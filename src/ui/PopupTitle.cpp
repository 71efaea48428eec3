/*
 * Sets a title and sizes its three-part background to it within two limits. The middle gets a new
 * size rather than a scale, and the ends move to its edges.
 */
#include "ui/PopupTitle.h"

#include "engine/scene/Sequence.h"
#include "stagecraft/SceneUtils.h"

void PopupTitle::Describe(Description<PopupTitle> &d)
{
	d.Field("minWidth", &PopupTitle::minWidth);
	d.Field("maxWidth", &PopupTitle::maxWidth);
	d.Field("label", &PopupTitle::label);
	d.Field("bgLeft", &PopupTitle::bgLeft);
	d.Field("bgMid", &PopupTitle::bgMid);
	d.Field("bgRight", &PopupTitle::bgRight);
}

void PopupTitle::SetText(const std::string &text)
{
	// The parts overlap a little, so that no gap shows between them.
	constexpr float OVERLAP = .01f;
	label->SetText(text);
	label->maxWidth = maxWidth;
	// With limits of 2 and 5, a text of 1.2 gives 2 and one of 6 gives 5. minWidth must not exceed
	// maxWidth.
	const float width = std::clamp(Utils::GetTextWidth(*label, true), minWidth, maxWidth);
	bgMid->size = {width, bgMid->GetSprite()->size.y};
	XOf(bgLeft->Owner()).set(OVERLAP - (width + bgLeft->ShownSize().x) / 2.f);
	XOf(bgRight->Owner()).set((width + bgRight->ShownSize().x) / 2.f - OVERLAP);
}
