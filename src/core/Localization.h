#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

// The game's texts in the player's language. A text goes by its term, such as "BUTTON/OK"; labels look terms up by
// themselves.
namespace Localization {

struct Language {
	std::string code;      // "en"
	std::string name;      // of its file: "English"
	std::string thousands; // stands between groups of three digits
};
const std::vector<Language> &Languages();

// The player's choice, or the system's language, or English.
const std::string &LanguageCode();
// Speak that language from now on, and after the next start too. Codes that are no language change nothing. Whoever
// calls it tells the game with EventManager::LanguageChanged.
void SetLanguageCode(const std::string &code);

// The text of a term; anything else as it is.
const std::string &Translate(const std::string &term);

// The text of a term with its placeholders {0}, {1}, ... replaced.
std::string Fill(const std::string &term, const std::vector<std::string> &values);
inline std::string ToValue(const std::string &value)
{
	return value;
}
std::string ToValue(std::integral auto value)
{
	return std::to_string(value);
}
template<class... Values>
std::string Get(const std::string &term, const Values &...values)
{
	return Fill(term, {ToValue(values)...});
}

// The whole number as people write it: "12,345".
std::string Grouped(int number);

// The text in capitals.
std::string ToUpper(std::string_view text);

}
