/*
 * Answers which template a popup type uses and which popups may be open together. The JSON table
 * is read once, when the service is made, and later calls only search it.
 */
#include "Domains/Popups/PopupsResourcesConfiguration.h"
#include "engine/core/ContentFolders.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

// value() throws if the file can't be read, so the game doesn't start without the table.
PopupsResourcesConfiguration::PopupsResourcesConfiguration()
    : PopupsResourcesConfiguration(ReadFile(ContentFolders::Find("values/popups.json")).value()) {}

PopupsResourcesConfiguration::PopupsResourcesConfiguration(std::string_view json) {
    std::vector<std::string> faults;
    FromJson(json, _table, &faults);
    // Faults in the table are logged, and the service works with what could be read.
    for (auto& fault : faults) LogError("popups.json: " + fault);
}

std::optional<PopupReference> PopupsResourcesConfiguration::GetPopup(PopupType type) const {
    // An entry in the table wins over the naming rule, and its template isn't looked for here.
    auto exception = std::ranges::find(_table.Popups, type, &PopupReference::Popup);
    if (exception != _table.Popups.end()) return *exception;
    PopupReference popup{type, "popups/" + std::string(EnumTableOf<PopupType>().ByValue(int(type))->Name)};
    if (!ContentFolders::Has("templates/" + popup.Template + ".xml")) return {};
    return popup;
}

bool PopupsResourcesConfiguration::IsPopupExcluded(PopupType a, PopupType b) const {
    // The order of a and b doesn't matter; both only have to be in the same group.
    return std::ranges::any_of(_table.MutuallyExclusivePopups,
                               [&](auto& pair) { return std::ranges::count(pair, a) && std::ranges::count(pair, b); });
}

bool PopupsResourcesConfiguration::IsPopupAllowedWith(PopupType type, PopupType open) const {
    auto row = std::ranges::find(_table.LockedRelatedPopups, open, &PopupTypeRelations::PopupType);
    // Without a row for the open popup anything may open above it; with one, only the types
    // listed.
    return row == _table.LockedRelatedPopups.end() || std::ranges::count(row->RelatedPopups, type);
}
