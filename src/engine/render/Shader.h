#pragma once

#include <epoxy/gl.h>
#include <string>
#include <vector>

#include "engine/base/Vectors.h"

// A compiled pair of shaders from resources/shaders. It lives as long as its context.
class Shader {
public:
	// Where each vertex value comes in, in all shaders.
	enum Input { Position, Paint, TexturePlace, Edge, Normal, OtherEnd, OwnFacing, OppositeFacing, Side };

	// The abilities are defined as macros while it is compiled.
	Shader(
		const std::string &vertexFile, const std::string &fragmentFile, const std::vector<std::string> &abilities = {});

	void Use() const { glUseProgram(program); }
	// Set a value; shaders that have no such value ignore it.
	void Set(const char *name, int value) const { glUniform1i(Find(name), value); }
	void Set(const char *name, float value) const { glUniform1f(Find(name), value); }
	void Set(const char *name, vec2 value) const { glUniform2fv(Find(name), 1, &value.x); }
	void Set(const char *name, vec3 value) const { glUniform3fv(Find(name), 1, &value.x); }
	void Set(const char *name, vec4 value) const { glUniform4fv(Find(name), 1, &value.x); }
	void Set(const char *name, const mat4 &value) const { glUniformMatrix4fv(Find(name), 1, GL_FALSE, &value[0].x); }

private:
	GLint Find(const char *name) const;
	GLuint program = 0;
	mutable std::vector<std::pair<const char *, GLint>> places;
};
