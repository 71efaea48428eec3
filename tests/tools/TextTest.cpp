#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <map>
#include <set>

using namespace std;
namespace fs = std::filesystem;

namespace {

const fs::path SOURCE = SOURCE_DIR;

// What the game fills in ("{0}"), and the marks of colours ("<b>").
multiset<string> Placeholders(const string &text)
{
	multiset<string> found;
	for(size_t at = 0; (at = text.find_first_of("{<", at)) != string::npos;) {
		const size_t end = text.find(text[at] == '{' ? '}' : '>', at);
		if(end == string::npos)
			break;
		found.insert(text.substr(at, end + 1 - at));
		at = end;
	}
	return found;
}

// Such as SETTINGS/MUSIC_1.
bool IsTerm(const string &text)
{
	const size_t slash = text.find('/');
	return slash != string::npos && slash >= 3 && text.back() != '/' &&
		   text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_/") == string::npos;
}

// The terms of a language with the placeholders and colours of their texts, in the order of the alphabet.
map<string, multiset<string>> Terms(const string &language)
{
	map<string, multiset<string>> terms;
	ifstream in(SOURCE / "resources/text" / (language + ".txt"));
	EXPECT_TRUE(in) << language;
	for(string line; getline(in, line);) {
		if(line.empty() || line[0] == '#')
			continue;
		const size_t separator = line.find(" = ");
		EXPECT_NE(separator, string::npos) << language << ": " << line;
		if(separator == string::npos)
			continue;
		const string text = line.substr(separator + 3);
		EXPECT_FALSE(text.empty()) << line;
		const bool isNew = terms.emplace(line.substr(0, separator), Placeholders(text)).second;
		EXPECT_TRUE(isNew) << language << " has it twice: " << line;
	}
	return terms;
}

} // namespace

TEST(Texts, LanguagesHoldTheSameTermsAndPlaceholders)
{
	const auto english = Terms("English");
	EXPECT_GT(english.size(), 200u);
	for(const auto &entry : fs::directory_iterator(SOURCE / "resources/text")) {
		const auto other = Terms(entry.path().stem());
		for(const auto &[term, placeholders] : english)
			if(auto it = other.find(term); it == other.end())
				ADD_FAILURE() << entry.path() << " lacks " << term;
			else
				EXPECT_EQ(it->second, placeholders) << entry.path() << ": " << term;
		EXPECT_EQ(other.size(), english.size()) << entry.path();
	}
}

// A term that ends in an underscore is completed by the game, so any term that begins with it will do.
TEST(Texts, TermsThatTheGameAsksForExist)
{
	const auto english = Terms("English");
	for(const char *folder : {"src", "resources/templates"})
		for(const auto &entry : fs::recursive_directory_iterator(SOURCE / folder)) {
			if(!entry.is_regular_file())
				continue;
			ifstream in(entry.path());
			for(string term; getline(in, term, '"');) {
				if(!IsTerm(term))
					continue;
				const auto found = english.lower_bound(term);
				EXPECT_TRUE(found != english.end() &&
							(found->first == term || (term.back() == '_' && found->first.starts_with(term))))
					<< entry.path() << " asks for " << term;
			}
		}
}
