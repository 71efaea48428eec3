/*
 * Versions compare part by part as numbers, so 1.8 comes before 1.10, but also before 1.8.0; one
 * or five parts do not parse.
 */
#include "core/AppVersion.h"

#include <gtest/gtest.h>

TEST(AppVersion, OrdersByItsNumbers)
{
	const char *const ascending[] = {"1.6.3", "1.8", "1.8.0", "1.8.0.1", "1.10", "2.0"};
	for(size_t i = 0; i + 1 < std::size(ascending); ++i)
		EXPECT_LT(*AppVersion::Parse(ascending[i]), *AppVersion::Parse(ascending[i + 1])) << ascending[i];
	for(const char *text : {"", "1", "1.", "1.x", "1.-1", "1.2.3.4.5"})
		EXPECT_FALSE(AppVersion::Parse(text)) << text;
}
