#pragma once

#include <functional>

#include "core/GameTypes.h"
#include "engine/render/ParticleEmitter.h"

// Flames that lick out of a burning thing. They fade by becoming fewer, and wind can carry them off.
class FireAnimation : public Component {
public:
	// Gives any place where a flame may start, in the burning object's own space.
	using Places = std::function<vec3()>;

	void Init(Places somePlaces, float flamesPerSecond);
	void Play();
	// Let them die down over so many seconds.
	void Stop(float duration);
	void Dissipate(Direction wind);

protected:
	void Update() override;

private:
	Places places;
	Ref<ParticleEmitter> flames;
	float fullEmission = 0.f;
	float emission = 0.f; // a second
	float owed = 0.f;
	bool isPlaying = false;
	float wind = 0.f; // -1, 0 or 1
};
