/*
 * Draws a sprite as a grid of quads. Draw() has Cut() divide width and height into spans, so that
 * borders keep their size while the middle stretches or repeats; Crop() then trims both sets to
 * the shown part, and each pair of a row and a column becomes a quad. Stretched, uncropped sprites
 * with an outline go through DrawOutlined() instead. Both ways mirror about the pivot by turning
 * an axis round.
 */
#include "engine/render/SpriteRenderer.h"

#include "engine/render/DrawList.h"

namespace {

// Only more than this counts: a sheet of 3 by 3 still uses the picture.
constexpr float LARGE_SHEET = 9.f; // square units

// One piece of a row or column of the picture: where it is shown, and which part of the texture.
struct Span {
	// Units along the shown side, before the object's own scale.
	float from, to;
	float uvFrom, uvTo;
};

// Cut a side of the shown size into spans: the borders, and between them one stretched or several repeated middles.
std::vector<Span> Cut(float shown, float own, float before, float after, float uvFrom, float uvTo, bool repeat)
{
	// Texture share for each unit of the sprite's own size. The borders' texture places are fixed
	// before the borders shrink, so a squeezed border still shows all of itself.
	const float perUnit = own > 0.f ? (uvTo - uvFrom) / own : 0.f;
	const float uvBefore = uvFrom + before * perUnit, uvAfter = uvTo - after * perUnit;
	// Borders too wide for the shown size share it in proportion: 1 and 3 in a size of 2 become .5
	// and 1.5, which leaves no middle.
	if(before + after > shown) {
		const float shrink = shown / (before + after);
		before *= shrink;
		after *= shrink;
	}
	std::vector<Span> spans;
	if(before > 0.f)
		spans.push_back({0.f, before, uvFrom, uvBefore});
	// A repeated middle keeps its own length and the last one is cut off: with an own size of 3,
	// borders of .5 and 4 shown, the step is 2 and the middles are .5 to 2.5 and 2.5 to 3.5, the
	// second with half its texture. Otherwise one step fills the whole gap.
	const float end = shown - after, step = repeat && own > before + after ? own - before - after : end - before;
	// The small allowance keeps rounding from adding a sliver at the end.
	for(float at = before; at < end - 1e-4f; at += step) {
		const float to = std::min(at + step, end);
		spans.push_back({at, to, uvBefore, glm::mix(uvBefore, uvAfter, (to - at) / step)});
	}
	if(after > 0.f)
		spans.push_back({end, shown, uvAfter, uvTo});
	return spans;
}

// Keep what lies between two places.
void Crop(std::vector<Span> &spans, float from, float to)
{
	for(Span &span : spans) {
		// Both texture places are worked out from the uncut span, so it is copied before its ends
		// move. A span from 0 to 4 with texture 0 to 1, cut to 1 to 3, keeps .25 to .75.
		const Span whole = span;
		auto uvAt = [&](float place) {
			return glm::mix(whole.uvFrom, whole.uvTo, (place - whole.from) / (whole.to - whole.from));
		};
		span.from = std::max(span.from, from);
		span.to = std::min(span.to, to);
		span.uvFrom = uvAt(span.from);
		span.uvTo = uvAt(span.to);
	}
	// In spans that lie wholly outside, the ends have met or crossed.
	std::erase_if(spans, [](const Span &span) { return span.from >= span.to; });
}

}

void SpriteRenderer::Describe(Description<SpriteRenderer> &d)
{
	d.Base<Renderer>();
	d.Field("sprite", static_cast<bool (SpriteRenderer::*)(const std::string &)>(&SpriteRenderer::SetSprite));
	d.Field("size", &SpriteRenderer::size);
	d.Field("fill", &SpriteRenderer::fill);
	d.Field("flipX", &SpriteRenderer::flipX);
	d.Field("flipY", &SpriteRenderer::flipY);
	d.Field("shownMin", &SpriteRenderer::shownMin);
	d.Field("shownMax", &SpriteRenderer::shownMax);
}

bool SpriteRenderer::SetSprite(const std::string &name)
{
	sprite = name.empty() ? nullptr : Sprite::Load(name);
	// An empty name counts as success; an unknown one leaves no sprite either, but gives false.
	return sprite || name.empty();
}

vec2 SpriteRenderer::ShownSize() const
{
	// Only zero in both directions means the sprite's own size; (2, 0) is taken as it is.
	return size != vec2(0.f) || !sprite ? size : sprite->size;
}

