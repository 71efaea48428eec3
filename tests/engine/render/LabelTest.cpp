/*
 * Checks text by its measured size and by how much of the picture it covers, since the exact
 * shapes of letters depend on the font. AddLabel puts a label of size 1 at the middle of the
 * stage. TextSize follows changed settings without a Draw between, while Covered reads the picture
 * that was last drawn.
 */
#include "engine/render/Label.h"
#include "Stage.h"

namespace {

class LabelTest : public Stage {
protected:
	Label &AddLabel(const std::string &text)
	{
		Label &label = Add<Label>({0.f, 0.f, 0.f});
		label.SetText(text);
		label.size = 1.f;
		return label;
	}
	// How much of a part of the picture is covered.
	float Covered(vec2 from, vec2 to) const
	{
		// The mean of the red part, sampled once a pixel. White text counts, and blue text counts
		// as nothing.
		float sum = 0.f, count = 0.f;
		for(float y = from.y; y < to.y; y += .1f)
			for(float x = from.x; x < to.x; x += .1f, ++count)
				sum += At(x, y).r;
		return sum / count;
	}
};

}

TEST_F(LabelTest, TextStandsWhereItIsPut)
{
	Label &label = AddLabel("Höhe");
	// An anchor of 1 sets the text above its place and 0 hangs it below; the alignment decides on
	// which side of x 0 it stands.
	label.anchorY = 1.f;
	label.align = TextAlign::Left;
	Draw();
	EXPECT_GT(Covered({0.f, 0.f}, {label.TextSize().x, 1.f}), .2f);
	EXPECT_LT(Covered({-4.f, -4.f}, {4.f, 0.f}), .01f);
	label.align = TextAlign::Right;
	label.anchorY = 0.f;
	Draw();
	EXPECT_GT(Covered({-label.TextSize().x, -1.f}, {0.f, 0.f}), .2f);
	EXPECT_LT(Covered({0.1f, -4.f}, {3.9f, 3.9f}), .01f);
}

TEST_F(LabelTest, LongTextIsBrokenOrShrunk)
{
	Label &label = AddLabel("one two three four");
	const vec2 whole = label.TextSize();
	EXPECT_NEAR(whole.y, 1.f, 1e-5f);

	label.wrapWidth = whole.x * .6f;
	EXPECT_NEAR(label.TextSize().y, 2.f, 1e-5f);
	EXPECT_LE(label.TextSize().x, label.wrapWidth);

	// Three words would fit in the first line and leave the last one alone. The words are shared
	// out evenly instead, so both lines stay well below the full width.
	label.wrapWidth = whole.x * .9f;
	EXPECT_NEAR(label.TextSize().y, 2.f, 1e-5f);
	EXPECT_LT(label.TextSize().x, whole.x * .7f) << "the last word does not stand alone";

	label.wrapWidth = 0.f;
	// Shrinking keeps the proportions: half the width also gives half the height of the single
	// line.
	label.maxWidth = whole.x * .5f;
	EXPECT_NEAR(label.TextSize().x, whole.x * .5f, 1e-4f);
	EXPECT_NEAR(label.TextSize().y, .5f, 1e-4f);

	label.maxWidth = 0.f;
	label.SetText("one\ntwo\nthree");
	EXPECT_NEAR(label.TextSize().y, 3.f, 1e-5f);
	label.SetText("");
	EXPECT_EQ(label.TextSize().x, 0.f);
}

TEST_F(LabelTest, CharactersThatNoFontHasAreCounted)
{
	EXPECT_EQ(AddLabel("Übergröße: ÄÖÜß – 100 %").MissingCharacters(), 0);
	EXPECT_EQ(AddLabel("a\U00013000b\U00013001").MissingCharacters(), 2);
	// The last byte begins a character of two bytes whose second is absent. It may count as one
	// missing character at most.
	EXPECT_LE(AddLabel("broken \xc3").MissingCharacters(), 1);
}

TEST_F(LabelTest, OutlinesSurroundTheLetters)
{
	Label &label = AddLabel("I");
	label.size = 4.f;
	label.outline = .08f;
	label.outlineColor = RED;
	Draw();
	bool sawOutline = false, sawLetter = false;
	// The scan goes from the left towards the middle of the letter. Red and white differ in green,
	// so green tells the letter from its outline, which must come first.
	for(float x = -2.f; x < 0.f; x += .1f) {
		const Color color = At(x, 0.f);
		sawOutline |= color.r > .9f && color.g < .1f;
		sawLetter |= color.g > .9f;
		EXPECT_FALSE(sawLetter && !sawOutline);
	}
	EXPECT_TRUE(sawLetter);
}

TEST_F(LabelTest, PartsHaveColoursOfTheirOwn)
{
	const float width = AddLabel("HHHHHH").TextSize().x;
	// The first label would be drawn too. Clearing the world also removes the camera, so SetUp has
	// to run again.
	World::Clear();
	SetUp();
	Label &label = AddLabel("<#0000ff>HHH</color>HHH");
	// The marks take no room in the line.
	EXPECT_FLOAT_EQ(label.TextSize().x, width);
	Draw();
	EXPECT_LT(Covered({-2.f, -.5f}, {-.1f, .5f}), .01f) << "blue has no red";
	EXPECT_GT(Covered({.1f, -.5f}, {2.f, .5f}), .1f);
	// A mark that is never finished must not swallow the text.
	label.SetText("1 <# 2");
	EXPECT_GT(label.TextSize().x, 0.f);
}
