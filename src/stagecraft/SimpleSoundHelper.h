#pragma once

#include <memory>

#include "engine/audio/AudioClip.h"
#include "engine/scene/Describe.h"

// Plays one effect when its object appears.
class SimpleSoundHelper : public Component {
public:
	static void Describe(Description<SimpleSoundHelper> &d);

protected:
	void FirstFrame() override;

private:
	std::shared_ptr<AudioClip> sound;
};
