#include "shape/BoardPainting.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>
#include <numbers>

#include "core/Config.h"
#include "core/Device.h"
#include "core/Math.h"
#include "engine/base/Log.h"
#include "engine/render/GpuObject.h"
#include "engine/render/Graphics.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/MeshShapes.h"
#include "engine/render/RenderImage.h"
#include "engine/render/Sprite.h"
#include "geometry/MeshCreator.h"
#include "geometry/OutlineInset.h"
#include "level/HazardKinds.h"

namespace {

constexpr float PATH_WIDTH = .22f;
constexpr int PATH_PIECES_PER_UNIT = 10;
constexpr Color INK{.106f, .075f, .149f, 1.f};
// Of that on the board. All bevels are wider.
constexpr float INK_WIDTH = .05f;
// Of the surface around the board, so that nothing else shows along its edge; a share of the picture.
constexpr float SURFACE_MARGIN = .01f;
// An outline that turns more than this has a corner there, which no pattern can follow.
constexpr float CORNER = 30.f * Math::RADIANS;
constexpr float SHARPEST_TURN = 170.f * Math::RADIANS;
// Inlays lie a little deeper than the surface: their edge away from the light is bright.
constexpr vec2 LIP{.012f, -.014f};
constexpr float LIP_ALPHA = .3f;

// Paints in board units.
class Painting {
public:
	Painting(ivec2 size, vec2 offset)
		: image(size), board(glm::scale(glm::translate(mat4(1.f), vec3(offset, 0.f)),
						   vec3(MeshCreator::TEXTURE_SCALE, MeshCreator::TEXTURE_SCALE, 0.f)))
	{
	}

	// The surface, where the board is.
	void DrawSurface(const std::shared_ptr<Texture> &surface, const LevelShapeData &shape);
	void DrawBorder(const LevelShapeData &shape, const std::vector<DecalData> &presets);
	void DrawDecal(const LevelDecalData &decal, const std::vector<DecalData> &presets, Color color);
	void DrawPath(const PathData &path, Color color);
	// Along the outline: it covers the outer part of the bevel and the walls.
	void DrawInk(const LevelShapeData &shape);

	std::shared_ptr<Texture> Finish()
	{
		image.Picture()->MakeSmallerCopies();
		return image.Picture();
	}

private:
	void Draw(const MeshData &mesh, std::shared_ptr<Texture> texture, const mat4 &place, Color tint = Color(1.f))
	{
		Material material;
		material.texture = std::move(texture);
		image.Draw(mesh, material, place, tint);
	}
	void DrawInlay(const MeshData &mesh, const std::shared_ptr<Texture> &texture, const mat4 &place, Color tint)
	{
		Draw(mesh, texture, glm::translate(mat4(1.f), vec3(LIP * MeshCreator::TEXTURE_SCALE, 0.f)) * place,
			Color(1.f, 1.f, 1.f, LIP_ALPHA));
		Draw(mesh, texture, place, tint);
	}

