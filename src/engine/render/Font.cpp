/*
 * Reads the fonts in the resources and sets text with them, shaping it with HarfBuzz and drawing
 * glyphs with FreeType. Set cuts a text into runs by which font has each character, SetRun places
 * the glyphs of a run and moves the pen on for the next, and GetGlyph draws a glyph on first use
 * into the shared GlyphSheet, as distances from its edge. Sizes and places are in shares of the
 * letter size.
 */
#include "engine/render/Font.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>
#include <set>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/GlyphSheet.h"

namespace {

// FreeType counts in 64ths of a pixel.
constexpr float PER_EM = 1.f / (64 * GlyphSheet::LETTER_SIZE);

// The next character of a UTF-8 text; at moves past it. A broken byte counts as one character.
char32_t NextCharacter(std::string_view text, size_t &at)
{
	const auto first = uint8_t(text[at++]);
	// The first byte tells how many follow. For e2 82 ac there are two: 2 is left of the first
	// byte, and the others make it 82 and then 20ac.
	const int more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : first >= 0xc0 ? 1 : 0;
	char32_t character = more ? first & (0x3f >> more) : first;
	// Stops at a byte that does not continue the character, so a broken one does not swallow the
	// next.
	for(int i = 0; i < more && at < text.size() && (uint8_t(text[at]) & 0xc0) == 0x80; ++i)
		character = character << 6 | (uint8_t(text[at++]) & 0x3f);
	return character;
}

// How far each pixel of a letter, and of a rim around it, is from the letter's edge. FreeType knows this too, but takes
// so long over each letter that a screen with a new text would stand still.
std::vector<uint8_t> MeasureDistances(const FT_Bitmap &letter, ivec2 size)
{
	constexpr int RIM = GlyphSheet::SPREAD;
	// How much of a pixel the letter covers, from 0 to 1. The rim is not in FreeType's bitmap and
	// counts as empty.
	const auto ink = [&](int x, int y) {
		const bool isOutside = x < RIM || y < RIM || x >= size.x - RIM || y >= size.y - RIM;
		return isOutside ? 0.f : float(letter.buffer[(y - RIM) * letter.pitch + x - RIM]) / 255.f;
	};
	// Nothing is told apart beyond the rim's width, so that is the farthest distance, and addEdge
	// need not look farther.
	std::vector<float> distances(size_t(size.x) * size.y, RIM);
	// A pixel that the edge runs through holds a short straight piece of it, across the way on which the ink grows.
	const auto addEdge = [&](vec2 pixel, vec2 growth, float covered) {
		const float steepness = glm::length(growth);
		const vec2 across = steepness > 0.f ? growth / steepness : vec2(0.f), along(-across.y, across.x);
		// A pixel covered by half has the edge through its middle; one covered by a quarter has it
		// a quarter pixel towards the ink.
		const vec2 edge = pixel + across * (.5f - covered);
		const ivec2 from = glm::max(ivec2(pixel) - RIM, ivec2(0)), to = glm::min(ivec2(pixel) + RIM, size - 1);
		for(int y = from.y; y <= to.y; ++y)
			for(int x = from.x; x <= to.x; ++x) {
				const vec2 way = vec2(x, y) - edge;
				// The piece reaches .6 to both sides, slightly more than a pixel in all, so
				// neighbouring pieces leave no gaps.
				const float sideways = std::clamp(glm::dot(way, along), -.6f, .6f);
				float &distance = distances[size_t(y) * size.x + x];
				distance = std::min(distance, glm::length(way - along * sideways));
			}
	};
	// Starts one pixel inside the rim, because an empty pixel next to full ink can hold the edge.
	for(int y = RIM - 1; y <= size.y - RIM; ++y)
		for(int x = RIM - 1; x <= size.x - RIM; ++x) {
			const float here = ink(x, y), left = ink(x - 1, y), right = ink(x + 1, y), above = ink(x, y - 1),
						below = ink(x, y + 1);
			// An edge between two pixels belongs to the empty one.
			if(here > 0.f ? here < 1.f : std::max({left, right, above, below}) == 1.f)
				addEdge({x, y},
					vec2(right - left, below - above) * 2.f + vec2(ink(x + 1, y + 1) - ink(x - 1, y - 1)) +
						vec2(1.f, -1.f) * (ink(x + 1, y - 1) - ink(x - 1, y + 1)),
					here);
		}
	std::vector<uint8_t> pixels(distances.size());
	for(size_t i = 0; i < pixels.size(); ++i) {
		const bool isInside = ink(int(i) % size.x, int(i) / size.x) >= .5f;
		// The edge lies at 128. Half the rim's width inside gives 192, and outside 64.
		pixels[i] = uint8_t(std::clamp(128.f + (isInside ? distances[i] : -distances[i]) * (128.f / RIM), 0.f, 255.f));
	}
	return pixels;
}

}

const std::vector<std::unique_ptr<Font>> &Font::All()
{
	// They serve until the program ends.
	static const std::vector<std::unique_ptr<Font>> all = [] {
		FT_Library made = nullptr;
		FT_Init_FreeType(&made);
		// Each font shares the library, so it closes only after the last face is gone.
		const std::shared_ptr<FT_LibraryRec_> library(made, FT_Done_FreeType);
		std::vector<std::unique_ptr<Font>> fonts;
		std::error_code error;
		// With the error code, a missing folder gives no fonts instead of an exception.
		for(const auto &entry : std::filesystem::directory_iterator(Files::ResourceFolder() / "fonts", error))
			fonts.emplace_back(new Font(library, entry.path()));
		std::erase_if(fonts, [](const auto &font) { return !font->face; });
		// Folders list their files in no fixed order. Sorting makes Find and the search for a
		// substitute choose the same font each time.
		std::ranges::sort(fonts, {}, [](const auto &font) { return font->name; });
		if(fonts.empty())
			Log::Error("There are no fonts in the resources");
		return fonts;
	}();
	return all;
}

