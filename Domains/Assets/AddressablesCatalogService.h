#pragma once
#include "Domains/Data/Core/IVersion.h"
#include "platform/content/ContentStore.h"

// Contents are released for a version of the game: v2_6 serves 2.6.0 and 2.6.1.
struct AddressableBadgeUtils {
    static std::string BadgeOf(std::string_view version); // "v1_0" when it is none
    static bool IsValidBadge(std::string_view badge);
    static std::string CombineBucketWithBadge(const std::string& bucketId, const std::string& badge) {
        return bucketId.empty() || badge.empty() ? bucketId : bucketId + "/" + badge;
    }
    static std::string GetCurrentVersionBadge() { return BadgeOf(Inject<IVersion>()->GetVersion()); }
};

// Asks once in a run whether there are newer pictures than those this device knows.
class AddressablesCatalogService : public Service {
public:
    Task<> InitializeAsync();
    const std::string& GetCurrentBadge() const { return _currentBadge; }

private:
    Task<> CheckAndUpdateCatalog();

    std::string _currentBadge;
    bool _hasUpdatedCatalog = false;
    Inject<ContentStore> _content;
};
