#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Vectors.h"

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_font_t;

// A typeface from the resources. Lengths are in ems: shares of the font's size.
class Font {
public:
	// The look of one letter: its quad about the pen, and where it is on the glyph sheet.
	struct Glyph {
		vec2 min{0.f}, max{0.f};
		vec2 uvMin{0.f}, uvMax{0.f};
	};
	// A letter in its place.
	struct Placed {
		const Glyph *glyph;
		vec2 pen{0.f};
		float advance = 0.f;
		size_t character = 0; // where it stands in the text, in bytes
	};

	// The font whose file begins with the name (spaces do not count), or any and an error in the log; none without
	// fonts.
	static Font *Find(std::string_view name);

	~Font();

	float Ascent() const { return ascent; }
	float LineHeight() const { return lineHeight; }

	// The letters of a line, set one after the other from (0, 0). Other fonts stand in for letters that this one lacks;
	// missing counts those that none has.
	std::vector<Placed> Set(std::string_view text, int &missing);

private:
	Font(std::shared_ptr<FT_LibraryRec_> library, const std::string &file);
	// All fonts of the resources, by name.
	static const std::vector<std::unique_ptr<Font>> &All();

	bool Has(char32_t character) const;
	const Glyph &GetGlyph(unsigned index);
	void SetRun(std::string_view text, size_t start, size_t length, std::vector<Placed> &letters, vec2 &pen);

	std::shared_ptr<FT_LibraryRec_> library;
	std::string name;
	FT_FaceRec_ *face = nullptr;
	hb_font_t *shaper = nullptr;
	float ascent = 0.f, lineHeight = 1.f;
	std::unordered_map<unsigned, Glyph> glyphs;
};
