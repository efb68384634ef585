/*
 * Derives the badge from the app's version and asks the content store whether there are newer
 * pictures. InitializeAsync sets the badge, waits for the check and then saves the build number. A
 * timeout or a failed check is only logged and doesn't stop the caller, who can learn from
 * HasUpdatedCatalog whether an answer came.
 */
#include "Domains/Assets/AddressablesCatalogService.h"
#include "engine/core/Log.h"
#include "engine/core/Preferences.h"
#include <regex>

static constexpr const char* LogTag = "AddressablesCatalogService";
static constexpr const char* BuildNumberPrefsKey = "AddressablesBadgeService_LastBuildNumber";
static constexpr float CatalogUpdateTimeoutSeconds = 30;

std::string AddressableBadgeUtils::BadgeOf(std::string_view version) {
    // Takes the first two numbers without their leading zeros: "v02.06.1" gives v2_6. Each may
    // have up to nine digits, and (?!\d) makes a longer second number fail rather than be cut off.
    // [^]* accepts any rest, even line breaks, which a dot wouldn't match.
    static const std::regex pattern(R"(\s*v?0*(\d{1,9})\.0*(\d{1,9})(?!\d)[^]*)");
    std::match_results<std::string_view::const_iterator> found;
    if (!std::regex_match(version.begin(), version.end(), found, pattern)) return "v1_0";
    return "v" + found.str(1) + "_" + found.str(2);
}

bool AddressableBadgeUtils::IsValidBadge(std::string_view badge) {
    static const std::regex pattern(R"(v\d+_\d+)");
    return std::regex_match(badge.begin(), badge.end(), pattern);
}

Task<> AddressablesCatalogService::InitializeAsync() {
    auto& known = Preferences::Secret();
    auto build = Inject<IVersion>()->GetFullVersion();
    _currentBadge = AddressableBadgeUtils::GetCurrentVersionBadge();
    LogInfo("Initialized with badge: " + _currentBadge + ", build: " + build +
                ", last known: " + known.Text(BuildNumberPrefsKey),
            LogTag);
    co_await CheckAndUpdateCatalog();
    // Saved only now, so the message above still shows the build of the previous run.
    known.Set(BuildNumberPrefsKey, build);
    known.Save();
}

Task<> AddressablesCatalogService::CheckAndUpdateCatalog() {
    if (_hasUpdatedCatalog) co_return;
    auto update = _content->Update();
    // After a timeout, the flag stays false, so another call would check again.
    if (!co_await Until([update] { return update.Done(); }, RealSeconds(CatalogUpdateTimeoutSeconds)))
        co_return LogInfo("The list of pictures takes too long", LogTag);
    try {
        bool isNewer = co_await update;
        // Set for every answer, even if nothing is newer. A failure throws in the line before and
        // leaves it false.
        _hasUpdatedCatalog = true;
        if (isNewer) LogInfo("There are newer pictures for " + _currentBadge, LogTag);
    } catch (const std::exception& failure) {
        LogInfo(std::string("Failed to check/update catalog: ") + failure.what(), LogTag);
    }
}
