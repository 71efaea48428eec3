#pragma once

#include <string>

#include "core/Price.h"
#include "engine/render/Label.h"
#include "engine/render/Mesh.h"
#include "engine/scene/Routine.h"

// Small helpers for what stands in a scene: waits, labels that must fit, meshes.
namespace Utils {

// Ends after so many seconds of real time, at the end of a frame; without a time at once.
Routine WaitForSecondsIgnoreTimeScale(float time);

// The width of the label's widest line, in its own units, with the room that its outline takes.
float GetTextWidth(const Label &label, bool hasBorder);
// The scale at which the label fits the width; 1 when it does so already.
float GetTextScale(const Label &label, float maxWidth);
void FitTextToWidth(Label &label, float maxWidth);

// Write the price, or that there is none. When the font lacks a currency's sign, its code stands in.
void SetPriceString(const Price *price, Label &label);

// Copy the shape alone, not the colours. A missing target is made.
void CopyMesh(const std::shared_ptr<Mesh> &from, std::shared_ptr<Mesh> &to);

}
