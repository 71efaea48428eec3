/*
 * Turns a text into a cached layout of letter quads and draws them in layers from a sheet of glyph
 * distances. Everything goes through GetLayout, which sets the text anew only when something that
 * decides the layout has changed. Setting takes the colour marks out of each paragraph, has the
 * font place its letters in ems and breaks the row into lines; anchoring and shrinking come last,
 * since they need the size of the whole. Drawing repeats the same letters for shadow, outline and
 * face.
 */
#include "engine/render/Label.h"

#include "engine/render/DrawList.h"
#include "engine/render/Font.h"
#include "engine/render/GlyphSheet.h"

namespace {

// What decides where the letters stand.
struct Settings {
	std::string text, font;
	float size, anchorY, wrapWidth, maxWidth, lineSpacing;
	TextAlign align;
	bool operator==(const Settings &) const = default;
};

// A part of a text that has a colour of its own.
struct ColoredPart {
	size_t begin, end; // bytes
	Color color;
};

// Take marks such as "<#ffd800>3</color>" out of a text. The parts tell what they coloured in what is left.
std::string TakeColors(std::string_view text, std::vector<ColoredPart> &parts)
{
	constexpr std::string_view CLOSE = "</color>";
	std::string plain;
	while(!text.empty()) {
		const size_t open = text.find("<#"), close = text.find(CLOSE, open);
		Color color{0.f};
		const size_t end = text.find('>', open);
		// Without a complete mark, or with a colour that cannot be read, all that is left goes out
		// as it stands, later marks included.
		if(close == text.npos || !FieldText(std::string(text.substr(open + 1, end - open - 1)), nullptr).Read(color)) {
			plain += text;
			break;
		}
		plain += text.substr(0, open);
		// Must come after the text before the mark is added, as plain.size() is where the part
		// begins. For a 3 coloured right after "Win ", open is 4, end 12 and close 14, so the part
		// runs from 4 to 5.
		parts.push_back({plain.size(), plain.size() + close - end - 1, color});
		plain += text.substr(end + 1, close - end - 1);
		text.remove_prefix(close + CLOSE.size());
	}
	return plain;
}

struct Line {
	size_t begin, end;  // letters
	float start, width; // ems
};

// Break a row of letters at spaces so that each line stays within width; 0 never breaks.
std::vector<Line> Break(const std::vector<Font::Placed> &letters, std::string_view text, float width)
{
	std::vector<Line> lines;
	size_t begin = 0, space = 0;
	bool hasSpace = false;
	auto add = [&](size_t end) {
		const float start = begin < letters.size() ? letters[begin].pen.x : 0.f;
		// Pens run on through the unbroken row, so a width is the end of the last letter minus the
		// start of the first.
		const float last = end > begin ? letters[end - 1].pen.x + letters[end - 1].advance : start;
		lines.push_back({begin, end, start, last - start});
	};
	for(size_t i = 0; i < letters.size(); ++i) {
		if(text[letters[i].character] == ' ') {
			space = i;
			hasSpace = true;
		} else if(width > 0.f && hasSpace && letters[i].pen.x + letters[i].advance - letters[begin].pen.x > width) {
			// The line ends before the last space and the next begins after it, so that space
			// belongs to neither. A word with no space before it on its line is left to stick out.
			add(space);
			begin = space + 1;
			hasSpace = false;
		}
	}
	// An empty paragraph also gets one line here and so keeps its height.
	add(letters.size());
	return lines;
}

// The same number of lines, but about equally long: a centred text must not end with a single word.
std::vector<Line> BreakEvenly(const std::vector<Font::Placed> &letters, std::string_view text, float width)
{
	std::vector<Line> lines = Break(letters, text, width);
	// The width shrinks in steps of a twentieth while it is above half; the last try that needs no
	// further line wins. For 10 ems these are 10, 9.5, 9 and so on.
	for(float narrower = width; lines.size() > 1 && narrower > width / 2.f; narrower -= width / 20.f) {
		std::vector<Line> tried = Break(letters, text, narrower);
		if(tried.size() > lines.size())
			break;
		lines = std::move(tried);
	}
	return lines;
}

}

struct Label::Layout {
	// A letter in the object's own units, with the height of its line for colours that run from top to bottom.
	struct Letter {
		vec2 min, max, uvMin, uvMax;
		float lineTop, lineBottom;
		Color color; // its own, or transparent
	};
	Settings settings;
	std::vector<Letter> letters;
	vec2 size{0.f};
	float em = 0.f, line = 0.f; // as shown
	int missing = 0;
	std::vector<ColoredPart> coloredParts; // of the paragraph that is being set

