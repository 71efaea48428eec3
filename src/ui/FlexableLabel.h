/*
 * Declares a label on three background pieces, of which the middle is stretched and the ends are
 * moved, and a variant that takes whole numbers.
 */
#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"

// A text on a pill that grows with it: countdowns, counters.
class FlexableLabel : public Component {
public:
	static void Describe(Description<FlexableLabel> &d);

	const std::string &text() const { return _text; }
	void SetText(const std::string &text);
	void SetColors(Color bgColor, Color labelColor);

protected:
	void Created() override;

private:
	// Does nothing without label or bgMid; with them, it needs both ends as well.
	void Fit();

	std::string _text;
	Ref<Label> label;
	Ref<SpriteRenderer> bgLeft, bgMid, bgRight;
};

// Shows a number.
class NumberBadge : public FlexableLabel {
public:
	static void Describe(Description<NumberBadge> &d) { d.Base<FlexableLabel>(); }

	int number() const { return _number; }
	void SetNumber(int number);

protected:
	void Created() override;

private:
	int _number = 0;
};
