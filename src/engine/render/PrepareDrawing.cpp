#include "engine/render/PrepareDrawing.h"

#include <algorithm>

#include "engine/render/Graphics.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Template.h"

namespace {

// Take step after step, as many a frame as it has time for. A step that is false is tried again with the next frame.
World::Preparation InSteps(size_t count, std::function<bool(size_t number)> step)
{
	// Nobody minds a frame that takes long when nobody sees it, and most of this is never drawn then.
	if(!Graphics::IsWatched())
		return [] { return 1.f; };
	return [count, step = std::move(step), done = size_t(0), hasWaited = false]() mutable {
		// Where others have used up the frame, this waits for the next one, but no longer.
		bool isDue = Graphics::HasTime() || hasWaited;
		hasWaited = !isDue;
		for(; isDue && done < count && step(done); isDue = Graphics::HasTime())
			++done;
		return count ? float(done) / float(count) : 1.f;
	};
}

}

World::Preparation PreparePictures(std::vector<std::shared_ptr<const Texture>> pictures)
{
	const size_t count = pictures.size();
	return InSteps(count, [pictures = std::move(pictures)](size_t number) { return pictures[number]->Prepare(); });
}

World::Preparation PrepareMaterials(
	std::vector<std::shared_ptr<const Material>> materials, std::shared_ptr<const Texture> picture)
{
	const size_t count = materials.size() * Graphics::TRY_OUT_STEPS;
	return InSteps(count, [materials = std::move(materials), picture = std::move(picture)](size_t number) {
		const Material &material = *materials[number / Graphics::TRY_OUT_STEPS];
		if((material.texture && !material.texture->Prepare()) || (picture && !picture->Prepare()))
			return false;
		Graphics::TryOut(material, int(number % Graphics::TRY_OUT_STEPS), picture.get());
		return true;
	});
}

World::Preparation PrepareTemplate(const std::string &templateName)
{
	std::vector<std::shared_ptr<const Texture>> pictures;
	std::vector<std::shared_ptr<const Material>> materials{Material::Load("Plain")};
	for(const std::string &text : Template::Texts(templateName))
		if(Sprite::Exists(text))
			pictures.push_back(Sprite::Load(text)->texture);
		else if(Material::Exists(text))
			materials.push_back(Material::Load(text));
	std::ranges::sort(pictures);
	pictures.erase(std::unique(pictures.begin(), pictures.end()), pictures.end());
	return [preparePictures = PreparePictures(std::move(pictures)),
			   prepareMaterials = PrepareMaterials(std::move(materials))] {
		const float progress = preparePictures();
		return progress < 1.f ? progress * .9f : prepareMaterials();
	};
}