	// When no font is found the layout stays empty, with size 0, and is kept like any other until
	// a setting changes.
	explicit Layout(const Settings &wanted) : settings(wanted)
	{
		if(Font *font = Font::Find(settings.font))
			Set(*font);
	}

	void Set(Font &font)
	{
		em = settings.size / font.LineHeight();
		std::string_view rest = settings.text;
		float baseline = 0.f;
		while(true) {
			const size_t end = rest.find('\n');
			coloredParts.clear();
			const std::string paragraph = TakeColors(rest.substr(0, end), coloredParts);
			const std::vector<Font::Placed> placed = font.Set(paragraph, missing);
			const auto breakLines = settings.align == Align::Center ? BreakEvenly : Break;
			for(const Line &line : breakLines(placed, paragraph, settings.wrapWidth / em)) {
				AddLine(font, placed, line, baseline);
				// The height goes from the top of the first line to the foot of this one: with
				// size .4 and spacing 1.5, two lines give .4 + .6 = 1.
				size = {std::max(size.x, line.width * em), settings.size - baseline};
				baseline -= settings.size * settings.lineSpacing;
			}
			if(end == std::string_view::npos)
				break;
			rest.remove_prefix(end + 1);
		}
		const float shrink = settings.maxWidth > 0.f && size.x > settings.maxWidth ? settings.maxWidth / size.x : 1.f;
		// Where the first baseline goes: one ascent below the block's top edge, which is at
		// anchorY times the height. A block .8 high with anchorY .5 reaches from .4 to -.4.
		const float top = settings.anchorY * size.y - font.Ascent() * em;
		for(Letter &letter : letters) {
			letter.min = (letter.min + vec2(0.f, top)) * shrink;
			letter.max = (letter.max + vec2(0.f, top)) * shrink;
			letter.lineTop = (letter.lineTop + top) * shrink;
			letter.lineBottom = (letter.lineBottom + top) * shrink;
		}
		size *= shrink;
		em *= shrink;
		line = settings.size * shrink;
	}

	void AddLine(const Font &font, const std::vector<Font::Placed> &placed, const Line &line, float baseline)
	{
		const float before = settings.align == Align::Left ? 0.f : settings.align == Align::Center ? .5f : 1.f;
		// Moves the line's first letter to 0, then back by its share of the width: a centred line
		// that starts at 5 ems and is 4 wide gets -7, so it begins at -2.
		const vec2 start(-line.start * em - before * line.width * em, baseline);
		// Capitals show the whole run of colours.
		const float top = baseline + font.Ascent() * .75f * em, bottom = baseline;
		for(size_t i = line.begin; i < line.end; ++i) {
			const Font::Glyph &glyph = *placed[i].glyph;
			if(glyph.max == glyph.min)
				continue;
			letters.push_back({start + (placed[i].pen + glyph.min) * em, start + (placed[i].pen + glyph.max) * em,
				glyph.uvMin, glyph.uvMax, top, bottom, ColorAt(placed[i].character)});
		}
	}

	// The character is a byte of the paragraph without marks, so this holds only while
	// coloredParts belongs to that paragraph.
	Color ColorAt(size_t character) const
	{
		for(const ColoredPart &part : coloredParts)
			if(part.begin <= character && character < part.end)
				return part.color;
		return Color(0.f);
	}

	Bounds LocalBounds() const
	{
		const float left = settings.align == Align::Left ? 0.f : settings.align == Align::Center ? .5f : 1.f;
		const vec2 min(-left * size.x, (settings.anchorY - 1.f) * size.y);
		// Outlines and swashes reach out a little.
		const vec2 margin(em * .3f);
		return {vec3(min - margin, 0.f), vec3(min + size + margin, 0.f)};
	}
};

void Label::Describe(Description<Label> &d)
{
	d.Base<Renderer>();
	d.Field("text", &Label::SetText);
	d.Field("font", &Label::font);
	d.Field("size", &Label::size);
	d.Field("align", &Label::align);
	d.Field("anchorY", &Label::anchorY);
	d.Field("wrapWidth", &Label::wrapWidth);
	d.Field("maxWidth", &Label::maxWidth);
	d.Field("lineSpacing", &Label::lineSpacing);
	d.Field("outlineColor", &Label::outlineColor);
	d.Field("outline", &Label::outline);
	d.Field("shadowColor", &Label::shadowColor);
	d.Field("shadowOffset", &Label::shadowOffset);
	d.Field("colorBelow", &Label::colorBelow);
}

void Label::SetText(std::string value)
{
	text = std::move(value);
}

