/*
 * Shows a score as a bar that fills towards three stars, which stand where their scores lie on it.
 * InitWithStarScores fixes the places and the ratio that ShowScore uses to fill the bar, so it
 * comes first. Every change of score ends in ShowScore, which also lights or dims the stars.
 */
#include "play/StarBar.h"

#include <algorithm>

#include "engine/scene/Object.h"

void StarBar::Describe(Description<StarBar> &d)
{
	d.Field("barBg", &StarBar::barBg);
	d.Field("bar", &StarBar::bar);
	d.Field("stars", &StarBar::stars);
}

void StarBar::InitWithStarScores(const std::array<int, 3> &scores)
{
	starScores = scores;
	const float width = barBg->ShownSize().x, starWidth = stars[0]->ShownSize().x;
	const float starOffset = .3f * starWidth;
	const float usableWidth = width * .9415584f - starOffset;
	adjustedBgRatio = usableWidth / width;
	float mostRight = width;
	for(int i = 2; i >= 0; --i) {
		const float share = starScores[2] ? float(starScores[i]) / float(starScores[2]) : 1.f;
		// Going from right to left, each star keeps 1.05 star widths from the one before. With a
		// bar of 2 and stars of .4, the last stands at about .88, and one at a share of .9 moves
		// from .71 to .46.
		const float x = std::min(starOffset + share * usableWidth - width / 2.f, mostRight);
		stars[i]->Owner().SetPosition(vec3(x, 0.f, -.01f));
		mostRight = x - 1.05f * starWidth;
	}
	Reset();
}

void StarBar::SetBarScore(int score, bool withAnimation)
{
	if(!withAnimation)
		return ShowScore(float(score));
	// It starts from the score shown now, so a change in the middle of a run does not jump.
	Sequence(this).Run(
		.25f, [this, from = shownScore, to = float(score)](float share) { ShowScore(glm::mix(from, to, share)); });
}

void StarBar::Reset()
{
	ShowScore(0.f);
}

void StarBar::ShowScore(float score)
{
	shownScore = score;
	const float share = starScores[2] ? score / float(starScores[2]) : 0.f;
	bar->shownMax.x = share >= 1.f ? 1.f : std::max(share, 0.f) * adjustedBgRatio;
	for(int i = 0; i < 3; ++i) {
		const bool isReached = starScores[2] && score >= float(starScores[i]);
		// A star changes when its state does, or its bounce would begin again at every step of the
		// run.
		if(isReached != isLit[i])
			LightStar(*stars[i], isReached);
		isLit[i] = isReached;
	}
}

void StarBar::LightStar(SpriteRenderer &star, bool isOn)
{
	star.SetSprite(isOn ? "Star On" : "Star Waiting");
	if(isOn)
		Sequence(this)
			.To(ScaleOf(star.Owner()), vec3(1.45f, 1.45f, 1.f), .2f)
			.Ease(Ease::OutSine)
			.To(ScaleOf(star.Owner()), vec3(1.f), .2f)
			.Ease(Ease::OutSine);
}
