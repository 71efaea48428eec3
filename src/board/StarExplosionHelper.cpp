#include "board/StarExplosionHelper.h"

void StarExplosionHelper::Describe(Description<StarExplosionHelper> &d)
{
	d.Method("DestroyStar", &StarExplosionHelper::DestroyStar);
	d.Method("AnimationDidFinish", &StarExplosionHelper::AnimationDidFinish);
}

void StarExplosionHelper::DestroyStar()
{
	if(star)
		star->Destroy();
}
