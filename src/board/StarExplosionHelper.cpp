/*
 * Tints the blast with the star's colour, then waits for DestroyStar to end the star and
 * AnimationDidFinish to end the effect.
 */
#include "board/StarExplosionHelper.h"

#include "board/StarLook.h"

void StarExplosionHelper::Describe(Description<StarExplosionHelper> &d)
{
	d.Field("ring", &StarExplosionHelper::ring);
	d.Field("splinters", &StarExplosionHelper::splinters);
	d.Field("smoke", &StarExplosionHelper::smoke);
	d.Method("DestroyStar", &StarExplosionHelper::DestroyStar);
	d.Method("AnimationDidFinish", &StarExplosionHelper::AnimationDidFinish);
}

void StarExplosionHelper::Init(Star &aStar)
{
	star = aStar;
	const StarLook *look = aStar.Owner().Get<StarLook>();
	// Without a look the effect keeps its own colours, but the star is stored already and still
	// gets destroyed.
	if(!look)
		return;
	ring->color = look->color;
	// Chips are shaded, which darkens them.
	splinters->colorFrom = look->color;
	// Nearly halfway to white: a channel of .2 becomes .56.
	splinters->colorTo = glm::mix(look->color, Color(1.f), .45f);
	smoke->colorFrom = Color(vec3(look->color), .7f);
	smoke->colorTo = Color(vec3(glm::mix(look->color, Color(1.f), .3f)), .5f);
}

void StarExplosionHelper::DestroyStar()
{
	if(star)
		star->Destroy();
}
