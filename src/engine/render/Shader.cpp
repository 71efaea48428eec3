/*
 * Builds a program from two shader files and looks up its uniforms by name. Both files get the
 * same head, with the version, the precisions and one macro for each ability. Failures to read or
 * compile go to the log. Set() acts on the program in use, so Use() has to come before it.
 */
#include "engine/render/Shader.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"

namespace {

GLuint Compile(GLenum kind, const std::string &file, const std::string &head)
{
	const ReadResult source = Files::Read(Files::ResourceFolder() / "shaders" / file);
	if(!source)
		Log::Error("Cannot read the shader " + file);
	// The head goes in front as a text of its own, since #version must come before the rest of the
	// source.
	const char *texts[] = {head.c_str(), source.content.c_str()};
	const GLuint shader = glCreateShader(kind);
	glShaderSource(shader, 2, texts, nullptr);
	glCompileShader(shader);
	GLint works = 0;
	glGetShaderiv(shader, GL_COMPILE_STATUS, &works);
	if(!works) {
		char reason[1000] = "";
		glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
		Log::Error("Shader " + file + ": " + reason);
	}
	return shader;
}

}

Shader::Shader(
	const std::string &vertexFile, const std::string &fragmentFile, const std::vector<std::string> &abilities)
	: program(glCreateProgram())
{
	std::string head = "#version 300 es\nprecision highp float;\nprecision highp sampler2D;\n";
	for(const std::string &ability : abilities)
		head += "#define " + ability + "\n";
	// Messages of the compiler then count lines from the start of the file, not of the head.
	head += "#line 1\n";
	for(const GLuint shader :
		{Compile(GL_VERTEX_SHADER, vertexFile, head), Compile(GL_FRAGMENT_SHADER, fragmentFile, head)}) {
		glAttachShader(program, shader);
		// This only marks the shader: it lives on while it is attached to the program.
		glDeleteShader(shader);
	}
	// These places take effect at linking, so they are set before it. A name that the shaders lack
	// does no harm.
	glBindAttribLocation(program, Position, "position");
	glBindAttribLocation(program, Paint, "color");
	glBindAttribLocation(program, TexturePlace, "uv");
	glBindAttribLocation(program, Edge, "edge");
	glBindAttribLocation(program, Normal, "normal");
	glBindAttribLocation(program, OtherEnd, "otherEnd");
	glBindAttribLocation(program, OwnFacing, "ownFacing");
	glBindAttribLocation(program, OppositeFacing, "oppositeFacing");
	glBindAttribLocation(program, Side, "side");
	glLinkProgram(program);
}

GLint Shader::Find(const char *name) const
{
	// Names are literals: the same address is the same name, and a second address for it does no harm.
	for(const auto &[known, place] : places)
		if(known == name)
			return place;
	// An unknown name gives -1, which is kept too; OpenGL ignores values set there.
	places.emplace_back(name, glGetUniformLocation(program, name));
	return places.back().second;
}
