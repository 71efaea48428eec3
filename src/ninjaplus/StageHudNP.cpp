#include "ninjaplus/StageHudNP.h"

#include <algorithm>

#include "core/Device.h"

namespace {

// The top row: how wide the bar is on the reference screen, and how far its middle is from the upper edge.
constexpr float BAR_WIDTH = 4.55f, ROW_Y = .42f;
// From there to a boss's face.
constexpr float FACE_TOP = .14f;
// From there to the lower end of the counter of slashes, and from that to the middle of the icons.
constexpr float COUNTER_BOTTOM = 1.08f, ICON_HALF = .42f;

// How large the HUD is on this screen, and the edges along which it lies.
struct HudFrame {
	float scale = std::min(Device::orthoScreenWidth() / 6.4f, 1.2f);
	float left = -Device::orthoScreenWidth() / 2.f;
	float right = -left;
	float top = Device::orthoScreenHeight() / 2.f - Device::screenMargin().top;
};

}

void StageHudNP::Describe(Description<StageHudNP> &d)
{
	d.Base<StageHud>();
	d.Field("topHUD", &StageHudNP::topHUD);
}

void StageHudNP::FirstFrame()
{
	starBar().Owner().SetActive(false);
}

vec3 StageHudNP::SlashCounterPlace()
{
	const HudFrame hud;
	return {hud.right - .8f * hud.scale, hud.top - .57f * hud.scale, .1f};
}

void StageHudNP::LayOut(bool)
{
	StageHud::LayOut(false);
	const HudFrame hud;
	const float scale = hud.scale, left = hud.left + .1f * scale;
	topHUD->SetScale(BAR_WIDTH * scale / bar().size().x);
	topHUD->SetPosition({left + BAR_WIDTH * scale / 2.f, hud.top - ROW_Y * scale, 0.f});
	bar().Owner().SetParent(topHUD.Get(), false);
	bar().Owner().SetPosition(vec3(0.f));

	stageBar->Owner().SetScale(scale);
	float marks = left + .62f * scale;
	if(bossPanel) {
		// A boss looks out at the left end of his bar, and covers it.
		const vec2 face = bossPanel->ShownSize() * bossPanel->Owner().Scale().x;
		bossPanel->Owner().SetPosition(
			{hud.left + .05f + face.x / 2.f, hud.top - FACE_TOP * scale - face.y / 2.f, 0.f});
		bossBar->CoverLeftEnd(face.x / topHUD->Scale().x);
		boss->StandInPlace();
		marks += face.x + .05f;
	}
	stageBar->Owner().SetPosition({marks, hud.top - (ROW_Y + .55f) * scale, 0.f});
	_slashCounter->Owner().SetPosition(SlashCounterPlace());
	_slashCounter->Owner().SetScale({scale, scale, 1.f});
	// Shields and the like have their place below it.
	icons->Owner().SetPosition(
		{hud.right - .15f * scale, hud.top - COUNTER_BOTTOM * scale - ICON_HALF * icons->Owner().Scale().y, 0.f});
}
