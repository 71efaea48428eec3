/*
 * Writes the time left until the next life and fades its label in and out. Show and Hide both go
 * through SetVisible, which changes alpha, while the dashboard sets the darkness. UpdateColors
 * combines the two, so a fade and a darkening can overlap.
 */
#include "ui/DashboardTimer.h"

#include <cstdio>

#include "core/MainTimer.h"
#include "core/Timer.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"

void DashboardTimer::Describe(Description<DashboardTimer> &d)
{
	d.Field("flexLabel", &DashboardTimer::flexLabel);
}

void DashboardTimer::Update()
{
	const auto timer =
		MainTimer::Instance() ? MainTimer::Instance()->GetTimer(InGameItemKeys::GetEnergyKey()) : nullptr;
	// Without a timer the last text stays.
	if(!timer)
		return;
	// A whole hour never passes until the next life, so hours are not shown.
	const Utils::HoursMinutesSeconds left = timer->GetTime();
	char text[16];
	std::snprintf(text, sizeof text, "%02d:%02d", left.minutes, left.seconds);
	flexLabel->SetText(text);
}

void DashboardTimer::SetVisible(bool visible, bool withAnimation)
{
	if(isVisible == visible)
		return;
	isVisible = visible;
	// Active during both fades; a label that is to be hidden is switched off when its fade ends.
	flexLabel->Owner().SetActive(true);
	const float from = alpha, to = visible ? 1.f : 0.f;
	fading = Sequence(this)
				 .Run(withAnimation ? .25f : 0.f,
					 [this, from, to](float t) {
						 alpha = glm::mix(from, to, t);
						 UpdateColors();
					 })
				 .Then([this] { flexLabel->Owner().SetActive(isVisible); });
	if(!withAnimation)
		fading.Finish();
}

void DashboardTimer::SetDarkness(float value)
{
	darkness = value;
	UpdateColors();
}

void DashboardTimer::UpdateColors()
{
	const float light = 1.f - darkness;
	// Darkness scales only the colours and alpha only the opacity; the first colour reaches at
	// most .85.
	flexLabel->SetColors(Color(.168f * light, .0705f * light, .015f * light, .85f * alpha), Color(vec3(light), alpha));
}
