#pragma once

#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

// Destroys a piece that was cut off the board once it has dropped out of the view.
class ShapeRemover : public Component {
public:
	// What to destroy in place of the object itself.
	Ref<Object> gameObjectWillDestroy;

protected:
	void Created() override;
	void Enabled() override;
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
