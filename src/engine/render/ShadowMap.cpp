#include "engine/render/ShadowMap.h"

#include <epoxy/gl.h>

namespace {

void MakeMap(GpuObject &map, GpuObject &frame)
{
	glBindTexture(GL_TEXTURE_2D, map.Number());
	glTexStorage2D(GL_TEXTURE_2D, 1, GL_RG32F, ShadowMap::Side, ShadowMap::Side);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
	glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
	glBindFramebuffer(GL_FRAMEBUFFER, frame.Number());
	glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, map.Number(), 0);
}

}

void ShadowMap::Begin()
{
	if(!sharp.Exists()) {
		MakeMap(soft, softFrame);
		MakeMap(sharp, sharpFrame);
		glBindRenderbuffer(GL_RENDERBUFFER, depth.Number());
		glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, Side, Side);
		glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth.Number());
	}
	glClearColor(Far, Far * Far, 0.f, 1.f);
	glBindFramebuffer(GL_FRAMEBUFFER, softFrame.Number());
	glClear(GL_COLOR_BUFFER_BIT);
	glBindFramebuffer(GL_FRAMEBUFFER, sharpFrame.Number());
	glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
	glViewport(0, 0, Side, Side);
}

void ShadowMap::Soften(const ScreenArea &area)
{
	constexpr int margin = 4;
	// The rim stays empty: what lies beyond the map takes its light from there.
	const ivec2 from = glm::max(ivec2((area.min + 1.f) * (Side * .5f)) - margin, ivec2(1));
	const ivec2 to = glm::min(ivec2((area.max + 1.f) * (Side * .5f)) + margin, ivec2(Side - 1));
	const ivec2 size = glm::max(to - from, ivec2(0));
	glBindFramebuffer(GL_FRAMEBUFFER, softFrame.Number());
	glBindTexture(GL_TEXTURE_2D, sharp.Number());
	glEnable(GL_SCISSOR_TEST);
	glScissor(from.x, from.y, size.x, size.y);
	glBindVertexArray(0);
	glDrawArrays(GL_TRIANGLES, 0, 3);
	glDisable(GL_SCISSOR_TEST);
}