// The text is compared as translated, so a change of language is noticed too. Whatever is added to
// Settings must be compared here as well, or a stale layout stays in use. The reference holds
// until a call finds a change.
const Label::Layout &Label::GetLayout() const
{
	const std::string &shown = translate ? translate(text) : text;
	const auto isCurrent = [&](const Settings &made) {
		return made.text == shown && made.font == font && made.size == size && made.anchorY == anchorY &&
			   made.wrapWidth == wrapWidth && made.maxWidth == maxWidth && made.lineSpacing == lineSpacing &&
			   made.align == align;
	};
	if(!layout || !isCurrent(layout->settings))
		layout =
			std::make_shared<Layout>(Settings{shown, font, size, anchorY, wrapWidth, maxWidth, lineSpacing, align});
	return *layout;
}

vec2 Label::TextSize() const
{
	return GetLayout().size;
}

int Label::MissingCharacters() const
{
	return GetLayout().missing;
}

Bounds Label::WorldBounds() const
{
	return Transform(GetLayout().LocalBounds(), Owner().ToWorld());
}

void Label::Draw(DrawList &list) const
{
	const auto faded = [this](Color value) { return Color(vec3(value), value.a * color.a); };
	// Later layers cover earlier ones, so the face comes last. The shadow grows like the outline
	// to match the outlined shape.
	if(shadowColor.a > 0.f)
		DrawLayer(list, shadowOffset, outline, faded(shadowColor), faded(shadowColor));
	if(outline > 0.f && outlineColor.a > 0.f)
		DrawLayer(list, vec2(0.f), outline, faded(outlineColor), faded(outlineColor));
	DrawLayer(list, vec2(0.f), 0.f, color, colorBelow.a > 0.f ? faded(colorBelow) : color);
}

void Label::DrawLayer(DrawList &list, vec2 offset, float growth, Color above, Color below) const
{
	// Distances on the sheet run from 0 to 1 over twice the spread.
	constexpr float SPREAD = float(GlyphSheet::SPREAD) / GlyphSheet::LETTER_SIZE, DISTANCE_OF_EM = .5f / SPREAD;
	const Layout &layout = GetLayout();
	const mat4 &toWorld = Owner().ToWorld();
	const vec3 right = toWorld[0], up = toWorld[1];
	// The offset follows the object's own axes, so a shadow turns and scales with it.
	const vec3 origin = vec3(toWorld[3]) + (right * offset.x + up * offset.y) * layout.line;
	const float pixelsOfEm = std::max(list.View().PixelsPerUnit(origin) * glm::length(up) * layout.em, 1.f);
	const float grownEms = growth * layout.line / layout.em;
	// First the distance that counts as the letter's edge, lower to make it fatter, then how many
	// pixels one whole unit of distance covers.
	const vec2 edge(
		std::max(GlyphSheet::EDGE - grownEms * DISTANCE_OF_EM, .02f), std::max(pixelsOfEm / DISTANCE_OF_EM, 1.f));
	// What the sheet holds around a letter beyond its edge need not be drawn.
	const float unused = std::max(SPREAD - grownEms - 1.5f / pixelsOfEm, 0.f);
	// Corners and sheet places are cut by the same length, once in units and once as a share of
	// the sheet, so the letter neither moves nor stretches.
	const vec2 cut(unused * layout.em), uvCut(unused * GlyphSheet::LETTER_SIZE / GlyphSheet::SIDE);

	DrawList::Vertex *vertex = list.AddQuads({.isText = true}, layout.letters.size());
	const bool isFace = growth == 0.f && offset == vec2(0.f); // and no outline or shadow
	const uint32_t flat = DrawList::Pack(above);
	for(const Layout::Letter &letter : layout.letters) {
		const vec2 min = letter.min + cut, max = letter.max - cut;
		const vec2 uvMin = letter.uvMin + uvCut, uvMax = letter.uvMax - uvCut;
		uint32_t top = flat, bottom = flat;
		// A letter's own colour beats the run of colours and still fades with the label.
		if(isFace && letter.color.a > 0.f)
			top = bottom = DrawList::Pack(letter.color * Color(1.f, 1.f, 1.f, above.a));
		else if(above != below) {
			auto paintAt = [&](float y) {
				// 0 at the baseline, 1 at three quarters of the ascent; what reaches beyond is
				// clamped to the end colours.
				const float height = (y - letter.lineBottom) / (letter.lineTop - letter.lineBottom);
				return DrawList::Pack(glm::mix(below, above, std::clamp(height, 0.f, 1.f)));
			};
			top = paintAt(max.y);
			bottom = paintAt(min.y);
		}
		*vertex++ = {origin + right * min.x + up * min.y, bottom, uvMin, edge};
		*vertex++ = {origin + right * min.x + up * max.y, top, {uvMin.x, uvMax.y}, edge};
		*vertex++ = {origin + right * max.x + up * max.y, top, uvMax, edge};
		*vertex++ = {origin + right * max.x + up * min.y, bottom, {uvMax.x, uvMin.y}, edge};
	}
}