	RenderImage image;
	mat4 board; // leads to the picture
};

// A band between two rings that have their corners in common. Its picture lies across it.
MeshData BandBetween(std::span<const vec2> outer, std::span<const vec2> inner)
{
	MeshData band;
	for(size_t i = 0; i < outer.size(); ++i) {
		const uint32_t here = uint32_t(i * 2), next = uint32_t((i + 1) % outer.size() * 2);
		band.positions.insert(band.positions.end(), {vec3(outer[i], 0.f), vec3(inner[i], 0.f)});
		band.uvs.insert(band.uvs.end(), {vec2(.5f, 1.f), vec2(.5f, 0.f)});
		band.parts[0].insert(band.parts[0].end(), {here, next, next + 1, here, next + 1, here + 1});
	}
	return band;
}

// How wide a band beside the rim can be, up to that width, so that its two sides do not meet in the board's arms.
float FindRoom(std::span<const vec2> outline, float rim, float width)
{
	const auto fits = [&](float inset) {
		return std::ranges::all_of(InsetOutline(outline, inset), [&](vec2 place) {
			vec2 from = outline.back();
			for(vec2 to : outline) {
				if(glm::distance(Math::ClosestPointToPointOnLine(place, from, to), place) < inset * .98f)
					return false;
				from = to;
			}
			return true;
		});
	};
	const float narrowest = width * .25f;
	while(width > narrowest && !fits(rim + width))
		width *= .9f;
	return width;
}

// Take that much off the beginning of a line. Nothing is left of a shorter one.
void Shorten(std::vector<vec3> &line, float length)
{
	size_t passed = 0;
	for(; passed + 1 < line.size(); ++passed) {
		const float step = glm::distance(line[passed], line[passed + 1]);
		if(step > length) {
			line[passed] = glm::mix(line[passed], line[passed + 1], length / step);
			break;
		}
		length -= step;
	}
	line.erase(line.begin(), line.begin() + passed);
}

// The runs of a ring from corner to corner, so short that bands of that width along them do not meet. A ring without
// corners is one run that ends where it begins.
std::vector<std::vector<vec3>> FindRuns(std::vector<vec2> ring, float width)
{
	const auto doubles = std::ranges::unique(ring, [](vec2 a, vec2 b) { return glm::distance(a, b) < 1e-3f; });
	ring.erase(doubles.begin(), doubles.end());
	const size_t count = ring.size();
	std::vector<std::vector<vec3>> runs;
	std::vector<float> cuts; // where each run begins and the one before it ends
	auto turnAt = [&](size_t i) {
		const vec2 in = ring[i] - ring[(i + count - 1) % count], out = ring[(i + 1) % count] - ring[i];
		return std::acos(glm::clamp(glm::dot(glm::normalize(in), glm::normalize(out)), -1.f, 1.f));
	};
	size_t start = 0;
	while(start < count && turnAt(start) < CORNER)
		++start;
	for(size_t i = 0; i < count; ++i) {
		const vec3 place(ring[(start + i) % count], 0.f);
		const float turn = start < count ? turnAt((start + i) % count) : 0.f;
		if(i == 0 || turn >= CORNER) {
			if(!runs.empty())
				runs.back().push_back(place);
			runs.emplace_back();
			cuts.push_back(turn < CORNER ? 0.f : width * .5f * std::tan(std::min(turn, SHARPEST_TURN) * .5f));
		}
		runs.back().push_back(place);
	}
	runs.back().push_back(runs.front().front());
	for(size_t i = 0; i < runs.size(); ++i) {
		Shorten(runs[i], cuts[i]);
		std::ranges::reverse(runs[i]);
		Shorten(runs[i], cuts[(i + 1) % cuts.size()]);
		std::ranges::reverse(runs[i]);
	}
	return runs;
}

void Painting::DrawSurface(const std::shared_ptr<Texture> &surface, const LevelShapeData &shape)
{
	vec2 lowest(1e9f), highest(-1e9f);
	for(const LevelShapePointData &corner : shape.points) {
		const vec2 place = board * vec4(corner.point, 0.f, 1.f);
		lowest = glm::min(lowest, place - SURFACE_MARGIN);
		highest = glm::max(highest, place + SURFACE_MARGIN);
	}
	MeshData part = MeshShapes::Quad(vec2(1.f));
	for(size_t i = 0; i < part.positions.size(); ++i) {
		part.uvs[i] = glm::mix(lowest, highest, vec2(part.positions[i]) + .5f);
		part.positions[i] = vec3(part.uvs[i], 0.f);
	}
	Draw(part, surface, mat4(1.f));
}

void Painting::DrawBorder(const LevelShapeData &shape, const std::vector<DecalData> &presets)
{
	const LevelBorderData &border = shape.border;
	if(border.id < 0)
		return;
	if(size_t(border.id) >= presets.size())
		return Log::Error("Decal Data not found!");
	const std::string texture = "Borders/" + presets[border.id].textureFilename;
	if(!Texture::Exists(texture))
		return Log::Error("Border Texture not found!");
	// The outer half of the line would lie on the walls; the whole pattern goes on the front beside the bevel.
	const float rim = shape.meshSettings.upperInset + shape.meshSettings.bevelInset;
	std::vector<vec2> outline;
	for(const LevelShapePointData &corner : shape.points)
		outline.push_back(corner.point);
	const float width = FindRoom(outline, rim, border.size * Config::pixelToPointRatio * .5f);
	const Color tint(1.f, 1.f, 1.f, border.alpha);
	Draw(BandBetween(InsetOutline(outline, rim), InsetOutline(outline, rim + width)), Texture::Load(texture), board,
		tint);

	// Some have a pattern between their lines. It stands in whole turns between the corners.
	if(!Texture::Exists(texture + " Turn"))
		return;
	for(std::vector<vec3> &run : FindRuns(InsetOutline(outline, rim + width * .5f), width)) {
		const float length = Math::LineLength(run);
		if(length < width)
			continue;
		LineRenderer line;
		line.points = std::move(run);
		line.widths = {width};
		line.textureLength = length / std::floor(length / width);
		Draw(line.ToMesh(), Texture::Load(texture + " Turn"), board, tint);
	}
}

void Painting::DrawDecal(const LevelDecalData &decal, const std::vector<DecalData> &presets, Color color)
{
	if(decal.id < 0 || size_t(decal.id) >= presets.size())
		return;
	const std::string name = "Decals/" + presets[decal.id].textureFilename;
	if(!Sprite::Exists(name))
		return;
	const std::shared_ptr<const Sprite> picture = Sprite::Load(name);
	mat4 place = glm::translate(board, vec3(decal.position, 0.f));
	place = glm::rotate(place, decal.rotation * Math::RADIANS, vec3(0.f, 0.f, 1.f));
	place = glm::scale(place, vec3(decal.scale, 1.f));
	DrawInlay(MeshShapes::Quad(picture->size), picture->texture, place, color);
}

void Painting::DrawPath(const PathData &path, Color color)
{
	if(!path.IsPath())
		return;
	LineRenderer line;
	line.points = path.points;
	if(path.closed)
		line.points.pop_back();
	line.closed = path.closed;
	line.widths = {PATH_WIDTH};
	if(path.spline) {
		const float length = Math::LineLength(path.points) / float(path.points.size() - 1);
		line.smoothness = std::max(int(length * PATH_PIECES_PER_UNIT), 1);
	}
	const std::shared_ptr<Texture> cap = Texture::Load("Textures/Shape Path Cap");
	line.startCap = line.endCap = Sprite::Of(cap);
	MeshData way = line.ToMesh(), caps = way;
	way.parts[1].clear();
	caps.parts[0].clear();
	DrawInlay(way, Texture::Load("Textures/Shape Path"), board, color);
	DrawInlay(caps, cap, board, color);
}

void Painting::DrawInk(const LevelShapeData &shape)
{
	LineRenderer line;
	for(const LevelShapePointData &corner : shape.points)
		line.points.emplace_back(corner.point, 0.f);
	line.closed = true;
	line.widths = {2.f * INK_WIDTH};
	Draw(line.ToMesh(), Texture::Load("Textures/Ink"), board, INK);
}

// Whether the screen is so fine that a copy of half the size would look softer. Painting takes its time between two
// stages, most of all without a graphics card.
bool ShowsAllPixels(const Texture &surface)
{
	const float perUnit = float(Graphics::ScreenSize().y) / Device::orthoScreenHeight();
	return perUnit * std::numbers::sqrt2_v<float> > float(surface.Size().y) * MeshCreator::TEXTURE_SCALE;
}

}

std::shared_ptr<Texture> PaintBoard(
	const std::shared_ptr<Texture> &surface, const LevelStageData &stage, const BoardStyle &style, vec2 offset)
{
	if(!GpuObject::HasContext())
		return surface;
	const bool isFine = style.quality.materialQuality != QualityLevel::Low && ShowsAllPixels(*surface);
	Painting painting(surface->Size() / (isFine ? 1 : 2), offset);
	painting.DrawSurface(surface, stage.shape);
	painting.DrawBorder(stage.shape, style.shapeBorders);
	const Color color = style.preset.decalColor;
	for(const LevelDecalData &decal : stage.shape.decals)
		if(!decal.unbinded)
			painting.DrawDecal(decal, style.shapeDecals, color);
	for(const LevelStarData &star : stage.GetStars(style.levelMode))
		if(star.type == StarType::Saw)
			painting.DrawPath(star.pathData, color);
	ForEachHazardKind(stage, [&](const auto &hazards) {
		for(const auto &hazard : hazards)
			if(!Flies(hazard) && !hazard.unbinded)
				painting.DrawPath(hazard.pathData, color);
	});
	painting.DrawInk(stage.shape);
	return painting.Finish();
}
