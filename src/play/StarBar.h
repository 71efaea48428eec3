#pragma once

#include <array>

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

// Fills with the score of the level. Three stars stand where it must reach them, and light up when it does.
class StarBar : public Component {
public:
	static void Describe(Description<StarBar> &d);

	void InitWithStarScores(const std::array<int, 3> &scores);
	void SetBarScore(int score, bool withAnimation);
	// Nothing is scored yet.
	void Reset();

private:
	void ShowScore(float score);
	void LightStar(SpriteRenderer &star, bool isOn);

	Ref<SpriteRenderer> barBg, bar;
	std::vector<Ref<SpriteRenderer>> stars;
	std::array<int, 3> starScores{};
	std::array<bool, 3> isLit{};
	// The share of the bar that the third star's score fills, less one point; that point fills it to the brim.
	float adjustedBgRatio = 1.f;
	float shownScore = 0.f;
};
