/*
 * Checks the splitting of times, the reading and writing of numbers and lists, the identifier of
 * an installation, shuffling, and the trimming of player names. The list readers take gaps and
 * empty text, while the Parse functions throw a FormatError unless the whole text fits.
 */
#include "core/Utils.h"

#include <gmock/gmock.h>
#include <set>

#include "core/StringUtils.h"
#include "support/TempFolder.h"

using testing::ElementsAre;
using testing::IsEmpty;
using namespace Utils;

TEST(Utils, SplitsCountdowns)
{
	// Negative times count as zero, and whole days are dropped: 90061 seconds are a day and
	// 1:01:01.
	for(auto [seconds, shown] : {std::pair<int64_t, HoursMinutesSeconds>(-5, {}), {0, {}}, {59, {0, 0, 59}},
			{3661, {1, 1, 1}}, {86399, {23, 59, 59}}, {90061, {1, 1, 1}}})
		EXPECT_EQ(GetTime(seconds), shown) << seconds;
	// A minute that has begun is shown in full, so 59 seconds are 1 minute and 60 are 2. The extra
	// minute carries over: 3599 seconds make 60 minutes and show as 1 hour. Only zero stays zero.
	for(auto [seconds, shown] : {std::pair<int64_t, DaysHoursMinutes>(0, {}), {59, {0, 0, 1}}, {60, {0, 0, 2}},
			{3599, {0, 1, 0}}, {3600, {0, 1, 1}}, {86399, {1, 0, 0}}, {172800, {2, 0, 1}}})
		EXPECT_EQ(GetTimeWithDay(seconds), shown) << seconds;
}

TEST(Utils, LocalTimesComeBack)
{
	const int64_t stamp = 1772694489;
	// Only the round trip is compared, because the local time in between depends on the machine's
	// zone.
	EXPECT_EQ(GetTimeStampInSeconds(GetDateTime(stamp)), stamp);
}

TEST(Utils, ReadsAndWritesLists)
{
	EXPECT_EQ(ConvertToString(std::vector<int>{3, 0, 12}), "3,0,12");
	EXPECT_EQ(ConvertToString(std::vector<float>{.5f, -1e-7f, 100.f / 3.f}), "0.5,-1e-07,33.33333");
	EXPECT_EQ(ConvertToString(std::vector<int>()), "");
	EXPECT_THAT(ConvertToIntArray("3, -4,+5"), ElementsAre(3, -4, 5));
	EXPECT_THAT(ConvertToIntArray(""), IsEmpty());
	EXPECT_THAT(ConvertToFloatArray("1.5,2e3"), ElementsAre(1.5f, 2000.f));
	EXPECT_THAT(ConvertToBoolArray("1,,0"), ElementsAre(true, false, false));
	// Empty text is one empty entry here and so one false, whereas the number lists come back
	// empty.
	EXPECT_THAT(ConvertToBoolArray(""), ElementsAre(false));
	EXPECT_EQ(ParseColor("255,128,0,255", true), Color(1.f, 128.f / 255.f, 0.f, 1.f));
	EXPECT_EQ(ParseColor("", true), Color(0.f));
	EXPECT_EQ(ParseVector2("1.5,-2"), vec2(1.5f, -2.f));
}

TEST(Utils, RefusesWhatIsNoNumber)
{
	// The whole text must be one number that fits an int, so a trailing comma is refused just like
	// 99999999999.
	for(const char *text : {"", " ", "1,", "1,,2", "1.5", "12a", "0x10", "99999999999", "+-1"})
		EXPECT_THROW(ParseInt(text), FormatError) << text;
	// Common float parsers accept "nan" and "inf", but here they are errors, as is 1e99, which no
	// float can hold.
	for(const char *text : {"", "1,5", "nan", "inf", "1e99", "1.5.2"})
		EXPECT_THROW(ParseFloat(text), FormatError) << text;
	EXPECT_THROW(ParseVector2("1"), FormatError);
	EXPECT_THROW(ParseColor32("256,0,0,0"), FormatError);
}

TEST(Utils, KeepsTheIdentifierOfThisInstallation)
{
	const TempFolder folder;
	const std::string id = CustomDeviceId();
	EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}-[0-9]+"));
	// Drops what is in memory, so that the identifier has to come from the file.
	Preferences::Reload();
	EXPECT_EQ(CustomDeviceId(), id);
	EXPECT_NE(SafeGUID(), id);
}

TEST(Utils, ShufflesIntoEveryOrder)
{
	Random::Seed(7);
	std::set<std::vector<int>> orders;
	for(int i = 0; i < 200; ++i) {
		std::vector<int> items{1, 2, 3};
		Shuffle(items);
		orders.insert(items);
	}
	// Three items have 3 * 2 * 1 = 6 orders.
	EXPECT_EQ(orders.size(), 6u);
}

TEST(StringUtils, TrimsNames)
{
	struct Case {
		const char *name;
		int maxLength;
		const char *trimmed;
	};
	// The limit includes the dots: "Maxim" and three dots make 8. A cut between words needs no
	// dots, as in "Al Gonzo". Letters are counted, not bytes, or the umlauts would be cut too
	// early.
	for(const Case &c : {Case{"", 8, ""}, Case{"Ana Lima", 8, "Ana Lima"}, Case{"Maximilianopoulos", 8, "Maxim..."},
			Case{"Al Gonzo Maria", 10, "Al Gonzo"}, Case{"Al Gonzalesopoulos", 10, "Al Gonz..."},
			Case{"Žofie Černá", 8, "Žofie"}, Case{"ÄÖÜÄÖÜÄÖÜ", 8, "ÄÖÜÄÖ..."}})
		EXPECT_EQ(StringUtils::TrimPlayerName(c.name, c.maxLength), c.trimmed);
}
