#include "engine/render/Mesh.h"

#include "engine/render/DrawList.h"
#include "engine/render/Shader.h"

void Mesh::Set(MeshData value)
{
	data = std::move(value);
	changed = true;
	bounds = {};
	if(data.positions.empty())
		return;
	bounds = {data.positions[0], data.positions[0]};
	for(const vec3 &position : data.positions)
		bounds = {glm::min(bounds.min, position), glm::max(bounds.max, position)};
}

void Mesh::Upload() const
{
	changed = false;
	glBindVertexArray(layout.Number());
	const size_t count = data.positions.size();
	std::vector<uint32_t> colors;
	for(const Color &color : data.colors)
		colors.push_back(DrawList::Pack(color));

	struct Input {
		Shader::Input place;
		int values;
		GLenum type;
		size_t bytes; // a vertex
		const void *from;
		size_t given;
	};
	const Input inputs[] = {
		{Shader::Position, 3, GL_FLOAT, sizeof(vec3), data.positions.data(), count},
		{Shader::Normal, 3, GL_FLOAT, sizeof(vec3), data.normals.data(), data.normals.size()},
		{Shader::TexturePlace, 2, GL_FLOAT, sizeof(vec2), data.uvs.data(), data.uvs.size()},
		{Shader::Paint, 4, GL_UNSIGNED_BYTE, sizeof(uint32_t), colors.data(), colors.size()},
	};
	size_t size = 0;
	for(const Input &input : inputs)
		size += input.given == count ? count * input.bytes : 0;
	glBindBuffer(GL_ARRAY_BUFFER, vertices.Number());
	glBufferData(GL_ARRAY_BUFFER, size, nullptr, GL_DYNAMIC_DRAW);
	size_t start = 0;
	for(const Input &input : inputs) {
		if(input.given != count) {
			glDisableVertexAttribArray(input.place);
			continue;
		}
		glBufferSubData(GL_ARRAY_BUFFER, start, count * input.bytes, input.from);
		glEnableVertexAttribArray(input.place);
		glVertexAttribPointer(
			input.place, input.values, input.type, input.type != GL_FLOAT, 0, reinterpret_cast<void *>(start));
		start += count * input.bytes;
	}

	std::vector<uint32_t> all;
	for(const std::vector<uint32_t> &part : data.parts)
		all.insert(all.end(), part.begin(), part.end());
	glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexes.Number());
	glBufferData(GL_ELEMENT_ARRAY_BUFFER, all.size() * sizeof(uint32_t), all.data(), GL_DYNAMIC_DRAW);
}

void Mesh::Draw(size_t part) const
{
	if(changed || !layout.Exists())
		Upload();
	else
		glBindVertexArray(layout.Number());
	size_t start = 0;
	for(size_t i = 0; i < part; ++i)
		start += data.parts[i].size() * sizeof(uint32_t);
	glDrawElements(GL_TRIANGLES, data.parts[part].size(), GL_UNSIGNED_INT, reinterpret_cast<void *>(start));
}
