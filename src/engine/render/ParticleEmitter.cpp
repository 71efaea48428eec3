/*
 * Simulates particles on the processor and draws each as a quad. Update, or a caller through
 * Simulate, drives Step, which moves and removes the living particles and then emits new ones
 * along a timeline of delay, burst, rate and duration. Particles are kept in the owner's space, or
 * in the world's when inWorld is set; Emit, WorldBounds and Draw must agree on which. Draw works
 * out size and colour afresh from each particle's age.
 */
#include "engine/render/ParticleEmitter.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/RandomSource.h"
#include "engine/scene/Object.h"

namespace {

constexpr float FRAME = 1.f / 60.f;
// A stretched particle is as long as its way in this time, in seconds.
constexpr float BLUR = .06f;

float Pick(vec2 range)
{
	return Random::Range(range.x, range.y);
}

// The value at a share of the way through evenly spaced keys.
template<class T>
T Sample(const std::vector<T> &keys, float share, T usual)
{
	if(keys.empty())
		return usual;
	// With three keys a share of .75 gives 1.5, halfway between the keys 1 and 2. At a share of 1
	// both neighbours are the last key, which keeps the index in range.
	const float at = std::clamp(share, 0.f, 1.f) * float(keys.size() - 1);
	const size_t before = size_t(at), after = std::min(before + 1, keys.size() - 1);
	return keys[before] + (keys[after] - keys[before]) * (at - float(before));
}

// Degrees run counterclockwise from the right: 90 gives (0, 1), straight up.
vec2 Along(float degrees)
{
	const float angle = glm::radians(degrees);
	return {std::cos(angle), std::sin(angle)};
}

}

void ParticleEmitter::Describe(Description<ParticleEmitter> &d)
{
	d.Base<Renderer>();
	d.Field("rate", &ParticleEmitter::rate);
	d.Field("burst", &ParticleEmitter::burst);
	d.Field("duration", &ParticleEmitter::duration);
	d.Field("startDelay", &ParticleEmitter::startDelay);
	d.Field("playOnStart", &ParticleEmitter::playOnStart);
	d.Field("most", &ParticleEmitter::most);
	d.Field("shape", &ParticleEmitter::shape);
	d.Field("shapeSize", &ParticleEmitter::shapeSize);
	d.Field("lifetime", &ParticleEmitter::lifetime);
	d.Field("speed", &ParticleEmitter::speed);
	d.Field("direction", &ParticleEmitter::direction);
	d.Field("size", &ParticleEmitter::size);
	d.Field("startAngle", &ParticleEmitter::angle);
	d.Field("spin", &ParticleEmitter::spin);
	d.Field("colorFrom", &ParticleEmitter::colorFrom);
	d.Field("colorTo", &ParticleEmitter::colorTo);
	d.Field("sizeOverLife", &ParticleEmitter::sizeOverLife);
	d.Field("colorOverLife", &ParticleEmitter::colorOverLife);
	d.Field("gravity", &ParticleEmitter::gravity);
	d.Field("drag", &ParticleEmitter::drag);
	d.Field("additive", &ParticleEmitter::additive);
	d.Field("inWorld", &ParticleEmitter::inWorld);
	d.Field("stretched", &ParticleEmitter::stretched);
	d.Field("useRealTime", &ParticleEmitter::useRealTime);
	d.Field("destroyWhenDone", &ParticleEmitter::destroyWhenDone);
	d.Field("spriteName", &ParticleEmitter::SetSprite);
	d.Method("Play", &ParticleEmitter::Play);
}

bool ParticleEmitter::SetSprite(const std::string &name)
{
	// An empty name takes the sprite away and counts as success. A name that fails to load also
	// leaves none, but returns false.
	sprite = name.empty() ? nullptr : Sprite::Load(name);
	return sprite || name.empty();
}

// Starts the timeline again, with its delay and burst. Particles still alive stay.
void ParticleEmitter::Play()
{
	playing = true;
	time = 0.f;
	owed = 0.f;
}

// Unless cleared, living particles go on to their end, as Step moves them whether or not the
// emitter plays.
void ParticleEmitter::Stop(bool clear)
{
	playing = false;
	if(clear)
		particles.clear();
}

void ParticleEmitter::Emit(int count)
{
	const RandomSource::Use use(RandomSource::ForLooks());
	const mat4 &toWorld = Owner().ToWorld();
	// Particles in the world miss the owner's matrix in Draw, so its scale along x goes into their
	// size here.
	const float scale = inWorld ? glm::length(vec3(toWorld[0])) : 1.f;
	for(int i = 0; i < count; ++i) {
		vec2 place(0.f);
		if(shape == Shape::Circle)
			place = Random::InsideUnitCircle() * shapeSize.x;
		else if(shape != Shape::Point)
			place = {Random::Range(-.5f, .5f) * shapeSize.x,
				shape == Shape::Box ? Random::Range(-.5f, .5f) * shapeSize.y : 0.f};
		Particle particle;
		particle.position = vec3(place, 0.f);
		particle.velocity = vec3(Along(Pick(direction)) * Pick(speed), 0.f);
		if(inWorld) {
			particle.position = toWorld * vec4(particle.position, 1.f);
			// The 0 keeps the owner's position out of the velocity, which is a way and not a
			// place.
			particle.velocity = toWorld * vec4(particle.velocity, 0.f);
		}
		particle.size = Pick(size) * scale;
		particle.angle = Pick(angle);
		particle.spin = Pick(spin);
		particle.lifetime = Pick(lifetime);
		particle.color = glm::mix(colorFrom, colorTo, Random::Value());
		Emit(particle);
	}
}

