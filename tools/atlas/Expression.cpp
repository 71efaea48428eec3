/*
 * Works out braced expressions by recursive descent. Fill copies plain text and puts the inside of
 * each pair of braces into rest; Sum, Product and Factor then eat it from the front, each calling
 * the next for what binds tighter, and Factor goes back to Sum for brackets and on to Call for
 * functions. Values travel between them as text, so a colour passes through untouched until
 * arithmetic asks for a number.
 */
#include "Expression.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>
#include <stdexcept>
#include <vector>

using namespace std;

namespace {

const string WHITE = "#ffffff";
const string INK = "#1b1326";

double Number(const string &text)
{
	size_t used = 0;
	double value = 0.;
	try {
		value = stod(text, &used);
	} catch(const logic_error &) {
	}
	// stod stops quietly at the first character it cannot use: for "12px" it sets used to 2, not
	// 4. Where it throws, used stays 0.
	if(!used || used != text.size())
		throw runtime_error("'" + text + "' is not a number");
	return value;
}

string Text(double value)
{
	char text[32];
	// Six significant digits, and every operation rounds again: 1 / 3 is carried on as 0.333333.
	snprintf(text, sizeof text, "%.6g", value);
	return text;
}

string Mix(const string &from, const string &to, double share)
{
	if(from.size() != 7 || to.size() != 7 || from[0] != '#' || to[0] != '#')
		throw runtime_error("cannot mix '" + from + "' with '" + to + "': colours are written #rrggbb");
	string mixed = "#";
	for(int i = 1; i < 7; i += 2) {
		int a = stoi(from.substr(i, 2), nullptr, 16);
		int b = stoi(to.substr(i, 2), nullptr, 16);
		char part[8];
		// From #000000 to #ffffff a share of 0.2 gives 51 in each channel, so #333333. The clamp
		// keeps a channel at two digits when the share lies outside 0 to 1.
		snprintf(part, sizeof part, "%02x", clamp(int(lround(a + (b - a) * share)), 0, 255));
		mixed += part;
	}
	return mixed;
}

} // namespace

string Expression::Fill(string_view text)
{
	string filled;
	while(true) {
		size_t open = text.find('{');
		filled += text.substr(0, open);
		if(open == string_view::npos)
			return filled;
		size_t close = text.find('}', open);
		if(close == string_view::npos)
			throw runtime_error("missing } in '" + string(text) + "'");
		rest = text.substr(open + 1, close - open - 1);
		filled += Sum();
		// In {4 5} Sum stops after the 4, and the 5 would otherwise be lost.
		if(Peek())
			throw runtime_error("cannot read '" + string(rest) + "' in '" + string(text) + "'");
		text.remove_prefix(close + 1);
	}
}

string Expression::Sum()
{
	string value = Product();
	while(true) {
		if(Take('+'))
			value = Text(Number(value) + Number(Product()));
		else if(Take('-'))
			value = Text(Number(value) - Number(Product()));
		else
			return value;
	}
}

string Expression::Product()
{
	string value = Factor();
	while(true) {
		if(Take('*'))
			value = Text(Number(value) * Number(Factor()));
		else if(Take('/'))
			value = Text(Number(value) / Number(Factor()));
		else if(Take('%'))
			value = Text(fmod(Number(value), Number(Factor())));
		else
			return value;
	}
}

string Expression::Factor()
{
	if(Take('-'))
		return Text(-Number(Factor()));
	if(Take('(')) {
		string value = Sum();
		if(!Take(')'))
			throw runtime_error("missing )");
		return value;
	}
	string word = Word();
	if(word.empty())
		throw runtime_error("a value is missing before '" + string(rest) + "'");
	// Not checked here: Number complains only once something calculates with it.
	if(word[0] == '#' || word[0] == '.' || isdigit(word[0]))
		return word;
	if(Take('('))
		return Call(word);
	auto it = names.find(word);
	if(it == names.end())
		throw runtime_error("unknown name '" + word + "'");
	return it->second;
}

string Expression::Call(const string &function)
{
	vector<string> values;
	do {
		values.push_back(Sum());
	} while(Take(','));
	if(!Take(')'))
		throw runtime_error("missing ) after " + function);

	auto number = [&](size_t index) { return Number(values.at(index)); };
	const double radians = numbers::pi / 180.;
	// The generator gives 0 to 2^32 - 1, so the share stays below 1. Each call moves the shared
	// generator on, so the order of the expressions decides the values.
	if(function == "random")
		return Text(number(0) + (number(1) - number(0)) * (chance() / 4294967296.));
	if(function == "sin")
		return Text(sin(number(0) * radians));
	if(function == "cos")
		return Text(cos(number(0) * radians));
	if(function == "min")
		return Text(min(number(0), number(1)));
	if(function == "max")
		return Text(max(number(0), number(1)));
	if(function == "floor")
		return Text(floor(number(0)));
	if(function == "sqrt")
		return Text(sqrt(number(0)));
	if(function == "light")
		return Mix(values.at(0), WHITE, number(1));
	if(function == "dark")
		return Mix(values.at(0), INK, number(1));
	if(function == "mix")
		return Mix(values.at(0), values.at(1), number(2));
	// Compares text, not numbers: 2.0 is not the same as 2.
	if(function == "is")
		return ranges::count(values.begin() + 1, values.end(), values.at(0)) ? "1" : "0";
	// The index loses its fraction and wraps round: with three choices, 4 % 3 = 1 picks the
	// second.
	if(function == "pick")
		return values.at(1 + size_t(number(0)) % (values.size() - 1));
	throw runtime_error("unknown function '" + function + "'");
}

// The next name, number or colour.
string Expression::Word()
{
	Peek();
	size_t length = 0;
	while(length < rest.size() && (isalnum(rest[length]) || rest[length] == '.' || (!length && rest[length] == '#')))
		++length;
	string word(rest.substr(0, length));
	rest.remove_prefix(length);
	return word;
}

char Expression::Peek()
{
	while(!rest.empty() && isspace(rest[0]))
		rest.remove_prefix(1);
	return rest.empty() ? 0 : rest[0];
}

bool Expression::Take(char wanted)
{
	// A mismatch costs only blanks, so callers can try one sign after another.
	if(Peek() != wanted)
		return false;
	rest.remove_prefix(1);
	return true;
}
