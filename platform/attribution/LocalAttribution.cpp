#include "platform/attribution/LocalAttribution.h"
#include "engine/core/Files.h"

std::optional<Attribution> LocalAttribution::GetAttribution() const {
    Attribution attribution;
    auto text = ReadFile(DataFolder() / "attribution.json");
    if (!text || !FromJson(*text, attribution)) return {};
    return attribution;
}
