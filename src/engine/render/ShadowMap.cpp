/*
 * Holds three pictures of distances and softens one into the next. Begin() makes them on its first
 * call, empties them and leaves the sharp one, the only one with a depth buffer, as the target.
 * Once the casters are drawn, Soften() goes from sharp to soft and from soft to distant.
 */
#include "engine/render/ShadowMap.h"

#include <epoxy/gl.h>

bool ShadowMap::IsPossible()
{
	// The first lets RG32F be drawn into, the second lets it be read with linear filtering.
	return epoxy_has_gl_extension("GL_EXT_color_buffer_float") && epoxy_has_gl_extension("GL_OES_texture_float_linear");
}

void ShadowMap::Picture::Make()
{
	glBindTexture(GL_TEXTURE_2D, map.Number());
	glTexStorage2D(GL_TEXTURE_2D, 1, GL_RG32F, side, side);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
	glBindFramebuffer(GL_FRAMEBUFFER, frame.Number());
	glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, map.Number(), 0);
}

void ShadowMap::Picture::Clear()
{
	glBindFramebuffer(GL_FRAMEBUFFER, frame.Number());
	// The mean and the mean square of an empty place: 1.5 and 2.25.
	glClearColor(FARTHEST, FARTHEST * FARTHEST, 0.f, 1.f);
	glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void ShadowMap::Begin()
{
	if(!sharp.map.Exists()) {
		// The sharp one comes last here and below, so that its frame is still bound when the depth
		// buffer is attached and when drawing begins.
		for(Picture *picture : {&distant, &soft, &sharp})
			picture->Make();
		glBindRenderbuffer(GL_RENDERBUFFER, depth.Number());
		glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, SIDE, SIDE);
		glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth.Number());
	}
	for(Picture *picture : {&distant, &soft, &sharp})
		picture->Clear();
	glViewport(0, 0, SIDE, SIDE);
}

void ShadowMap::Soften(const ScreenArea &area)
{
	Soften(sharp, soft, area);
	Soften(soft, distant, area);
}

void ShadowMap::Soften(Picture &from, Picture &to, const ScreenArea &area)
{
	constexpr int MARGIN = 4;
	// The rim stays empty: what lies beyond the map takes its light from there.
	const ivec2 start = glm::max(ivec2((area.min + 1.f) * (to.side * .5f)) - MARGIN, ivec2(1));
	// The area runs from -1 to 1: with a side of 128, -.5 to .5 becomes 32 to 96, and the margin
	// makes it 28 to 100.
	const ivec2 end = glm::min(ivec2((area.max + 1.f) * (to.side * .5f)) + MARGIN, ivec2(to.side - 1));
	// An area beyond the map would give a negative size, which glScissor rejects.
	const ivec2 size = glm::max(end - start, ivec2(0));
	glBindFramebuffer(GL_FRAMEBUFFER, to.frame.Number());
	glBindTexture(GL_TEXTURE_2D, from.map.Number());
	glViewport(0, 0, to.side, to.side);
	glEnable(GL_SCISSOR_TEST);
	glScissor(start.x, start.y, size.x, size.y);
	glBindVertexArray(0);
	// No vertex array is bound, so the shader has to make its triangle from the vertex numbers
	// alone.
	glDrawArrays(GL_TRIANGLES, 0, 3);
	glDisable(GL_SCISSOR_TEST);
}
