#pragma once

// Easing curves: progress 0..1 in, eased progress out, 0 at 0 and 1 at 1.
namespace Ease {

float Linear(float t);
float InSine(float t);
float OutSine(float t);
float InOutSine(float t);
float InQuad(float t);
float OutQuad(float t);
float InOutQuad(float t);
float InCubic(float t);
float OutCubic(float t);
float InOutCubic(float t);
float InExpo(float t);
float OutExpo(float t);
float InCirc(float t);
float OutCirc(float t);
float InBack(float t);
float OutBack(float t);
float InOutBack(float t);
float OutBounce(float t);
float OutElastic(float t);

// The curve of that name ("OutBack"), or none.
using Curve = float (*)(float);
Curve Find(const char *name);

}
