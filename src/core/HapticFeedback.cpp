/*
 * Passes each wanted pulse to the generator that Init stored, asking anew every time whether sound
 * is on.
 */
#include "core/HapticFeedback.h"

#include <utility>

namespace {

std::function<void(HapticFeedback::ImpactType)> generator;
std::function<bool()> isSoundEnabled;

}

void HapticFeedback::Init(std::function<void(ImpactType)> newGenerator, std::function<bool()> newIsSoundEnabled)
{
	generator = std::move(newGenerator);
	isSoundEnabled = std::move(newIsSoundEnabled);
}

void HapticFeedback::Impact(ImpactType type)
{
	// The generator is tested first: before Init both functions are empty, and calling an empty
	// isSoundEnabled would throw.
	if(generator && !isSoundEnabled())
		generator(type);
}
