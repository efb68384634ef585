#pragma once
#include "Domains/Data/Core/IVersion.h"
#include "platform/content/ContentStore.h"

// A badge names the versions that a release of content is for: v2_6 is for 2.6.0 and 2.6.1.
struct AddressableBadgeUtils {
    static std::string BadgeOf(std::string_view version); // "v1_0" if the text isn't a version
    static bool IsValidBadge(std::string_view badge);
    static std::string CombineBucketWithBadge(const std::string& bucketId, const std::string& badge) {
        return bucketId.empty() || badge.empty() ? bucketId : bucketId + "/" + badge;
    }
    static std::string GetCurrentVersionBadge() { return BadgeOf(Inject<IVersion>()->GetVersion()); }
};

// Checks once in each run whether the server has newer pictures than this device.
class AddressablesCatalogService : public Service {
public:
    Task<> InitializeAsync();
    const std::string& GetCurrentBadge() const { return _currentBadge; }
    bool HasUpdatedCatalog() const { return _hasUpdatedCatalog; } // false: the server hasn't answered

private:
    Task<> CheckAndUpdateCatalog();

    std::string _currentBadge;
    bool _hasUpdatedCatalog = false;
    Inject<ContentStore> _content;
};
