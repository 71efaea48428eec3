#pragma once

#include "board/Star.h"
#include "engine/render/LineRenderer.h"

// A star that others follow on a leash, or one that follows. What befalls a chain befalls its last link; the links
// learn from the star ahead where to go.
class BaseChainStar : public Star {
public:
	static void Describe(Description<BaseChainStar> &d);

	// The star itself and all that follow it.
	int starCount() const override { return child ? child->starCount() + 1 : 1; }

	void Explode() override;
	void ChangeTo(StarType newType) override;
	void Freeze(float duration) override;
	void KnockOff(vec3 force, vec3 torque) override;
	void Detach() override;

	// What holds it to the one ahead. Not all have one to see.
	Ref<LineRenderer> chain;

protected:
	void LateUpdate() override;
	void UpdateLogic(float delta) override;
	void FollowMother(float delta);
	void Destroyed() override;

	// Have another star follow, at most that far behind.
	void Lead(BaseChainStar &follower, float leash);
	// Make a link from a template, where this star is, and hang it onto the last one.
	BaseChainStar *AddLink(const std::string &name, float scale, float leash);

private:
	BaseChainStar &Last() { return child ? child->Last() : *this; }
	// Go one's own way.
	void LeaveMother();

	Ref<BaseChainStar> mother;
	Ref<BaseChainStar> child;
	float maxDistance = 0.f;
	// How fast it really went in the last step.
	float pace = 0.f;
};

// A head with two smaller stars behind it.
class Comet : public BaseChainStar {
public:
	static void Describe(Description<Comet> &d) { d.Base<BaseChainStar>(); }

	void Init(BoardKeeper *keeper, BoundaryShape &shape, const LevelObjectData &start, float velocityAngle,
		bool changing, float scale) override;
};
