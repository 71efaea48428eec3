#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Component.h"

struct Clip;

// Plays an object's clips: keyed values of the nodes below it, and named events that call methods of its components.
// A template lists the clips. A clip is started by its name, or by the trigger or flag that it names.
class Animator : public Component {
public:
	// Start a clip from its begin, in place of the one running. A name that no clip has is logged.
	void Play(std::string_view clip);
	// Start the clip that waits for this trigger or, without one, the clip of that name.
	void SetTrigger(std::string_view trigger);
	// Clips can be tied to a flag being set or cleared; the change starts them.
	void SetFlag(std::string_view flag, bool value);
	bool IsPlaying(std::string_view clip) const;
	void Stop();

	// 1 is the clip's own speed. Clips follow the game's time unless useRealTime is set.
	float speed = 1.f;
	bool useRealTime = false;

	std::map<std::string, std::shared_ptr<const Clip>, std::less<>> clips;

protected:
	void Enabled() override;
	void LateUpdate() override;

private:
	std::shared_ptr<const Clip> running;
	float time = 0.f;
	std::map<std::string, bool, std::less<>> flags;
};
