#pragma once

#include <vector>

#include "engine/base/NamedEnum.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Describe.h"

NAMED_ENUM(EmitterShape, Point, Circle, Box, Line)

struct Particle {
	vec3 position{0.f};
	vec3 velocity{0.f};
	Color color{1.f};
	float size = .1f;
	float angle = 0.f;
	float spin = 0.f; // degrees a second
	float age = 0.f;
	float lifetime = 1.f;
};

// Makes many short-lived pictures: sparks, smoke, leaves. Its numbers come from a template; code may also emit,
// read and change particles one by one.
class ParticleEmitter : public Renderer {
public:
	static void Describe(Description<ParticleEmitter> &d);

	using Shape = EmitterShape;

	// Emission. A range is the least and the most.
	float rate = 10.f;    // a second
	int burst = 0;        // at once at the start
	float duration = 0.f; // seconds of emission; 0 is for ever
	float startDelay = 0.f;
	bool playOnStart = true;
	int most = 1000; // alive together
	Shape shape = Shape::Point;
	vec2 shapeSize{0.f};
	vec2 lifetime{1.f, 1.f};
	vec2 speed{0.f, 0.f};
	vec2 direction{0.f, 360.f}; // degrees
	vec2 size{.1f, .1f};
	vec2 angle{0.f, 0.f};
	vec2 spin{0.f, 0.f};
	Color colorFrom{1.f}, colorTo{1.f};
	// Over a particle's life.
	std::vector<float> sizeOverLife; // factors, evenly spaced; empty is 1
	std::vector<Color> colorOverLife;
	vec3 gravity{0.f};
	float drag = 0.f;
	bool additive = false;
	bool inWorld = true;    // particles stay where they are when the object moves
	bool stretched = false; // along their way
	bool useRealTime = false;
	bool movesItself = true; // false where something else calls Simulate
	bool destroyWhenDone = false;

	// By name; an empty name makes plain squares. False when there is no such sprite.
	bool SetSprite(const std::string &name);
	void Play();
	// Emit no more; those alive live on, unless they are cleared.
	void Stop(bool clear = false);
	bool IsPlaying() const { return playing; }
	void Emit(int count);
	void Emit(const Particle &particle);
	// Let time pass at once, in steps of a frame.
	void Simulate(float seconds);
	std::vector<Particle> &Particles() { return particles; }
	const std::vector<Particle> &Particles() const { return particles; }

	Bounds WorldBounds() const override;
	void Draw(DrawList &list) const override;

protected:
	void Enabled() override;
	void Update() override;

private:
	void Step(float seconds);

	std::vector<Particle> particles;
	std::shared_ptr<const Sprite> sprite;
	bool playing = false;
	float time = 0.f;
	float owed = 0.f; // particles, by the rate
};
