#include "shape/BoardPainting.h"

#include <glm/gtc/matrix_transform.hpp>

#include "core/Config.h"
#include "core/Math.h"
#include "engine/base/Log.h"
#include "engine/render/GpuObject.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/MeshShapes.h"
#include "engine/render/RenderImage.h"
#include "geometry/MeshCreator.h"
#include "geometry/OutlineInset.h"

namespace {

constexpr float PATH_WIDTH = .22f;
constexpr int PATH_PIECES_PER_UNIT = 10;

// Paints in board units.
class Painting {
public:
	Painting(const Texture &surface, vec2 offset)
		: image(surface.Size()), board(glm::scale(glm::translate(mat4(1.f), vec3(offset, 0.f)),
									 vec3(MeshCreator::TEXTURE_SCALE, MeshCreator::TEXTURE_SCALE, 0.f)))
	{
	}

	void DrawSurface(const std::shared_ptr<Texture> &surface)
	{
		image.Clear(Color(0.f, 0.f, 0.f, 1.f));
		Draw(MeshShapes::Quad(vec2(1.f)), surface, glm::translate(mat4(1.f), vec3(.5f, .5f, 0.f)));
	}
	void DrawBorder(const LevelShapeData &shape, const std::vector<DecalData> &presets);
	void DrawDecal(const LevelDecalData &decal, const std::vector<DecalData> &presets, Color color);
	void DrawPath(const PathData &path, Color color);

	std::shared_ptr<Texture> Picture() const { return image.Picture(); }

private:
	void Draw(const MeshData &mesh, std::shared_ptr<Texture> texture, const mat4 &place, Color tint = Color(1.f))
	{
		Material material;
		material.texture = std::move(texture);
		image.Draw(mesh, material, place, tint);
	}

	RenderImage image;
	mat4 board; // leads to the picture
};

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
	const float width = border.size * Config::pixelToPointRatio * .5f;
	std::vector<vec2> points;
	for(const LevelShapePointData &corner : shape.points)
		points.push_back(corner.point);
	LineRenderer line;
	for(vec2 point : InsetOutline(points, shape.meshSettings.upperInset + shape.meshSettings.bevelInset + width * .5f))
		line.points.emplace_back(point, 0.f);
	line.closed = true;
	line.widths = {width};
	Draw(line.ToMesh(), Texture::Load(texture), board, Color(1.f, 1.f, 1.f, border.alpha));
}

void Painting::DrawDecal(const LevelDecalData &decal, const std::vector<DecalData> &presets, Color color)
{
	if(decal.id < 0 || size_t(decal.id) >= presets.size())
		return;
	const std::string name = "Decals/" + presets[decal.id].textureFilename;
	if(!Texture::Exists(name))
		return;
	const std::shared_ptr<Texture> texture = Texture::Load(name);
	mat4 place = glm::translate(board, vec3(decal.position, 0.f));
	place = glm::rotate(place, decal.rotation * Math::RADIANS, vec3(0.f, 0.f, 1.f));
	place = glm::scale(place, vec3(decal.scale, 1.f));
	Draw(MeshShapes::Quad(vec2(texture->Size()) * Config::pixelToPointRatio), texture, place, color);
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
	Draw(way, Texture::Load("Textures/Shape Path"), board, color);
	Draw(caps, cap, board, color);
}

}

std::shared_ptr<Texture> PaintBoard(
	const std::shared_ptr<Texture> &surface, const LevelStageData &stage, const BoardStyle &style, vec2 offset)
{
	if(!GpuObject::HasContext())
		return surface;
	Painting painting(*surface, offset);
	painting.DrawSurface(surface);
	painting.DrawBorder(stage.shape, style.shapeBorders);
	const Color color = style.preset.decalColor;
	for(const LevelDecalData &decal : stage.shape.decals)
		if(!decal.unbinded)
			painting.DrawDecal(decal, style.shapeDecals, color);
	for(const LevelStarData &star : stage.GetStars(style.levelMode))
		if(star.type == StarType::Saw)
			painting.DrawPath(star.pathData, color);
	auto drawPaths = [&](const auto &objects) {
		for(const auto &object : objects)
			if(!object.unbinded)
				painting.DrawPath(object.pathData, color);
	};
	drawPaths(stage.obstacles);
	drawPaths(stage.electricPods);
	drawPaths(stage.flamethrowers);
	drawPaths(stage.windBlades);
	return painting.Picture();
}
