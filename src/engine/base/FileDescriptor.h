#pragma once

#include <unistd.h>
#include <utility>

// An open file of the system, closed at the end of its scope.
class FileDescriptor {
public:
	explicit FileDescriptor(int number = -1) : number(number) {}
	FileDescriptor(FileDescriptor &&other) noexcept : number(std::exchange(other.number, -1)) {}
	FileDescriptor &operator=(FileDescriptor &&other) noexcept
	{
		std::swap(number, other.number);
		return *this;
	}
	~FileDescriptor() { Close(); }

	explicit operator bool() const { return number >= 0; }
	operator int() const = delete;
	int Number() const { return number; }

	// False when the system reports a late error, such as a full disk.
	bool Close() { return number < 0 || close(std::exchange(number, -1)) == 0; }

private:
	int number;
};
