/*
 * Uploads vertices and the joined index lists, and draws ranges of them. The vertex array
 * remembers the inputs and the index buffer, so Draw has nothing else to bind.
 */
#include "engine/render/GpuMesh.h"

void GpuMesh::Set(const void *data, size_t bytes, size_t step, std::span<const Input> inputs,
	const std::vector<std::span<const uint32_t>> &indexes)
{
	// Asked before Number makes the layout. The inputs are set only then, so later calls must
	// bring the same ones.
	const bool isNew = !layout.Exists();
	glBindVertexArray(layout.Number());
	glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer.Number());
	glBufferData(GL_ARRAY_BUFFER, bytes, data, GL_STREAM_DRAW);
	glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer.Number());
	if(isNew)
		for(const Input &input : inputs) {
			glEnableVertexAttribArray(input.place);
			glVertexAttribPointer(input.place, input.numbers, input.isColor ? GL_UNSIGNED_BYTE : GL_FLOAT,
				input.isColor, GLsizei(step), reinterpret_cast<void *>(input.offset));
		}

	size_t size = 0;
	for(const std::span<const uint32_t> &list : indexes)
		size += list.size_bytes();
	// This only reserves the room; the lists are filled in below.
	glBufferData(GL_ELEMENT_ARRAY_BUFFER, size, nullptr, GL_STREAM_DRAW);
	size_t start = 0;
	for(const std::span<const uint32_t> &list : indexes) {
		glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, start, list.size_bytes(), list.data());
		start += list.size_bytes();
	}
}

void GpuMesh::Draw(size_t firstIndex, size_t count)
{
	glBindVertexArray(layout.Number());
	// The offset is in bytes: index 6 begins at byte 24.
	glDrawElements(
		GL_TRIANGLES, GLsizei(count), GL_UNSIGNED_INT, reinterpret_cast<void *>(firstIndex * sizeof(uint32_t)));
}
