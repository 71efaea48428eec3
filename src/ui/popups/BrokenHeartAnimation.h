#pragma once

#include <functional>

#include "engine/audio/AudioClip.h"
#include "engine/scene/Describe.h"

// A lost life: a heart flies in and is sliced; its halves tumble away. It ends by itself. The template's clip
// "Broken Heart" calls the methods below.
class BrokenHeartAnimation : public Component {
public:
	static void Describe(Description<BrokenHeartAnimation> &d);

	// onHeartSlice is called when the life is gone, onComplete at the end.
	void Play(std::function<void()> onHeartSlice, std::function<void()> onComplete = nullptr);

protected:
	void Update() override;

private:
	void OnHeartReadyToSlash();
	void OnEnergyCountChanged();

	Ref<Object> heart, leftHalf, rightHalf;
	std::shared_ptr<AudioClip> soundSlash, soundSwoosh;
	std::function<void()> onHeartSliceMethod, onCompleteMethod;
};
