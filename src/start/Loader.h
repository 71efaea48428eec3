#pragma once

#include <string>
#include <vector>

#include "data/BasicGameSettings.h"
#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"

// What the player can learn while a level loads. Its text is the term "LOADING_TIP/<name>". Templates write it as
// "name:picture".
struct LoadingTip {
	std::string name;
	std::string picture;
};

// The loading screen: gives a tip on the way to a level, shows a warden on the way elsewhere, and has the next scene
// made ready meanwhile.
class Loader : public Component {
public:
	static void Describe(Description<Loader> &d);

	using TipWeights = std::vector<BasicGameSettings::LoaderTipsWeight>;

	// The next tip, which is not the last one as long as there is another. Remembers it, over starts of the game too.
	// Empty when there is none.
	static std::string GetRandomTip(const std::vector<LoadingTip> &tips, const TipWeights &weights);

protected:
	void FirstFrame() override;

private:
	// Whether the player sees it for the first time.
	bool ShowTip();
	Routine LoadScene(float leastSeconds);

	Ref<Label> tipLabel;
	// What hangs and stands in the room; it shrinks to fit a narrow screen.
	Ref<Object> room, tipContainer;
	Ref<SpriteRenderer> tipRenderer, imageRenderer;
	std::vector<LoadingTip> tips;
	// The wardens of the two level modes.
	std::shared_ptr<const Sprite> spriteMaster, spriteNinja;
};
