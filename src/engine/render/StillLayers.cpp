/*
 * Compares the flat batches at the head of a draw list with those of the previous call and counts
 * how many are unchanged. That many are drawn once into a kept picture, which is then copied to
 * the target and returned with the count. A new view or background makes the count zero for one
 * call.
 */
#include "engine/render/StillLayers.h"

#include <algorithm>

// Flat pictures at the back that nothing but themselves can change. Shadows on a layer move even when it doesn't, so
// such a one stands alone.
std::vector<StillLayers::Layer> StillLayers::FindFlat(const DrawList &list)
{
	std::vector<Layer> found;
	for(const DrawList::Batch &batch : list.Batches()) {
		const auto &[texture, material, isText] = batch.fill;
		const Shading shading = material ? material->shading : Shading::Unlit;
		const bool isShadowed = shading == Shading::Shadowed;
		if(batch.mesh || isText || !texture || IsLit(shading) || shading == Shading::Masked ||
			(isShadowed && !found.empty()))
			break;
		Layer &layer = found.emplace_back();
		layer.look = texture->Look();
		layer.shading = shading;
		layer.clip = batch.clip;
		if(material) {
			layer.textureScale = material->textureScale;
			layer.textureOffset = material->textureOffset;
		}
		for(const uint32_t index : batch.indexes)
			layer.corners.push_back(list.Vertices()[index]);
		if(isShadowed)
			break;
	}
	return found;
}

Painter::Present StillLayers::Draw(const DrawList &list, Color background, const RenderImage *image)
{
	std::vector<Layer> now = FindFlat(list);
	const Viewpoint &view = list.View();
	const bool isSameView = view.viewProjection == viewProjection && background == this->background;
	// Counts up to the first layer that differs: A, B, C after A, B, D gives 2, whatever follows.
	const size_t still = isSameView ? std::ranges::mismatch(now, layers).in1 - now.begin() : 0;
	layers = std::move(now);
	viewProjection = view.viewProjection;
	this->background = background;

	if(!still) {
		drawn = 0;
		return {};
	}
	if(!picture || picture->Picture()->Size() != view.pixels) {
		picture = std::make_unique<RenderImage>(view.pixels);
		drawn = 0;
	}
	// An equal count means that the same layers are in the picture, since each of them also
	// matched the previous call.
	if(still != drawn) {
		picture->Clear(background);
		Painter::Running()->DrawFirst(list, view.pixels, still);
		drawn = still;
	}
	picture->CopyTo(image);
	return {drawn, picture->Picture().get()};
}