Bounds SpriteRenderer::WorldBounds() const
{
	const vec2 shown = ShownSize(), pivot = sprite ? sprite->pivot : vec2(.5f);
	const vec2 flip(flipX ? -1.f : 1.f, flipY ? -1.f : 1.f);
	// A flip can swap the two corners, hence min and max below: a height of 4 with the pivot at 0
	// reaches from 0 to 4, flipped from 0 to -4. Cropping is not counted, so the bounds may be
	// larger than what is drawn.
	const vec2 corner = -pivot * shown * flip, other = (1.f - pivot) * shown * flip;
	return Transform({vec3(glm::min(corner, other), 0.f), vec3(glm::max(corner, other), 0.f)}, Owner().ToWorld());
}

void SpriteRenderer::Draw(DrawList &list) const
{
	if(!sprite || color.a <= 0.f)
		return;
	const vec2 shown = ShownSize();
	// The outline describes the whole picture, so repeated or cropped ones go through the spans.
	if(!sprite->outline.empty() && fill == Fill::Stretch && shownMin == vec2(0.f) && shownMax == vec2(1.f))
		return DrawOutlined(list, shown);
	const vec4 border = sprite->border;
	const bool repeat = fill == Fill::Repeat;
	std::vector<Span> columns =
		Cut(shown.x, sprite->size.x, border.x, border.z, sprite->uvMin.x, sprite->uvMax.x, repeat);
	std::vector<Span> rows = Cut(shown.y, sprite->size.y, border.y, border.w, sprite->uvMin.y, sprite->uvMax.y, repeat);
	// Shares of the shown size become units. This cuts and does not squeeze: a shownMax.x of .25
	// leaves the first quarter of the columns as they were.
	Crop(columns, shownMin.x * shown.x, shownMax.x * shown.x);
	Crop(rows, shownMin.y * shown.y, shownMax.y * shown.y);

	const mat4 &toWorld = Owner().ToWorld();
	const vec3 right = toWorld[0] * (flipX ? -1.f : 1.f), up = toWorld[1] * (flipY ? -1.f : 1.f);
	// From the object's place back by the pivot, to the corner where rows and columns start.
	const vec3 origin = vec3(toWorld[3]) - right * (sprite->pivot.x * shown.x) - up * (sprite->pivot.y * shown.y);
	const uint32_t paint = Paint(color);
	// A wide sheet of one colour does without the picture.
	const bool isSheet = sprite->name == "White" && materials.empty() && shown.x * shown.y > LARGE_SHEET;
	// Each quad takes four vertices, and the loops below must fill as many quads as are asked for
	// here.
	DrawList::Vertex *vertex =
		list.AddQuads(isSheet ? DrawList::Fill{} : FillWith(sprite->texture.get()), columns.size() * rows.size());
	for(const Span &row : rows)
		for(const Span &column : columns) {
			const vec3 left = origin + right * column.from, far = origin + right * column.to;
			*vertex++ = {left + up * row.from, paint, {column.uvFrom, row.uvFrom}};
			*vertex++ = {left + up * row.to, paint, {column.uvFrom, row.uvTo}};
			*vertex++ = {far + up * row.to, paint, {column.uvTo, row.uvTo}};
			*vertex++ = {far + up * row.from, paint, {column.uvTo, row.uvFrom}};
		}
}

void SpriteRenderer::DrawOutlined(DrawList &list, vec2 shown) const
{
	const mat4 &toWorld = Owner().ToWorld();
	// Unlike in Draw(), these axes span the whole shown size, so that shares from 0 to 1 can be
	// used directly.
	const vec3 right = toWorld[0] * (flipX ? -shown.x : shown.x), up = toWorld[1] * (flipY ? -shown.y : shown.y);
	const vec3 origin = vec3(toWorld[3]) - right * sprite->pivot.x - up * sprite->pivot.y;
	const uint32_t paint = Paint(color);
	const size_t strips = sprite->outline.size() - 1;
	const auto corner = [&](size_t line, float along) -> DrawList::Vertex {
		// One share gives both the place and the texture, so leaving out the empty sides does not
		// shift the picture.
		const vec2 share(along, float(line) / float(strips));
		return {origin + right * share.x + up * share.y, paint, glm::mix(sprite->uvMin, sprite->uvMax, share)};
	};
	DrawList::Vertex *vertex = list.AddQuads(FillWith(sprite->texture.get()), strips);
	for(size_t i = 0; i < strips; ++i) {
		// x is where the picture begins on a line and y where it ends, so a strip's sides may
		// slant.
		const vec2 below = sprite->outline[i], above = sprite->outline[i + 1];
		*vertex++ = corner(i, below.x);
		*vertex++ = corner(i + 1, above.x);
		*vertex++ = corner(i + 1, above.y);
		*vertex++ = corner(i, below.y);
	}
}
