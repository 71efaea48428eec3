/*
 * Dims the renderers it finds below its owner to one common opacity, then destroys itself; a game
 * reset ends it sooner.
 */
#include "play/RemovedSliceBar.h"

#include "core/Config.h"
#include "core/EventManager.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sequence.h"

void RemovedSliceBar::Enabled()
{
	Listen(EventManager::OnGameReset, [this] { Destroy(); });
}

void RemovedSliceBar::FadeOut(float alpha, float delay, float seconds)
{
	const auto show = [this](float opacity) {
		for(Renderer *part : Owner().GetAllBelow<Renderer>())
			part->color.a = opacity;
	};
	show(alpha);
	// From .8, a quarter of the time leaves .8 * .75 = .6.
	Sequence(this)
		.Wait(delay)
		.Run(seconds, [show, alpha](float share) { show(alpha * (1.f - share)); })
		.Then([this] { Destroy(); })
		.GameTime()
		.Id(Config::tweenIdGame);
}
