/*
 * Ties each object's number to the context in which it was made. An object exists only while its
 * own context is the running one; otherwise Number makes it anew.
 */
#include "engine/render/GpuObject.h"

#include <epoxy/gl.h>

namespace {

int running = 0; // the number of the running context; 0 for none
int started = 0;

}

GpuObject::~GpuObject()
{
	// In a newer context the same number may belong to something else, so that of a lost object is
	// not deleted.
	if(Exists())
		Delete();
}

void GpuObject::Delete() const
{
	switch(kind) {
	case Kind::Texture:
		return glDeleteTextures(1, &number);
	case Kind::Buffer:
		return glDeleteBuffers(1, &number);
	case Kind::VertexArray:
		return glDeleteVertexArrays(1, &number);
	case Kind::FrameBuffer:
		return glDeleteFramebuffers(1, &number);
	case Kind::RenderBuffer:
		return glDeleteRenderbuffers(1, &number);
	}
}

bool GpuObject::Exists() const
{
	return running && context == running;
}

unsigned GpuObject::Number()
{
	if(Exists())
		return number;
	context = running;
	switch(kind) {
	case Kind::Texture:
		glGenTextures(1, &number);
		break;
	case Kind::Buffer:
		glGenBuffers(1, &number);
		break;
	case Kind::VertexArray:
		glGenVertexArrays(1, &number);
		break;
	case Kind::FrameBuffer:
		glGenFramebuffers(1, &number);
		break;
	case Kind::RenderBuffer:
		glGenRenderbuffers(1, &number);
		break;
	}
	return number;
}

void GpuObject::ContextStarted()
{
	// Counts on even after a context has ended, so an object of context 1 never passes for one of
	// context 2.
	running = ++started;
}

void GpuObject::ContextEnds()
{
	running = 0;
}

bool GpuObject::HasContext()
{
	return running;
}
