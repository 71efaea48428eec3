#pragma once

#include "play/BuildCircleMesh.h"
#include "play/BuildFilledCircleMesh.h"

// What moves the meshes of the scene "Circles", where one can see all that they do.

// Turns its object to the left and to the right.
class SinusWiggle : public Component {
public:
	static void Describe(Description<SinusWiggle> &d);

protected:
	void Update() override;

private:
	bool animate = true;
	// Degrees, and radians a second.
	float multiplier = 5.f, timeFactor = .5f;
};

// Lets a disc grow and shrink, or gives it more and fewer corners.
class TestFilled : public Component {
public:
	static void Describe(Description<TestFilled> &d);

protected:
	void Created() override;
	void Update() override;

private:
	Ref<BuildFilledCircleMesh> circle;
	bool animateElements = false;
	float rememberRadius = 0.f;
	int rememberElements = 0;
};

// Fills a ring again and again: from its end, from its start, or from both.
class TestProgress : public Component {
public:
	static void Describe(Description<TestProgress> &d);

protected:
	void Update() override;

private:
	Ref<BuildCircleMesh> circle;
	// Degrees.
	float prog = 0.f;
	bool startAngleInsteadOfEndAngle = false, bothAngles = false;
};
