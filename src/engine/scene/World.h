#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Object.h"

// Everything that lives: the running scene, the objects that outlast scenes, and the order in which a frame touches
// them. A frame is: input, fixed physics steps, updates, routines, sequences, late updates, end-of-frame waits,
// destruction and scene change, drawing. The application does the first and the last.
class World {
public:
	// One frame between input and drawing. The clock has been advanced already.
	static void Step();

	// Replace the running scene by the template "Scenes/<name>" at the end of this frame. All objects that do not
	// persist are disabled, then destroyed; then all objects of the new scene are built before the first of their hooks
	// runs. What was made ready for it in the background is used as far as it is.
	static void LoadScene(const std::string &name);
	// The same once the scene's templates, pictures and sounds are ready; meanwhile the running scene stays alive.
	// Progress is 0..1. With holdBack set, the change waits until it is cleared or the scene is asked for again.
	struct Loading {
		float progress = 0.f;
		bool holdBack = false;
		bool done = false;
	};
	static std::shared_ptr<Loading> LoadSceneInBackground(const std::string &name);
	// Whoever has something to make ready for a scene is told its template's name, and answers with a function that
	// each frame does a little and tells how far it is, 0..1. It is kept until the scene stands.
	using Preparation = std::function<float()>;
	static void AddPreparer(std::function<Preparation(const std::string &templateName)> preparer);
	static const std::string &SceneName();

	// Raised before the frame's updates, with its length in game seconds, for each physics step. A frame has as many
	// equal steps as come nearest to the length set here (at least one, none while the game's speed is 0), so that
	// steps and frames always end together and nothing jerks.
	static Event<float> PhysicsStep;
	static void SetFixedStep(float seconds);

	// Tell all live components that the application was paused, resumed or is about to quit.
	static void SetPaused(bool paused);
	static void Quit();

	// Destroy everything and forget the scene. For tests and the end of the program.
	static void Clear();
	static int CountObjects();
};
