#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <span>

// The block cipher of the game's files: Rijndael with blocks and keys of 32 bytes. (AES is the same cipher with blocks
// of 16, and cannot read these files.)
class Rijndael256 {
public:
	static constexpr size_t BLOCK = 32;
	using Key = std::span<const uint8_t, BLOCK>;

	explicit Rijndael256(Key key);

	// Encipher whole blocks in place, each mixed with the one before it (CBC) and the first with the start block.
	void Encrypt(std::span<uint8_t> blocks, Key start) const;
	void Decrypt(std::span<uint8_t> blocks, Key start) const;

private:
	static constexpr int COLUMNS = 8;
	static constexpr int ROUNDS = 14;
	using State = std::array<uint32_t, COLUMNS>;

	std::array<State, ROUNDS + 1> forwards;
	std::array<State, ROUNDS + 1> backwards;
};
