/*
 * Loads the texts of one language at a time into a table and answers lookups from it. The first
 * call that needs a language picks one through Start, so nobody has to initialize anything, but
 * the preferences must be ready by then. Changing the language replaces the whole table.
 */
#include "core/Localization.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <unordered_map>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"

namespace {

constexpr const char *CHOICE = "Language";

std::string code;
std::unordered_map<std::string, std::string> texts;

bool IsLanguage(const std::string &wanted)
{
	return std::ranges::find(Localization::Languages(), wanted, &Localization::Language::code) !=
		   Localization::Languages().end();
}

// The first wish that is a known language wins: the saved choice, then the environment.
// "de_DE.UTF-8" is cut to "de"; a locale such as "C" matches nothing and is passed over. The first
// entry of Languages() is the fallback.
std::string StartCode()
{
	std::vector<std::string> wishes = {Preferences::GetText(CHOICE)};
	for(const char *variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
		if(const char *locale = std::getenv(variable))
			wishes.push_back(std::string(locale).substr(0, 2));
	const auto found = std::ranges::find_if(wishes, IsLanguage);
	return found != wishes.end() ? *found : Localization::Languages().front().code;
}

// Lines are "TERM = text"; "\n" in a text breaks the line.
void Read(const std::string &content)
{
	texts.clear();
	for(size_t begin = 0; begin < content.size();) {
		// The last line may lack a line break; find then gives npos, which min turns into the end
		// of the content.
		const size_t end = std::min(content.find('\n', begin), content.size());
		const std::string_view line(content.data() + begin, end - begin);
		begin = end + 1;
		const size_t separator = line.find(" = ");
		if(line.starts_with('#') || separator == line.npos)
			continue;
		std::string text(line.substr(separator + 3));
		for(size_t at; (at = text.find("\\n")) != text.npos;)
			text.replace(at, 2, "\n");
		// When a term occurs twice, emplace keeps its first text.
		texts.emplace(line.substr(0, separator), std::move(text));
	}
}

// The code must be one from Languages(), since the result of the search is used unchecked. Start
// and SetLanguageCode see to that.
const Localization::Language &Current()
{
	return *std::ranges::find(Localization::Languages(), code, &Localization::Language::code);
}

void Speak(const std::string &newCode)
{
	code = newCode;
	const auto file = Files::ResourceFolder() / "text" / (Current().name + ".txt");
	const ReadResult read = Files::Read(file);
	if(!read)
		Log::Error("Cannot read " + file.string());
	// After a failed read the content holds no lines to rely on, yet the table is cleared all the
	// same, so no texts of the former language linger.
	Read(read.content);
}

void Start()
{
	if(code.empty())
		Speak(StartCode());
}

}

const std::vector<Localization::Language> &Localization::Languages()
{
	static const std::vector<Language> languages = {
		{"en", "English", ","},
		// A narrow space that keeps the number on one line.
		{"de", "German", "\u202f"},
	};
	return languages;
}

const std::string &Localization::LanguageCode()
{
	Start();
	return code;
}

void Localization::SetLanguageCode(const std::string &newCode)
{
	if(!IsLanguage(newCode))
		return;
	Preferences::Set(CHOICE, newCode);
	Speak(newCode);
}

// The result refers into the table or to the term itself. Copy it if it must outlive a language
// change or a temporary term.
const std::string &Localization::Translate(const std::string &term)
{
	if(term.find('/') == term.npos)
		return term;
	Start();
	const auto found = texts.find(term);
	return found == texts.end() ? term : found->second;
}

std::string Localization::Fill(const std::string &term, const std::vector<std::string> &values)
{
	const std::string &text = Translate(term);
	std::string filled;
	for(size_t i = 0; i < text.size(); ++i) {
		// A placeholder is one character between braces. If its number has no value, the brace is
		// copied like any other character, so "{1}" with a single value stays as it is.
		const bool isPlaceholder = text[i] == '{' && i + 2 < text.size() && text[i + 2] == '}';
		const size_t number = isPlaceholder ? size_t(text[i + 1] - '0') : values.size();
		if(number < values.size()) {
			filled += values[number];
			i += 2;
		} else
			filled += text[i];
	}
	return filled;
}

std::string Localization::Grouped(int number)
{
	Start();
	std::string text = std::to_string(number);
	const int first = number < 0;
	// Going from the right keeps the positions still to come valid. For -1234 a separator goes in
	// at 2, giving "-1,234"; -123 gets none, as position 1 is not beyond the sign.
	for(int at = int(text.size()) - 3; at > first; at -= 3)
		text.insert(size_t(at), Current().thousands);
	return text;
}

std::string Localization::ToUpper(std::string_view text)
{
	std::string upper(text);
	for(size_t i = 0; i < upper.size(); ++i) {
		// Works on UTF-8 bytes. 0xb7 after 0xc3 is the division sign and has no capital; ß and ÿ
		// lie outside the range and stay.
		const auto byte = uint8_t(upper[i]);
		// The accented letters from à to þ lie 32 places behind their capitals.
		const bool isAccented = i && uint8_t(upper[i - 1]) == 0xc3 && byte >= 0xa0 && byte <= 0xbe && byte != 0xb7;
		if(byte < 0x80)
			upper[i] = char(std::toupper(byte));
		else if(isAccented)
			upper[i] = char(byte - 0x20);
	}
	return upper;
}
