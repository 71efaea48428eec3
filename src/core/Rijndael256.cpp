#include "core/Rijndael256.h"

#include <bit>
#include <cstring>

static_assert(std::endian::native == std::endian::little);

namespace {

using Column = uint32_t; // four bytes, the top row in the lowest
using State = std::array<Column, 8>;

// How far each row moves to the left in a round. With blocks of 16 bytes it would be 0, 1, 2, 3.
constexpr int SHIFTS[4] = {0, 1, 3, 4};

// Multiplication in the field of 256 numbers on which the cipher rests.
constexpr uint8_t Multiply(uint8_t a, uint8_t b)
{
	uint8_t product = 0;
	for(; b; b >>= 1) {
		if(b & 1)
			product ^= a;
		a = uint8_t(a << 1) ^ (a & 0x80 ? 0x1B : 0);
	}
	return product;
}

constexpr Column Pack(uint8_t row0, uint8_t row1, uint8_t row2, uint8_t row3)
{
	return Column(row0) | Column(row1) << 8 | Column(row2) << 16 | Column(row3) << 24;
}

// One direction of the cipher: the substitution of a byte, alone and already mixed into the four rows of a column.
struct Tables {
	std::array<uint8_t, 256> substitute{};
	std::array<std::array<Column, 256>, 4> mixed{};

	constexpr void Mix(uint8_t f0, uint8_t f1, uint8_t f2, uint8_t f3)
	{
		for(int i = 0; i < 256; ++i) {
			const uint8_t s = substitute[i];
			const Column column = Pack(Multiply(s, f0), Multiply(s, f1), Multiply(s, f2), Multiply(s, f3));
			for(int row = 0; row < 4; ++row)
				mixed[row][i] = std::rotl(column, 8 * row);
		}
	}
};

constexpr Tables MakeForwards()
{
	Tables tables;
	// 3 generates all numbers but 0; 0xF6 is its inverse, so the two walk through all pairs of inverses.
	uint8_t number = 1;
	uint8_t inverse = 1;
	do {
		tables.substitute[number] = inverse ^ std::rotl(inverse, 1) ^ std::rotl(inverse, 2) ^ std::rotl(inverse, 3) ^
									std::rotl(inverse, 4) ^ 0x63;
		number = Multiply(number, 3);
		inverse = Multiply(inverse, 0xF6);
	} while(number != 1);
	tables.substitute[0] = 0x63;
	tables.Mix(2, 1, 1, 3);
	return tables;
}

constexpr Tables MakeBackwards(const Tables &forwards)
{
	Tables tables;
	for(int i = 0; i < 256; ++i)
		tables.substitute[forwards.substitute[i]] = uint8_t(i);
	tables.Mix(14, 9, 13, 11);
	return tables;
}

constexpr Tables FORWARDS = MakeForwards();
constexpr Tables BACKWARDS = MakeBackwards(FORWARDS);

constexpr uint8_t Row(Column column, int row)
{
	return uint8_t(column >> (8 * row));
}

constexpr Column SubstituteColumn(Column column)
{
	const auto &s = FORWARDS.substitute;
	return Pack(s[Row(column, 0)], s[Row(column, 1)], s[Row(column, 2)], s[Row(column, 3)]);
}

void AddKey(State &state, const State &key)
{
	for(int i = 0; i < 8; ++i)
		state[i] ^= key[i];
}

// Encipher or, with the other tables, keys and direction of the shifts, decipher one block.
template<int direction>
void Transform(State &state, const Tables &tables, std::span<const State> keys)
{
	const auto byteOf = [](const State &from, int column, int row) {
		return Row(from[(column + direction * SHIFTS[row]) & 7], row);
	};
	AddKey(state, keys.front());
	State before;
	for(const State &key : keys.subspan(1, keys.size() - 2)) {
		before = state;
#pragma GCC unroll 8
		for(int i = 0; i < 8; ++i)
			state[i] = tables.mixed[0][byteOf(before, i, 0)] ^ tables.mixed[1][byteOf(before, i, 1)] ^
					   tables.mixed[2][byteOf(before, i, 2)] ^ tables.mixed[3][byteOf(before, i, 3)] ^ key[i];
	}
	before = state;
	const auto &s = tables.substitute;
	for(int i = 0; i < 8; ++i)
		state[i] =
			Pack(s[byteOf(before, i, 0)], s[byteOf(before, i, 1)], s[byteOf(before, i, 2)], s[byteOf(before, i, 3)]);
	AddKey(state, keys.back());
}

State Load(const uint8_t *block)
{
	State state;
	std::memcpy(state.data(), block, sizeof state);
	return state;
}

}

Rijndael256::Rijndael256(Key key)
{
	forwards[0] = Load(key.data());
	uint8_t roundConstant = 1;
	for(int round = 1; round <= ROUNDS; ++round) {
		const State &before = forwards[round - 1];
		State &next = forwards[round];
		next[0] = before[0] ^ SubstituteColumn(std::rotr(before[7], 8)) ^ roundConstant;
		roundConstant = Multiply(roundConstant, 2);
		for(int i = 1; i < COLUMNS; ++i)
			next[i] = before[i] ^ (i == 4 ? SubstituteColumn(next[3]) : next[i - 1]);
	}
	// Deciphering mixes columns before it adds the key, so all keys but the outer two go in mixed as well.
	for(int round = 0; round <= ROUNDS; ++round) {
		backwards[round] = forwards[ROUNDS - round];
		if(round > 0 && round < ROUNDS)
			for(Column &column : backwards[round]) {
				const Column substituted = SubstituteColumn(column);
				column = 0;
				for(int row = 0; row < 4; ++row)
					column ^= BACKWARDS.mixed[row][Row(substituted, row)];
			}
	}
}

void Rijndael256::Encrypt(std::span<uint8_t> blocks, Key start) const
{
	State state = Load(start.data());
	for(size_t at = 0; at + BLOCK <= blocks.size(); at += BLOCK) {
		AddKey(state, Load(&blocks[at]));
		Transform<1>(state, FORWARDS, forwards);
		std::memcpy(&blocks[at], state.data(), BLOCK);
	}
}

void Rijndael256::Decrypt(std::span<uint8_t> blocks, Key start) const
{
	State before = Load(start.data());
	for(size_t at = 0; at + BLOCK <= blocks.size(); at += BLOCK) {
		const State enciphered = Load(&blocks[at]);
		State state = enciphered;
		Transform<-1>(state, BACKWARDS, backwards);
		AddKey(state, before);
		std::memcpy(&blocks[at], state.data(), BLOCK);
		before = enciphered;
	}
}
