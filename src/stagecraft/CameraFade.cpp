/*
 * Fades one stretched white sprite before the overlay camera, built invisible on creation. FadeTo
 * starts from the present opacity, while FadeFrom first sets its own.
 */
#include "stagecraft/CameraFade.h"

#include "engine/render/Camera.h"
#include "engine/scene/Sequence.h"

void CameraFade::Created()
{
	const auto white = std::make_shared<Texture>(ivec2(1), PixelBytes(4, 255));
	const Camera &camera = Camera::Overlay();
	Object &sheet = Object::Create("Fade", &Owner());
	sheet.SetLayer(Camera::OVERLAY_LAYER);
	// Slightly beyond the near plane, as anything closer would be clipped.
	sheet.SetWorldPosition(camera.Owner().ToWorld(vec3(0.f, 0.f, camera.nearest + .1f)));
	overlay = sheet.Add<SpriteRenderer>();
	overlay->SetSprite(Sprite::Of(white));
	// Wide enough for any screen.
	overlay->size = vec2(camera.halfHeight * 4.f);
	overlay->color.a = 0.f;
}

void CameraFade::FadeTo(float amount, float duration)
{
	if(overlay)
		Fade(amount, duration);
}

void CameraFade::FadeFrom(float amount, float duration)
{
	if(!overlay)
		return;
	overlay->color = Color(1.f, 1.f, 1.f, amount);
	Fade(0.f, duration);
}

void CameraFade::Fade(float amount, float duration)
{
	// Keeps the sheet's red, green and blue, so only its opacity moves.
	Sequence(this).To(Field(*overlay, &SpriteRenderer::color), Color(vec3(overlay->color), amount), duration);
}