void ParticleEmitter::Emit(const Particle &particle)
{
	// At the limit new particles are dropped; old ones are not pushed out.
	if(int(particles.size()) < most)
		particles.push_back(particle);
}

void ParticleEmitter::Simulate(float seconds)
{
	// Long spans are cut into frames, so motion and emission come out much as in play: .04 seconds
	// make two full steps and a rest of about .0067. Zero or less does nothing.
	for(; seconds > 0.f; seconds -= FRAME)
		Step(std::min(seconds, FRAME));
}

void ParticleEmitter::Step(float seconds)
{
	// Exponential decay multiplies up to the same slowdown however the time is cut into steps.
	const float slowdown = std::exp(-drag * seconds);
	for(Particle &particle : particles) {
		particle.age += seconds;
		particle.velocity = (particle.velocity + gravity * seconds) * slowdown;
		particle.position += particle.velocity * seconds;
		particle.angle += particle.spin * seconds;
	}
	// Removal before emission makes room under the limit for the new particles.
	std::erase_if(particles, [](const Particle &particle) { return particle.age >= particle.lifetime; });
	if(!playing)
		return;

	// True until a step passes the delay, so the burst comes once for each Play, on the first step
	// if there is no delay.
	const bool begins = time <= startDelay;
	time += seconds;
	if(time <= startDelay)
		return;
	if(begins)
		Emit(burst);
	// Only the time past the delay counts. Fractions carry over: at a rate of 90 and steps of
	// 1/60, 1.5 are due, one is emitted and .5 stays owed, so the next step emits two.
	owed += rate * std::min(seconds, time - startDelay);
	Emit(int(owed));
	owed -= std::floor(owed);
	// A duration of 0 sets no end; the emitter then plays until Stop.
	if(duration > 0.f && time >= startDelay + duration)
		playing = false;
}

void ParticleEmitter::Enabled()
{
	Renderer::Enabled();
	if(playOnStart)
		Play();
}

void ParticleEmitter::Update()
{
	// When movesItself is off, time passes through Simulate alone.
	if(const float seconds = useRealTime ? Clock::RealDelta() : Clock::Delta(); movesItself && seconds > 0.f)
		Step(seconds);
	// Done means not playing and empty, so the last particles live out their time first.
	if(destroyWhenDone && !playing && particles.empty())
		Destroy();
}

Bounds ParticleEmitter::WorldBounds() const
{
	if(particles.empty())
		return {Owner().WorldPosition(), Owner().WorldPosition()};
	Bounds bounds{particles[0].position, particles[0].position};
	float largest = 0.f;
	for(const Particle &particle : particles) {
		bounds = {glm::min(bounds.min, particle.position), glm::max(bounds.max, particle.position)};
		// A quad reaches half its size from the center, and a turned square about .71 of it at the
		// corners, so the whole size leaves room for turning.
		largest = std::max(largest, particle.size + (stretched ? glm::length(particle.velocity) * BLUR : 0.f));
	}
	const vec3 margin(largest, largest, 0.f);
	bounds = {bounds.min - margin, bounds.max + margin};
	return inWorld ? bounds : Transform(bounds, Owner().ToWorld());
}

void ParticleEmitter::Draw(DrawList &list) const
{
	if(particles.empty())
		return;
	static const Sprite plain;
	const Sprite &picture = sprite ? *sprite : plain;
	// Width over height; a picture without height counts as square.
	const float shapeOfPicture = picture.size.y > 0.f ? picture.size.x / picture.size.y : 1.f;
	const mat4 toWorld = inWorld ? mat4(1.f) : Owner().ToWorld();
	const vec3 right = toWorld[0], up = toWorld[1];

	// Room for four vertices per particle. The loop must fill exactly that many.
	DrawList::Vertex *vertex = list.AddQuads(FillWith(picture.texture.get()), particles.size());
	for(const Particle &particle : particles) {
		const float share = particle.age / particle.lifetime;
		const Color tint = particle.color * color * Sample(colorOverLife, share, Color(1.f));
		const uint32_t paint = additive ? DrawList::Pack(tint, true) : Paint(tint);
		const float height = particle.size * Sample(sizeOverLife, share, 1.f) * .5f;
		// Half the width and half the height of the quad, from its center.
		vec2 across(height * shapeOfPicture, 0.f), along(0.f, height);
		if(stretched) {
			const vec2 velocity = particle.velocity;
			const float length = glm::length(velocity);
			// A particle at rest has no way to point along, so it takes the x axis instead of
			// dividing by zero.
			const vec2 way = length > 0.f ? velocity / length : vec2(1.f, 0.f);
			// At a speed of 10 each half grows by 10 * .06 * .5 = .3. The particle's angle has no
			// say here.
			across = way * (across.x + length * BLUR * .5f);
			along = vec2(-way.y, way.x) * height;
		} else if(particle.angle != 0.f) {
			const vec2 turn = Along(particle.angle);
			across = turn * across.x;
			along = vec2(-turn.y, turn.x) * height;
		}
		// The center passes through the whole matrix, the sides just through its x and y axes, so
		// they turn and scale with the owner without being moved. Corners go from the lower left
		// up and round clockwise, each with its corner of the picture.
		const vec3 center = toWorld * vec4(particle.position, 1.f);
		const vec3 side = right * across.x + up * across.y, top = right * along.x + up * along.y;
		*vertex++ = {center - side - top, paint, picture.uvMin};
		*vertex++ = {center - side + top, paint, {picture.uvMin.x, picture.uvMax.y}};
		*vertex++ = {center + side + top, paint, picture.uvMax};
		*vertex++ = {center + side - top, paint, {picture.uvMax.x, picture.uvMin.y}};
	}
}
