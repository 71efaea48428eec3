/*
 * Moves, turns, shakes and tints the picture behind the board. Fades to black and to white share
 * one sequence, and Reset undoes the tint and the shake but leaves pan and rotation as they are.
 */
#include "play/GameBackground.h"

#include "core/Config.h"
#include "core/EventManager.h"
#include "engine/scene/Object.h"

namespace {

constexpr float MAX_PAN = .2f;
// Degrees.
constexpr float MAX_BACKGROUND_TURN = 15.f;

}

void GameBackground::Describe(Description<GameBackground> &d)
{
	d.Field("content", &GameBackground::content);
}

void GameBackground::Created()
{
	shake = content->Owner().Add<::Shake>();
}

void GameBackground::Enabled()
{
	Listen(EventManager::OnFadeToBlack, &GameBackground::FadeToBlack);
	Listen(EventManager::OnFadeToWhite, &GameBackground::FadeToWhite);
	Listen(EventManager::OnGameReset, &GameBackground::Reset);
}

void GameBackground::Pan(float ratio)
{
	// Only x follows the ratio: 1 puts it at -.2, -1 at .2.
	const vec3 place = Owner().Position();
	Owner().SetPosition(vec3(-MAX_PAN * ratio, place.y, place.z));
}

void GameBackground::Rotate(float ratio)
{
	Owner().SetRotation(glm::angleAxis(glm::radians(MAX_BACKGROUND_TURN * ratio), vec3(0.f, 1.f, 0.f)));
}

void GameBackground::Shake(float magnitude, float time, float maxMagnitudeTime, bool useUnscaledTime)
{
	shake->StartShake(magnitude, time, maxMagnitudeTime, useUnscaledTime);
}

void GameBackground::FadeToBlack(float amount, float time, float delay)
{
	// The amount is taken from full brightness: .3 leaves a grey of .7, and 0 gives white, which
	// is how FadeToWhite works.
	fading = Sequence(this)
				 .Wait(delay)
				 .To(Field(*content, &SpriteRenderer::color), Color(vec3(1.f - amount), 1.f), time)
				 .Ease(Ease::OutQuad)
				 .Id(Config::tweenIdGame);
}

void GameBackground::Reset()
{
	// Stopped first, or a running fade would tint the picture again after the reset.
	fading.Stop();
	content->color = Color(1.f);
	shake->Reset();
}
