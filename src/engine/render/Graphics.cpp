/*
 * Turns the cameras of the world into a frame. For each camera it finds the renderers in view,
 * sorts them, lets them fill a draw list and hands that to the painter, first for the scene and
 * then for the overlay. The picture goes straight to the window if the sizes match, otherwise
 * through an image of its own. The renderers seen are gathered on the way and told at the end. The
 * painter exists only between a successful start and Stop, and the other methods go by that to
 * know whether they can draw.
 */
#include "engine/render/Graphics.h"

#include <algorithm>
#include <chrono>
#include <epoxy/egl.h>
#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>
#include <memory>
#include <optional>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/ClipBox.h"
#include "engine/render/ImageFile.h"
#include "engine/render/Light.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Painter.h"
#include "engine/render/Renderer.h"
#include "engine/render/StillLayers.h"
#include "engine/scene/Object.h"

namespace {

ivec2 screenSize{640, 1136};
ivec2 windowSize{0}; // (0, 0) without a window
bool shadows = false;
int drawCalls = 0;

std::unique_ptr<Painter> painter;
std::unique_ptr<StillLayers> stillLayers; // of the first camera with anything in view
std::optional<Color> emptyScreen;         // its colour, as long as nothing has been drawn in this frame

using SteadyClock = std::chrono::steady_clock;
// The rest of a frame is for drawing it.
constexpr std::chrono::milliseconds TIME_BEFORE_DRAWING(10);
bool isWatched = true;
SteadyClock::time_point frameStart;

// What stands for the window when there is none, or when it has not the picture's shape.
std::unique_ptr<RenderImage> screen;

// The scene in the shade of something that covers it, as it was when it was last drawn, and when that was.
constexpr double SECONDS_IN_SHADE = .1;
bool isInShade = false;
std::unique_ptr<RenderImage> shade;
double shadeTime = 0.;

// The context that is made without a window.
EGLDisplay display = EGL_NO_DISPLAY;
// Stays EGL_NO_CONTEXT while drawing to a window, whose context is not ours to destroy.
EGLContext context = EGL_NO_CONTEXT;

// A renderer in view of a camera.
struct Seen {
	const Renderer *renderer;
	ScreenArea area, clip;
	int layer, order;
	float distance;
	int64_t serial;

