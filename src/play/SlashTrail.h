#pragma once

#include "core/GameTypes.h"
#include "engine/render/TrailRenderer.h"
#include "play/FingerShield.h"
#include "play/PowerSlashParticle.h"

// The light that a sword leaves behind in the air. Its colour tells how strong the slash is.
class SlashTrail : public Component {
public:
	static void Describe(Description<SlashTrail> &d);

	// Lengthen the trail to that place. A new one begins there after a stop.
	void Draw(vec3 position);
	// Let it fade.
	void Stop();
	void SetSlashType(SlashType type);

private:
	void ShowFlames();

	Ref<TrailRenderer> trail;
	Ref<PowerSlashParticle> powerSlashParticle;
	Ref<FingerShield> fingerShield;
	SlashType slashType = SlashType::Normal;
	bool isDrawing = false;
};
