/*
 * Checks how a number of seconds is put into English words, once roughly and once exactly, with
 * cases close to where the rounding turns.
 */
#include "data/rewards/Countdown.h"

#include <gtest/gtest.h>

#include "core/Localization.h"
#include "engine/base/Files.h"
#include "support/TempFolder.h"

TEST(Countdown, RoundsAsPlayersRead)
{
	const TempFolder folder;
	Files::SetResourceFolder(BUILD_DIR "/resources");
	Localization::SetLanguageCode("en");
	constexpr int64_t MINUTE = 60, HOUR = 3600, DAY = 86400;
	// The rough text turns early: 5 hours and 28 minutes are still "5 hours", one minute more
	// makes 6. In the exact one, days with full hours show 1m, while one day flat reads 24h 0m.
	const struct {
		int64_t seconds;
		const char *rough, *exact;
	} cases[] = {
		{3 * DAY + 5 * HOUR, "3 days", "3d 5h 1m"},
		{DAY + 12 * HOUR, "24 hours", "1d 12h 1m"},
		{5 * HOUR + 28 * MINUTE + 30, "5 hours", "5h 28m"},
		{5 * HOUR + 29 * MINUTE, "6 hours", "5h 29m"},
		{DAY, "24 hours", "24h 0m"},
		{HOUR + 10 * MINUTE, "1 hour", "1h 10m"},
		{90, "2 minutes", "1m 30s"},
		{30, "1 minute", "0m 30s"},
	};
	for(const auto &expected : cases) {
		EXPECT_EQ(Countdown::Rough(expected.seconds), expected.rough);
		std::string exact = Countdown::Exact(expected.seconds);
		// The exact text carries colour tags, which are taken out to compare the words alone.
		for(const std::string tag : {"<#ffd800>", "</color>"})
			for(size_t at; (at = exact.find(tag)) != exact.npos;)
				exact.erase(at, tag.size());
		EXPECT_EQ(exact, expected.exact);
	}
}
