#include "Domains/Cloud/FirestoreGameStateManager.h"
#include "engine/core/Files.h"
#include "engine/core/Log.h"

static constexpr const char* LogTag = "FirestoreGameStateManager";

CloudCopy FirestoreGameStateManager::Load() {
    CloudDocuments documents;
    auto* cloud = _session->SignedIn();
    if (!cloud || cloud->Load(documents) == ICloud::Answer::Failed) return {CloudCopy::Answer::Failed};
    return Understand(std::move(documents));
}

CloudCopy FirestoreGameStateManager::Understand(CloudDocuments documents) {
    using enum CloudCopy::Answer;
    _lastKnown.clear();
    if (documents.empty()) return {None};
    try {
        CloudCopy copy{Copy, FromCloudDocuments(documents)};
        _lastKnown = std::move(documents);
        return copy;
    } catch (const FormatError& fault) {
        bool isNewer = fault.IsNewer || IsFromNewerGame(documents, _version);
        LogWarning(std::string("The cloud copy is ") + (isNewer ? "from a newer game: " : "damaged: ") + fault.what(),
                   LogTag);
        // Kept to find the fault, because a good game may replace this copy.
        if (!isNewer) WriteFile(DataFolder() / "cloud-unreadable", ToJson(documents));
        return {isNewer ? Newer : Damaged};
    }
}

ICloud::Answer FirestoreGameStateManager::SaveState(const GameState& state) {
    auto changed = ToCloudDocuments(state);
    std::erase_if(changed, [this](auto& document) {
        auto known = _lastKnown.find(document.first);
        return known != _lastKnown.end() && known->second == document.second;
    });
    for (auto& [name, _] : changed) _lastKnown.erase(name); // unknown until the cloud confirms them
    auto* cloud = _session->SignedIn();
    auto answer = cloud ? cloud->Save(changed) : ICloud::Answer::Failed;
    if (answer == ICloud::Answer::Done) _lastKnown.merge(changed);
    return answer;
}

bool FirestoreGameStateManager::DeleteUserData() {
    CloudDocuments documents; // not needed, but the cloud deletes only a game that was loaded before
    auto* cloud = _session->SignedIn();
    if (!cloud || cloud->Load(documents) == ICloud::Answer::Failed) return false;
    _lastKnown.clear();
    return cloud->Delete() != ICloud::Answer::Failed;
}
