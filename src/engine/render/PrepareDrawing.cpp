#include "engine/render/PreparePictures.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/scene/Template.h"

World::Preparation PreparePictures(std::vector<std::shared_ptr<const Texture>> pictures)
{
	return [pictures = std::move(pictures), done = size_t(0)]() mutable {
		if(done < pictures.size() && pictures[done]->Prepare())
			++done;
		return pictures.empty() ? 1.f : float(done) / float(pictures.size());
	};
}

World::Preparation PreparePicturesOfTemplate(const std::string &templateName)
{
	std::vector<std::shared_ptr<const Texture>> pictures;
	for(const std::string &text : Template::Texts(templateName))
		if(Sprite::Exists(text))
			pictures.push_back(Sprite::Load(text)->texture);
	std::ranges::sort(pictures);
	pictures.erase(std::unique(pictures.begin(), pictures.end()), pictures.end());
	return PreparePictures(std::move(pictures));
}
