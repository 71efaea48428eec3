#pragma once

#include <map>
#include <random>
#include <string>
#include <string_view>

// The names a drawing can use between braces, each with its value as text.
using Names = std::map<std::string, std::string, std::less<>>;

// Works out the sums, colours and random numbers that a drawing writes between braces, such as {width / 2 - 4}
// or {light(jade, 0.3)}. Everything is text: a number when it looks like one, a colour when it starts with '#'.
//
// Functions: random(from, to), sin(degrees), cos(degrees), min(a, b), max(a, b), floor(x), sqrt(x),
// light(colour, share) towards white, dark(colour, share) towards ink, mix(colour, colour, share),
// pick(index, first, second, ...), is(value, first, second, ...) for 1 if the value is
// among the others, else 0.
class Expression {
public:
	Expression(const Names &names, std::mt19937 &chance) : names(names), chance(chance) {}

	// The text with every braced expression replaced by its value. Throws std::runtime_error on a mistake.
	std::string Fill(std::string_view text);

private:
	std::string Sum();
	std::string Product();
	std::string Factor();
	std::string Call(const std::string &function);
	std::string Word();
	char Peek();
	bool Take(char wanted);

	const Names &names;
	std::mt19937 &chance;
	std::string_view rest;
};
