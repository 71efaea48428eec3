#pragma once

#include <functional>

#include "engine/render/Renderer.h"
#include "ui/Button.h"

// Something on the map that the player can touch. The map hears of it in its On_ButtonUp.
class MapItem : public Button {
public:
	static void Describe(Description<MapItem> &d);

	// The light of day or night on it.
	virtual void SetColor(Color color);

protected:
	// Play the clip "Idle" every few seconds, unless the thing is busy then.
	Routine Idle(std::function<bool()> isAtRest);

	Color light{1.f};

private:
	// Its pictures that the light falls on; those that shine by themselves are left out.
	std::vector<Ref<Renderer>> tinted;
};