Font *Font::Find(std::string_view name)
{
	std::string wanted(name);
	std::erase(wanted, ' ');
	// The beginning of a file's name is enough: "My Font" finds MyFont-Bold before MyFont-Regular.
	// An unknown name is logged once and gets the first font.
	for(const std::unique_ptr<Font> &font : All())
		if(font->name.starts_with(wanted))
			return font.get();
	static std::set<std::string> missed;
	if(missed.insert(wanted).second)
		Log::Error("There is no font \"" + wanted + "\"");
	return All().empty() ? nullptr : All().front().get();
}

Font::Font(std::shared_ptr<FT_LibraryRec_> library, const std::string &file)
	: library(std::move(library)), name(std::filesystem::path(file).stem())
{
	// On failure face stays null, by which All drops the font.
	if(FT_New_Face(this->library.get(), file.c_str(), 0, &face)) {
		Log::Error("Cannot read the font " + file);
		return;
	}
	// The size has to be set first, as HarfBuzz takes its scale from the face. Its load flags
	// match those in GetGlyph, so that letters are spaced as they are drawn.
	FT_Set_Pixel_Sizes(face, 0, GlyphSheet::LETTER_SIZE);
	shaper = hb_ft_font_create(face, nullptr);
	hb_ft_font_set_load_flags(shaper, FT_LOAD_NO_HINTING);
	ascent = face->size->metrics.ascender * PER_EM;
	// The descender is negative, so subtracting it adds the part below the baseline.
	lineHeight = (face->size->metrics.ascender - face->size->metrics.descender) * PER_EM;
}

Font::~Font()
{
	// The shaper uses the face and has to go before it.
	hb_font_destroy(shaper);
	FT_Done_Face(face);
}

bool Font::Has(char32_t character) const
{
	return FT_Get_Char_Index(face, character);
}

const Font::Glyph &Font::GetGlyph(unsigned index)
{
	// The entry is made before drawing, so a space or a glyph that fails stays empty and is not
	// tried again. Placed letters point at these entries, which therefore have to stay where they
	// are.
	const auto [it, isNew] = glyphs.try_emplace(index);
	Glyph &glyph = it->second;
	if(!isNew || FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING) || face->glyph->outline.n_points == 0 ||
		FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL))
		return glyph;
	const FT_GlyphSlot slot = face->glyph;
	constexpr int RIM = GlyphSheet::SPREAD;
	const ivec2 size = ivec2(slot->bitmap.width, slot->bitmap.rows) + RIM * 2;
	// FreeType counts bitmap_top upwards from the baseline, so the rim is added to it and the
	// height taken off for the lower edge.
	const vec2 upperLeft(slot->bitmap_left - RIM, slot->bitmap_top + RIM);
	glyph.min = (upperLeft - vec2(0.f, size.y)) / float(GlyphSheet::LETTER_SIZE);
	glyph.max = (upperLeft + vec2(size.x, 0.f)) / float(GlyphSheet::LETTER_SIZE);
	const std::vector<uint8_t> pixels = MeasureDistances(slot->bitmap, size);
	std::tie(glyph.uvMin, glyph.uvMax) = GlyphSheet::Shared().Add(size, pixels.data(), size.x);
	return glyph;
}

void Font::SetRun(std::string_view text, size_t start, size_t length, std::vector<Placed> &letters, vec2 &pen)
{
	hb_buffer_t *buffer = hb_buffer_create();
	// HarfBuzz gets the whole text along with the run, so that it knows the neighbours and counts
	// clusters in bytes from the start of the text.
	hb_buffer_add_utf8(buffer, text.data(), text.size(), start, length);
	hb_buffer_guess_segment_properties(buffer);
	hb_shape(shaper, buffer, nullptr, 0);
	unsigned count = 0;
	const hb_glyph_info_t *infos = hb_buffer_get_glyph_infos(buffer, &count);
	const hb_glyph_position_t *positions = hb_buffer_get_glyph_positions(buffer, &count);
	for(unsigned i = 0; i < count; ++i) {
		const hb_glyph_position_t &at = positions[i];
		letters.push_back({&GetGlyph(infos[i].codepoint), pen + vec2(at.x_offset, at.y_offset) * PER_EM,
			at.x_advance * PER_EM, infos[i].cluster});
		pen += vec2(at.x_advance, at.y_advance) * PER_EM;
	}
	hb_buffer_destroy(buffer);
}

std::vector<Font::Placed> Font::Set(std::string_view text, int &missing)
{
	std::vector<Placed> letters;
	vec2 pen(0.f);
	Font *setter = this;
	size_t start = 0;
	for(size_t at = 0; at < text.size();) {
		const size_t here = at;
		const char32_t character = NextCharacter(text, at);
		// This font comes first, then the others by name. A character that none has adds to
		// missing and stays with this font.
		Font *owner = Has(character) ? this : nullptr;
		for(const std::unique_ptr<Font> &font : All())
			if(!owner && font->Has(character))
				owner = font.get();
		missing += !owner;
		owner = owner ? owner : this;
		if(owner != setter) {
			// The run ends before the current character. When the very first one needs another
			// font, this run is empty and places nothing.
			setter->SetRun(text, start, here - start, letters, pen);
			setter = owner;
			start = here;
		}
	}
	setter->SetRun(text, start, text.size() - start, letters, pen);
	return letters;
}
