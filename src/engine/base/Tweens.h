#pragma once

// Easing curves for whatever moves or places something itself: progress 0..1 in, eased progress out. Back, elastic
// and bounce curves leave 0..1 on the way. A custom value of 0 stands for the curve's usual one.
namespace Tweens {

float Linear(float t);
float SineEaseIn(float t);
float SineEaseOut(float t);
float SineEaseInOut(float t);
float QuadEaseIn(float t);
float QuadEaseOut(float t);
float QuadEaseInOut(float t);
float CubicEaseIn(float t);
float CubicEaseOut(float t);
float CubicEaseInOut(float t);
float QuartEaseIn(float t);
float QuartEaseOut(float t);
float QuartEaseInOut(float t);
float QuintEaseIn(float t);
float QuintEaseOut(float t);
float QuintEaseInOut(float t);
// Ends at 0.999.
float ExpoEaseIn(float t);
float ExpoEaseOut(float t);
float ExpoEaseInOut(float t);
float CircEaseIn(float t);
float CircEaseOut(float t);
float CircEaseInOut(float t);
float BounceEaseIn(float t);
float BounceEaseOut(float t);
float BounceEaseInOut(float t);

// custom1: how far the curve swings back. custom2: where BackEaseIn ends.
float BackEaseIn(float t, float custom1 = 0.f, float custom2 = 0.f);
float BackEaseOut(float t, float custom1 = 0.f);
float BackEaseInOut(float t, float custom1 = 0.f);

// custom1: how far the curve swings. custom2: how long a swing takes.
float ElasticEaseIn(float t, float custom1 = 0.f, float custom2 = 0.f);
float ElasticEaseOut(float t, float custom1 = 0.f, float custom2 = 0.f);
float ElasticEaseInOut(float t, float custom1 = 0.f, float custom2 = 0.f);

}