	// The sorting key: layer, then order, then the greater distance first, so that near things are
	// drawn over far ones. The serial number decides between equals, which keeps their order
	// steady from frame to frame.
	auto Place() const { return std::tuple(layer, order, -distance, serial); }
};

ScreenArea Intersect(const ScreenArea &a, const ScreenArea &b)
{
	// Where the areas do not meet, min ends up above max on some axis; FindSeen drops such
	// results.
	return {glm::max(a.min, b.min), glm::min(a.max, b.max)};
}

// What the clip boxes above an object leave of the screen.
ScreenArea ClipOf(const Object &object, const Viewpoint &view)
{
	ScreenArea clip;
	if(ClipBox::All().empty())
		return clip;
	// The walk begins at the object itself, so a box on it clips it too. Several boxes narrow the
	// area one after the other.
	for(const Object *above = &object; above; above = above->Parent())
		for(const ClipBox *box : ClipBox::All())
			if(&box->Owner() == above)
				clip = Intersect(clip, view.AreaOf(box->WorldBounds()));
	return clip;
}

// In no order yet. Without drawing, only those count whose objects have other components, which may want to know.
std::vector<Seen> FindSeen(const Viewpoint &view, uint32_t layers, bool forDrawing = true)
{
	std::vector<Seen> all;
	for(const Renderer *renderer : Renderer::All()) {
		const Object &object = renderer->Owner();
		// The layers are a bit mask: an object on layer 5 counts if bit 5 is set.
		if(!(layers >> object.Layer() & 1) || !(forDrawing || object.HasManyComponents()))
			continue;
		const Bounds bounds = renderer->WorldBounds();
		const ScreenArea area = view.AreaOf(bounds);
		if(area.IsEmpty())
			continue;
		const ScreenArea clip = ClipOf(object, view);
		if(Intersect(area, clip).IsEmpty())
			continue;
		// The depth of the centre after the perspective division serves as the distance for
		// sorting.
		const vec4 center = view.viewProjection * vec4(bounds.Center(), 1.f);
		all.push_back(
			{renderer, area, clip, renderer->SortingPlace(), renderer->order, center.z / center.w, renderer->Serial()});
	}
	return all;
}

// Tell the renderers whether a camera saw them. Their objects may do anything then, so this works on references.
void Notify(const std::vector<const Renderer *> &seen)
{
	std::vector<std::pair<Ref<Renderer>, bool>> changes;
	for(Renderer *renderer : Renderer::All()) {
		// The binary search needs the list sorted by address, which the callers do before.
		// Duplicates from several cameras do no harm.
		const bool visible = std::ranges::binary_search(seen, renderer);
		if(visible != renderer->IsVisible())
			changes.emplace_back(renderer, visible);
	}
	// Told only after the walk over all renderers, since SetVisible may add or remove some. For
	// the same reason each is checked again right before its turn.
	for(const auto &[renderer, visible] : changes)
		if(renderer && renderer->IsLive())
			renderer->SetVisible(visible);
}

DrawList MakeList(const Viewpoint &view, std::vector<Seen> &seen)
{
	// Sorts the caller's list in place.
	std::ranges::sort(seen, {}, &Seen::Place);
	DrawList list(view);
	for(size_t i = 0; i < seen.size(); ++i) {
		// Places with layer and order (0, 1), (0, 1), (0, 2) begin a new order once, before the
		// third.
		if(i && (seen[i].layer != seen[i - 1].layer || seen[i].order != seen[i - 1].order))
			list.BeginOrder();
		list.Begin(seen[i].area, seen[i].clip);
		seen[i].renderer->Draw(list);
	}
	list.Finish();
	return list;
}

// Light the next pictures. Only what lies on these layers casts shadows.
void SetLight(uint32_t layers)
{
	const LightValues light = Light::KeyValues();
	std::vector<const Renderer *> casters;
	if(shadows)
		std::ranges::copy_if(Renderer::All(), std::back_inserter(casters), [layers](const Renderer *renderer) {
			return layers >> renderer->Owner().Layer() & 1 && renderer->CastsShadow();
		});
	// Without casters the painter gets the light alone, and no shadows are drawn.
	if(casters.empty())
		return painter->SetLight(light, nullptr);
	constexpr float REACH = LightValues::SHADOW_REACH;
	// The light's view is a box about its target: one reach to each side and two in depth before
	// and behind. With a reach of 10 and a light 50 away, it covers depths from 30 to 70.
	const float distance = glm::length(light.place - light.target);
	const mat4 toLight = glm::orthoLH_NO(-REACH, REACH, -REACH, REACH, distance - 2 * REACH, distance + 2 * REACH) *
						 glm::lookAtLH(light.place, light.target, vec3(0.f, 1.f, 0.f));
	// The common space starts from the first caster's bounds, so that it grows only around real
	// casters and not around a default box.
	Painter::Casters all{DrawList({.viewProjection = toLight}), casters.front()->WorldBounds()};
	for(const Renderer *caster : casters) {
		const Bounds space = caster->WorldBounds();
		all.space = {glm::min(all.space.min, space.min), glm::max(all.space.max, space.max)};
		all.list.Begin(all.list.View().AreaOf(space), {});
		caster->Draw(all.list);
	}
	all.list.Finish();
	painter->SetLight(light, &all);
}

// Without an image, the window.
void BindScreen(const RenderImage *image)
{
	if(image)
		image->Bind();
	else
		glBindFramebuffer(GL_FRAMEBUFFER, 0);
}

void Draw(const Camera &camera, const RenderImage *image, std::vector<const Renderer *> &allSeen)
{
	const Viewpoint view = camera.GetViewpoint();
	std::vector<Seen> seen = FindSeen(view, camera.layers);
	for(const Seen &one : seen)
		allSeen.push_back(one.renderer);
	const DrawList list = MakeList(view, seen);
	const RenderImage *target = camera.target ? camera.target.get() : image;
	const Color &back = camera.background;
	Painter::Present present;
	// A camera with a target of its own leaves the screen alone, so what is known of the screen's
	// colour stays true.
	if(!camera.target) {
		if(camera.clears)
			emptyScreen = back;
		// A camera with nothing to draw does not use up the empty screen; the next one can still
		// have its still layers drawn.
		if(emptyScreen && !list.Batches().empty()) {
			present = stillLayers->Draw(list, *emptyScreen, image);
			emptyScreen.reset();
		}
	}
	BindScreen(target);
	// The colour is multiplied by its alpha: white at half alpha clears to .5 in all four
	// channels.
	glClearColor(back.r * back.a, back.g * back.a, back.b * back.a, back.a);
	// Depth is cleared for each camera, so that nothing drawn by an earlier one hides what comes
	// later. Colour stays if the camera does not clear, or if there is something to present.
	glClear(GL_DEPTH_BUFFER_BIT | (camera.clears && !present.count ? GL_COLOR_BUFFER_BIT : 0));
	painter->Draw(list, view.pixels, present);
	if(camera.colorRamp && camera.rampAmount > 0.f)
		painter->ApplyRamp(*camera.colorRamp, camera.rampAmount, view.pixels);
}

// The overlay, and what has a camera above it.
bool IsOverlay(const Camera &camera)
{
	return camera.depth >= Camera::OVERLAY_DEPTH;
}

constexpr uint32_t ALL_LAYERS = ~0u;

// Draw what lies below the overlay.
void DrawScene(const RenderImage *image, std::vector<const Renderer *> &seen)
{
	SetLight(ALL_LAYERS);
	BindScreen(image);
	glClearColor(0.f, 0.f, 0.f, 1.f);
	glClear(GL_COLOR_BUFFER_BIT);
	// Has to be the colour that was just cleared, as the still layers are drawn on the assumption
	// that it fills the screen.
	emptyScreen = Color(0.f, 0.f, 0.f, 1.f);
	for(const Camera *camera : Camera::All())
		if(!IsOverlay(*camera))
			Draw(*camera, image, seen);
}

// The same from the picture of a moment ago, as long as that is good enough.
void DrawShadedScene(const RenderImage *image, std::vector<const Renderer *> &seen)
{
	const double age = Clock::RealTime() - shadeTime;
	// A negative age means that the clock went back; then the old picture is replaced too. Drawn
	// at 5.00 seconds, it still serves at 5.05 and is drawn anew at 5.12.
	if(!shade || age < 0. || age >= SECONDS_IN_SHADE) {
		if(!shade)
			shade = std::make_unique<RenderImage>(screenSize);
		shadeTime = Clock::RealTime();
		DrawScene(shade.get(), seen);
	} else {
		// Cameras with a target are still drawn each frame. For the others the renderers in view
		// are only looked up, so that these do not count as unseen while the old picture is shown.
		for(const Camera *camera : Camera::All())
			if(camera->target) {
				SetLight(camera->layers);
				Draw(*camera, image, seen);
			} else if(!IsOverlay(*camera))
				for(const Seen &one : FindSeen(camera->GetViewpoint(), camera->layers))
					seen.push_back(one.renderer);
	}
	shade->CopyTo(image);
	// The scene is mostly not drawn, so the shadows that it casts aren't either.
	SetLight(1u << Camera::OVERLAY_LAYER);
}

// Draw everything into the image, or without one into the window.
void Draw(const RenderImage *image, std::vector<const Renderer *> &seen)
{
	(isInShade ? DrawShadedScene : DrawScene)(image, seen);
	// The overlay comes last, so it lies on top and is never taken into the shaded picture.
	for(const Camera *camera : Camera::All())
		if(IsOverlay(*camera))
			Draw(*camera, image, seen);
}

// The screen as it is in the middle of the window.
void CopyToWindow()
{
	// A picture of 750x1000 in a window of 1000x1000 goes from (125, 0) to (875, 1000).
	const ivec2 from = (windowSize - screenSize) / 2, to = from + screenSize;
	// The whole window is cleared first, which makes the bars beside the picture black.
	glBindFramebuffer(GL_FRAMEBUFFER, 0);
	glClearColor(0.f, 0.f, 0.f, 1.f);
	glClear(GL_COLOR_BUFFER_BIT);
	screen->Bind();
	// Only the drawing side goes back to the window; the image stays bound as the source of the
	// copy.
	glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
	glBlitFramebuffer(0, 0, screenSize.x, screenSize.y, from.x, from.y, to.x, to.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void MakeScreen()
{
	// Without a window its size is (0, 0), which no picture has, so there is an image then.
	screen = windowSize == screenSize ? nullptr : std::make_unique<RenderImage>(screenSize);
	// The shaded picture may still have the old size.
	shade.reset();
}

bool Started()
{
	// Comes first, so that the objects made by the painter and the still layers belong to the new
	// context.
	GpuObject::ContextStarted();
	painter = std::make_unique<Painter>();
	stillLayers = std::make_unique<StillLayers>();
	MakeScreen();
	return true;
}

bool Fail(const std::string &reason)
{
	Log::Error("Cannot draw: " + reason);
	return false;
}

}

bool Graphics::StartInWindow()
{
	Stop();
	// The version is ten times the major number plus the minor: 30 is 3.0.
	if(epoxy_gl_version() < 30)
		return Fail("the window has no OpenGL ES 3");
	return Started();
}

bool Graphics::StartWithoutWindow()
{
	Stop();
	// Mesa's surfaceless platform needs no display server; elsewhere the default display has to
	// do.
	if(epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless"))
		display = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
	else
		display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
	if(!eglInitialize(display, nullptr, nullptr))
		return Fail("there is no EGL display");
	eglBindAPI(EGL_OPENGL_ES_API);
	// EGL looks for configurations with window surfaces unless told otherwise, and those may be
	// lacking here.
	const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
	const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
	EGLConfig config;
	EGLint count = 0;
	if(!eglChooseConfig(display, wanted, &config, 1, &count) || !count)
		return Fail("EGL has no OpenGL ES 3");
	context = eglCreateContext(display, config, EGL_NO_CONTEXT, version);
	// No surface is bound at all, so everything is drawn into images.
	if(!eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context))
		return Fail("there is no OpenGL ES 3 context to be had");
	return Started();
}

bool Graphics::IsRunning()
{
	return bool(painter);
}

void Graphics::Stop()
{
	// These go while the context can still be current, so that their objects are deleted in it.
	// After ContextEnds, GpuObject makes no more OpenGL calls for deleting.
	painter.reset();
	stillLayers.reset();
	screen.reset();
	shade.reset();
	GpuObject::ContextEnds();
	if(context == EGL_NO_CONTEXT)
		return;
	eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
	eglDestroyContext(display, context);
	context = EGL_NO_CONTEXT;
}

bool Graphics::IsWatched()
{
	return isWatched;
}

void Graphics::SetWatched(bool watched)
{
	isWatched = watched;
	// Also starts the clock that HasTime reads, so it is to be called when a frame begins.
	frameStart = SteadyClock::now();
}

bool Graphics::HasTime()
{
	return !isWatched || SteadyClock::now() - frameStart < TIME_BEFORE_DRAWING;
}

void Graphics::TryOut(const Material &material, int step, const Texture *picture)
{
	if(!painter)
		return;
	// It lies beyond the picture's edge.
	static const Mesh speck({.positions = {{2.f, 2.f, 0.f}, {2.f, 3.f, 0.f}, {3.f, 2.f, 0.f}},
		.normals = std::vector<vec3>(3, vec3(0.f, 0.f, -1.f)),
		.uvs = std::vector<vec2>(3),
		.colors = {},
		.parts = {{{0, 1, 2}, {}, {}}}});
	// The default view leaves positions as they are, and the picture ends at 1, so the speck at 2
	// to 3 goes through the shaders without touching a pixel.
	Painter::Casters casters{DrawList({.pixels = screenSize}), {}};
	DrawList &list = casters.list;
	list.Begin({vec2(0.f), vec2(0.f)}, {});
	list.AddMesh(speck, 0, mat4(1.f), material, Color(1.f));
	// A material without a texture borrows the given picture.
	const DrawList::Fill flat{material.texture ? material.texture.get() : picture, &material};
	if(step == 2) {
		list.AddQuads(IsLit(material.shading) ? DrawList::Fill{picture} : flat, 1);
		list.AddQuads({.isText = true}, 1);
	}
	list.Finish();
	const bool isShaded = IsLit(material.shading) || material.shading == Shading::Shadowed;
	// Step 0 ends after this: with shadows on, a material that is lit or shadowed has then been
	// drawn as a caster.
	painter->SetLight(Light::KeyValues(), shadows && isShaded ? &casters : nullptr);
	if(step == 0)
		return;
	BindScreen(screen.get());
	painter->Draw(list, screenSize, {});
	if(step == 2 && material.shading == Shading::Shadowed && flat.texture) {
		// Mostly, only its shadows are drawn.
		DrawList still({.pixels = screenSize});
		still.AddQuads(flat, 1);
		still.Finish();
		painter->Draw(still, screenSize, {1, flat.texture});
	}
}

ivec2 Graphics::ScreenSize()
{
	return screenSize;
}

void Graphics::SetScreenSize(ivec2 size)
{
	screenSize = glm::max(size, ivec2(1));
	if(painter)
		MakeScreen();
}

void Graphics::SetWindowSize(ivec2 size)
{
	windowSize = glm::max(size, ivec2(1));
	// A window of 1920x1080 gives 1080 * 3 / 4 = 810, so 810x1080; one of 1000x3000 gives
	// 1000x2222. For a height of 1 the width comes out as 0, which SetScreenSize raises to 1.
	const int width = std::min(windowSize.x, windowSize.y * 3 / 4);
	SetScreenSize({width, std::min(windowSize.y, width * 20 / 9)});
}

void Graphics::SetShadows(bool on)
{
	shadows = on;
}

void Graphics::SetInShade(bool value)
{
	isInShade = value;
	// Next time the shade begins with a fresh scene instead of one from long ago.
	if(!value)
		shade.reset();
}

void Graphics::DrawFrame()
{
	if(!painter)
		return UpdateVisibility();
	// The painter counts on from frame to frame, so the difference is this frame's share.
	const int callsBefore = painter->Calls();
	std::vector<const Renderer *> seen;
	Draw(screen.get(), seen);
	if(screen && windowSize != ivec2(0))
		CopyToWindow();
	drawCalls = painter->Calls() - callsBefore;
	std::ranges::sort(seen);
	// Comes after all drawing, because the objects told may change the world.
	Notify(seen);
}

void Graphics::UpdateVisibility()
{
	std::vector<const Renderer *> seen;
	// Renderers that are alone on their objects are left out here and so count as unseen until a
	// frame is drawn again.
	for(const Camera *camera : Camera::All())
		for(const Seen &one : FindSeen(camera->GetViewpoint(), camera->layers, false))
			seen.push_back(one.renderer);
	std::ranges::sort(seen);
	Notify(seen);
}

bool Graphics::SavePicture(const std::string &file)
{
	if(!painter)
		return Fail("there is no context for a picture");
	ImageFile::Image image{screenSize, {}};
	if(screen) {
		image.pixels = screen->Read();
	} else {
		// What the window showed is gone; draw it once more.
		const RenderImage again(screenSize);
		// This list is thrown away: saving a picture tells no renderer anything.
		std::vector<const Renderer *> seen;
		Draw(&again, seen);
		image.pixels = again.Read();
	}
	// Every fourth byte is alpha. Set to full, it makes the file opaque whatever blending left
	// there.
	for(size_t i = 3; i < image.pixels.size(); i += 4)
		image.pixels[i] = 255;
	return AtomicFile::Replace(file, ImageFile::EncodePng(image));
}

int Graphics::DrawCalls()
{
	return drawCalls;
}
