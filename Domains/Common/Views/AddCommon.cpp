#include "Domains/Common/TweenManager.h"
#include "Domains/Common/VersionScriptableObject.h"
#include "Domains/Data/Widgets/TMPTextChangeManager.h"

static constexpr const char *Version = "1.0.0", *BuildNumber = "1"; // as players read them

void AddCommon(Services& services) {
    services.Add<VersionScriptableObject, IVersion>(Version, BuildNumber, BuildNumber);
    services.Add<TweenManager, ITweenManager>();
    services.Add<TMPTextChangeManager>();
}
