/*
 * Compares values.json with the configuration records in both directions. Each record is filled
 * through a lookup that notes the names it asks for, with problems gathered in one list. Names in
 * the file that were never asked for are then reported, so all records must be read before that
 * last loop.
 */
#include "Domains/Data/Assets/AssetBuckets.h"
#include "Domains/Data/Common/RecordValues.h"
#include "Domains/Data/Configuration/GeneralConfiguration.h"
#include "Domains/Data/Items/ItemVisualConfiguration.h"
#include "Domains/Data/Mediation/MediationConfiguration.h"
#include "Domains/Data/Mediation/MediationPlacement.h"
#include "Domains/Data/Store/Configs/StoreConfiguration.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/core/JsonText.h"
#include "tools/sheets/SheetCheck.h"

// Reads values.json into the game's records, and remembers which names they ask for.
std::vector<std::string> CheckValues() {
    JsonDocument values(ReadFile(ContentFolders::Find("values/values.json")).value());
    std::vector<std::string> faults;
    // These names count as known without a record asking for them.
    std::set<std::string, std::less<>> known = {"DebugPanelCode", "SupportEmailAddress", "TimeServers",
                                                "SingularCampaignGoals"};
    // The argument only tells the lambda which record type to read.
    auto read = [&]<class Record>(Record) {
        return FromRecordValues<Record>(
            [&](std::string_view name) {
                // Noted before the lookup, so a name counts as known even if the file lacks it.
                known.emplace(name);
                auto value = values.Root().Member(name);
                return value ? ToText(*value) : std::string();
            },
            faults);
    };
    read(GeneralConfiguration()), read(FeatureFlagsConfiguration()), read(StoreConfiguration());
    read(ItemVisualConfiguration()), read(AssetsBucketsConfiguration());
    // Finding an entry isn't enough: the name must equal its Display exactly.
    for (auto& cap : read(MediationConfiguration()).RvCapSettings)
        if (auto* place = EnumTableOf<MediationPlacementNameType>().ByText(cap.PlacementName);
            !place || place->Display != cap.PlacementName)
            faults.push_back("RvCapSettings: no video is offered at \"" + cap.PlacementName + "\"; correct the name");
    for (auto [name, value] : values.Root())
        if (!known.contains(name)) faults.push_back(std::string(name) + ": nothing reads this; correct the name");
    for (auto& fault : faults) fault = "values.json: " + fault;
    return faults;
}
