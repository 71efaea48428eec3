#pragma once

#include <functional>

#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

// Destroys a flying piece once it has left the view.
class Remover : public Component {
public:
	static void Describe(Description<Remover> &d);

	// The part whose picture counts; by default the object's own.
	Ref<Object> model;
	// Called with the object that is about to be destroyed.
	std::function<void(Object &)> onDestroyed;

	// Whether a piece has dropped below the screen, as the camera sees it.
	static bool IsBelowView(const Camera &camera, const Object &piece, const Renderer &renderer);

protected:
	void Enabled() override;
	void FirstFrame() override;
	void Update() override;
	void BecameVisible() override { hasBecomeVisible = true; }
	void BecameInvisible() override;

private:
	void DestroyPiece();

	Ref<Camera> cam;
	Ref<Renderer> renderer;
	bool hasBecomeVisible = false;
	bool checkPosition = false;
};
