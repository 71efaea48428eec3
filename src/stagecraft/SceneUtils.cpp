/*
 * Helpers without state of their own; those for labels build on each other, from the measured
 * width to the scale to the scaled object.
 */
#include "stagecraft/SceneUtils.h"

#include <charconv>
#include <iterator>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"

Routine Utils::WaitForSecondsIgnoreTimeScale(float time)
{
	// The end is fixed once, so the wait overruns by no more than its last frame.
	const double target = Clock::RealTime() + time;
	while(Clock::RealTime() < target)
		co_await Wait::EndOfFrame();
}

float Utils::GetTextWidth(const Label &label, bool hasBorder)
{
	constexpr float BORDER = .07f;
	return label.TextSize().x + (hasBorder ? BORDER : 0.f);
}

float Utils::GetTextScale(const Label &label, float maxWidth)
{
	// The outline counts too: text 1.93 wide needs 2, so a maxWidth of 1 gives a scale of 0.5.
	const float width = GetTextWidth(label, true);
	return maxWidth < width ? maxWidth / width : 1.f;
}

void Utils::FitTextToWidth(Label &label, float maxWidth)
{
	const float scale = GetTextScale(label, maxWidth);
	// Replaces the object's earlier scale instead of multiplying it.
	label.Owner().SetScale({scale, scale, 1.f});
}

void Utils::SetPriceString(const Price *price, Label &label)
{
	label.SetText(price && !price->text.empty() ? price->text : "GENERAL/NA");
	// The text has to be set before the label can tell which characters it lacks.
	if(!price || label.MissingCharacters() == 0)
		return;
	char amount[32];
	// to_chars writes no closing zero, hence the string from two pointers. An amount of 5 in USD
	// reads "5 USD".
	label.SetText(
		std::string(amount, std::to_chars(amount, std::end(amount), price->amount).ptr) + " " + price->currencyCode);
}

void Utils::CopyMesh(const std::shared_ptr<Mesh> &from, std::shared_ptr<Mesh> &to)
{
	if(!from)
		return Log::Warning("From Mesh is null!");
	if(!to)
		to = std::make_shared<Mesh>();
	MeshData copy = from->Data();
	copy.colors.clear();
	to->Set(std::move(copy));
}
