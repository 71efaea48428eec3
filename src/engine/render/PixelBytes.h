#pragma once

#include <cstdint>
#include <memory>
#include <vector>

// Memory as the system hands it out: whoever fills it need not wait until it is cleared.
template<class T>
struct UnclearedMemory : std::allocator<T> {
	template<class Element>
	void construct(Element *place)
	{
		::new (static_cast<void *>(place)) Element;
	}
};

// Colours of a picture. New ones are anything until they are set, unless they are made with a value.
using PixelBytes = std::vector<uint8_t, UnclearedMemory<uint8_t>>;
