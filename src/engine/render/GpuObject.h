#pragma once

// An object of the running OpenGL context: a texture, a buffer. It is made when it is first asked for, and ends with
// its owner or with the context, whichever is first; in a new context it is made again.
class GpuObject {
public:
	enum class Kind { Texture, Buffer, VertexArray, FrameBuffer, RenderBuffer };

	explicit GpuObject(Kind kind) : kind(kind) {}
	GpuObject(const GpuObject &) = delete;
	GpuObject &operator=(const GpuObject &) = delete;
	~GpuObject();

	// False when it was not made yet, or only in a context that is gone.
	bool Exists() const;
	// OpenGL's number for it.
	unsigned Number();

	// Called when a context has been made current, and before it goes.
	static void ContextStarted();
	static void ContextEnds();
	static bool HasContext();

private:
	void Delete() const;

	const Kind kind;
	unsigned number = 0;
	int context = 0;
};
