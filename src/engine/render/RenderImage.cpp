/*
 * Pairs a texture with a frame buffer and a depth buffer, so that it can be drawn into, read back
 * and copied. Bind() is the way in for the other methods: its first call sets up the buffers and
 * attaches the texture, later ones only select the frame. Clear() and Draw() do nothing without a
 * context, while Bind() and CopyTo() expect one.
 */
#include "engine/render/RenderImage.h"

#include <epoxy/gl.h>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Painter.h"

RenderImage::RenderImage(ivec2 size) : picture(std::make_shared<Texture>(size, PixelBytes()))
{
}

void RenderImage::Bind() const
{
	picture->ChangeLook();
	// Asked before Number() is called below, so that the setup that follows runs only once.
	const bool isNew = !frame.Exists();
	glBindFramebuffer(GL_FRAMEBUFFER, frame.Number());
	if(!isNew)
		return;
	const ivec2 size = picture->Size();
	glBindRenderbuffer(GL_RENDERBUFFER, depth.Number());
	glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, size.x, size.y);
	glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth.Number());
	glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture->Number(), 0);
	// The first binding starts the picture off as transparent black; later ones keep what was
	// drawn.
	glClearColor(0.f, 0.f, 0.f, 0.f);
	glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void RenderImage::Clear(Color color)
{
	if(!GpuObject::HasContext())
		return;
	Bind();
	// The picture holds premultiplied colours: white at opacity .5 is cleared to (.5, .5, .5, .5).
	glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
	glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void RenderImage::Draw(const MeshData &mesh, const Material &material, const mat4 &place, Color tint)
{
	if(!GpuObject::HasContext())
		return;
	// Everything lies on the picture, whatever its depth.
	const mat4 toScreen =
		glm::translate(mat4(1.f), vec3(-1.f, -1.f, 0.f)) * glm::scale(mat4(1.f), vec3(2.f, 2.f, 0.f)) * place;
	// toScreen doubles a place from 0 to 1 and moves it by -1, so that .75 becomes .5.
	const Mesh drawn(mesh);
	DrawList list({.viewProjection = toScreen, .pixels = picture->Size()});
	for(size_t part = 0; part < mesh.parts.size(); ++part)
		list.AddMesh(drawn, part, mat4(1.f), material, tint);
	list.Finish();
	Bind();
	Painter::Running()->Draw(list, picture->Size(), {});
}

PixelBytes RenderImage::Read() const
{
	const ivec2 size = picture->Size();
	const size_t count = size_t(size.x) * size.y * 4;
	if(!GpuObject::HasContext())
		return PixelBytes(count, 0);
	PixelBytes pixels(count);
	Bind();
	glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
	return pixels;
}

void RenderImage::CopyTo(const RenderImage *other) const
{
	// The other one is bound first, so that its frame is set up before it is copied into. Bind()
	// then selects this one for reading and drawing alike, and only drawing is turned to the
	// target afterwards.
	if(other)
		other->Bind();
	Bind();
	glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other ? other->frame.Number() : 0);
	const ivec2 size = picture->Size();
	// The scissor test would cut the copy too.
	glDisable(GL_SCISSOR_TEST);
	glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}
