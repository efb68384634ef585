/*
 * Tests which version texts are valid and how valid ones compare.
 */
#include "Domains/Data/Core/VersionUtils.h"

TEST_CASE("versions are compared number by number") {
    for (auto valid : {"2.6.0", "2.6.0.1", " 2.06.0"}) CHECK(VersionUtils::IsValidVersionString(valid));
    for (auto invalid : {"", "2.6", "1.2.3.4.5", ".2.6", "2.6.", "2..6", "2.a.0", "2.-6.0"})
        CHECK_FALSE(VersionUtils::IsValidVersionString(invalid));
    CHECK(VersionUtils::IsVersionGreater("2.10.0", "2.9.0"));
    CHECK(VersionUtils::IsVersionGreater("1.2.3.0", "1.2.3"));
    CHECK_FALSE(VersionUtils::IsVersionGreater("2.6.0", "2.6.0"));
    // "2.7" has only two parts, so it is invalid and never counts as greater.
    CHECK_FALSE(VersionUtils::IsVersionGreater("2.7", "2.6.0"));
    // The result is written anew, without the space and the leading zero, and "3.0" is skipped as
    // invalid.
    CHECK(VersionUtils::GetLatestVersion(std::vector{"2.6.0", " 2.010.0", "3.0"}) == "2.10.0");
    CHECK(!VersionUtils::GetLatestVersion(std::vector{"3.0"}));
}
