#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Clip.h"
#include "engine/scene/Component.h"

template<class T>
class Description;

// Plays an object's clips: keyed values of the nodes below it, and named events that call methods of its components.
// A template lists the clips. A clip is started by its name, or by the trigger or flag that it names.
class Animator : public Component {
public:
	static void Describe(Description<Animator> &d);

	// Start a clip from its begin, in place of the one running. A name that no clip has is logged.
	void Play(const std::string &clip);
	// Start the clip that waits for this trigger or, without one, the clip of that name.
	void SetTrigger(const std::string &trigger);
	// Clips can be tied to a flag being set or cleared; the change starts them.
	void SetFlag(std::string_view flag, bool value);
	bool HasClip(std::string_view clip) const { return Find(clip); }
	std::vector<std::string> ClipNames() const;
	bool IsPlaying(std::string_view clip) const;
	void Stop();

	// 1 is the clip's own speed. Clips follow the game's time unless useRealTime is set.
	float speed = 1.f;
	bool useRealTime = false;

	// Add a clip whose tracks move these nodes, one a track. Throws std::invalid_argument when a node lacks the track's
	// property.
	void AddClip(std::shared_ptr<const Clip> clip, const std::vector<Object *> &nodes);

protected:
	void Enabled() override;
	void LateUpdate() override;

private:
	using Setter = std::function<void(float)>;
	struct BoundClip {
		std::shared_ptr<const Clip> clip;
		std::vector<Setter> setters;
	};

	static Setter Bind(Object &node, const std::string &property);
	const BoundClip *Find(std::string_view clip) const;
	void Start(const BoundClip &clip);
	void Show();
	// Make the calls that lie between two times. Whether the clip still runs.
	bool MakeCalls(float from, float to);

	// Started clips are referred to, so they stay where they are.
	std::vector<std::unique_ptr<const BoundClip>> clips;
	const BoundClip *running = nullptr;
	// Counts the starts, so that a call that starts a clip, even the same one, is noticed.
	int starts = 0;
	float time = 0.f;
	std::map<std::string, bool, std::less<>> flags;
};
